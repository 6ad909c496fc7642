#pragma once
#include "localserver/game/Events.h"
#include "localserver/game/Player.h"
#include "localserver/game/Refusal.h"
#include "shared/protocol/Answers.h"

namespace LocalServer {

class Guest;

/// A caller who has not logged in.
struct Visitor {
    World& world;
    std::string session; ///< set by a login
};

/// The handlers, listeners and notification counters of all features. A method without a handler is refused as
/// unimplemented.
class Registry {
  public:
    /// Everything that the `FEATURE` blocks of this program register, in the order of their names.
    static const Registry& OfAllFeatures();
    /// Used by `FEATURE`.
    static bool AddFeature(std::string_view name, void (*define)(Registry&));

    /// Answers a method for a player who is logged in: `handler(Player&, arguments...)` returns the result.
    template <class I, class S, class F> void Answer(const Method<S> I::* method, F handler) {
        Claim((I().*method).Info);
        _players.On(method, std::move(handler));
    }
    /// Answers a method that needs no login: `handler(Visitor&, arguments...)`.
    template <class I, class S, class F> void AnswerVisitor(const Method<S> I::* method, F handler) {
        Claim((I().*method).Info);
        _visitors.On(method, std::move(handler));
    }
    /// Answers a method of a hub: `handler(Guest&, arguments...)`.
    template <class I, class S, class F> void AnswerGuest(const Method<S> I::* method, F handler) {
        Claim((I().*method).Info);
        _hubs[I::Name].On(method, std::move(handler));
    }
    /// Calls `listener(Guest&)` when a player's stream to the hub `I` has ended, for whatever reason.
    template <class I> void OnGuestLeft(std::function<void(Guest&)> listener) {
        _guestLeft[I::Name] = std::move(listener);
    }
    /// Calls `listener(Player&, const Event&)` whenever a player emits the event.
    template <class Event, class F> void On(F listener) {
        _listeners[typeid(Event)].push_back(
            [listener](Player& player, const void* event) { listener(player, *static_cast<const Event*>(event)); });
    }
    /// Sends `count(player)` with every answer, for the client's badges. Counts of one type add up.
    void Notify(NotificationType type, std::function<int(Player&)> count) {
        _counters.emplace_back(type, std::move(count));
    }

    const Answers<Player&>& PlayerMethods() const { return _players; }
    const Answers<Visitor&>& VisitorMethods() const { return _visitors; }
    /// Keyed by the name of the hub's interface.
    const std::map<std::string_view, Answers<Guest&>>& Hubs() const { return _hubs; }
    const std::map<std::string_view, std::function<void(Guest&)>>& GuestLeft() const { return _guestLeft; }
    void Emit(Player& player, std::type_index type, const void* event) const;
    OrderedMap<NotificationType, int> CountNotifications(Player& player) const;
    /// One line for each method that two features answer. The first handler is used.
    const std::vector<std::string>& Conflicts() const { return _conflicts; }

  private:
    void Claim(const MethodInfo& method);

    Answers<Player&> _players;
    Answers<Visitor&> _visitors;
    std::map<std::string_view, Answers<Guest&>> _hubs;
    std::map<std::string_view, std::function<void(Guest&)>> _guestLeft;
    std::map<std::type_index, std::vector<std::function<void(Player&, const void*)>>> _listeners;
    std::vector<std::pair<NotificationType, std::function<int(Player&)>>> _counters;

    std::string_view _feature;                       ///< the one that is registering
    std::map<std::string, std::string_view> _owners; ///< features by method path
    std::vector<std::string> _conflicts;
};

} // namespace LocalServer

/// Begins a block that registers a feature's handlers on `feature`. No list names it: linking the file is enough.
///
///     FEATURE(Jukebox) { feature.Answer(&IJukeboxService::SetAsync, SetMusic); }
#define FEATURE(Name)                                                                                                  \
    static void Define##Name##Feature(::LocalServer::Registry& feature);                                               \
    [[maybe_unused]] static const bool is##Name##FeatureAdded =                                                        \
        ::LocalServer::Registry::AddFeature(#Name, Define##Name##Feature);                                             \
    static void Define##Name##Feature(::LocalServer::Registry& feature)
