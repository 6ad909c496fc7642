#pragma once
#include "client/app/screens/FadeModuleBase.h"

namespace Zav {

struct GachaDrawData;

/// Stages a draw between the request and its result.
class GachaAnimationPresenter : public FadeModuleBase {
  public:
    using FadeModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<GachaDrawData> /*draw*/) { NotBuilt("the performance of a draw"); }
};

} // namespace Zav
