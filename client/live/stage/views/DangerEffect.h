#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"

namespace Zav {

/// A red border around the screen that grows while the HP is low.
class DangerEffect : public Component {
  public:
    void UpdateEffect(int life, bool isDanger);

    FIELDS(RedEffect, WholeEffect)

  private:
    Ptr<Transform> RedEffect;
    Ptr<GameObject> WholeEffect;
};

} // namespace Zav
