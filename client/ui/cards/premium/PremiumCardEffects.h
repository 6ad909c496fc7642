#pragma once
#include "client/Namespace.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Material.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/WorldRenderer.h"

// Effects for the scenes of premium cards.

namespace Zav {

/// Draws an outline around everything that the camera on the same object renders, and shows the result with
/// `_renderer`.
class PremiumCardCharacterOutline : public Component, public CameraEffect {
  public:
    void Start() override;
    void Apply(const std::shared_ptr<RenderTexture>& picture, const std::shared_ptr<RenderTexture>& target) override;

    FIELDS(_renderer, _outlineWidth, _outlineColor)

  private:
    Ptr<SpriteRenderer> _renderer;
    float _outlineWidth = 4; ///< pixels
    Color _outlineColor = Color::White;
    std::shared_ptr<Material> _outlineMaterial;
};

/// A signature with an outline. It appears gradually while a clip moves `_threshold` from 0 to 1.
class Autograph : public Component {
  public:
    void Start() override;
    void LateUpdate() override;

    FIELDS(own(_renderer), _mainTex, _dissolveTex, _threshold, _outlineType, _outlineWidth, _outlineColor)

  private:
    Ptr<SpriteRenderer> _renderer;
    std::shared_ptr<Texture> _mainTex;
    std::shared_ptr<Texture> _dissolveTex; ///< dark at the beginning of the signature, bright at its end
    float _threshold = 1;
    int _outlineType = 0; ///< 0 for a solid outline, 1 for a soft glow
    float _outlineWidth = 4;
    Color _outlineColor = Color::White;

    std::shared_ptr<RenderTexture> _finalTex;
    std::shared_ptr<Material> _dissolveMat, _outlineMat;
    std::optional<std::pair<float, float>> _drawn; ///< the threshold and width for which `_finalTex` was rendered
};

} // namespace Zav
