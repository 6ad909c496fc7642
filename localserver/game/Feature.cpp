/*
 * Gathers the registrations of all features into one registry and hands a player's events and
 * badge counts to them. `AddFeature` only queues a definition; the first call of `OfAllFeatures`
 * runs the queue once, so a feature added after that is not seen.
 */
#include "localserver/game/Feature.h"

#include "engine/core/Log.h"

namespace LocalServer {
namespace {

auto& Features() {
    // Created on first use, because `FEATURE` blocks add to it during static initialisation, whose
    // order across source files is not fixed.
    static std::multimap<std::string_view, void (*)(Registry&)> features;
    return features;
}

} // namespace

bool Registry::AddFeature(std::string_view name, void (*define)(Registry&)) {
    Features().emplace(name, define);
    return true;
}

const Registry& Registry::OfAllFeatures() {
    static const Registry all = [] {
        Registry registry;
        for (auto& [name, define] : Features()) {
            registry._feature = name;
            define(registry);
        }
        for (const std::string& conflict : registry._conflicts)
            Log::Warning(conflict);
        return registry;
    }();
    return all;
}

void Registry::Claim(const MethodInfo& method) {
    // `emplace` keeps the first owner, so a third claimant is also reported against the first.
    if (auto [owner, isNew] = _owners.emplace(method.Path(), _feature); !isNew)
        _conflicts.push_back(method.Path() + " is answered by both " + std::string(owner->second) + " and " +
                             std::string(_feature));
}

void Registry::Emit(Player& player, std::type_index type, const void* event) const {
    if (auto found = _listeners.find(type); found != _listeners.end())
        for (auto& listener : found->second)
            listener(player, event);
}

OrderedMap<NotificationType, int> Registry::CountNotifications(Player& player) const {
    OrderedMap<NotificationType, int> counts;
    for (auto& [type, count] : _counters)
        counts[type] += count(player);
    return counts;
}

} // namespace LocalServer
