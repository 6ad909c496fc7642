/*
 * Keeps one render texture as the screen, made on first use with the resolution of that moment and
 * resized from then on.
 */
#include "engine/draw/Screen.h"

#include "engine/draw/Renderer.h"

namespace engine {

void Screen::SetResolution(int width, int height) {
    if (width == _width && height == _height)
        return;
    _width = std::max(width, 1);
    _height = std::max(height, 1);
    // Before the first use, Target makes the texture with the new size already.
    Target()->Resize(_width, _height);
}

const std::shared_ptr<RenderTexture>& Screen::Target() {
    static auto& picture = *new std::shared_ptr<RenderTexture>(
        std::make_shared<RenderTexture>(_width, _height, "screen", RenderTexture::Edges::Smooth));
    return picture;
}

std::shared_ptr<RenderTexture> Screen::Copy() {
    // Has to come first, so that the copy shows a finished frame. The blit itself is only queued
    // until the next flush.
    CompleteFrame();
    auto copy = std::make_shared<RenderTexture>(_width, _height, "screenshot");
    Renderer::Blit(Target(), copy);
    return copy;
}

void Screen::CompleteFrame() {
    if (!_completeFrame)
        return;
    _completeFrame();
    Renderer::Flush(); // at the end of a skipped frame, what is queued for the screen is dropped
}

} // namespace engine
