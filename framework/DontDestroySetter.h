#pragma once
#include "engine/core/GameObject.h"
#include "framework/Namespace.h"

namespace Zarodor {

/// Makes its object survive scene unloading, then removes itself.
class DontDestroySetter : public Component {
  public:
    void Awake() override {
        gameObject().Survive();
        Destroy();
    }
};

} // namespace Zarodor
