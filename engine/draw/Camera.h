#pragma once
#include "engine/core/Component.h"
#include "engine/draw/RenderTexture.h"

namespace engine {

/// A post-processing effect on a camera's object.
class CameraEffect {
  public:
    virtual ~CameraEffect() = default;
    /// Draws the image into the target; `Renderer::Blit` does that through a material.
    virtual void Apply(const std::shared_ptr<RenderTexture>& picture, const std::shared_ptr<RenderTexture>& target) = 0;
};

/// Renders the world along its object's z axis every frame, to the screen or a texture. Cameras render in order of
/// depth.
class Camera : public Component {
  public:
    /// The vertical field of view of a perspective camera.
    float FieldOfView() const { return _fieldOfView; }
    void SetFieldOfView(float degrees) { _fieldOfView = degrees; }
    /// An orthographic camera's size is half the visible height.
    void SetOrthographic(bool value) { _isOrthographic = value; }
    float OrthographicSize() const { return _orthographicSize; }
    void SetOrthographicSize(float value) { _orthographicSize = value; }
    /// The near and far clipping distances, tested against each object's position.
    void SetRange(float nearest, float farthest) { _nearest = nearest, _farthest = farthest; }

    /// A bit mask of the layers it renders.
    uint32_t Layers() const { return _layers; }
    void SetLayer(int layer) { _layers = 1u << layer; }

    void SetDepth(float value) { _depth = value; }

    /// The clear colour; without one the camera draws over the existing content.
    void SetBackground(std::optional<Color> color) { _background = color; }

    /// Null for the screen.
    const std::shared_ptr<RenderTexture>& Target() const { return _target; }
    void SetTarget(std::shared_ptr<RenderTexture> target) { _target = std::move(target); }

    /// Draws now, whether it is enabled or not.
    void Render();

    /// See `Renderer` for such matrices.
    Matrix WorldToTarget() const { return CameraToTarget() * WorldToCamera(); }
    /// Returns target pixels from the lower left corner, with the distance from the camera as z.
    Vector3 WorldToScreen(Vector3 place) const;
    Vector3 ScreenToWorld(Vector3 place) const;

    /// The first enabled camera whose object has the tag "MainCamera".
    static Ptr<Camera> Main();
    /// Renders every enabled camera. Only the frame loop calls it.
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
