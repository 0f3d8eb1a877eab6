/*
 * Builds the nodes of a layout out of its JSON values. A LayoutProperties wraps one node's value
 * and answers by key, from the node itself or from the styles behind it. MakeNode picks the maker
 * for the kind, SetCommon applies what nodes of different kinds share, and Place positions the
 * result by its measured box, so it has to come after the other two. Each answered key is noted on
 * the way, so that Unasked can list what nobody looked for once all three have run. A value that
 * doesn't fit throws a LayoutError that carries the value.
 */
#include "NodeKinds.h"

#include <algorithm>
#include <charconv>
#include <map>
#include <sstream>

#include "Box.h"
#include "Button.h"
#include "ClipNode.h"
#include "ColorLayer.h"
#include "Director.h"
#include "Files.h"
#include "Label.h"
#include "Layout.h"
#include "NineSlice.h"
#include "PictureFamily.h"
#include "Progress.h"
#include "Random.h"
#include "ScrollView.h"
#include "Skeleton.h"
#include "Slider.h"
#include "Sprite.h"
#include "Translation.h"

namespace {

// An empty value stands in when there is no styles.json, so LayoutFile is not asked for a file
// that is absent.
const LayoutValue* Style(std::string_view name) {
    static const LayoutValue none;
    const LayoutValue& styles = Files::Instance().Find("styles.json").empty() ? none : LayoutFile("styles.json");
    return styles.Find(name);
}

// A text whose words all have to be among the known ones; empty for null.
std::string Words(const LayoutValue* value, std::initializer_list<std::string_view> known) {
    // Null becomes an empty text, so the loop never runs; the error below may therefore
    // dereference the value, as a word can only have come from one.
    std::istringstream words(value ? value->Text() : "");
    for (std::string word; words >> word;)
        if (std::ranges::find(known, word) == known.end()) {
            std::string all;
            for (const std::string_view each : known) (all += all.empty() ? "" : ", ") += each;
            throw LayoutError(*value, "\"" + word + "\": this has to be one of " + all);
        }
    // The whole text as it was written: reading words from the stream does not shorten what str()
    // returns.
    return words.str();
}

// Both axes are read from the same words in any order: "top left" gives Left and Top, while
// "right" alone gives Right and the vertical Center.
AlignX AlignXOf(const std::string& words) {
    if (words.find("left") != std::string::npos) return AlignX::Left;
    return words.find("right") != std::string::npos ? AlignX::Right : AlignX::Center;
}
AlignY AlignYOf(const std::string& words) {
    if (words.find("top") != std::string::npos) return AlignY::Top;
    return words.find("bottom") != std::string::npos ? AlignY::Bottom : AlignY::Center;
}

// The width is looked up only together with an outline colour. An "outlineWidth" on its own stays
// unasked and turns up in Unasked.
void SetFont(Label& label, const LayoutProperties& p) {
    label.SetFont(p.Text("font"), p.Number("fontSize", 20));
    if (const auto* outline = p.Find("outline")) label.SetOutline(ColorOf(*outline), p.Number("outlineWidth", 1));
}

// Labels in letterings and all others have callbacks of their own; what one does not know the other may.
std::string Translated(const std::string& text, const Label& label) {
    using Ask = std::string (*)(const char*);
    // The order decides when both know the text, as the first answer that isn't empty wins. Fonts
    // ending in .fnt ask the second callback first, so the label needs its font before this is
    // called.
    Ask asked[] = {Helper::DoTTFTranslateStrCallback, Helper::DoBMFfTranslateStrCallback};
    if (label.FontName().ends_with(".fnt")) std::swap(asked[0], asked[1]);
    for (const Ask ask : asked)
        if (std::string translated = ask(text.c_str()); !translated.empty()) return translated;
    return text;
}

std::unique_ptr<Node> MakeLabel(const LayoutProperties& p) {
    auto label = std::make_unique<Label>();
    // Has to come before Translated, which chooses its callback by the label's font name.
    SetFont(*label, p);
    const std::string align = Words(p.Find("align"), {"left", "center", "right", "top", "bottom"});
    label->SetAlignment(AlignXOf(align), AlignYOf(align));
    if (const auto* size = p.Find("size")) label->SetDimensions(SizeOf(*size));
    if (const auto* height = p.Find("lineHeight")) label->SetLineHeight(height->Number());
    label->SetText(Translated(p.Main().Text(), *label));
    return label;
}

// In English, a title that is too wide is scaled down, and one aligned to its left edge is moved.
void FitTitle(Button& button) {
    // Reads the button's size and the title's font, text and anchor, so all of these have to be
    // set before.
    Label& title = *button.TitleLabel();
    const Size size = button.PreferredSize();
    // Only a button of exactly 105 by 58 keeps some room free beside its title. There a title 190
    // wide gets 95 / 190 = half its scale.
    const float room = size == Size{105, 58} ? 95 : size.width, width = title.ContentSize().width;
    // An empty title has no width, and both divisions below are by the width.
    if (width <= 0) return;
    if (width > room) title.SetScale(title.Scale() * room / width);
    if (title.Anchor().x >= 0.1f) return;
    // Puts the right end of an unscaled title half the room away from its position. With a room of
    // 95, a title 60 wide gets (60 - 47.5) / 60, about 0.21. One 40 wide would get about -0.19,
    // which puts it wholly to the right of its position; such short ones go half as far, to about
    // -0.09.
    const float half = room * 0.5f, x = (width - half) / width;
    title.SetAnchor({width < half ? x / 2 : x, title.Anchor().y});
}

std::unique_ptr<Node> MakeButton(const LayoutProperties& p) {
    auto button = std::make_unique<Button>();
    if (const std::string picture = p.Text("picture"); !picture.empty()) {
        // "play.png" also stands for "play_on.png" while pressed, unless "pressed" names another
        // picture, and for "play_off.png" while disabled. A name without a dot is kept whole.
        const std::string plain = picture.substr(0, picture.rfind('.'));
        button->SetFrame(PictureOrTile(picture));
        button->SetPicture(p.Text("pressed", plain + "_on.png"), Button::State::Highlighted);
        button->SetPicture(plain + "_off.png", Button::State::Disabled);
    }
    if (const auto* size = p.Find("size")) button->SetPreferredSize(SizeOf(*size));

    Label& title = *button->TitleLabel();
    SetFont(title, p);
    if (const auto* color = p.Find("titleColor")) title.SetTint(ColorOf(*color));
    if (const auto* anchor = p.Find("titleAnchor")) title.SetAnchor(PairOf(*anchor));
    const std::string& text = p.Main().Text();
    // A button without a text is done here: there is nothing to translate or to fit.
    if (text.empty()) return button;
    const std::string translated = Helper::DoBTNTranslateStrCallback(text.c_str());
    button->SetTitle(translated.empty() ? text : translated);
    // Last, as it measures the title with its final font, anchor and text against the size set
    // above.
    if (Helper::g_lg == 2) FitTitle(*button);
    return button;
}

std::unique_ptr<Node> MakeSprite(const LayoutProperties& p) {
    auto sprite = Sprite::Create(p.Main().Text());
    sprite->SetTouchedWhereDrawn(p.Truth("solid", false));
    return sprite;
}

// Tells ["window", 80] from [300, 80]. SizeOf uses it to fill in the present width, the makers to
// let the node follow when that width changes later.
bool SpansWindow(const LayoutValue& size) {
    return size.List().size() == 2 && size.items[0].text == "window";
}

std::unique_ptr<Node> MakePanel(const LayoutProperties& p) {
    auto panel = NineSlice::Create(p.Main().Text());
    if (const auto* size = p.Find("size")) {
        panel->SetPreferredSize(SizeOf(*size));
        // The size above is measured once, for the window as it is now; this keeps it right when
        // the window changes its shape.
        panel->SetSpansWindow(SpansWindow(*size));
    }
    if (p.Truth("solid", false)) panel->TakeTouches();
    return panel;
}

std::unique_ptr<Node> MakeProgress(const LayoutProperties& p) {
    auto progress = Progress::Create(p.Main().Text());
    const std::string fills = Words(p.Find("fills"), {"up", "down", "left", "right"});
    const bool upright = fills == "up" || fills == "down";
    // The rate picks the axis along which the bar changes, the midpoint the edge it starts from:
    // "up" gives (0.5, 0), "down" (0.5, 1), "left" (1, 0.5). "right" and no word at all give (0,
    // 0.5).
    progress->SetChangeRate(upright ? Vec2{0, 1} : Vec2{1, 0});
    progress->SetMidpoint({upright ? 0.5f : fills == "left" ? 1.0f : 0, !upright ? 0.5f : fills == "down" ? 1.0f : 0});
    return progress;
}

std::unique_ptr<Node> MakeScroll(const LayoutProperties& p) {
    const std::string way = Words(&p.Main(), {"vertical", "horizontal", "both"});
    const auto* size = p.Find("size");
    // There is no size to fall back on, and the constructor wants one at once. An empty way, in
    // contrast, simply means vertical.
    if (!size) throw LayoutError(p.Main(), "a scroll view needs a \"size\"");
    auto scroll = std::make_unique<ScrollView>(SizeOf(*size), way == "horizontal" ? Direction::Horizontal
                                                              : way == "both"     ? Direction::Both
                                                                                  : Direction::Vertical);
    scroll->SetOffset({0, scroll->MinOffset().y});
    return scroll;
}

std::unique_ptr<Node> MakeSlider(const LayoutProperties& p) {
    const Vec2 range = PairOf(p.Main());
    auto slider =
        Slider::Create(p.Text("picture", "slider_track.png"), p.Text("fill", "slider_fill.png"), "slider_thumb.png");
    if (!slider) throw LayoutError(p.Main(), "a picture of this slider is missing");
    if (const auto* size = p.Find("size")) slider->SetContentSize(SizeOf(*size));
    // The bounds go in before the value, so that SetValue already works with them. Without a
    // "value" the slider starts at its minimum: [2, 10] starts at 2.
    slider->SetMinimum(range.x);
    slider->SetMaximum(range.y);
    slider->SetValue(p.Number("value", range.x));
    return slider;
}

std::unique_ptr<Node> MakeClip(const LayoutProperties& p) {
    return std::make_unique<ClipNode>(SizeOf(p.Main()));
}

std::unique_ptr<Node> MakeColor(const LayoutProperties& p) {
    auto layer = ColorLayer::Create(ColorOf(p.Main()));
    const auto* size = p.Find("size");
    // Without a size the layer is centred on the layout's frame, as it may be wider: 500 in a
    // frame of 480 stands at x = -10 and sticks out by 10 on both sides. Such a layer counts as
    // spanning the window too.
    if (size)
        layer->SetContentSize(SizeOf(*size));
    else
        layer->SetPosition({(LayoutFrame.width - layer->ContentSize().width) / 2, 0});
    layer->SetSpansWindow(!size || SpansWindow(*size));
    return layer;
}

// What rows, columns and grids have in common.
std::unique_ptr<Box> MakeBox(const LayoutProperties& p, Box::Kind kind, Vec2 gap, int columns = 1) {
    auto box = std::make_unique<Box>(kind, gap, columns);
    box->SetTight(p.Truth("tight", false));
    if (const auto* size = p.Find("size")) box->SetContentSize(SizeOf(*size));
    // "margin" and "solid" belong to the panel behind the box. Without a "panel" they are not
    // looked up here, and the box takes no touches.
    if (const auto* panel = p.Find("panel")) {
        const auto* margin = p.Find("margin");
        box->SetPanel(panel->Text(), margin ? PairOf(*margin) : Vec2{});
        if (p.Truth("solid", false)) box->TakeTouches();
    }
    return box;
}

std::unique_ptr<Node> MakeGrid(const LayoutProperties& p) {
    const auto* gap = p.Find("gap");
    // The grid's main value is its number of columns, and "gap" is a pair. Rows and columns have
    // their one gap as the main value instead.
    auto grid = MakeBox(p, Box::Kind::Grid, gap ? PairOf(*gap) : Vec2{}, p.Main().Whole());
    if (const auto* cell = p.Find("cell")) grid->SetCell(SizeOf(*cell));
    return grid;
}

std::unique_ptr<Node> MakeLine(const LayoutProperties& p) {
    // One maker serves both kinds, so the kind decides here which words fit which axis.
    const bool row = p.Kind() == "row";
    const float gap = p.Main().Number();
    auto box = MakeBox(p, row ? Box::Kind::Row : Box::Kind::Column, {gap, gap});
    // Turns a word into a share of the free room: 0 at the left or bottom, 1 at the right or top.
    // "center", "spread" and an empty text all end at 0.5, so a line without "align" or "pack" is
    // centred.
    const auto share = [](const std::string& word) {
        return word == "left" || word == "bottom" ? 0 : word == "right" || word == "top" ? 1 : 0.5f;
    };
    const auto *align = p.Find("align"), *pack = p.Find("pack");
    // "align" works across the line and "pack" along it. A row thus takes "top" for the first and
    // "left" for the second, and the other way round is an error.
    box->SetAlign(share(row ? Words(align, {"bottom", "center", "top"}) : Words(align, {"left", "center", "right"})));
    const std::string packed =
        row ? Words(pack, {"left", "center", "right", "spread"}) : Words(pack, {"bottom", "center", "top", "spread"});
    box->SetPack(share(packed));
    box->SetSpread(packed == "spread");
    return box;
}

std::unique_ptr<Node> MakeSpace(const LayoutProperties& p) {
    auto space = std::make_unique<Node>();
    // Square, so the same space works in a row and in a column.
    space->SetContentSize({p.Main().Number(), p.Main().Number()});
    return space;
}

// Several of one kind move each in its own time.
std::unique_ptr<Node> MakeFigure(const LayoutProperties& p) {
    auto figure = Skeleton::Create(p.Main().Text());
    if (!figure) throw LayoutError(p.Main(), "there is no figure \"" + p.Main().Text() + '"');
    figure->Play(0, "on", true);
    // Has to follow Play, as it moves on the animation started there, by a random time between 0
    // and 4.
    figure->Advance(Whim::Real(0, 4));
    return figure;
}

// A new kind needs a maker and an entry here. The keys only view their text, so they have to be
// literals or live as long as the map.
const std::map<std::string_view, std::unique_ptr<Node> (*)(const LayoutProperties&)> kKinds = {
    {"sprite", MakeSprite},     {"panel", MakePanel},   {"label", MakeLabel},   {"button", MakeButton},
    {"progress", MakeProgress}, {"scroll", MakeScroll}, {"slider", MakeSlider}, {"clip", MakeClip},
    {"color", MakeColor},       {"row", MakeLine},      {"column", MakeLine},   {"grid", MakeGrid},
    {"space", MakeSpace},       {"figure", MakeFigure},
};

// "right-12" puts the node's right edge 12 left of the right edge around it. Answers how far to move the node.
float Against(const LayoutValue& value, std::string_view low, std::string_view high, float edge, float length,
              float around) {
    // Splits "right-12" into "right" and "-12"; a word alone leaves no number and a shift of 0.
    std::string_view text = value.Text();
    const std::string_view word = text.substr(0, text.find_first_of("+-"));
    text.remove_prefix(word.size());
    // from_chars reads a leading minus but refuses a plus.
    if (text.starts_with('+')) text.remove_prefix(1);
    float shift = 0;
    const bool read = text.empty() || std::from_chars(text.data(), text.data() + text.size(), shift).ec == std::errc();
    if (!read || (word != low && word != high && word != "center"))
        throw LayoutError(value, "\"" + value.text + "\": " + std::string(low) + ", center or " + std::string(high) +
                                     " is needed here, with a number behind it if you like");
    // The wanted low edge minus the present one. For "right-12" with a length of 100, an edge at
    // 50 and 480 around it: 480 - 100 - 12 - 50 = 318. The node then reaches from 368 to 468, 12
    // short of 480.
    return (word == low ? 0 : word == high ? around - length : (around - length) / 2) + shift - edge;
}

}  // namespace

