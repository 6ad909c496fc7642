#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"

#include <deque>

namespace Zav {

/// The audience before the stage.
class AudienceManager : public Component {
  public:
    /// When it does what: see `ChartCommonData::AudienceData`.
    void SetDataQueue(std::deque<std::pair<float, int>> data) { _dataQueue = std::move(data); }

  private:
    std::deque<std::pair<float, int>> _dataQueue;
};

} // namespace Zav
