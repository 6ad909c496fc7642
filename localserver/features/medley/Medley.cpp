#include "localserver/game/Feature.h"
#include "shared/masters/EventMaster.h"
#include "shared/services/IEventMedleyService.h"

namespace LocalServer {

FEATURE(Medley) {
    // Set lists cannot be played yet, so nobody has points or a rank.
    feature.Answer(&IEventMedleyService::GetSetlistRankingsAsync, [](Player& player, int eventId) {
        const auto event = EventMaster::GetOrDefault(eventId);
        Require(event && event->Type == EventType::Medley);
        Require(event->StartDate <= player.now && player.now <= event->EndDate, ApiStatusCode::TermsNotValid);
        return SetlistRankingData();
    });
}

} // namespace LocalServer
