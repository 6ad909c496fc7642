#include "localserver/features/home/Home.h"
#include "localserver/game/Feature.h"
#include "shared/services/IHomeService.h"

namespace LocalServer {
namespace {

struct NoticeBoard {
    static constexpr std::string_view Key = "News";

    struct Notice : Information {
        int DaysAgo = 0;       ///< in place of `StartDate`, so that the sample game never looks stale
        bool IsForced = false; ///< home shows it until it is read

        MORE_FIELDS(Information, DaysAgo, IsForced)

        Information Publish(const Player& player) const {
            Information info = *this;
            info.StartDate = player.Today().AddDays(-DaysAgo);
            return info;
        }
    };

    std::vector<Notice> Notices; ///< in the order in which players see them

    FIELDS(Notices)
};

const auto& GetNotices(Player& player) { return player.world.Settings<NoticeBoard>().Notices; }

std::vector<Information> GetAll(Player& player) {
    std::vector<Information> all;
    for (const auto& notice : GetNotices(player))
        all.push_back(notice.Publish(player));
    return all;
}

Information GetOne(Player& player, int64_t id) {
    const auto found = std::ranges::find(GetNotices(player), id, &Information::Id);
    Require(found != GetNotices(player).end());
    return found->Publish(player);
}

void Announce(Player& player, const HomeVisited& visit) {
    for (const auto& notice : GetNotices(player)) {
        visit.response.InformationIds.push_back(notice.Id);
        if (notice.IsForced && std::ranges::count(visit.readInformationIds, notice.Id) == 0)
            visit.response.ForceShowInformation.push_back(notice.Publish(player));
    }
}

} // namespace

FEATURE(News) {
    feature.Answer(&IHomeService::GetAllInformationAsync, GetAll);
    feature.Answer(&IHomeService::GetInformationAsync, GetOne);
    feature.On<HomeVisited>(Announce);
}

} // namespace LocalServer