LayoutProperties::LayoutProperties(const LayoutValue& node) : mNode(node.Object()) {
    // Own starts its search behind the first key, so there has to be one.
    if (node.keys.empty()) throw LayoutError(node, "a node is needed here: {\"kind\": ...}");
    // The first key names the kind and is no property, so it must not be reported as unasked.
    mAsked.insert(node.keys[0]);
    if (const auto* style = Own("style")) {
        mStyle = Style(style->Text());
        if (!mStyle) throw LayoutError(*style, "there is no style \"" + style->text + "\" in styles.json");
    }
    // A style named like the kind applies without being mentioned. It may be missing, unlike one
    // the node asks for by name.
    mKindStyle = Style(Kind());
}

// Looks at the node alone, never at its styles. Names and values lie in two parallel lists, so the
// place of the key is also that of its value.
const LayoutValue* LayoutProperties::Own(std::string_view key) const {
    const auto at = std::find(mNode.keys.begin() + 1, mNode.keys.end(), key);
    if (at == mNode.keys.end()) return nullptr;
    mAsked.insert(*at);
    return &mNode.items[at - mNode.keys.begin()];
}

// The nearest value wins: the node's own, then the style it names, then the style of its kind. A
// "fontSize" of 24 in the node hides a 30 in the named style.
const LayoutValue* LayoutProperties::Find(std::string_view key) const {
    if (const auto* own = Own(key)) return own;
    for (const LayoutValue* style : {mStyle, mKindStyle})
        if (const auto* value = style ? style->Find(key) : nullptr) {
            // The value found lies in the style's own list, so its distance from the start gives
            // the place of its key.
            mAsked.insert(style->keys[value - style->items.data()]);
            return value;
        }
    return nullptr;
}

