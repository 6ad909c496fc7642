#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/live/results/LiveResultPanels.h"
#include "client/scenes/events/rave/battle/RaveData.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

class RaveResultBreakdown;
class RavePlayerDeckView;
class RewardIcon;

/// A wristband for each vote of a turn. Lost ones are dark.
class RaveAllResultBangleView : public Component {
  public:
    enum class BattleResult { Lose, Draw, Win };

    void Initialize(const RaveScore& raveScore, int clubId);

    FIELDS(many(3, _bungleImages), many(3, _darkBungleImages))

  private:
    Task<> ShowAsync(Ptr<Image> image, std::string path);

    std::vector<Ptr<Image>> _bungleImages, _darkBungleImages; ///< by vote: song, members, performance
};

/// How one turn was decided.
class RaveMusicResultPopup : public ZavPopupContentBase {
  public:
    /// `musicCount` is the turn, from 0.
    Task<> ShowAsync(std::shared_ptr<const RaveData> data, int musicCount);
    using ZavPopupContentBase::ShowAsync;

    MORE_FIELDS(ZavPopupContentBase, _breakdown)

  private:
    Ptr<RaveResultBreakdown> _breakdown;
};

/// The turns of a battle, each with its deck and its votes, and the rewards.
class RaveEachSongView : public LiveResultAnimationPanelBase {
  public:
    void InitializeData(std::shared_ptr<const RaveData> raveData);

    MORE_FIELDS(LiveResultAnimationPanelBase, many(4, _deckViews), many(4, _bangleViews), many(4, _musicResultButtons),
                _rewardIcon, _rewardCountTMP)

  private:
    void ShowRewards(const std::vector<Reward>& rewards);

    // By turn:
    std::vector<Ptr<RavePlayerDeckView>> _deckViews;
    std::vector<Ptr<RaveAllResultBangleView>> _bangleViews;
    std::vector<Ptr<Button>> _musicResultButtons;
    // By reward:
    std::vector<Ptr<RewardIcon>> _rewardIcon;
    std::vector<Ptr<Label>> _rewardCountTMP;
};

} // namespace Zav
