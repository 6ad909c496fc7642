/*
 * Keeps the player in a function-local static, so that nothing is set up before the first call.
 */
#include "framework/sound/SoundExtensions.h"

#include "engine/app/ScopedState.h"

namespace Zarodor::Extensions {

Sound::SingleAcbPlayer<Sound::OutgameSEZav>& SoundExtensions::SE() {
    using Player = Sound::SingleAcbPlayer<Sound::OutgameSEZav>;
    static PerApplication<Player> player{[] { return Player("OutgameSE", 0); }};
    return *player;
}

} // namespace Zarodor::Extensions
