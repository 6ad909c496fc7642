#include "client/app/sound/SoundPlayer.h"

namespace Zav {

Zarodor::Sound::BGMPlayer& SoundPlayer::BGM() {
    static struct Player : Zarodor::Sound::BGMPlayer {
        Player() { SetFadeTime(500); }
    } player;
    return player;
}

} // namespace Zav