float LayoutProperties::Number(std::string_view key, float otherwise) const {
    const auto* value = Find(key);
    return value ? value->Number() : otherwise;
}

bool LayoutProperties::Truth(std::string_view key, bool otherwise) const {
    const auto* value = Find(key);
    return value ? value->Truth() : otherwise;
}

std::string LayoutProperties::Text(std::string_view key, std::string otherwise) const {
    const auto* value = Find(key);
    return value ? value->Text() : otherwise;
}

// Complete only after the maker, SetCommon and Place have looked up what they need; earlier it
// lists keys that are still to be read. Keys are noted by name, so one that the node overrides
// counts as asked in its style too. The style of the kind is not checked, and a key unasked in
// both the node and its named style is listed twice.
std::vector<std::string> LayoutProperties::Unasked() const {
    std::vector<std::string> unasked;
    for (const LayoutValue* from : {&mNode, mStyle})
        for (size_t i = 0; from && i < from->keys.size(); ++i)
            if (!mAsked.contains(from->keys[i])) unasked.push_back(from->keys[i]);
    return unasked;
}

Vec2 PairOf(const LayoutValue& value) {
    if (value.List().size() != 2) throw LayoutError(value, "two numbers are needed here: [1, 2]");
    return {value.items[0].Number(), value.items[1].Number()};
}

