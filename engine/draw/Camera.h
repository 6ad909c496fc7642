#pragma once
#include "engine/core/Component.h"
#include "engine/draw/RenderTexture.h"

namespace engine {

/// A component on a camera's object that changes every picture it draws.
class PictureEffect {
  public:
    virtual ~PictureEffect() = default;
    /// Draws the picture into the target; `Renderer::Blit` does it through a material.
    virtual void Apply(const std::shared_ptr<RenderTexture>& picture, const std::shared_ptr<RenderTexture>& target) = 0;
};

/// Looks at the world from its object's place, along its z axis, and draws what it sees in every frame: on the screen,
/// or into a texture. Cameras draw in the order of their depth.
class Camera : public Component {
  public:
    /// In perspective, the angle between the upper and the lower edge of the picture.
    float FieldOfView() const { return _fieldOfView; }
    void SetFieldOfView(float degrees) { _fieldOfView = degrees; }
    /// Without perspective, half the height of what is seen.
    bool IsOrthographic() const { return _isOrthographic; }
    void SetOrthographic(bool value) { _isOrthographic = value; }
    float OrthographicSize() const { return _orthographicSize; }
    void SetOrthographicSize(float value) { _orthographicSize = value; }
    /// Objects whose place is nearer or farther than that are not seen.
    void SetRange(float nearest, float farthest) { _nearest = nearest, _farthest = farthest; }

    /// One bit for each layer that it sees.
    uint32_t Layers() const { return _layers; }
    void SetLayers(uint32_t bits) { _layers = bits; }
    void SetLayer(int layer) { _layers = 1u << layer; }

    float Depth() const { return _depth; }
    void SetDepth(float value) { _depth = value; }

    /// What the picture begins with; without a colour it is drawn onto what is there.
    std::optional<Color> Background() const { return _background; }
    void SetBackground(std::optional<Color> color) { _background = color; }

    /// Null for the screen.
    const std::shared_ptr<RenderTexture>& Target() const { return _target; }
    void SetTarget(std::shared_ptr<RenderTexture> target) { _target = std::move(target); }

    /// Draws now, whether it is enabled or not.
    void Render();

    /// Pixels of the target from its lower left corner, and the distance before the camera as z.
    Vector3 WorldToScreen(Vector3 place) const;
    Vector3 ScreenToWorld(Vector3 place) const;

    /// The first enabled camera whose object has the tag "MainCamera".
    static Ptr<Camera> Main();
    /// Every enabled camera. Only the frame loop calls it.
    static void RenderAll();
    /// For skipped frames: renders the enabled cameras that have not yet drawn into their present target texture.
    static void RenderNewTargets();

    void OnEnable() override;
    void OnDisable() override;

    FIELDS(_isOrthographic, _fieldOfView, _orthographicSize, _nearest, _farthest, _layers, _depth, _background)

  private:
    Vector2 TargetSize() const;
    Matrix WorldToCamera() const;
    Matrix CameraToTarget() const;
    void ApplyEffects();

    bool _isOrthographic = false;
    float _fieldOfView = 60, _orthographicSize = 5;
    float _nearest = 0.3f, _farthest = 1000;
    uint32_t _layers = ~0u;
    float _depth = 0;
    std::optional<Color> _background = Color::Clear;
    std::shared_ptr<RenderTexture> _target;
    std::weak_ptr<RenderTexture> _lastDrawnTarget;
};

} // namespace engine
