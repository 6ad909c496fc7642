/*
 * Provides the event and the decks with which an editing screen can be opened directly. The decks
 * come from the server or from fixed samples, and both ways end in the same kind of context.
 */
#include "client/scenes/events/growth/deck/EventGrowthDeckEditDebugStarter.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EndedEvent.h"
#include "shared/masters/Term.h"
#include "shared/services/IEventService.h"

namespace Zav {
namespace {

EventGrowthData MakeSampleDecks() {
    EventGrowthData data;
    // Zero stands for an empty slot, so these samples fill three of four member slots and five of
    // eight action card slots.
    data.MemberIds = {40002, 80002, 0, 70001};
    data.ActionCardIds = {10001, 20001, 0, 40001, 0, 60001, 70001, 0};
    data.UnlockedCardIds = {10001, 20001, 60001};
    return data;
}

} // namespace

EventMaster::Row GetGrowthEventForDebug() {
    return EventMaster::First([now = DateTimeHelper::Now()](const EventMaster::Row& event) {
        return event->Type == EventType::Growth && IsValidTerm(*event, now);
    });
}

Task<std::shared_ptr<EventGrowthDeckEditSceneContext>> CreateGrowthContextForDebugAsync(bool useMock) {
    // Looked up in both cases, so the samples need an event in term too.
    const auto event = GetGrowthEventForDebug();
    if (useMock)
        co_return std::make_shared<EventGrowthDeckEditSceneContext>(event, MakeSampleDecks());
    const auto info = co_await OrLeaveEventAsync(ApiClient::Create<IEventService>().GetInfoAsync(event->Id));
    co_return std::make_shared<EventGrowthDeckEditSceneContext>(event, std::get<EventGrowthData>(info.EventData));
}

} // namespace Zav
