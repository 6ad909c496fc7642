#pragma once
#include "engine/core/Task.h"
#include "framework/Namespace.h"

#include <string>

namespace Zarodor::ADV {

/// The base of a host's last text converter, registered with `ADVFunctionProvider::Set`.
class ADVMessageParameterManager : public Retained {
  public:
    virtual Task<> InitializeAsync() { return Done(); }
    virtual std::string ConvertMessage(const std::string& str) { return str; }
};

} // namespace Zarodor::ADV
