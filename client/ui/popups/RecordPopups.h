#pragma once
#include "client/app/popups/SimplePopup.h"
#include "shared/masters/ChampionshipMaster.h"
#include "shared/outgame/DJBooth.h"

namespace Shared {
struct EventMaster;
struct GachaMaster;
} // namespace Shared

namespace Zav {

// What rows of the tables and records of the server show of themselves.

/// It is not shown yet.
Task<Ptr<SimplePopup>> CreateCampaignPopupAsync(RowOf<GachaMaster> gacha);

// Each ends when the popup is open.
Task<> ShowSummaryPopupAsync(const ChampionshipMaster& championship);
Task<> ShowSchedulePopupAsync(const ChampionshipMaster& championship);
Task<> ShowLeagueSummaryPopupAsync(const ChampionshipMaster& championship);

/// What an event gave between two counts of points, if anything. Completes when it is closed.
Task<> ShowRewardPopupAsync(int aggregationId, int prevPoint, int currentPoint,
                            DefinedGameTextType titleText = DefinedGameTextType::PointRewards);

/// Whether the player can play a set list. Where songs would have to be bought for that, a popup offers them.
Task<bool> CheckOwnedMusicAsync(DJBoothMedley medley, GameText buttonName, std::function<void()> onBuy,
                                std::function<void()> onSceneChanged);

Task<> LoadTopSceneAsync(const EventMaster& event);

} // namespace Zav
