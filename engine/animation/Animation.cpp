/*
 * Keeps a playback state for each clip and advances the playing ones step by step. The states are
 * created on the first call to States, which the GetState methods make before they search.
 * CrossFade marks a state as playing and requests steps; Step then advances the playing states
 * from the lowest layer up and clears the flag of those that end. Stopping clears the flag and
 * rewinds, while Apply shows a state on the object at once.
 */
#include "engine/animation/Animation.h"

#include "engine/animation/GeneratedClip.h"
#include "engine/core/GameObject.h"
#include "engine/core/Log.h"

#include <algorithm>

COMPONENT(engine::Animation)

namespace engine {

const std::vector<Animation::State>& Animation::States() {
    if (_states.empty()) {
        for (const auto& clip : _clips)
            Add(clip);
        // Without any clips, FindOrAdd gets null and adds a generated one, which is why the list
        // is never empty afterwards.
        if (_clip || _states.empty())
            _default = FindOrAdd(_clip);
        else
            _default = _states.front();
    }
    return _states;
}

Animation::State Animation::Add(std::shared_ptr<Clip> clip) {
    if (!clip || clip->IsEmpty())
        clip = GenerateClip(*this, clip ? clip->Name() : "");
    auto state = std::make_shared<AnimationState>(std::move(clip));
    _layered.push_back(state);
    return _states.emplace_back(std::move(state));
}

Animation::State Animation::Find(std::string_view name) const {
    auto found = std::find_if(_states.rbegin(), _states.rend(), [&](auto& state) { return state->Name() == name; });
    return found == _states.rend() ? nullptr : *found;
}

Animation::State Animation::FindOrAdd(const std::shared_ptr<Clip>& clip) {
    State state;
    // Empty clips are matched by name, because Add stored a generated clip in their place and the
    // pointers would not agree.
    if (!clip || clip->IsEmpty())
        state = Find(clip ? clip->Name() : "");
    else if (auto found = std::find_if(_states.begin(), _states.end(), [&](auto& s) { return s->GetClip() == clip; });
             found != _states.end())
        state = *found;
    return state ? state : Add(clip);
}

Animation::State Animation::GetState() {
    States();
    return _default;
}

Animation::State Animation::GetState(std::string_view name) {
    States();
    if (State state = Find(name))
        return state;
    if (!_clips.empty())
        Log::Warning(gameObject().FullPath() + " has no clip \"" + std::string(name) + "\"");
    return Add(GenerateClip(*this, name));
}

Animation::State Animation::GetState(const std::shared_ptr<Clip>& clip) {
    States();
    return FindOrAdd(clip);
}

void Animation::SetClip(std::shared_ptr<Clip> clip) {
    // The first GetState builds the states and sets _default itself, so the new default must be
    // assigned after it.
    _default = GetState(clip);
    _clip = std::move(clip);
}

void Animation::CrossFade(const State& state, float seconds) {
    for (const State& other : _states)
        if (other != state && other->_layer == state->_layer && other->_isPlaying)
            Stop(*other);
    _last = state;
    // Begin is only called for a stopped state, so playing a clip that is already running leaves
    // its progress alone.
    if (!std::exchange(state->_isPlaying, true))
        state->_playback.Begin(gameObject(), seconds);
    RequestSteps();
}

void Animation::Stop() {
    for (const State& state : _states)
        Stop(*state);
}

void Animation::Stop(std::string_view name) {
    if (State state = Find(name))
        Stop(*state);
}

void Animation::Stop(AnimationState& state) {
    state._isPlaying = false;
    state.SetTime(0);
}

void Animation::Prepare() {
    for (const State& state : States())
        state->_playback.Prepare(gameObject());
}

bool Animation::HasPlayingState() const {
    return std::any_of(_states.begin(), _states.end(), [](const State& state) { return state->_isPlaying; });
}

Task<> Animation::WaitUntilStopped(CancellationToken token) {
    co_await Until([self = Ptr<Animation>(this)] { return !self || !self->IsPlaying(); }, std::move(token));
}

void Animation::OnEnable() {
    // A state can already be playing if Play was called while the object was inactive; it takes
    // precedence over the automatic start.
    if (HasPlayingState())
        RequestSteps();
    else if (_playsWhenEnabled)
        Play();
}

bool Animation::Step() {
    auto isBelow = [](const State& a, const State& b) { return a->_layer < b->_layer; };
    // SetLayer changes a layer without telling this component, so the order is checked at each
    // step. The stable sort keeps the existing order within a layer.
    if (!std::is_sorted(_layered.begin(), _layered.end(), isBelow))
        std::stable_sort(_layered.begin(), _layered.end(), isBelow);
    for (size_t i = 0; i < _layered.size() && IsAlive(); ++i) { // events may add clips, or destroy this component
        AnimationState& state = *_layered[i];
        if (state._isPlaying && !state._playback.Step(gameObject()))
            state._isPlaying = false;
    }
    return IsAlive() && HasPlayingState();
}

void Animation::Apply(std::optional<float> normalizedTime) {
    const auto show = [&](const State& state) {
        if (normalizedTime)
            state->SetNormalizedTime(*normalizedTime);
        state->_playback.Apply(gameObject());
    };
    States();
    if (!HasPlayingState())
        return show(_last ? _last : _default);
    // The state is copied because growth of _states may move its elements while show is running.
    for (size_t i = 0; i < _states.size(); ++i) // a clip may add others
        if (const State state = _states[i]; state->_isPlaying)
            show(state);
}

} // namespace engine
