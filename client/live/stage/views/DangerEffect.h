#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"

namespace Zav {

/// A red rim of the screen that closes in while the HP runs out.
class DangerEffect : public Component {
  public:
    void UpdateEffect(int life, bool isDanger);

    FIELDS(RedEffect, WholeEffect)

  private:
    Ptr<Transform> RedEffect;
    Ptr<GameObject> WholeEffect;
};

} // namespace Zav
