#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "shared/outgame/Survey.h"

namespace Zav {

/// Asks questions that lead to a character or a unit.
class SurveyPresenter : public FadeModuleBase {
  public:
    struct Context {
        int ResultId = 0; ///< the card or unit that the answers led to
    };

    using FadeModuleBase::InitializeAsync;
    Task<> InitializeAsync(SurveyData /*data*/, std::shared_ptr<Context> /*context*/) { NotBuilt("the survey"); }
};

} // namespace Zav
