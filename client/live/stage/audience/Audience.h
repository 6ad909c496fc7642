#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/draw/WorldRenderer.h"

namespace Zav {

/// A person in the audience, with a light stick in two colours.
class Audience : public Component {
  public:
    /// Selects a clip by index; an unknown index is ignored.
    void SetAnimation(int index);
    void SetAnimation(std::string_view name, float speed);
    /// Moves the animation gradually to that normalized time.
    void SetAnimationTime(float time);

    /// Fades to the colours.
    void SetColor(Color mainColor, Color subColor);
    void SetLightColors(Color color1, Color color2);

    void Start() override;
    void Update() override;

    FIELDS(_mainColorRenderer, _subColorRenderer, _lightRenderer1, _lightRenderer2, own(_animation))

  private:
    Ptr<SpriteRenderer> _mainColorRenderer, _subColorRenderer;
    Ptr<SpriteRenderer> _lightRenderer1, _lightRenderer2;
    Ptr<Animation> _animation;

    Color _beginMainColor, _endMainColor, _beginSubColor, _endSubColor;
    std::optional<double> _beginTime; ///< of the running fade
};

} // namespace Zav
