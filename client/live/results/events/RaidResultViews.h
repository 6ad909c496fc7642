#pragma once
#include "client/live/results/LiveResultData.h"
#include "client/ui/controls/Gauge.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/events/EventRaid.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/RaidRewardMasters.h"

namespace Zav {

class RaidSpecialGauge;
class RewardIcon;

/// The boss that a live has attacked, and what that did to it.
class RaidResultViewBase : public Component {
  public:
    virtual Task<> InitializeAsync(EventMaster::Row master, std::shared_ptr<EventRaidData> eventData,
                                   std::shared_ptr<LiveResultData> resultData);
    virtual std::string GetBossHPName() const;
    /// A cancelled token skips to the popups with rewards.
    virtual Task<> AnimateAsync(CancellationToken token);
    /// Shows at once what `AnimateAsync` ends with, without its popups.
    virtual void ShowOutcome() { SetData(_endHp); }

    FIELDS(_hpGauge, _bossNameImage, _bossImage, _bossNoText, _hpNameText, _hpRateText, _hpText, _damageText,
           _damageTextBack, _particle)

  protected:
    static constexpr float GaugeAnimateSeconds = 1;

    /// A number that flies towards a gauge and shrinks, while the gauge follows its share from 0 to 1.
    struct Count {
        Ptr<Label> text, glow;
        Ptr<Animation> sparks;
        Ptr<Transform> target;
        int amount = 0;
        std::function<void(double)> drive;
    };
    Task<> CountAsync(Count count, CancellationToken token);
    static void ShakeScale(Transform& transform);
    static int64_t At(int64_t start, int64_t end, double progress) {
        return start + int64_t(double(end - start) * progress);
    }

    EventMaster::Row _master;
    std::shared_ptr<EventRaidData> _raidData;
    std::shared_ptr<LiveResultData> _resultData;
    RaidBossInfo _bossInfo;
    RaidBossMaster::Row _bossMaster;

  private:
    void SetData(int64_t hp);
    Task<> AnimateDamageAsync(CancellationToken token);
    Task<> AnimateSupportAsync(CancellationToken token);
    Task<> ShowHpBonusesAsync();

    Ptr<GaugeMilestone> _hpGauge;
    Ptr<RawImage> _bossNameImage, _bossImage;
    Ptr<Label> _bossNoText, _hpNameText, _hpRateText, _hpText, _damageText, _damageTextBack;
    Ptr<Animation> _particle;
    int64_t _startHp = 0, _endHp = 0; ///< as the gauge shows them
};

/// Also shows how many bosses the player has beaten.
class RaidResultNormalView : public RaidResultViewBase {
  public:
    Task<> InitializeAsync(EventMaster::Row master, std::shared_ptr<EventRaidData> eventData,
                           std::shared_ptr<LiveResultData> resultData) override;

    MORE_FIELDS(RaidResultViewBase, _totalDefeatLabel, _totalDefeatCount)

  private:
    Ptr<Label> _totalDefeatLabel, _totalDefeatCount;
};

/// Also fills the gauge for the special boss.
class RaidResultSpecialView : public RaidResultViewBase {
  public:
    Task<> InitializeAsync(EventMaster::Row master, std::shared_ptr<EventRaidData> eventData,
                           std::shared_ptr<LiveResultData> resultData) override;
    std::string GetBossHPName() const override;
    Task<> AnimateAsync(CancellationToken token) override;
    void ShowOutcome() override;

    MORE_FIELDS(RaidResultViewBase, _raidSpecialGauge, _currentPointText, _pointText, _pointTextBack,
                _specialRaidGaugePointText, _specialRaidAvailableText, _canChallengeNoticeObject, _pointParticle,
                _gaugeMainImage, _specialGaugeImage)

  private:
    void SetData(int points);

    Ptr<RaidSpecialGauge> _raidSpecialGauge;
    Ptr<Label> _currentPointText, _pointText, _pointTextBack, _specialRaidGaugePointText, _specialRaidAvailableText;
    Ptr<GameObject> _canChallengeNoticeObject;
    Ptr<Animation> _pointParticle;
    Ptr<Image> _gaugeMainImage;
    std::shared_ptr<Sprite> _specialGaugeImage; ///< for the HP of a special boss

    RowOf<StockMaster> _stock;
    int _beforeStockNum = 0, _afterStockNum = 0;
    bool _isAnimated = false; ///< the notice is shown
    bool _isOpenSpecialRaid = false;
};

/// Also fills the gauge of the player's points for this boss.
class RaidResultLocalPointView : public RaidResultViewBase {
  public:
    Task<> InitializeAsync(EventMaster::Row master, std::shared_ptr<EventRaidData> eventData,
                           std::shared_ptr<LiveResultData> resultData) override;
    Task<> AnimateAsync(CancellationToken token) override;
    void ShowOutcome() override;

    MORE_FIELDS(RaidResultViewBase, _localPointGauge, _currentPointText, _pointText, _pointTextBack, _rewardNameText,
                _remainingPointsNextRewardText, _pointParticle, _receivedObject, _rewardIcon)

  private:
    using Bonus = RowOf<RaidBossLocalPointBonusDetailMaster>;

    /// The first reward that needs more points, or null.
    Bonus FindNext(int points) const;
    /// The reward that the player is after now, if the live has reached the one shown at first.
    Bonus FindNextTarget() const;
    void ShowReward(const RaidBossLocalPointBonusDetailMaster& reward);
    void SetData(int points, int maximum);
    Task<> AnimateGaugeAsync(int start, int end, int maximum, CancellationToken token);

    Ptr<GaugeMilestone> _localPointGauge;
    Ptr<Label> _currentPointText, _pointText, _pointTextBack, _rewardNameText, _remainingPointsNextRewardText;
    Ptr<Animation> _pointParticle;
    Ptr<GameObject> _receivedObject; ///< the mark for having everything
    Ptr<RewardIcon> _rewardIcon;

    RaidBossLocalPointGroupMaster::Details _bonuses;
    int _beforeLocalPointValue = 0, _afterLocalPointValue = 0, _nextRewardLocalPoint = 0;
    Zarodor::AutoCancellationTokenSource _iconLoadCanceller{*this};
};

} // namespace Zav
