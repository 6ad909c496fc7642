#pragma once
#include "client/Namespace.h"
#include "engine/draw/Camera.h"

namespace Zav {

/// Stands at the far end of the lanes. All that is drawn with their shaders fades away about its distance from the
/// camera: notes come out of the dark, and what lies beyond the end of a chain is not seen.
class LaneEnd : public Component {
  public:
    void LateUpdate() override;
    void OnDisable() override;

    FIELDS(optional(_camera))

  private:
    Ptr<Camera> _camera; ///< the main one when there is none
};

} // namespace Zav
