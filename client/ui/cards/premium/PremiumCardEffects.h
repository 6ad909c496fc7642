#pragma once
#include "client/Namespace.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Material.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/WorldRenderer.h"

// Effects inside the scenes of premium cards.

namespace Zav {

/// Draws an outline around what the camera beside it sees, and shows the result with `_renderer`.
class PremiumCardCharacterOutline : public Component, public PictureEffect {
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

/// A signature that writes itself as a clip moves `_threshold` from 0 to 1, with an outline.
class Autograph : public Component {
  public:
    void Start() override;
    void LateUpdate() override;

    FIELDS(own(_renderer), _mainTex, _dissolveTex, _threshold, _outlineType, _outlineWidth, _outlineColor)

  private:
    Ptr<SpriteRenderer> _renderer;
    std::shared_ptr<Texture> _mainTex;
    std::shared_ptr<Texture> _dissolveTex; ///< dark where the signature begins, bright where it ends
    float _threshold = 1;
    int _outlineType = 0; ///< 0 solid, 1 a soft glow
    float _outlineWidth = 4;
    Color _outlineColor = Color::White;

    std::shared_ptr<RenderTexture> _finalTex;
    std::shared_ptr<Material> _dissolveMat, _outlineMat;
    std::optional<std::pair<float, float>> _drawn; ///< the threshold and width that `_finalTex` shows
};

} // namespace Zav
