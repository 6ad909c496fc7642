#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

struct LiveResultData;

/// The first screen after a live: what was reached.
class LiveResultScoreGaugePresenter : public FadeModuleBase, public Zarodor::Scene::IgnoreBackScene {
  public:
    using FadeModuleBase::InitializeAsync;
    void Show(const LiveResultData& data);

    FIELDS(_title, _scoreRank, _score, _maxCombo, many(6, _evaluationCounts), _clearRank, _nextButton)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute("bgm_0001"); }

  private:
    Ptr<Label> _title, _scoreRank, _score, _maxCombo, _clearRank;
    std::vector<Ptr<Label>> _evaluationCounts; ///< by judgement
    Ptr<Button> _nextButton;
};

} // namespace Zav
