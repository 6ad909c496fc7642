/*
 * Delivers an event to one component by looking its operation up in a process-wide list, which
 * static initialisers fill. The search starts at the sending object and climbs towards the root,
 * and the first match ends it, so a closer component hides those further away. The pointer from
 * the owner's cast travels with the match, because the registered function takes an untyped
 * pointer.
 */
#include "engine/animation/AnimationEvent.h"

#include "engine/core/GameObject.h"
#include "engine/core/Log.h"
#include "engine/core/Scheduler.h"

#include <deque>

namespace engine {
namespace {

std::deque<EventOperation>& Operations() { // classes register before main
    // Created on first use, so files may register in any order. A deque keeps its elements in
    // place as it grows, so pointers to operations stay valid.
    static std::deque<EventOperation> operations;
    return operations;
}

struct Receiver {
    Component* component;
    const EventOperation* operation;
    void* typed;
};

Receiver FindOn(const GameObject& object, std::string_view name) {
    for (Component* component : object.Components())
        for (const EventOperation& operation : Operations())
            if (operation.name == name)
                if (void* typed = operation.owner->cast(*component))
                    return {component, &operation, typed};
    return {};
}

/// Searches a tree, skipping the subtree that was already searched.
Receiver FindBelow(const GameObject& object, const GameObject* searched, std::string_view name) {
    Receiver found = FindOn(object, name);
    for (Transform* child : object.transform().Children()) {
        if (found.component)
            break;
        if (&child->gameObject() != searched)
            found = FindBelow(child->gameObject(), nullptr, name);
    }
    return found;
}

Receiver FindNearest(const GameObject& from, std::string_view name) {
    auto isCalledSo = [&](const EventOperation& operation) { return operation.name == name; };
    if (std::none_of(Operations().begin(), Operations().end(), isCalledSo))
        return {};
    const GameObject* searched = nullptr;
    for (const Transform* node = &from.transform(); node; node = node->Parent()) {
        if (Receiver found = FindBelow(node->gameObject(), searched, name); found.component)
            return found;
        // From C in A/B/C, this searches C, then B without C, then A without B.
        searched = &node->gameObject();
    }
    return {};
}

} // namespace

void AnimationEvent::Send(GameObject& from) const {
    Receiver receiver = FindNearest(from, operation);
    if (!receiver.component)
        return Log::Error("no component handles the animation event \"" + operation + "\" of " + from.FullPath());
    try {
        receiver.operation->call(receiver.typed, argument);
    } catch (...) {
        Scheduler::ReportUnobserved(std::current_exception());
    }
    // Also runs after a failed call, and before `SendPassed` looks at the next event.
    Scheduler::RunDue();
}

bool EventOperation::Register(EventOperation operation) {
    Operations().push_back(std::move(operation));
    return true;
}

std::vector<const EventOperation*> EventOperation::Of(Component& component) {
    std::vector<const EventOperation*> result;
    for (const EventOperation& operation : Operations())
        if (operation.owner->cast(component))
            result.push_back(&operation);
    return result;
}

} // namespace engine
