/*
 * Looks up which hidden song, if there is one, the songs of a medley reveal, using combinations
 * from the server's settings.
 */
#include "localserver/game/Feature.h"
#include "shared/live/MusicRecords.h"
#include "shared/services/IMusicService.h"

namespace LocalServer {
namespace {

/// Songs that a medley of certain others reveals: `content/server/HiddenSongs.json`.
struct HiddenSongs {
    static constexpr std::string_view Key = "HiddenSongs";

    struct Combination {
        std::vector<int> MusicIds; ///< in their order
        HiddenMusicInfo Found;

        FIELDS(MusicIds, Found)
    };
    std::vector<Combination> Combinations;

    FIELDS(Combinations)
};

} // namespace

FEATURE(HiddenSongs) {
    feature.Answer(&IMusicService::GetHiddenMusicAsync,
                   [](Player& player, const std::vector<int>& musicIds) -> std::optional<HiddenMusicInfo> {
                       // Vectors are equal only with the same length and order: {1, 2, 3} is
                       // matched neither by {2, 1, 3} nor by {1, 2}. The first match wins, and
                       // without one the answer is an empty optional.
                       for (const auto& combination : player.world.Settings<HiddenSongs>().Combinations)
                           if (combination.MusicIds == musicIds)
                               return combination.Found;
                       return {};
                   });
}

} // namespace LocalServer
