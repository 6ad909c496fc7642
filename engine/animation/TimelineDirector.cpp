/*
 * Drives the track players of a timeline from a playhead and a state of stopped, playing or
 * paused. While playing, a step advances the playhead, shows the new time, passes the range
 * covered to the tracks and then deals with the end. The timeline in use and its players are made
 * on demand and dropped when the timeline is replaced. Callbacks may seek, stop or replace the
 * timeline in the middle of a step, so the step compares the playhead's jump count before it goes
 * on.
 */
#include "engine/animation/TimelineDirector.h"

#include "engine/animation/GeneratedClip.h"
#include "engine/animation/Tracks.h"
#include "engine/core/GameObject.h"
#include "engine/core/Time.h"

COMPONENT(engine::TimelineDirector)

namespace engine {

void TimelineDirector::SetTimeline(std::shared_ptr<Timeline> timeline) {
    // Comes first, while `_players` still holds the old players that have to be stopped.
    Stop();
    _timeline = std::move(timeline);
    _used = nullptr;
    _players = nullptr;
}

const std::shared_ptr<Timeline>& TimelineDirector::GetTimeline() {
    if (_used)
        return _used;
    _used = _timeline;
    // An empty timeline counts as none. The explicit duration lets the generated one run its full
    // length instead of ending at its last signal.
    if (!_used || _used->IsEmpty()) {
        _used = std::make_shared<Timeline>();
        _used->SetDuration(Clip::GeneratedLength);
        _used->Add<SignalTrack>("Signals").signals = GenerateClip(*this)->Events();
    }
    return _used;
}

std::shared_ptr<TimelinePlayers> TimelineDirector::Players() {
    if (!_players) {
        _players = std::make_shared<TimelinePlayers>(GetTimeline(), gameObject());
        _players->Mute(_muted);
    }
    return _players;
}

void TimelineDirector::Play() {
    if (_state == State::Stopped || _playhead.HasEnded()) {
        // `Begin` rewinds a playhead that has ended; this also covers a time that was set to the
        // end or beyond while stopped.
        if (_playhead.Speed() > 0 && _playhead.Time() >= Duration())
            _playhead.SetTime(0); // the previous playback ended here
        _playhead.Begin(Duration());
        _players = nullptr; // objects may have been added or removed
    }
    _state = State::Playing;
    RequestSteps();
}

void TimelineDirector::Pause() {
    if (_state != State::Playing)
        return;
    _state = State::Paused;
    _isShowing = true;
    RequestSteps();
}

void TimelineDirector::Resume() {
    if (_state != State::Playing)
        Play();
}

void TimelineDirector::Stop() {
    // Keeps a second call from publishing `Stopped` again.
    if (_state == State::Stopped)
        return;
    _playhead.SetTime(0);
    End();
}

void TimelineDirector::End() {
    // Changes before the callbacks run, so a subscriber sees a stopped director and can start it
    // again. The local copy below keeps the players alive if a callback drops `_players`.
    _state = State::Stopped;
    if (auto players = _players)
        players->Stop();
    _stopped.Publish();
}

double TimelineDirector::Time() {
    return Playhead::Wrapped(_playhead.Time(), Duration(), GetTimeline()->End() == TimelineEnd::Loop);
}

void TimelineDirector::SetTime(double value) {
    _playhead.SetTime(value);
    _isShowing = true;
    RequestSteps();
}

bool TimelineDirector::SetMuted(std::string_view track, bool isMuted) {
    // A name is kept even if no track has it, and it outlasts a change of timeline, since
    // `Players` applies the set to each new group of players.
    if (isMuted)
        _muted.emplace(track);
    else if (auto found = _muted.find(track); found != _muted.end())
        _muted.erase(found);
    if (_players)
        _players->Mute(_muted);
    auto& tracks = GetTimeline()->Tracks();
    return std::any_of(tracks.begin(), tracks.end(), [&](auto& candidate) { return candidate->Name() == track; });
}

void TimelineDirector::UnmuteAll() {
    _muted.clear();
    if (_players)
        _players->Mute(_muted);
}

void TimelineDirector::OnEnable() {
    if (_state == State::Stopped && _playsWhenEnabled)
        Play();
    RequestSteps();
}

void TimelineDirector::OnDisable() {
    if (_state == State::Playing)
        Stop();
}

void TimelineDirector::Show() {
    // Stops just short of the end, so that parts that last until the end stay visible.
    constexpr double Moment = 1e-6;
    // Cleared before showing, so a seek made by code that runs meanwhile stays pending.
    _isShowing = false;
    // With a duration of 2 the end is shown as 1.999999, which a part lasting until 2 still
    // contains.
    Players()->Show(std::min(Time(), std::max(0.0, Duration() - Moment)));
}

bool TimelineDirector::Step() {
    if (_state != State::Playing) {
        if (_isShowing)
            Show();
        return false;
    }
    const double duration = Duration();
    const bool isLooping = GetTimeline()->End() == TimelineEnd::Loop && duration > 0;
    const float delta = _usesRealTime ? engine::Time::RealDelta() : engine::Time::Delta();
    const Passage passage = _playhead.Advance(delta, duration, isLooping);
    auto hasJumped = [this, before = _playhead.Jumps()] { return _playhead.Jumps() != before; };

    // Comes before the signals, so their receivers find the objects in the state of the new time.
    Show();
    // In a loop of 2 seconds, a step from 1.8 to 2.3 is passed as 1.8 to 2 and then 0 to 0.3 with
    // 0 included.
    Playhead::EachRound(passage, duration, isLooping, [&](const Passage& round) {
        if (auto players = _players; players && !hasJumped()) // signals may stop or replace the timeline
            players->Pass(round);
    });
    if (_playhead.HasEnded() && !hasJumped()) {
        // Ends the steps but leaves the state at playing; a later seek requests steps again and
        // playback goes on from there.
        if (GetTimeline()->End() == TimelineEnd::Hold)
            return false;
        End();
    }
    return _state == State::Playing;
}

} // namespace engine
