#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"

namespace Zav {

/// Shows a lamp for each point of voltage.
class VoltageGauge : public Component {
  public:
    void SetValue(int staminaValue);

    FIELDS(many(10, gaugeBits))

  private:
    std::vector<Ptr<GameObject>> gaugeBits;
};

} // namespace Zav
