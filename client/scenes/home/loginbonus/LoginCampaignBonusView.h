#pragma once
#include "client/ui/rewards/RewardIcon.h"
#include "engine/animation/Animation.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/LoginBonusMaster.h"

namespace Zav {

class LoginCampaignBonusMultipleRewardListCell : public Component {
  public:
    void SetData(const Reward& reward) { _icon->SetIconAsync(reward, false, DestroyToken()).Forget(); }

    FIELDS(_icon)

  private:
    Ptr<RewardIcon> _icon;
};

/// The small icons of a day with many rewards.
class LoginCampaignBonusMultipleRewardList : public Component {
  public:
    static constexpr size_t AndMoreBorder = 5;

    void SetData(const LoginBonusItemMaster& itemMaster);

    FIELDS(copied(_iconBase), copied(_honorIconBase), _andMoreObject)

  private:
    Ptr<LoginCampaignBonusMultipleRewardListCell> _iconBase, _honorIconBase;
    Ptr<GameObject> _andMoreObject;
};

/// One day on a campaign's board.
class LoginCampaignBonusRewardCell : public Component {
  public:
    void SetData(const LoginBonusItemMaster& itemMaster);
    void SetScale(float scale) { transform().SetLocalScale({scale, scale, 1}); }

    FIELDS(_hotObject, _dayText, _textColor, _singleReward, _doubleRewardParent, _doubleRewards, _multipleRewardList)

  private:
    Ptr<GameObject> _hotObject;
    Ptr<Label> _dayText;
    std::vector<Color> _textColor; ///< of a normal day, and of a featured one
    Ptr<RewardIcon> _singleReward;
    Ptr<GameObject> _doubleRewardParent;
    std::vector<Ptr<RewardIcon>> _doubleRewards;
    Ptr<LoginCampaignBonusMultipleRewardList> _multipleRewardList;
};

/// The board of a campaign: its image, its days at the positions from the tables, and a stamp on each received day. A
/// step-up campaign only shows the current block of days.
class LoginCampaignBonusView : public Component {
  public:
    static constexpr const char* FileDirectory = "ondemand/loginBonus/";
    static constexpr int LongTermBonusBorder = 15; ///< the number of days from which a board is drawn smaller
    static constexpr float LongTermIconScale = 0.65f, LongTermDateTimeTextScale = 0.8f;
    static constexpr float StampAnimationFinishDuration = 0.8f;

    using Items = std::vector<LoginBonusItemMaster::Row>;

    static std::string GetBackgroundFileName(const LoginBonusMaster& master, int currentDay);
    static std::vector<std::string> GetLoginBonusResourcesPath(const LoginBonusMaster& bonusMaster, int currentDay);
    /// The text for the campaign's period. Dates that stand for "always" are omitted; empty if both do.
    static std::string GetPeriodText(DateTime start, DateTime end);
    /// Reads a coordinate pair from a table; returns the centre if it is missing.
    static Vector2 ToPosition(const std::vector<int>& coordinates, size_t pairIndex = 0);

    /// Covers the board until the first `UpdateAsync`.
    void Initialize();
    /// Does not wait for the images. The event may be null.
    Task<> ShowBackgroundAsync(const LoginBonusMaster& bonusMaster, int currentDay, const EventMaster* eventMaster);
    /// Draws the board and stamps the last received day. Cancellation jumps to the end.
    Task<> UpdateAsync(EventMaster::Row eventMaster, LoginBonusMaster::Row bonusMaster, Items allItemMasters,
                       Items availableItemMasters, bool isSkipAnimation, CancellationToken cancellationToken);
    /// If a new block begins tomorrow, shows its image on an empty board and returns true.
    Task<bool> TryShowNextStepBonus(LoginBonusMaster::Row bonusMaster, int receivedDays);
    void DestroyData();

    FIELDS(_blackCover, _background, _foreground, _period, copied(_getStampBase), copied(_rewardBase), _rewardArea,
           _stampArea)

  private:
    /// All that the cover hides.
    GameObject& Board() const;
    void ShowPeriod(const LoginBonusMaster& bonusMaster, int currentDay, const EventMaster* eventMaster);

    Ptr<CanvasGroup> _blackCover;
    Ptr<RawImage> _background, _foreground;
    Ptr<Label> _period;
    Ptr<Animation> _getStampBase;
    Ptr<LoginCampaignBonusRewardCell> _rewardBase;
    Ptr<Transform> _rewardArea, _stampArea;
    Zarodor::AutoCancellationTokenSource _backgroundLoadCanceller{*this};
};

} // namespace Zav