Size SizeOf(const LayoutValue& value) {
    constexpr float rounding = 2;  // the middle of the window may lie between two pixels
    // Has to come before PairOf, which would ask the word "window" for a number. A design area 960
    // wide gives 962.
    if (SpansWindow(value)) return {Director::Instance().DesignSize().width + rounding, value.items[1].Number()};
    const Vec2 pair = PairOf(value);
    return {pair.x, pair.y};
}

Color ColorOf(const LayoutValue& value) {
    if (const auto color = PictureFamilies::Instance().Color(value.Text())) return *color;
    throw LayoutError(value, "\"" + value.text + "\" is neither #rrggbb nor a colour of palette.txt");
}

// Null means an unknown kind, which the caller has to handle. Wrong values inside a known kind
// throw instead.
std::unique_ptr<Node> MakeNode(const LayoutProperties& properties) {
    const auto kind = kKinds.find(properties.Kind());
    return kind == kKinds.end() ? nullptr : kind->second(properties);
}

// Sets only what is given, so whatever the maker chose stays otherwise. "tag" and "z" are read
// from the node alone and have no effect in a style.
void SetCommon(Node& node, const LayoutProperties& p) {
    if (const auto* anchor = p.Find("anchor")) node.SetAnchor(PairOf(*anchor));
    if (const auto* scale = p.Find("scale")) {
        // One number scales both axes alike, a pair scales each by its own.
        const Vec2 by = scale->IsNumber() ? Vec2{scale->Number(), scale->Number()} : PairOf(*scale);
        node.SetScaleX(by.x);
        node.SetScaleY(by.y);
    }
    if (const auto* turn = p.Find("turn")) node.SetRotation(turn->Number());
    if (const auto* color = p.Find("color")) node.SetTint(ColorOf(*color));
    // Clamped before the cast, which would otherwise wrap around: 300 would become 44 instead of
    // 255.
    if (const auto* opacity = p.Find("opacity"))
        node.SetOpacity(static_cast<uint8_t>(std::clamp(opacity->Whole(), 0, 255)));
    if (const auto* visible = p.Find("visible")) node.SetVisible(visible->Truth());
    if (const auto* tag = p.Own("tag")) node.SetTag(tag->Whole());
    if (const auto* z = p.Own("z")) node.SetZOrder(z->Whole());
}

