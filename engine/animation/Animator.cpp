/*
 * Runs a small state machine per layer and plays the clip of each layer's current state. Layers
 * are built on first use from the controller, or as a single default layer without one. Every
 * frame, `Step` first lets `Decide` take transitions and then advances the playbacks, whose events
 * may call back into this object. States begin through `Enter`, which also asks for further steps,
 * so an animator at rest wakes up again.
 */
#include "engine/animation/Animator.h"

#include "engine/animation/GeneratedClip.h"
#include "engine/core/GameObject.h"
#include "engine/core/Log.h"

#include <algorithm>

COMPONENT(engine::Animator)

namespace engine {

// ---- flags and numbers

void Animator::SetNumber(std::string_view name, float value) {
    _numbers.insert_or_assign(std::string(name), value);
    // Set even if the value is unchanged: without a controller, setting the same value again
    // restarts the clip.
    _hasNews = true;
    RequestSteps();
}

float Animator::GetNumber(std::string_view name) const {
    // A value set here wins over the controller's initial one, and it survives a change of
    // controller.
    if (auto found = _numbers.find(name); found != _numbers.end())
        return found->second;
    if (!_controller)
        return 0;
    auto initial = _controller->numbers.find(name);
    return initial == _controller->numbers.end() ? 0 : initial->second;
}

// ---- states

void Animator::SetController(std::shared_ptr<AnimatorController> controller) {
    _controller = std::move(controller);
    _layers.clear();
    RequestSteps();
}

size_t Animator::Layer::Find(std::string_view state) const {
    auto& states = definition.states;
    return size_t(std::find_if(states.begin(), states.end(), [&](auto& s) { return s.name == state; }) -
                  states.begin());
}

const std::vector<std::shared_ptr<Animator::Layer>>& Animator::Layers() {
    if (!_layers.empty())
        return _layers;
    // The loop runs over a temporary copy, and each layer copies its definition again. Dropping
    // transitions below therefore leaves the shared controller untouched.
    for (AnimatorLayer& definition : HasController() ? _controller->layers : std::vector<AnimatorLayer>(1)) {
        Layer& layer = *_layers.emplace_back(std::make_shared<Layer>(Layer{definition}));
        if (layer.definition.states.empty())
            layer.definition.states.emplace_back();
        DropDeadEnds(layer, layer.definition.always);
        for (AnimatorState& state : layer.definition.states) {
            DropDeadEnds(layer, state.transitions);
            // Playbacks are in the order of the states, because `current` indexes both. All must
            // exist before `Enter` uses the first.
            layer.playbacks.emplace_back(state.clip && !state.clip->IsEmpty() ? state.clip
                                                                              : GenerateClip(*this, state.name));
        }
        Enter(layer, 0);
    }
    return _layers;
}

// Afterwards each remaining target exists, so `Decide` can use the result of `Find` as an index
// without a check.
void Animator::DropDeadEnds(const Layer& layer, std::vector<AnimatorTransition>& transitions) const {
    std::erase_if(transitions, [&](const AnimatorTransition& transition) {
        if (layer.Find(transition.to) < layer.definition.states.size())
            return false;
        Log::Error(gameObject().FullPath() + ": the controller has no state \"" + transition.to + "\"");
        return true;
    });
}

Animator::Layer& Animator::CurrentLayer(int index) {
    Layers();
    if (_hasNews)
        Decide();
    // An index out of range throws, and so does a negative one, which becomes a huge number.
    return *_layers.at(size_t(index));
}

float Animator::NormalizedTime(int layer) {
    ClipPlayback& playback = CurrentLayer(layer).Playback();
    return float(playback.Head().Time()) / playback.Length();
}

void Animator::Enter(Layer& layer, size_t state, float fadeSeconds) {
    layer.current = state;
    layer.isResting = false;
    // Tells `Step` that an event entered a state, even if it is the same state again, which
    // `current` could not show.
    ++layer.entries;
    layer.Playback().Head().SetTime(SpeedOf(layer) < 0 ? layer.Playback().Length() : 0);
    layer.Playback().Begin(gameObject(), fadeSeconds);
    RequestSteps();
}

float Animator::SpeedOf(const Layer& layer) const {
    const AnimatorState& state = layer.State();
    // A speed of 2 with the parameter at 0.5 gives 1. A parameter that has no value anywhere
    // counts as 0.
    return state.speedName.empty() ? state.speed : state.speed * GetNumber(state.speedName);
}

void Animator::Decide() {
    // Cleared before any state is entered, so a change made meanwhile stays pending.
    const bool hasNews = std::exchange(_hasNews, false);
    for (auto& layer : _layers) {
        if (!HasController()) {
            if (hasNews)
                Enter(*layer, 0);
            continue;
        }
        if (const AnimatorTransition* transition = FindTransition(*layer))
            Enter(*layer, layer->Find(transition->to), transition->duration);
    }
}

const AnimatorTransition* Animator::FindTransition(Layer& layer) const {
    ClipPlayback& playback = layer.Playback();
    const bool hasEnded = layer.isResting || playback.Head().Time() >= playback.Length();
    auto isOpen = [&](const AnimatorTransition& transition) {
        const auto& conditions = transition.conditions;
        // Without conditions, a transition opens at the end of the state. With conditions it opens
        // as soon as they hold, or at the end if it waits.
        return (hasEnded || (!conditions.empty() && !transition.waits)) &&
               std::all_of(conditions.begin(), conditions.end(),
                           [&](auto& condition) { return condition.Holds(GetNumber(condition.name)); });
    };
    for (const AnimatorTransition& transition : layer.definition.always)
        if (transition.to != layer.State().name && isOpen(transition))
            return &transition;
    for (const AnimatorTransition& transition : layer.State().transitions)
        if (isOpen(transition))
            return &transition;
    return nullptr;
}

bool Animator::Step() {
    Layers();
    Decide();
    bool isMoving = false;
    for (size_t i = 0; i < _layers.size() && IsAlive();
         ++i) { // events may replace the controller, or destroy this component
        // A copy of the pointer keeps the layer alive if an event clears `_layers`.
        auto layer = _layers[i];
        if (layer->isResting)
            continue;
        // Also set in the frame in which the clip ends. This brings one more step, where `Decide`
        // sees the resting layer and can take a transition that waited for the end.
        isMoving = true;
        const uint32_t entry = layer->entries;
        layer->Playback().Head().SetSpeed(SpeedOf(*layer));
        if (!layer->Playback().Step(gameObject()) && layer->entries == entry)
            layer->isResting = true;
    }
    return isMoving;
}

} // namespace engine
