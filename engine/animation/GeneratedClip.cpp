/*
 * Builds a clip that animates nothing and spaces its events evenly over its length. For a
 * component that is not a player, the events come from that component alone. For a player they
 * come from the components it would call, found by walking from its object up through the parents
 * and asking which player each candidate belongs to.
 */
#include "engine/animation/GeneratedClip.h"

#include "engine/animation/AnimationPlayer.h"
#include "engine/core/DeclarationText.h"
#include "engine/core/GameObject.h"
#include "engine/core/References.h"

namespace engine {
namespace {

/// The components that the fields of `owner` refer to, in field order.
std::vector<Component*> PartsOf(Component& owner) {
    std::vector<Component*> parts;
    Fields fields = owner.Class().fields(owner);
    for (const Field& field : fields)
        VisitReferences(*field.type, fields.MutableValue(field), [&](const ReferenceType& type, void* reference) {
            // The cast drops null references and those to objects other than components.
            if (auto* part = dynamic_cast<Component*>(type.get(reference)))
                parts.push_back(part);
        });
    return parts;
}

/// The player whose clips call a component: the first that it refers to, or else the first on its object or below.
AnimationPlayer* PlayerOf(Component& listener) {
    for (Component* part : PartsOf(listener))
        if (auto* player = dynamic_cast<AnimationPlayer*>(part))
            return player;
    return listener.GetComponentInChildren<AnimationPlayer>(true).Get();
}

std::vector<Component*> ListenersOf(AnimationPlayer& player) {
    std::vector<Component*> listeners;
    auto consider = [&](Component& listener, Component& owner) {
        // A component can be reached by itself and through others that refer to it; it is taken
        // once, at its first place in the order.
        if (EventOperation::Of(listener).empty() || std::count(listeners.begin(), listeners.end(), &listener))
            return;
        AnimationPlayer* caller = PlayerOf(listener);
        // A listener that finds no player of its own goes by the player of the owner that refers
        // to it.
        if ((caller ? caller : PlayerOf(owner)) == &player)
            listeners.push_back(&listener);
    };
    for (Transform* node = &player.transform(); node; node = node->Parent())
        for (Component* owner : node->gameObject().Components()) {
            consider(*owner, *owner);
            for (Component* part : PartsOf(*owner))
                consider(*part, *owner);
        }
    return listeners;
}

} // namespace

std::shared_ptr<Clip> GenerateClip(Component& component, std::string_view name) {
    std::vector<Component*> listeners = {&component};
    if (auto* player = dynamic_cast<AnimationPlayer*>(&component))
        listeners = ListenersOf(*player);
    std::vector<AnimationEvent> events;
    for (Component* listener : listeners)
        for (const EventOperation* operation : EventOperation::Of(*listener)) {
            std::string_view usual = operation->usual;
            // Runs at least once, so an operation whose `usual` is empty still gets an event.
            do
                events.push_back({0, std::string(operation->name), std::string(CutItem(usual))});
            while (!usual.empty());
        }
    auto clip = std::make_shared<Clip>(std::string(name));
    clip->SetLength(Clip::GeneratedLength);
    for (size_t i = 0; i < events.size(); ++i) {
        // Dividing by one more than the count keeps the events off both ends: three of them fall
        // at 1/4, 2/4 and 3/4 of the length.
        events[i].time = Clip::GeneratedLength * float(i + 1) / float(events.size() + 1);
        clip->Call(std::move(events[i]));
    }
    return clip;
}

} // namespace engine
