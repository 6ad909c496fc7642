#pragma once
#include "engine/animation/Playhead.h"
#include "engine/core/Component.h"
#include "engine/core/Error.h"

#include <string>
#include <vector>

namespace engine {

/// What an event hands to the operation that it calls: a number or a text. For an enumeration either will do.
struct EventArgument {
    double number = 0;
    std::string text;

    EventArgument() = default;
    template <class T>
    requires std::is_arithmetic_v<T> || std::is_enum_v<T>
    EventArgument(T number) : number(double(number)) {}
    EventArgument(std::string text) : text(std::move(text)) {}
    EventArgument(const char* text) : text(text) {}

    template <class T> T As() const;

    FIELDS(number, text)
};

/// A moment of a clip or a timeline at which an operation of a component is called.
struct AnimationEvent {
    float time = 0;
    std::string operation;
    EventArgument argument;

    /// Calls the nearest component that offers the operation: on the object itself or below it, then on the one above
    /// it or below that, and so on. An error that it raises is reported.
    void Send(GameObject& from) const;

    /// Sends those that lie in a passage, in the order in which they were passed, until the object is gone or `isOver`
    /// says that somebody stopped it.
    template <class F>
    static void SendPassed(const std::vector<AnimationEvent>& events, const Passage& passage, Ptr<GameObject> from,
                           F&& isOver) {
        for (size_t i = 0; i < events.size(); ++i) {
            const AnimationEvent& event = events[passage.from <= passage.to ? i : events.size() - 1 - i];
            if (!passage.Contains(event.time))
                continue;
            if (!from || isOver())
                return;
            event.Send(*from);
        }
    }

    FIELDS(time, operation, argument)
};

/// An operation that events may call.
struct EventOperation {
    const ComponentClass* owner;
    std::string_view name;
    void (*call)(void* component, const EventArgument& argument);
    std::vector<EventArgument> usual; ///< what a made clip calls it with, one after the other

    /// What a component offers, in the order of the listing.
    static std::vector<const EventOperation*> Of(Component& component);

    static bool Register(EventOperation operation);
};

template <class T> T EventArgument::As() const {
    if constexpr (std::is_same_v<T, std::string>)
        return text;
    else if constexpr (NamedEnum<T>) {
        if (text.empty())
            return T(int64_t(number));
        if (auto value = ParseEnum<T>(text))
            return *value;
        throw Error("there is no " + std::string(NamesOf(T()).Type()) + " \"" + text + "\"");
    } else if constexpr (std::is_same_v<T, bool>)
        return number != 0;
    else if constexpr (std::is_floating_point_v<T>)
        return T(number);
    else
        return T(int64_t(number));
}

namespace detail {

template <class T, class Owner, class Result, class... Arguments>
void CallOperation(T& component, Result (Owner::*operation)(Arguments...), const EventArgument& argument) {
    static_assert(sizeof...(Arguments) <= 1, "an event hands over one value at most");
    static_cast<void>((component.*operation)(argument.As<std::remove_cvref_t<Arguments>>()...));
}

} // namespace detail
} // namespace engine

/// Offers an operation of a component to the events of clips and the signals of timelines, once, at global scope of a
/// .cpp file: `ANIMATION_EVENT(GachaAnimationFlavorFadeOut, GoNext)`. It takes a number, an enumeration, a text or
/// nothing. Clips that are made because there is no file call what a component offers in the order of these lines;
/// values that follow the name are handed over then, one call for each.
#define ANIMATION_EVENT(Class, Operation, ...)                                                                         \
    [[maybe_unused]] static const bool ENGINE_JOIN(eventRegistered, __COUNTER__) = ::engine::EventOperation::Register( \
        {&::engine::ClassOf<Class>(),                                                                                  \
         #Operation,                                                                                                   \
         [](void* component, const ::engine::EventArgument& argument) {                                                \
             ::engine::detail::CallOperation(*static_cast<Class*>(component), &Class::Operation, argument);            \
         },                                                                                                            \
         {__VA_ARGS__}});
