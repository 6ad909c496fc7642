#pragma once
#include "client/app/sound/SoundPlayer.h"
#include "engine/core/Task.h"
#include "framework/sound/SoundExtensions.h"
#include "framework/ui/Spinner.h"

namespace Zav {

using Zarodor::Extensions::AddSE;

/// Returns the stream with a sound for every value except the first `muteCount` of each subscriber.
template <class T> Stream<T> AddSE(const Stream<T>& source, OutgameSE se = OutgameSE::OK, int muteCount = 0) {
    return Stream<T>([source, se, muteCount](Observer<T> observer) {
        auto left = std::make_shared<int>(muteCount); // sources may copy their observer
        return source.Subscribe(Observer<T>{[se, left, observer](const T& value) {
                                                if (*left > 0)
                                                    --*left;
                                                else
                                                    SoundPlayer::SE().Play(se);
                                                observer.next(value);
                                            },
                                            observer.completed});
    });
}

/// Fades the music; 1 is the volume that the player has chosen. Replaces an earlier fade, and gives way to
/// `SetVolume`.
Task<> StartVolumeFadeAsync(Zarodor::Sound::BGMPlayer& player, float from, float to, float duration);
/// Fades from the current volume.
Task<> StartVolumeFadeAsync(Zarodor::Sound::BGMPlayer& player, float to, float duration);

/// Adds a sound to every button of a spinner.
inline void AddSE(const Zarodor::UI::Spinner& spinner) {
    for (auto& button : spinner.GetComponentsInChildren<Button>(true))
        AddSE(button->OnClick());
}

} // namespace Zav
