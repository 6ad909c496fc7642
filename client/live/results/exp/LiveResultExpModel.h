#pragma once
#include "client/data/player/ExpGaugeModel.h"
#include "shared/player/Reward.h"

#include <map>

namespace Zav {

struct LiveResultData;

/// The experience gained in a live, as changes from the player's cached state.
struct LiveResultExpModel {
    /// Also stores the new user level, cards and unit levels in `Player`, so create it only once per result.
    explicit LiveResultExpModel(const LiveResultData& liveResultData);

    ExpDiffModel UserModel;
    std::vector<ExpDiffModel> CardAffectionModels; ///< by deck position
    std::vector<Reward> AffectionRewards;          ///< for the bond levels reached
    std::vector<Reward> CharacterRankUpRewards;
    std::map<int, ExpDiffModel> UnitModels; ///< by unit id, for the units that can train

  private:
    void AddCard(const std::shared_ptr<Card>& card, bool canGain);
};

} // namespace Zav
