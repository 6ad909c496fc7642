#pragma once
#include "engine/ui/Image.h"

namespace engine {

/// One part of a lens flare: a glow, a streak, or a reflection inside the lens. It is blended additively. The image's
/// own colour and size apply at scale and intensity 1.
class LensFlareImage : public Image {
  public:
    /// Its position on the line from the light (0) through the centre (1) and beyond.
    float Offset() const { return _offset; }

    void SetLight(float scale, float intensity) { Set(_scale, scale), Set(_intensity, intensity); }

    MORE_FIELDS(Image, _offset)

  protected:
    void Fill(Mesh& mesh) const override;

  private:
    float _offset = 0;
    float _scale = 1, _intensity = 1;
};

/// A lens flare on a canvas. Its images are the `LensFlareImage`s below it; they follow the light.
class LensFlareController : public Component {
  public:
    /// Finds the images. Call it before they get other parents; otherwise that happens by itself.
    void Initialize();

    /// From 0 to 1; the images keep their saturation and brightness.
    void SetColorHue(float hue);
    /// The images keep their alpha.
    void SetColor(Color color);

    void SetScale(float value) { _scale = value; }
    /// Above 1 it is overexposed.
    void SetIntensity(float value) { _intensity = value; }

    void Start() override { Initialize(); }
    void LateUpdate() override;

    /// Without a position, the light is at the object itself. Without a centre, all images are at the light.
    FIELDS(optional(_position), optional(_center), _scale, _intensity)

  private:
    Ptr<Transform> _position, _center;
    float _scale = 1, _intensity = 1;

    std::vector<Ptr<LensFlareImage>> _images;
};

} // namespace engine
