#include "client/app/sound/SoundPlayer.h"

#include "engine/animation/Tracks.h"
#include "shared/masters/HonorMaster.h"

namespace Zav {
namespace {

/// Registers the sheet "OutgameSE", whose sounds animation timelines use by name.
[[maybe_unused]] const bool timelinesHaveSounds = [] {
    SoundTrack::SetStarter([](const std::string& sound) {
        using Player = Zarodor::Sound::SingleAcbPlayer<>;
        static PerApplication<Player> player{[] { return Player("OutgameSE", 0); }};
        return Disposable([playing = player->Play(sound)]() mutable { playing.Stop(); });
    });
    return true;
}();

/// Plays a cue of a sheet that may not have been downloaded yet when it was first needed.
void PlayDownloaded(auto& player, const auto& cue) {
    if (!player.Exists(cue))
        player.ReloadAcb(0);
    player.Play(cue);
}

} // namespace

Zarodor::Sound::BGMPlayer& SoundPlayer::BGM() {
    struct Player : Zarodor::Sound::BGMPlayer {
        Player() { SetFadeTime(500); }
    };
    static PerApplication<Player> player;
    return *player;
}

void SoundPlayer::PlayStamp(const StampMaster& stamp) {
    static PerApplication<std::map<int, Zarodor::Sound::SingleAcbPlayer<int>>> players;
    if (stamp.HasVoice)
        PlayDownloaded(players->try_emplace(stamp.Id, Format("voice/stamp/stamp_{0}", stamp.Id), 0).first->second, 0);
}

void SoundPlayer::PlayMap(int id) {
    using Player = Zarodor::Sound::VoicePlayer; // players tap quickly, and ten at once would only be loud
    static PerApplication<Player> player{[] { return Player("voice/mapsound", 0); }};
    PlayDownloaded(*player, "MapSound_" + std::to_string(id));
}

} // namespace Zav
