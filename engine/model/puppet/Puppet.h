#pragma once
#include "engine/draw/Camera.h"
#include "engine/draw/WorldRenderer.h"
#include "engine/model/puppet/PuppetPose.h"

namespace engine {

/// A component beside a `Puppet` that writes parameters once a frame while it is enabled.
class PuppetDriver : public Component {
  public:
    /// Drivers run in this order. Only what the first stage writes lasts into the next frame.
    enum class Stage { Motion, Expression, Overlay, Physics };

    virtual Stage GetStage() const = 0;
    virtual void Drive(PuppetPose& pose, float seconds) = 0;
};

/// Shows a deformable character in the world. The `PuppetDriver` components on the same object pose it.
class Puppet final : public WorldRenderer {
  public:
    const std::shared_ptr<PuppetData>& Data() const { return _data; }
    void SetData(std::shared_ptr<PuppetData> data);

    /// The pose of this frame, after all drivers.
    const PuppetPose& Pose() const { return _pose; }
    /// The parameter store: the pose that the last motion left, from which every frame starts.
    PuppetPose& StoredPose() { return _stored; }

    /// Restricts it to one camera, whatever layers the others see.
    void SetCamera(Ptr<Camera> camera) { _camera = std::move(camera); }

    /// The touch area of the frontmost visible part at a world position, in the current pose. Empty on a miss.
    std::string_view TouchAreaAt(Vector3 worldPosition) const;

    void Awake() override;
    void LateUpdate() override;
    bool IsSeenBy(const Camera& camera) const override;
    /// Deforms the meshes, so a puppet that no camera draws costs only its drivers.
    void Draw(const Matrix& worldToTarget) override;

    MORE_FIELDS(WorldRenderer, _data)

  private:
    void RunDrivers(PuppetDriver::Stage stage, PuppetPose& pose);

    std::shared_ptr<PuppetData> _data;
    Ptr<Camera> _camera;
    PuppetPose _stored, _pose;
    // Kept between frames for their memory.
    std::vector<Ptr<PuppetDriver>> _drivers;
    Mesh _mesh;
};

} // namespace engine
