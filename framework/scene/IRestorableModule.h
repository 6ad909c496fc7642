#pragma once
#include "framework/Namespace.h"

#include <functional>

namespace Zarodor::Scene {

/// A module that screens adjust while they are initialized, such as a header. If a screen fails to load, the current
/// one gets the module back as it was.
class IRestorableModule {
  public:
    virtual ~IRestorableModule() = default;

    /// Called before a screen change. The result restores the present state, and is only called while the module
    /// exists.
    virtual std::function<void()> SaveState() = 0;
};

} // namespace Zarodor::Scene
