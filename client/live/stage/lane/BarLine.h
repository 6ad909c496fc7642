#pragma once
#include "client/app/sound/SoflanTimeContainer.h"
#include "client/live/play/Lane.h"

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
