#include "client/live/stage/views/ScoreViewBase.h"

#include "client/data/live/LiveStartInfo.h"

namespace Zav {

void ScoreViewBase::Initialize(const LiveStartInfo& startInfo, GameObject& scoreObject) {
    _isChampionship = startInfo.IsChampionship();
    const bool hasOwnTarget = startInfo.IsTower() || startInfo.IsGrowth();
    const auto show = [](const Ptr<GameObject>& border, bool isShown) {
        if (border)
            border->SetActive(isShown);
    };
    show(_normalRankBorder, !_isChampionship && !hasOwnTarget);
    show(_towerRankBorder, hasOwnTarget);
    show(_championshipRankBorder, _isChampionship);
    if (_isChampionship)
        scoreObject.SetActive(false);
}

float ScoreViewBase::GetTechnicalGaugeValue(int technicalScore) {
    constexpr float Range = 125'000;
    return Clamp01(float(technicalScore - TechnicalGaugeMinScore) / Range);
}

} // namespace Zav
