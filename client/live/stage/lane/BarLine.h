#pragma once
#include "client/live/engine/play/Lane.h"
#include "client/live/stage/lane/SoflanTimeContainer.h"

namespace Zav {

/// A line across the lanes, where a bar begins or a skill starts. It is gone once it has reached the judgement line.
class BarLine : public SoflanTimeContainer {
  public:
    std::shared_ptr<const Zav::Lane> Lane;

    void SetLength(bool isSimpleMode);

    void LateUpdate() override;

    FIELDS(_body, link(_soundManager))

  private:
    Ptr<Transform> _body;
    Ptr<SoundManager> _soundManager;
};

} // namespace Zav