void Place(Node& node, const LayoutProperties& p, Size around) {
    const auto* at = p.Own("at");
    // The node then keeps the position that its maker gave it, such as that of a colour layer
    // without a size.
    if (!at) return;
    const bool middle = at->IsText() && at->text == "center";
    if (!middle && (at->kind != LayoutValue::Kind::List || at->items.size() != 2))
        throw LayoutError(*at, "[x, y] or \"center\" is needed here");
    // A plain "center" serves as the value of both axes, and Against understands it for either.
    const LayoutValue& x = middle ? *at : at->items[0];
    const LayoutValue& y = middle ? *at : at->items[1];

    // What grows with its text, or as a bar, grows away from the edge that it stands at.
    if (!p.Find("anchor") &&
        (dynamic_cast<Label*>(&node) || dynamic_cast<Box*>(&node) || dynamic_cast<NineSlice*>(&node))) {
        // Goes by the first letter: ["right-12", 40] gives the anchor (1, 0.5), as numbers and
        // "center" mean the middle. An anchor from the node or a style switches this off.
        const auto toward = [](const LayoutValue& value, char low, char high) {
            return !value.IsText() ? 0.5f : value.text[0] == low ? 0.0f : value.text[0] == high ? 1.0f : 0.5f;
        };
        node.SetAnchor({toward(x, 'l', 'r'), toward(y, 'b', 't')});
    }
    // A number is the position of the anchor itself. An axis given as a word keeps its present
    // place for now and is moved below by the edges of the box.
    const Vec2 now = node.Position();
    node.SetPosition(x.IsNumber() ? x.Number() : now.x, y.IsNumber() ? y.Number() : now.y);
    // Measured only now, as the anchor and the position both shift the box. With "top-8", a box 40
    // high from y = -20 and 320 around it, the node moves by 320 - 40 - 8 + 20 = 292, and its top
    // ends at 312.
    const Rect box = node.BoundingBox();
    Vec2 move;
    if (!x.IsNumber()) move.x = Against(x, "left", "right", box.MinX(), box.size.width, around.width);
    if (!y.IsNumber()) move.y = Against(y, "bottom", "top", box.MinY(), box.size.height, around.height);
    node.SetPosition(node.Position() + move);
}
