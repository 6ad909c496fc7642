#pragma once
#include "client/app/popups/SimplePopup.h"
#include "shared/events/EventDataBase.h"
#include "shared/masters/ChampionshipMaster.h"
#include "shared/outgame/DJBooth.h"

namespace Shared {
struct EventMaster;
struct GachaMaster;
} // namespace Shared

namespace Zav {

// Popups that describe table rows and server records.

/// Creates the popup without showing it.
Task<Ptr<SimplePopup>> CreateCampaignPopupAsync(RowOf<GachaMaster> gacha);

// Each completes when the popup is open.
Task<> ShowSummaryPopupAsync(const ChampionshipMaster& championship);
Task<> ShowSchedulePopupAsync(const ChampionshipMaster& championship);
Task<> ShowLeagueSummaryPopupAsync(const ChampionshipMaster& championship);

/// Shows the rewards that an answer has granted for points: in each ranking of the event those beyond `lastRewarded`.
/// Completes when the popups are closed. Ends with `owner`.
Task<> ShowPointRewardsAsync(RowOf<EventMaster> event, EventRanks ranks, OrderedMap<int, int> lastRewarded,
                             CancellationToken owner);

/// Returns whether the player can play a set list. If songs are missing, a popup offers to buy them.
Task<bool> CheckOwnedMusicAsync(DJBoothMedley medley, GameText buttonName, std::function<void()> onBuy,
                                std::function<void()> onSceneChanged);

} // namespace Zav
