// Points, sizes, rectangles, colours and transforms of the design area: origin bottom left, y up, design units.
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>

struct Vec2 {
    float x = 0, y = 0;
    friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend Vec2 operator*(Vec2 a, float f) { return {a.x * f, a.y * f}; }
    friend bool operator==(Vec2, Vec2) = default;
    float Distance(Vec2 to) const { return std::sqrt((to.x - x) * (to.x - x) + (to.y - y) * (to.y - y)); }
};

struct Size {
    float width = 0, height = 0;
    friend bool operator==(Size, Size) = default;
};

struct Rect {
    Vec2 origin;
    Size size;
    float MinX() const { return origin.x; }
    float MinY() const { return origin.y; }
    float MaxX() const { return origin.x + size.width; }
    float MaxY() const { return origin.y + size.height; }
    bool Contains(Vec2 p) const { return p.x >= MinX() && p.x <= MaxX() && p.y >= MinY() && p.y <= MaxY(); }
    bool Intersects(const Rect& r) const {
        return MinX() < r.MaxX() && r.MinX() < MaxX() && MinY() < r.MaxY() && r.MinY() < MaxY();
    }
    friend bool operator==(const Rect&, const Rect&) = default;
};

// The smallest rectangle around both; one without a size does not count.
inline Rect Around(const Rect& a, const Rect& b) {
    if (a.size == Size{} || b.size == Size{}) return a.size == Size{} ? b : a;
    const Vec2 from{std::min(a.MinX(), b.MinX()), std::min(a.MinY(), b.MinY())};
    return {from, {std::max(a.MaxX(), b.MaxX()) - from.x, std::max(a.MaxY(), b.MaxY()) - from.y}};
}

struct Color {
    uint8_t r = 255, g = 255, b = 255;
    friend bool operator==(Color, Color) = default;
    static const Color White, Black, Red, Green, Blue, Yellow, Grey;
};
// As texts in them read well on a dark panel.
inline constexpr Color Color::White{255, 255, 255}, Color::Black{0, 0, 0}, Color::Red{255, 112, 92},
    Color::Green{152, 228, 96}, Color::Blue{112, 178, 255}, Color::Yellow{255, 222, 112}, Color::Grey{166, 166, 166};

// Maps a node's own space to another one: x' = a x + c y + tx, y' = b x + d y + ty.
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;
    Vec2 operator*(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    // First `inner`, then this one.
    Transform operator*(const Transform& inner) const {
        const Vec2 t = *this * Vec2{inner.tx, inner.ty};
        return {a * inner.a + c * inner.b,
                b * inner.a + d * inner.b,
                a * inner.c + c * inner.d,
                b * inner.c + d * inner.d,
                t.x,
                t.y};
    }
    // Where everything is squeezed to nothing, no point has an origin: all come out far away, where no finger hits.
    Transform Inverse() const {
        constexpr float kFar = 1e9f;
        const float det = a * d - b * c;
        if (det == 0) return {0, 0, 0, 0, kFar, kFar};
        return {d / det, -b / det, -c / det, a / det, (c * ty - d * tx) / det, (b * tx - a * ty) / det};
    }
    bool Upright() const { return b == 0 && c == 0; }
};

// The smallest upright rectangle around a transformed one.
inline Rect operator*(const Transform& t, const Rect& r) {
    const Vec2 p[] = {t * Vec2{r.MinX(), r.MinY()}, t * Vec2{r.MaxX(), r.MinY()}, t * Vec2{r.MinX(), r.MaxY()},
                      t * Vec2{r.MaxX(), r.MaxY()}};
    const auto [x0, x1] = std::minmax({p[0].x, p[1].x, p[2].x, p[3].x});
    const auto [y0, y1] = std::minmax({p[0].y, p[1].y, p[2].y, p[3].y});
    return {{x0, y0}, {x1 - x0, y1 - y0}};
}
