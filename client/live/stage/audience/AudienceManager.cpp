/*
 * Plays the chart's cues for the crowd: a cue sets the strength of the colours and the animation,
 * while the lights pulse with the measure. Cues leave the front of a queue as the song passes
 * their times, so they have to be sorted by time. The lights do not pulse until `SetData` has been
 * called.
 */
#include "client/live/stage/audience/AudienceManager.h"

#include "client/live/play/SoundManager.h"
#include "client/live/stage/audience/Audience.h"
#include "engine/core/GameObject.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"

COMPONENT(Zav::AudienceManager)

namespace Zav {

void AudienceManager::Awake() { _objects = GetComponentsInChildren<Audience>(true); }

void AudienceManager::SetData(std::deque<std::pair<float, int>> data) {
    const bool isAgain = _dataQueue.has_value();
    _dataQueue = std::move(data);
    _cheerEndTime.reset();
    // Later data also returns the crowd to the weak colours and animation 0; the first data leaves
    // the initial state alone.
    if (isAgain)
        TakeCue(0);
}

// ---- colours

void AudienceManager::SetColor(Audience& figure, size_t unit) const {
    const auto& mainColors = _isStrong ? _strongColors : _weakColors;
    if (unit >= mainColors.size()) // the unit has no colours
        unit = 0;
    figure.SetColor(mainColors.at(unit), _subColors.at(unit));
}

void AudienceManager::SetRandomColorAll() {
    if (gameObject().IsActive())
        for (const Ptr<Audience>& figure : _objects)
            SetColor(*figure, size_t(Random::Shared().Int(1, int(_subColors.size()))));
}

void AudienceManager::SetColorAll(int unitId) {
    if (gameObject().IsActive())
        for (const Ptr<Audience>& figure : _objects)
            SetColor(*figure, size_t(unitId));
}

void AudienceManager::Cheer(int unitId) {
    constexpr float Seconds = 3;
    SetColorAll(unitId);
    _cheerEndTime = Time::Now() + Seconds;
}

// ---- each frame

void AudienceManager::TakeCue(int code) {
    // The last digit chooses strong or weak colours, the rest the animation: 31 gives strong
    // colours and animation 3, 30 the weak ones.
    _isStrong = code % 10 != 0;
    SetRandomColorAll();
    _currentAnimationType = code / 10;
    for (const Ptr<Audience>& figure : _objects)
        figure->SetAnimation(_currentAnimationType);
}

void AudienceManager::Update() {
    if (_cheerEndTime && *_cheerEndTime <= Time::Now()) {
        _cheerEndTime.reset();
        SetRandomColorAll();
    }
    if (!_dataQueue)
        return;
    // Takes at most one cue per frame, so cues that are due together are spread over consecutive
    // frames.
    if (!_dataQueue->empty() && _dataQueue->front().first < _soundManager->Time()) {
        TakeCue(_dataQueue->front().second);
        _dataQueue->pop_front();
    }

    const size_t animation = size_t(_currentAnimationType);
    const bool isInStep =
        _soundManager->MeasureIndexAndPosition() > 0 && animation < _isSynchro.size() && _isSynchro[animation];
    const float position = _soundManager->MeasurePosition();
    // At position 0 the pulse is 1, which gives white at full alpha and no black; at 0.25 it is
    // -1, which gives no white and black at 0.5.
    const float pulse = std::cos(position * 4 * Pi); // two pulses per measure
    for (const Ptr<Audience>& figure : _objects) {
        if (isInStep)
            figure->SetAnimationTime(position);
        figure->SetLightColors(Color::White.WithAlpha((pulse + 1) * 0.5f), Color::Black.WithAlpha((1 - pulse) * 0.25f));
    }
}

} // namespace Zav
