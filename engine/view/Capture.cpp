/*
 * Draws a node into an off-screen texture of the window's renderer and returns the result as a
 * picture. The pixels are read back while that texture is still the target; then the former target
 * is restored and the colours are corrected by Divide. Without a window, an area or a working
 * target the answer is null.
 */
#include "Capture.h"

#include <SDL.h>

#include <cmath>

#include "Director.h"
#include "SdlCanvas.h"
#include "Window.h"

namespace {
// Drawing over transparent ground leaves each colour multiplied by how much it covers.
void Divide(SDL_Surface& image) {
    for (int y = 0; y < image.h; ++y) {
        auto* row = reinterpret_cast<uint8_t*>(PixelRow(image, y));
        for (Uint8* pixel = row; pixel < row + 4 * image.w; pixel += 4)
            for (int i = 0; i < 3; ++i)
                pixel[i] = pixel[3] ? static_cast<Uint8>(std::min(255, (pixel[i] * 255 + pixel[3] / 2) / pixel[3])) : 0;
    }
}
}  // namespace

TexturePtr Capture(Node& node) {
    Window* window = Window::Current();
    if (!window) return nullptr;
    const std::shared_ptr<SDL_Renderer> renderer = window->Renderer();
    const float scale = window->PixelsPerUnit();
    const Size size = node.ContentSize();
    const int width = static_cast<int>(std::lround(size.width * scale));
    const int height = static_cast<int>(std::lround(size.height * scale));
    if (width <= 0 || height <= 0) return nullptr;

    SDL_Texture* target =
        SDL_CreateTexture(renderer.get(), SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, width, height);
    if (!target) return nullptr;
    SDL_Texture* const before = SDL_GetRenderTarget(renderer.get());
    SDL_SetRenderTarget(renderer.get(), target);
    SDL_SetRenderDrawColor(renderer.get(), 0, 0, 0, 0);
    SDL_RenderClear(renderer.get());

    SdlCanvas canvas(renderer);
    // Node space points up and pixels point down: at scale 2 a node 50 high has its bottom at
    // pixel row 100 and its top at 0.
    const Transform toPixels{scale, 0, 0, -scale, 0, static_cast<float>(height)};
    canvas.Begin(toPixels, {{}, {static_cast<float>(width), static_cast<float>(height)}}, true);
    Director::Instance().Draw(canvas, node);

    Image image = NewImage(width, height);
    const bool read =
        SDL_RenderReadPixels(renderer.get(), nullptr, image->format->format, image->pixels, image->pitch) == 0;
    // Comes before the check of `read`, so that a failed read also restores the target and frees
    // the texture.
    SDL_SetRenderTarget(renderer.get(), before);
    SDL_DestroyTexture(target);
    if (!read) return nullptr;
    Divide(*image);
    return std::make_shared<Texture>(DrawingOf(std::move(image), scale));
}
