#pragma once
#include "engine/animation/Playhead.h"
#include "engine/core/Component.h"
#include "engine/core/Error.h"

#include <charconv>
#include <string>
#include <vector>

namespace engine {

/// A point in a clip or timeline that calls an operation of a component. The argument is text: a number, an
/// enumerator's name or a string.
struct AnimationEvent {
    float time = 0;
    std::string operation;
    std::string argument;

    /// Calls the nearest component that offers the operation, searching the object and its descendants, then each
    /// ancestor and its descendants. Exceptions are logged.
    void Send(GameObject& from) const;

    /// Sends the events inside a passage in the order passed, until the object is destroyed or `isOver` reports that
    /// playback stopped.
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
    /// The comma-separated arguments that a generated clip passes, one call each; a single call when empty.
    std::string_view usual;

    /// The operations that a component offers, in registration order.
    static std::vector<const EventOperation*> Of(Component& component);

    static bool Register(EventOperation operation);
};

namespace detail {

/// An empty argument reads as 0 or an empty string.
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
            throw Error("an animation event passes \"" + text + "\", which is no value of the kind that is asked for");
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

/// Makes an operation of a component callable from clip events and timeline signals. Use it once, at global scope of a
/// .cpp file: `ANIMATION_EVENT(GachaAnimationFlavorFadeOut, GoNext)`. The operation takes a number, an enumeration, a
/// string or nothing. A generated clip calls a component's operations in the order of these lines, once for each value
/// after the name: `ANIMATION_EVENT(GachaAnimationNameView, ShowStar, 0, 1, 2)`.
#define ANIMATION_EVENT(Class, Operation, ...)                                                                         \
    [[maybe_unused]] static const bool ENGINE_JOIN(eventRegistered, __COUNTER__) = ::engine::EventOperation::Register( \
        {&::engine::ClassOf<Class>(), #Operation,                                                                      \
         [](void* component, const std::string& argument) {                                                            \
             ::engine::detail::CallOperation(*static_cast<Class*>(component), &Class::Operation, argument);            \
         },                                                                                                            \
         #__VA_ARGS__});
