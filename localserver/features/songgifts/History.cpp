#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/MusicMaster.h"
#include "shared/services/IMusicService.h"

namespace LocalServer {
namespace {

struct SongGifts {
    static constexpr std::string_view Key = "SongGifts";

    std::vector<MusicPresent> received;

    FIELDS(received)
};

/// Some of a veteran's songs were gifts: the oldest from the staff, the others from players.
void AddSampleGifts(Player& player, const VeteranPrepared&) {
    const std::array messages{"Thank you for a year at the harbour.", "This one made me think of you!",
                              "Try it on Hard. I dare you, and I will be watching the rankings.", "Happy birthday!"};
    const auto roster = GetRoster(player.world);
    auto& received = player.State<SongGifts>().received;
    for (const auto& music : MusicMaster::GetList()) {
        const size_t i = received.size();
        if (i == messages.size() || i >= roster.size())
            break;
        const DateTime time = player.now.AddHours(-53 * double(messages.size() - i));
        received.push_back(
            {int64_t(i) + 1, music->Id, i ? GetProfile(player, roster[i]) : nullptr, messages[i], int(i), time, time});
    }
}

} // namespace

FEATURE(SongGiftHistory) {
    feature.Answer(&IMusicService::GetMusicPresentInfoAsync,
                   [](Player& player) { return player.State<SongGifts>().received; });
    feature.On<VeteranPrepared>(AddSampleGifts);
}

} // namespace LocalServer
