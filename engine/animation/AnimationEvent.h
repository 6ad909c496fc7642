#pragma once
#include "engine/animation/Playhead.h"
#include "engine/core/Component.h"
#include "engine/core/Error.h"

#include <charconv>
#include <string>
#include <vector>

namespace engine {

/// A moment of a clip or a timeline at which an operation of a component is called. What is handed over is written as
/// text: a number, the name of an enumeration's value, or a text.
struct AnimationEvent {
    float time = 0;
    std::string operation;
    std::string argument;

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
    void (*call)(void* component, const std::string& argument);
    /// What a made clip hands over, one call for each, separated by commas; one call when empty.
    std::string_view usual;

    /// What a component offers, in the order of the listing.
    static std::vector<const EventOperation*> Of(Component& component);

    static bool Register(EventOperation operation);
};

namespace detail {

/// Nothing written is 0 or an empty text.
template <class T> T ReadArgument(const std::string& text) {
    if constexpr (std::is_same_v<T, std::string>)
        return text;
    else {
        if constexpr (NamedEnum<T>)
            if (auto value = ParseEnum<T>(text))
                return *value;
        double number = 0;
        auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        if (!text.empty() && (error != std::errc() || end != text.data() + text.size()))
            throw Error("an animation event hands over \"" + text +
                        "\", which is no value of the kind that is asked for");
        if constexpr (std::is_enum_v<T>)
            return T(int64_t(number));
        else
            return T(number);
    }
}

template <class T, class Owner, class Result, class... Arguments>
void CallOperation(T& component, Result (Owner::*operation)(Arguments...), const std::string& argument) {
    static_assert(sizeof...(Arguments) <= 1, "an event hands over one value at most");
    static_cast<void>((component.*operation)(ReadArgument<std::remove_cvref_t<Arguments>>(argument)...));
}

} // namespace detail
} // namespace engine

/// Offers an operation of a component to the events of clips and the signals of timelines, once, at global scope of a
/// .cpp file: `ANIMATION_EVENT(GachaAnimationFlavorFadeOut, GoNext)`. It takes a number, an enumeration, a text or
/// nothing. Clips that are made because there is no file call what a component offers in the order of these lines;
/// values that follow the name are handed over then, one call for each: `ANIMATION_EVENT(GachaAnimationNameView,
/// ShowStar, 0, 1, 2)`.
#define ANIMATION_EVENT(Class, Operation, ...)                                                                         \
    [[maybe_unused]] static const bool ENGINE_JOIN(eventRegistered, __COUNTER__) = ::engine::EventOperation::Register( \
        {&::engine::ClassOf<Class>(), #Operation,                                                                      \
         [](void* component, const std::string& argument) {                                                            \
             ::engine::detail::CallOperation(*static_cast<Class*>(component), &Class::Operation, argument);            \
         },                                                                                                            \
         #__VA_ARGS__});
