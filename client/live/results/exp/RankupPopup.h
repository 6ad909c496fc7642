#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/data/player/ExpGaugeModel.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Label.h"

// The popups and cut-ins for a new rank or a boost.
namespace Zav {

class UnitLogo;

/// One line for each feature that the gained ranks unlock, and that the player has not used yet.
std::vector<std::string> GetUnlockedFeatures(const ExpDiffModel& model);
/// Describes how much voltage the rank-ups have restored.
std::string GetVoltageRecoveryText(const ExpDiffModel& model);

class RankupPopupBase : public ZavPopupContentBase {
  public:
    /// Completes when the popup is closed.
    Task<> ShowAsync(int beforeRank, int afterRank);

    MORE_FIELDS(ZavPopupContentBase, _rankupAnimation, _afterRankAnimation, _beforeRank, _afterRank)

  protected:
    using ZavPopupContentBase::ShowAsync;

  private:
    Ptr<Animation> _rankupAnimation, _afterRankAnimation;
    Ptr<Label> _beforeRank, _afterRank;
};

class PlayerRankupPopup : public RankupPopupBase {
  public:
    using RankupPopupBase::ShowAsync;
    Task<> ShowAsync(const ExpDiffModel& model);

    MORE_FIELDS(RankupPopupBase, _description)

  private:
    Ptr<Label> _description;
};

class UnitRankupPopup : public RankupPopupBase {
  public:
    using RankupPopupBase::ShowAsync;
    Task<> ShowAsync(int unitId, int beforeRank, int afterRank);

    MORE_FIELDS(RankupPopupBase, _unitLogo, _unitName)

  private:
    Ptr<UnitLogo> _unitLogo;
    Ptr<Label> _unitName;
};

/// Announces and lists the features unlocked by new ranks.
class UserRankUpBonusCutin : public Component {
  public:
    static constexpr std::string_view TemplatePath = "live/results/UnlockCutin";

    /// Completes when the list is closed, or at once when nothing was unlocked. The token only skips the cut-in.
    Task<> UserRankUpCutinProcessAsync(ExpDiffModel userExpInfo, CancellationToken token);

    FIELDS(own(_rankUpCutinAnimation), _rankUpCutinText)

  private:
    Ptr<Animation> _rankUpCutinAnimation;
    Ptr<Label> _rankUpCutinText;
};

/// Announces the reward multiplier from voltage.
class LiveResultBoostRewardCutIn : public Component {
  public:
    /// Does nothing for a multiplier below 2.
    Task<> ShowAsync(int boostMultiplier, CancellationToken token);

    FIELDS(_voltageCountText, _boostMultiplierText, own(_boostAnimation))

  private:
    Ptr<Label> _voltageCountText, _boostMultiplierText;
    Ptr<Animation> _boostAnimation;
};

} // namespace Zav
