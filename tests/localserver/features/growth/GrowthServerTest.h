/*
 * Prepares a local server and a player for the tests of the growth event and wraps the calls that
 * they share. Map, Data and Held ask the server anew each time, so they show what is stored after
 * the latest call or edit.
 */
#pragma once
#include "localserver/features/growth/GrowthRun.h"
#include "shared/services/IEventGrowthService.h"
#include "shared/services/IEventService.h"
#include "tests/localserver/SampleServerTest.h"

namespace LocalServer {

/// A veteran, whose decks are full, on the third day of the event.
class GrowthServerTest : public SampleServerTest {
  protected:
    static constexpr int Event = 6, DayReturn = 6101, Letter = 6102;

    GrowthServerTest() {
        // The veteran flag and the date are set before the user is created, since the new player
        // is built from them.
        server->SetVeteran(true);
        server->GoToEvent("growth");
        CreateUser();
    }

    IEventGrowthService Service() { return {client}; }
    GrowthMapStatus Map() { return Run(Service().GetMapStatusAsync(Event)); }
    EventGrowthData Data() {
        return std::get<EventGrowthData>(Run(IEventService{client}.GetInfoAsync(Event)).EventData);
    }
    int Held(int stockId) { return GetUser().Stocks()[stockId]; }
    void Start() { Run(Service().StartAsync(Event)); }
    // Changes player 1, the one from the constructor. A test that creates another user has to call
    // EditPlayer with its id.
    void Edit(const std::function<void(Player&)>& edit) { server->EditPlayer(1, edit); }
    static std::vector<int> IdsOf(const auto& cards) {
        std::vector<int> ids;
        for (const auto& card : cards)
            ids.push_back(card.CardId);
        return ids;
    }
};

} // namespace LocalServer
