#pragma once
#include "client/app/screens/FadeModuleBase.h"

namespace Zav {

struct GachaDrawData;

/// Shows the cards of a draw, and what can be done with them.
class GachaResultPresenter : public FadeModuleBase {
  public:
    using FadeModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<GachaDrawData> /*draw*/) { NotBuilt("the result of a draw"); }
};

} // namespace Zav
