#pragma once
#include "engine/ui/Graphic.h"

namespace engine {

/// Shows a texture or a part of it, such as a downloaded image or a camera's output.
class RawImage : public Graphic {
  public:
    const std::shared_ptr<engine::Texture>& Texture() const { return _texture; }
    void SetTexture(std::shared_ptr<engine::Texture> value) { SetContent(_texture, std::move(value)); }

    /// The visible part in normalized coordinates; a repeating texture wraps.
    Rect UvRect() const { return _uvRect; }

    Vector2 PreferredSize() const override;

    MORE_FIELDS(Graphic, _texture, _uvRect)

  protected:
    void Fill(Mesh& mesh) const override;
    std::shared_ptr<engine::Texture> MainTexture() const override { return _texture; }

  private:
    std::shared_ptr<engine::Texture> _texture;
    Rect _uvRect{0, 0, 1, 1};
};

} // namespace engine
