// Adds recommended songs to a live's result.
#include "localserver/game/Feature.h"
#include "shared/live/LiveFinish.h"
#include "shared/live/LiveResult.h"
#include "shared/live/LiveStart.h"
#include "shared/live/MusicRecommendHandler.h"
#include "shared/masters/MusicListMasters.h"

namespace LocalServer {
namespace {

/// Suggests another song of the same unit, by the first rule that is not the client's. The client adds more.
void Recommend(Player& player, const LiveFinished& live) {
    const auto rule = MusicRecommendMaster::FirstOrDefault([](auto& row) { return !row->IsClientOnly; });
    if (!rule || live.finish.DisableMusicRecommend || live.start.ChartIds.size() != 1)
        return;
    const auto played = ChartMaster::Get(live.start.ChartIds.front());
    std::vector<MusicMaster::Row> songs;
    for (const auto& chart :
         MusicRecommendHandler::GetTargetCharts(*played, {}, player.now, live.finish.IsFairUse, true))
        if (const auto song = chart->Music();
            song->UnitId == played->Music()->UnitId && song->IsOwnedBy(player.data, player.now))
            songs.push_back(song);
    if (songs.empty())
        return;
    const auto song = player.world.dice.Pick(songs);
    live.result.RecommendMusics.push_back({song->Id, Format(rule->Description, song->UnitName()), rule->Id});
}

} // namespace

FEATURE(AfterLive) { feature.On<LiveFinished>(Recommend); }

} // namespace LocalServer
