// Pixels in ordinary memory, always 8 bits each for alpha, red, green and blue.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

struct SDL_Surface;

struct FreeSurface {
    void operator()(SDL_Surface* surface) const;
};
using Image = std::unique_ptr<SDL_Surface, FreeSurface>;

Image NewImage(int width, int height);     // transparent
Image ToImage(SDL_Surface* surface);       // takes the surface over; null for null
Image ReadImage(const std::string& path);  // PNG or JPEG; null when unreadable
Image DrawSvg(std::string_view svg, int width, int height);
bool SavePng(const SDL_Surface& image, const std::string& path);
uint32_t* PixelRow(const SDL_Surface& image, int y);  // each pixel is 0xaarrggbb

// Smaller by averaging, so that fine lines survive; larger by interpolating.
Image Scaled(const SDL_Surface& image, int width, int height);
Image Silhouette(const SDL_Surface& image, float wider);  // its shape in white, so much wider on all sides
void Mirror(SDL_Surface& image);                          // left to right
bool IsOpaque(const SDL_Surface& image);
