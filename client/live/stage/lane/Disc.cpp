/*
 * Spins the disc by its own scroll time, and restarts its animation when a note of its type is
 * evaluated.
 */
#include "client/live/stage/lane/Disc.h"

#include "client/live/notes/Note.h"
#include "client/live/play/SoundManager.h"

COMPONENT(Zav::Disc)

namespace Zav {

void Disc::OnEvaluated(Note& note, Evaluation) {
    if (note.VisualType != _animationNoteType || !_animation)
        return;
    _animation->Stop();
    _animation->Play();
}

void Disc::Update() {
    constexpr float DegreesPerSecond = -100, CenterStep = 8;
    const float angle = DegreesPerSecond * _soflanManager.GetTime(_soundManager->Time());
    transform().SetLocalEulerAngles({0, 0, angle});
    // The centre turns in steps of 8 degrees: at an angle of -100 it shows trunc(-12.5) * 8 = -96.
    if (_center)
        _center->SetLocalEulerAngles({0, 0, std::trunc(angle / CenterStep) * CenterStep});
}

} // namespace Zav
