/*
 * Drives the lifecycle of components. `SetEnabled` and destruction end in `Refresh`, which
 * compares the wanted state with `_running`, edits the update lists and calls `OnEnable` or
 * `OnDisable`. `UpdateAll` and `LateUpdateAll` first start newly enabled components, then walk
 * their list. A component stores its position in both lists, so leaving one needs no search.
 */
#include "engine/core/Component.h"

#include "engine/core/GameObject.h"
#include "engine/core/Scheduler.h"

#include <utility>

COMPONENT(engine::Component)

namespace engine {
namespace {

// Components that override the step, in the order in which they were enabled. Disabling one sets its entry to null;
// null entries are removed when the step runs next.
std::vector<Component*> updating, updatingLate;
std::vector<Ptr<Component>> starting;

void Call(Component& component, void (Component::*step)()) {
    try {
        (component.*step)();
    } catch (...) {
        Scheduler::ReportUnobserved(std::current_exception());
    }
}

} // namespace

const std::string& Component::Name() const { return gameObject().Name(); }

Transform& Component::transform() const { return gameObject().transform(); }

void Component::SetEnabled(bool enabled) {
    if (_enabled != enabled && _gameObject)
        transform().MarkTreeChanged();
    _enabled = enabled;
    Refresh();
}

bool Component::IsActiveAndEnabled() const { return _enabled && _gameObject && _gameObject->IsActiveInScene(); }

CancellationToken Component::DestroyToken() {
    // The source is made on first demand. For a component that is already destroyed it is
    // cancelled at once, so late callers do not wait for a signal that has passed.
    if (!_destroySource) {
        _destroySource = std::make_unique<CancellationSource>();
        if (!IsAlive())
            _destroySource->Cancel();
    }
    return _destroySource->Token();
}

void Component::Wake() {
    if (_awake || !gameObject().IsActiveInScene())
        return;
    // Set before the call, so that a nested `Wake` does not run `Awake` twice.
    _awake = true;
    Call(*this, &Component::Awake);
}

void Component::Refresh() {
    bool running = _awake && IsActiveAndEnabled();
    if (running == _running)
        return;
    // Set before the callbacks, which may change the activity again and so re-enter this method.
    _running = running;
    // `index` is the position in `list`, or -1 when absent. Leaving sets the entry to null instead
    // of erasing it, because `RunStep` may be walking the list and other components' positions
    // must stay right.
    auto join = [this](bool has, int& index, std::vector<Component*>& list) {
        if (has && _running) {
            index = int(list.size());
            list.push_back(this);
        } else if (index >= 0)
            list[size_t(std::exchange(index, -1))] = nullptr;
    };
    join(_class->updates, _updateIndex, updating);
    join(_class->updatesLate, _lateUpdateIndex, updatingLate);
    if (_running && !_started)
        starting.push_back(this);
    Call(*this, _running ? &Component::OnEnable : &Component::OnDisable);
}

void Component::OnDestroying() {
    // Makes `Refresh` see the component as inactive, so `OnDisable` runs before `OnDestroy`.
    _enabled = false;
    if (_running)
        transform().MarkTreeChanged();
    Refresh();
    if (_awake)
        Call(*this, &Component::OnDestroy);
    if (_gameObject)
        std::erase(_gameObject->_components, this);
    if (_destroySource)
        try {
            _destroySource->Cancel();
        } catch (...) { // must not stop the destruction of the tree
            Scheduler::ReportUnobserved(std::current_exception());
        }
    _awake = false; // one of these callbacks may have enabled it again
    Refresh();
}

void Component::UpdateAll() {
    StartAll();
    RunStep(updating, &Component::_updateIndex, &Component::Update);
}

void Component::LateUpdateAll() {
    StartAll();
    RunStep(updatingLate, &Component::_lateUpdateIndex, &Component::LateUpdate);
}

void Component::StartAll() {
    for (size_t i = 0; i < starting.size(); ++i) { // `Start` may add more
        // A copy, since `Start` may grow the vector and move its elements. A component that was
        // disabled meanwhile is skipped; enabling it queues it again because `_started` is still
        // false. If it was queued twice, `_started` stops the second call.
        auto component = starting[i];
        if (!component || component->_started || !component->_running)
            continue;
        component->_started = true;
        Call(*component, &Component::Start);
        Scheduler::RunDue();
    }
    starting.clear();
}

// Calls the step and closes the gaps in one pass. With [A, null, B], B moves to position 1 and the
// list shrinks to two entries.
void Component::RunStep(std::vector<Component*>& list, int Component::* index, void (Component::*step)()) {
    const size_t count = list.size(); // components enabled meanwhile are updated from the next frame on
    size_t kept = 0;
    for (size_t i = 0; i < count; ++i) {
        Component* component = list[i];
        if (!component)
            continue;
        // The move and the new index come before the call, so that a component which disables
        // itself in its step clears the right entry.
        if (kept != i) {
            list[kept] = component;
            list[i] = nullptr;
            component->*index = int(kept);
        }
        ++kept;
        Call(*component, step);
        Scheduler::RunDue();
    }
    if (kept == count)
        return;
    // Entries added during the walk lie behind `count` and move down to close the gap. Some may
    // already be null again; they are kept until the next run.
    for (size_t i = count; i < list.size(); ++i, ++kept)
        if ((list[kept] = list[i]))
            list[kept]->*index = int(kept);
    list.resize(kept);
}

namespace detail {

void* AsGameObject(Object* object) { return dynamic_cast<GameObject*>(object); }

void* AsComponent(Object* object, const ComponentClass& target) {
    auto* component = dynamic_cast<Component*>(object);
    if (!component)
        return nullptr;
    // `cast` is filled by `ClassOf`, which COMPONENT calls. A slot that only a field's type refers
    // to can still be empty.
    if (!target.cast)
        throw Error("a class that FIELDS refer to is not registered with COMPONENT; asked for " +
                    std::string(component->Class().name));
    return target.cast(*component);
}

} // namespace detail
} // namespace engine
