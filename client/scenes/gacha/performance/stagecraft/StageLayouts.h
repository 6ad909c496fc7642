#pragma once
#include "client/Namespace.h"
#include "engine/draw/Camera.h"
#include "engine/draw/WorldRenderer.h"
#include "engine/ui/Graphic.h"

// Layout components for the draw animation.

namespace Zav {

/// Fills a grid with copies of a sprite, centred on this object.
class GachaAnimationGridLayout : public Component {
  public:
    void Generate();
    /// Removes the copies.
    void Destroy();

    FIELDS(_baseSprite, _count, _space)

  private:
    Ptr<SpriteRenderer> _baseSprite;
    Vector2 _count; ///< columns and rows; fractions are rounded up
    Vector2 _space;
};

/// Arranges the children in a centred column, the first at the top.
class BgTextLayout : public Component {
  public:
    void Layout();

    FIELDS(space)

  private:
    float space = 0;
};

/// Scales its object uniformly by a number that a clip can animate.
class AspectKeepScaler : public Component {
  public:
    float Scale = 1;

    void Awake() override;
    void LateUpdate() override;

    FIELDS(Scale)

  private:
    Ptr<Transform> _transformCache;
    Vector3 _originalScale;
    float _scaleCache = 0;
};

/// Widens the camera's view on narrow screens, so that the same width of the scene stays visible.
class GachaCameraScaler : public Component {
  public:
    static constexpr float MinAspect = 2.2037036f, MaxAspect = 1.3333334f;
    static constexpr float MinCameraSize = 6.5f, MaxCameraSize = 10.743055f;
    static constexpr float MinFOV = 38.5f, MaxFOV = 63.631943f;

    void Start() override;

    FIELDS(own(_camera))

  private:
    Ptr<Camera> _camera;
};

/// Creates copies of a text at increasing distances.
class GachaOutlineTypography : public Component {
  public:
    void LateUpdate() override;

    FIELDS(_texts, _distance)

  private:
    std::vector<Ptr<Graphic>> _texts;
    Vector3 _distance;
};

} // namespace Zav
