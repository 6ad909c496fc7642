#include "client/api/ApiClient.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/growth/deck/EventGrowthActionCard.h"
#include "client/scenes/events/growth/deck/EventGrowthDeckEditDebugStarter.h"
#include "client/scenes/events/growth/map/EventGrowthMapPresenter.h"
#include "engine/core/RectTransform.h"
#include "engine/scene/Template.h"
#include "shared/services/IEventGrowthService.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

/// Begins a run with the player's decks, or goes on with the running one, and opens its map.
PREVIEW(GrowthRun) {
    const auto event = GetGrowthEventForDebug();
    const auto started = co_await ApiClient::Create<IEventGrowthService>().StartAsync(event->Id);
    Player::UpdateStamina(started);
    Player::UpdateStocks(started.AffectedStocks);
    co_await EventGrowthMapPresenter::LoadAsync(event);
}

/// Cards of a veteran, and an empty place.
PREVIEW(GrowthActionCards) {
    const auto card =
        co_await Template::LoadAsync<EventGrowthActionCard>(std::string(EventGrowthActionCard::TemplatePath));
    for (int i = 0; const int id : {10001, 30002, 40001, 0}) {
        auto& shown = card->Instantiate<EventGrowthActionCard>(&Preview::Stage());
        dynamic_cast<RectTransform&>(shown.transform()).SetAnchoredPosition({-480.0f + 320.0f * float(i++), 0});
        co_await shown.SetDataAsync(GrowthActionCard::CreateGrowthActionCard(id, *Player::Data()));
    }
}

} // namespace Zav
