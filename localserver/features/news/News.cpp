#include "localserver/features/events/EventFeature.h"
#include "localserver/features/home/Home.h"
#include "localserver/game/Feature.h"
#include "shared/masters/Term.h"
#include "shared/services/IHomeService.h"

namespace LocalServer {
namespace {

struct NoticeBoard {
    static constexpr std::string_view Key = "News";

    struct Notice : Information {
        int EventId = 0;               ///< the event whose news it is, which begins and ends with it
        int FirstDay = 0, LastDay = 0; ///< for news of what ends earlier; days of the seven weeks, counted from 1
        int DaysAgo = 0;               ///< for the rest: how long it was known when the seven weeks began
        bool IsForced = false;         ///< home shows it until it is read

        MORE_FIELDS(Information, EventId, FirstDay, LastDay, DaysAgo, IsForced)

        bool IsPublished(const Player& player) const {
            const int day = (player.now - player.world.cycleStart).Days() + 1;
            const auto event = EventMaster::GetOrDefault(EventId);
            return (EventId == 0 || (event && IsValidTerm(*event, player.now))) &&
                   (FirstDay == 0 || (FirstDay <= day && day <= LastDay));
        }
        /// Players mark news as read by its id, so what returns with the seven weeks gets a new one.
        int64_t GetId(const Player& player) const {
            constexpr int64_t MostNotices = 1000;
            return EventId || FirstDay ? (player.world.cycleStart - DateTime()).Days() * MostNotices + Id : Id;
        }
        Information Publish(const Player& player) const {
            Information info = *this;
            info.Id = GetId(player);
            if (const auto event = EventMaster::GetOrDefault(EventId))
                info.StartDate = event->StartDate;
            else
                info.StartDate = player.world.cycleStart.AddDays(FirstDay > 0 ? FirstDay - 1 : -DaysAgo);
            return info;
        }
    };

    std::vector<Notice> Notices; ///< in the order in which players see them

    FIELDS(Notices)
};

std::vector<NoticeBoard::Notice> GetNotices(Player& player) {
    auto notices = player.world.Settings<NoticeBoard>().Notices;
    std::erase_if(notices, [&](const NoticeBoard::Notice& notice) { return !notice.IsPublished(player); });
    return notices;
}

std::vector<Information> GetAll(Player& player) {
    std::vector<Information> all;
    for (const auto& notice : GetNotices(player))
        all.push_back(notice.Publish(player));
    return all;
}

Information GetOne(Player& player, int64_t id) {
    const auto notices = GetNotices(player);
    const auto found = std::ranges::find(notices, id, [&](auto& notice) { return notice.GetId(player); });
    Require(found != notices.end());
    return found->Publish(player);
}

void Announce(Player& player, const HomeVisited& visit) {
    for (const auto& notice : GetNotices(player)) {
        visit.response.InformationIds.push_back(notice.GetId(player));
        if (notice.IsForced && std::ranges::count(visit.readInformationIds, notice.GetId(player)) == 0)
            visit.response.ForceShowInformation.push_back(notice.Publish(player));
    }
}

void InformAboutEvent(Player& player, const EventInfoAsked& asked) {
    for (const auto& notice : GetNotices(player))
        if (notice.EventId == asked.event.Id) {
            asked.info.Information = notice.Publish(player);
            asked.info.Information->Buttons.clear(); // they lead to the event
        }
}

} // namespace

FEATURE(News) {
    feature.Answer(&IHomeService::GetAllInformationAsync, GetAll);
    feature.Answer(&IHomeService::GetInformationAsync, GetOne);
    feature.On<HomeVisited>(Announce);
    feature.On<EventInfoAsked>(InformAboutEvent);
}

} // namespace LocalServer
