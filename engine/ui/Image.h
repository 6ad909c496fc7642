#pragma once
#include "engine/draw/Sprite.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// How a sprite fills the rectangle of an image.
ENUM(ImageKind,
     Sliced, ///< nine-sliced, so that corners keep their shape
     Simple, ///< stretched as a whole
     Tiled,  ///< repeated in its own size
     Filled) ///< sliced, and shown up to the fill amount

/// In which direction a filled image grows.
ENUM(FillDirection, Right, Left, Up, Down,
     Clockwise,        ///< about the centre, from the top
     CounterClockwise) ///< like `Clockwise`, in the opposite direction

/// Shows a sprite, or a plain area without one.
class Image : public Graphic {
  public:
    const std::shared_ptr<engine::Sprite>& Sprite() const { return _sprite; }
    void SetSprite(std::shared_ptr<engine::Sprite> value) { SetContent(_sprite, std::move(value)); }

    void SetKind(ImageKind value) { Set(_kind, value); }

    /// From 0 to 1, for filled images.
    float FillAmount() const { return _fillAmount; }
    void SetFillAmount(float value) { Set(_fillAmount, Clamp01(value)); }
    void SetFillDirection(FillDirection value) { Set(_fillDirection, value); }

    /// Keeps the sprite's aspect ratio inside the rectangle.
    void SetPreservesAspect(bool value) { Set(_preservesAspect, value); }
    /// Scales a sliced sprite's borders: 1.25 makes a 96-high pill 120 high. Borders shrink automatically if they do
    /// not fit.
    void SetBorderScale(float value) { Set(_borderScale, value); }

    /// The size of the sprite.
    Vector2 PreferredSize() const override;

    MORE_FIELDS(Graphic, _sprite, _kind, _preservesAspect, _borderScale, _fillAmount, _fillDirection)

  protected:
    void Fill(Mesh& mesh) const override;
    std::shared_ptr<Texture> MainTexture() const override;

  private:
    std::shared_ptr<engine::Sprite> _sprite;
    ImageKind _kind = ImageKind::Sliced;
    bool _preservesAspect = false;
    float _borderScale = 1, _fillAmount = 1;
    FillDirection _fillDirection = FillDirection::Right;
};

} // namespace engine
