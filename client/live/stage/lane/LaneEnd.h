#pragma once
#include "client/Namespace.h"
#include "engine/draw/Camera.h"

namespace Zav {

/// Placed at the far end of the lanes. Everything drawn with the shaders of the lanes fades out near its distance from
/// the camera, so that notes appear gradually and chains are cut off at the end.
class LaneEnd : public Component {
  public:
    void LateUpdate() override;
    void OnDisable() override;

    FIELDS(optional(_camera))

  private:
    Ptr<Camera> _camera; ///< null for the main camera
};

} // namespace Zav
