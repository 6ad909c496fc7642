/*
 * Shows the rank marks that fit the goal of the live and converts technical scores to a gauge
 * level. A live without one of these three goals shows none of the marks.
 */
#include "client/live/stage/views/ScoreViewBase.h"

#include "client/data/live/LiveMode.h"

namespace Zav {

void ScoreViewBase::Initialize(const LiveStartInfo& startInfo, GameObject& scoreObject) {
    const LiveGoal goal = startInfo.Mode().GetRules(startInfo).Goal;
    _isChampionship = goal == LiveGoal::Accuracy;
    const auto show = [](const Ptr<GameObject>& border, bool isShown) {
        if (border)
            border->SetActive(isShown);
    };
    show(_normalRankBorder, goal == LiveGoal::Rank);
    show(_towerRankBorder, goal == LiveGoal::Target);
    show(_championshipRankBorder, _isChampionship);
    if (_isChampionship)
        scoreObject.SetActive(false);
}

float ScoreViewBase::GetTechnicalGaugeValue(int technicalScore) {
    constexpr float Range = 125'000;
    // 880000 gives 0, 942500 gives 0.5, and 1005000 or more gives 1.
    return Clamp01(float(technicalScore - TechnicalGaugeMinScore) / Range);
}

} // namespace Zav
