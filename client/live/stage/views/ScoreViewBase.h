#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"

namespace Zav {

struct LiveStartInfo;

/// A score gauge with marks for the ranks, whose thresholds depend on the live mode.
class ScoreViewBase : public Component {
  public:
    static constexpr int TechnicalGaugeMinScore = 880000;

    /// In a championship the technical score is shown in place of the score.
    void Initialize(const LiveStartInfo& startInfo, GameObject& scoreObject);
    /// The fill level of the gauge, from 0 to 1.
    static float GetTechnicalGaugeValue(int technicalScore);

    FIELDS(optional(_normalRankBorder), optional(_towerRankBorder), optional(_championshipRankBorder))

  protected:
    bool _isChampionship = false;

  private:
    Ptr<GameObject> _normalRankBorder, _towerRankBorder, _championshipRankBorder;
};

} // namespace Zav
