#pragma once
#include "client/api/DateTimeHelper.h"
#include "client/data/account/PerLogin.h"
#include "engine/core/Disposable.h"
#include "framework/savedata/SaveData.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/SlotMasters.h"

namespace Shared {
struct SlotBonusTime;
}

namespace Zav {

/// What the slot machine of an event leaves on the device: the running automatic play, and the bonus time, in which
/// lives earn more event points. Each `Load` returns a copy, so load it anew for each change.
class SlotAutoSaveData : public Zarodor::SaveData::SaveData<SlotAutoSaveData> {
  public:
    // ---- automatic play

    int EventId = 0;
    int Multiplier = 0;         ///< the bet
    std::vector<int> RewardIds; ///< the rows of `SlotRewardMaster` that were won, by spin
    int ChanceCount = 0;        ///< how often chance time has begun

    /// What the player has left of the event's item, and what a spin costs.
    int StockAmount() const;
    int UseAmount() const;
    /// The rows of `RewardIds` that still exist.
    std::vector<SlotRewardMaster::Row> RewardMasters() const;
    /// Whether the run belongs to the present round of that event.
    bool IsRunOf(int eventId) const;
    /// Empties the record for a run that begins, and saves.
    void BeginRun(int eventId, int multiplier);
    /// Ends the run, and saves.
    void ResetRun();

    // ---- bonus time

    int BonusTimeExtendCount = 0; ///< in a row

    /// A date in the distant past if there never was one.
    DateTime BonusTimeEndDate() const { return DateTime(_bonusTimeEndDateTicks); }
    bool IsBonusTime() const { return DateTimeHelper::Now() < BonusTimeEndDate(); }
    /// Until then a bonus time that has ended can be extended.
    static DateTime GetExtensionCloseDate(DateTime bonusTimeEnd);

    /// Stores what the server has granted.
    void SetBonusTime(const SlotBonusTime& data);

    /// Whether to offer the extension now. The player is asked once for each end.
    bool IsExtensionOffered(const EventMaster& event) const;
    /// Call it when the player has answered.
    void CloseExtensionOffer();
    /// No offer is made while the player decides about an extension.
    static Disposable BlockExtensionOffer();

    /// Whether the player knows that a bonus time begins. The choice holds for one event.
    bool IsSkipBonusTimeStartNoticeTips(const EventMaster& event) const;
    void SaveSkipBonusTimeStartNoticeTips(bool isSkipTips);

    FIELDS(EventId, Multiplier, RewardIds, ChanceCount, BonusTimeExtendCount, _bonusTimeEndDateTicks,
           _isCheckedBonusTimeExtendable, _isSkipBonusTimeNoticeTips, _skipBonusTimeNoticeTipsTicks, _eventStartTicks)

  private:
    int64_t _bonusTimeEndDateTicks = 0;
    bool _isCheckedBonusTimeExtendable = false;
    bool _isSkipBonusTimeNoticeTips = false;
    int64_t _skipBonusTimeNoticeTipsTicks = 0; ///< when the player chose that
    int64_t _eventStartTicks = 0;              ///< of the run; see `GetRoundOf`

    static inline PerLogin<int> _extensionDialogs;
};

} // namespace Zav
