#pragma once
#include "client/app/RingBuffer.h"
#include "engine/ui/Image.h"

namespace Zav {

class StampSelectWindow;

/// Shows the stamps that the player picks at random places.
class DJSimulatorStampView : public Component {
  public:
    /// Call once.
    void Initialize();

    FIELDS(_stampSelectWindow, copied(_stampViewBase))

  private:
    Ptr<StampSelectWindow> _stampSelectWindow;
    Ptr<Image> _stampViewBase;
    std::optional<RingBuffer<Image>> _stamps;
};

} // namespace Zav
