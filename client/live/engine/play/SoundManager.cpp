/*
 * Picks the tap offset that fits the sound output, and passes judgements on to the sounds of
 * notes.
 */
#include "client/live/engine/play/SoundManager.h"

#include "client/live/options/Option.h"

COMPONENT(Zav::SoundManager)

namespace Zav {

int SoundManager::TapTimingOffset() const {
    const Option& option = Option::Current();
    return _soundOutputDeviceType == SoundOutputDeviceType::BluetoothDevice ? option.BluetoothTapTimingOffset
                                                                            : option.TapTiming;
}

void SoundManager::OnEvaluated(Note& note, Evaluation evaluation) {
    // Relies on the order of the enum: `Bad` still sounds, values after it are silent here.
    if (evaluation <= Evaluation::Bad)
        SE().Play(note, evaluation);
}

} // namespace Zav
