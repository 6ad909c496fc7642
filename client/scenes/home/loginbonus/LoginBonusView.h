#pragma once
#include "client/scenes/home/loginbonus/LoginBonusPresenter.h"
#include "client/ui/profile/MileageViews.h"
#include "client/ui/rewards/RewardIcon.h"
#include "engine/animation/Animation.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/LoginBonusMaster.h"

namespace Zav {

/// One day of a strip.
class LoginBonusIcon : public Component {
  public:
    /// Without a reward the slot stays empty.
    void UpdateIcon(const std::optional<Reward>& reward, bool isLock, bool isStamp);
    void PlayStamp();
    /// Shows the stamp at the end of its animation.
    void Skip();

    FIELDS(_rewardIcon, _coverIcon, _lockIcon, _stampIcon)

  private:
    Ptr<RewardIcon> _rewardIcon;
    Ptr<GameObject> _coverIcon, _lockIcon;
    Ptr<Animation> _stampIcon;
};

/// The strip of one bonus: today's reward and those of the next three days.
class LoginBonusCell : public Component {
  public:
    using Items = std::vector<LoginBonusItemMaster::Row>;

    /// The first reward of a day; empty for a day without a row. After the last day the bonus starts again.
    static std::optional<Reward> GetReward(const Items& itemMasters, int sequence);

    void Initialize(const Items& itemMasters, const LoginBonus& loginBonus);
    /// Whether today's reward was received just now. Otherwise the two functions below do nothing.
    bool NeedAnimate() const { return _needAnimate; }
    void PlayStamp();
    void Skip();

    FIELDS(_todayIcon, _nextIcon, _thirdIcon, _fourthIcon, _itemPaddingLeftSide, _itemRightSide)

  private:
    Ptr<LoginBonusIcon> _todayIcon, _nextIcon, _thirdIcon, _fourthIcon;
    Ptr<GameObject> _itemPaddingLeftSide, _itemRightSide; ///< for a locked bonus, and for an open one
    bool _needAnimate = false;
};

/// A reward that was received just now.
class LoginBonusRewardGetIcon : public Component {
  public:
    void SetData(const Reward& reward);
    void PlayAnimation() { _animation->Play(); }

    FIELDS(_rewardIcon, own(_animation))

  private:
    Ptr<RewardIcon> _rewardIcon;
    Ptr<Animation> _animation;
};

class LoginBonusView : public Component {
  public:
    static constexpr int FirstStampIntervalMillSeconds = 1000, StampIntervalMillSeconds = 320;
    static constexpr int GetRewardMillSeconds = 200;

    Task<> InitializeAsync(LoginBonuses bonuses);
    // The two parts of the animation. Cancellation jumps to the end.
    Task<> UpdateAsync(Ptr<CharacterModule> module, CancellationToken cancellationToken);
    Task<> UpdateGetRewardAsync(CancellationToken cancellationToken);
    Task<> OnNextClickAsync();
    void HideGetReward() { SetRewardsActive(false), SetNextActive(false); }

    FIELDS(_background, _loginBonusCell, _passBonusCell, _mileageBonusCell, _mileageRankIcon, _mileageCharacterImage,
           _rewardGetBackpanel, copied(_rewardGetIconBase), _nextButton, _fullScreenNextButton)

  private:
    void AddBonus(const LoginBonusMaster& master, const LoginBonus& bonus);
    void SetRewardsActive(bool isActive) { _rewardGetBackpanel->SetActive(isActive); }
    void SetNextActive(bool isActive);

    Ptr<RawImage> _background;
    Ptr<LoginBonusCell> _loginBonusCell, _passBonusCell, _mileageBonusCell;
    Ptr<MileageRankIcon> _mileageRankIcon;
    Ptr<RawImage> _mileageCharacterImage;
    Ptr<GameObject> _rewardGetBackpanel; ///< contains the caption and the received rewards
    Ptr<LoginBonusRewardGetIcon> _rewardGetIconBase;
    Ptr<Button> _nextButton, _fullScreenNextButton;
    std::vector<Ptr<LoginBonusRewardGetIcon>> _rewardGetIcons;
};

} // namespace Zav
