#include "framework/sound/SoundExtensions.h"

namespace Zarodor::Extensions {

Sound::SingleAcbPlayer<Sound::OutgameSEZav>& SoundExtensions::SE() {
    static Sound::SingleAcbPlayer<Sound::OutgameSEZav> player("OutgameSE", 0);
    return player;
}

} // namespace Zarodor::Extensions
