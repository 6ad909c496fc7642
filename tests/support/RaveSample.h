#pragma once
#include "client/api/ApiClient.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/rave/battle/RaveData.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/events/rave/RaveDeckHelper.h"
#include "shared/services/IEventRaveService.h"
#include "shared/services/IEventService.h"

namespace Zav {

/// Plays a battle with the player's present deck on the server, and returns its record. The rave of the sample content
/// must be open. Opponents are numbered by strength, and nobody beats the last one.
inline Task<std::shared_ptr<RaveData>> PlayRaveBattleAsync(int clubId, size_t opponent, bool hasFlyer) {
    constexpr int Event = 7;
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
    co_return RaveData::Create(result, model, EventRaveClubMaster::Get(clubId)->PartyCount);
}

} // namespace Zav
