/*
 * Provides the set lists of any club: stored ones for real players, and ones rolled from the user
 * id for made-up players. `FillMedleys` fills blank lists from the songs that a beginner owns,
 * both for made-up clubs and for a prepared veteran.
 */
#include "localserver/features/club/DJBooth.h"

#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/live/LiveConsts.h"
#include "shared/masters/ChartMaster.h"

namespace LocalServer {
namespace {

/// The songs that every player has.
std::vector<int> GetCommonSongs(const Player& player) {
    std::vector<int> ids;
    // A blank player owns nothing, so what `IsOwnedBy` grants here does not depend on the player
    // who asks.
    const UserResponse beginner;
    // The Normal chart is required because the guest book falls back on it when a song lacks the
    // difficulty that it rolled.
    for (const auto& music : MusicMaster::GetList())
        if (!music->IsLesson() && !music->IsHidden && music->IsOwnedBy(beginner, player.now) &&
            ChartMaster::Get(music->Id, ChartDifficulty::Normal))
            ids.push_back(music->Id);
    return ids;
}

/// Fills the first set lists, and publishes them.
void FillMedleys(std::vector<DJBoothMedley>& medleys, size_t count, Dice& dice, const Player& player) {
    constexpr std::array Titles{
        "Last ferry, first dance", "Fog on the line",   "Slow tide, quick feet", "Songs for the night shift",
        "Harbour wall set",        "All hands on deck", "For the gulls",         "Four songs to the lighthouse"};
    const std::vector<int> songs = GetCommonSongs(player);
    // With fewer songs than one list needs, the lists stay blank and inactive. `medleys` must hold
    // at least `count` lists.
    for (size_t i = 0; i < count && songs.size() >= LiveConsts::MedleyMusicCount; ++i) {
        // A fresh copy for each list: a song does not repeat within a list, but may return in the
        // next one.
        std::vector<int> rest = songs;
        for (int& id : medleys[i].MusicIds) {
            id = dice.Pick(rest);
            std::erase(rest, id);
        }
        medleys[i].Title = dice.Pick(Titles);
        medleys[i].IsActive = true;
    }
}

} // namespace

std::vector<DJBoothMedley> DJBooth::MakeBlankMedleys() {
    constexpr int Count = 10;
    std::vector<DJBoothMedley> medleys;
    for (int i = 1; i <= Count; ++i)
        medleys.push_back({.Title = Format("Set list {0}", i), .SetlistId = i});
    return medleys;
}

std::vector<DJBoothMedley> GetMedleys(Player& player, int64_t userId) {
    if (userId == player.id)
        return player.State<DJBooth>().medleys;
    if (!IsMadeUp(userId))
        return States(player.world.players, userId).Get<DJBooth>().medleys;
    constexpr int MostMedleys = 3;
    // Seeded with the user id, so the same made-up club shows the same lists on each call while
    // the common songs stay the same.
    Dice dice{uint64_t(userId), /*salt*/ 27};
    auto medleys = DJBooth::MakeBlankMedleys();
    FillMedleys(medleys, size_t(dice.Between(0, MostMedleys)), dice, player);
    return medleys;
}

FEATURE(DJBooth) {
    feature.On<VeteranPrepared>(
        [](Player& player, auto&) { FillMedleys(player.State<DJBooth>().medleys, 2, player.world.dice, player); });
}

} // namespace LocalServer
