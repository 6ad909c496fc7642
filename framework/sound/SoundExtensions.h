#pragma once
#include "engine/core/Stream.h"
#include "framework/sound/OutgameSE.h"
#include "framework/sound/SingleAcbPlayer.h"

namespace Zarodor::Extensions {

struct SoundExtensions {
    /// The player of all sounds of buttons and screens.
    static Sound::SingleAcbPlayer<Sound::OutgameSEZav>& SE();
};

/// Plays a sound whenever the event happens, such as a button's click.
template <class E> const E& AddSE(const E& event, Sound::OutgameSEZav se) {
    event.Subscribe([se] { SoundExtensions::SE().Play(se); });
    return event;
}

} // namespace Zarodor::Extensions
