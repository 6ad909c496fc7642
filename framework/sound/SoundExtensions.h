#pragma once
#include "engine/ui/Event.h"
#include "framework/sound/OutgameSE.h"
#include "framework/sound/SingleAcbPlayer.h"

namespace Zarodor::Extensions {

struct SoundExtensions {
    /// The player of all sounds of buttons and screens.
    static Sound::SingleAcbPlayer<Sound::OutgameSEZav>& SE();
};

/// Plays a sound whenever the event happens, before the listeners that are added afterwards:
/// `AddSE(_button->OnClick()).Subscribe(...)`.
template <class T> const Event<T>& AddSE(const Event<T>& event, Sound::OutgameSEZav se = Sound::OutgameSEZav::OK) {
    event.Subscribe([se] { SoundExtensions::SE().Play(se); });
    return event;
}

} // namespace Zarodor::Extensions
