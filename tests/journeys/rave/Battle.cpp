// Battles against an opponent of our choice, without the lounge.
#include "client/api/ApiClient.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/events/rave/battle/RaveBattle.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/events/rave/RaveDeckHelper.h"
#include "shared/services/IEventRaveService.h"
#include "shared/services/IEventService.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

/// Opponents are numbered by strength; nobody beats the last.
Task<> BattleAsync(int clubId, size_t opponent, bool hasFlyer) {
    constexpr int Event = 7;
    co_await EventTopPresenter::LoadAsync(EventMaster::Get(Event));
    const auto info = co_await ApiClient::Create<IEventService>().GetInfoAsync(Event);
    RaveDeckHelper::Initialize(std::get<EventRaveData>(info.EventData));
    const auto service = ApiClient::Create<IEventRaveService>();
    const int shift = EventRaveClubHelper::NowShiftMaster()->Id;
    const auto targets = co_await service.GetPlayTargetAsync(Event, shift, clubId);
    const auto trends = co_await service.GetShiftInfoAsync(Event, shift, clubId);
    const auto model =
        std::make_shared<RaveOpponentModel>(targets.Opponents.at(opponent), Event, shift, clubId, trends);
    const auto result = co_await service.PlayRaveAsync({Event, shift, clubId, clubId, model->TargetId, 1, hasFlyer});
    Player::UpdateInventory(result.Inventory);
    co_await ShowRaveBattleAsync(RaveData::Create(result, model, EventRaveClubMaster::Get(clubId)->PartyCount));
}

} // namespace

PREVIEW(RaveBattle) { co_await BattleAsync(8, 0, true); }
PREVIEW(LostRaveBattle) { co_await BattleAsync(7, 3, false); }

} // namespace Zav
