#include "engine/draw/Screen.h"

namespace engine {

void Screen::SetResolution(int width, int height) {
    if (width == _width && height == _height)
        return;
    _width = std::max(width, 1);
    _height = std::max(height, 1);
    Target()->Resize(_width, _height);
}

const std::shared_ptr<RenderTexture>& Screen::Target() {
    static auto& picture = *new std::shared_ptr<RenderTexture>(
        std::make_shared<RenderTexture>(_width, _height, "screen", RenderTexture::Edges::Smooth));
    return picture;
}

} // namespace engine
