#pragma once
#include "client/app/sound/SoflanTimeContainer.h"
#include "client/live/play/Lane.h"

namespace Zav {

/// A line across the lanes that marks a measure or the start of a skill. It is destroyed at the judgement line.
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
