#pragma once
#include "client/Namespace.h"
#include "engine/core/Stream.h"
#include "shared/protocol/Answers.h"
#include "shared/protocol/HubFrame.h"

namespace Zav {

/// Receives a room server's events. Each kind of event is a `HubEvent`.
class HubReceiver {
  public:
    HubReceiver() = default;
    HubReceiver(const HubReceiver&) = delete;
    HubReceiver& operator=(const HubReceiver&) = delete;
    virtual ~HubReceiver() = default;

    /// Unknown events are ignored.
    void Receive(const HubFrame& event) {
        if (auto* entry = _events.Find(event.MethodId))
            entry->answer(event.Body);
    }

  private:
    template <auto Method, template <class> class Source> friend class HubEvent;
    Answers<> _events;
};

namespace detail {

template <class... Args> struct EventValue {
    using Type = std::tuple<Args...>;
};
template <class T> struct EventValue<T> {
    using Type = T;
};
template <> struct EventValue<> {
    using Type = Unit;
};
template <class I, class... Args> EventValue<Args...> ValueOf(const Method<void(Args...)> I::* event);

} // namespace detail

/// One kind of event, as a stream of its argument, a tuple of several, or nothing. Declare it in a `HubReceiver` as
/// `HubEvent<&IMultiLiveHubReceiver::OnJoin> OnJoin{*this};` and read it as `receiver->OnJoin()`.
template <auto Method, template <class> class Source = Subject> class HubEvent {
  public:
    using Value = typename decltype(detail::ValueOf(Method))::Type;

    explicit HubEvent(HubReceiver& owner) {
        owner._events.On(Method, [this](auto... arguments) { _source->Publish(Value(std::move(arguments)...)); });
    }

    const Stream<Value>& operator()() const { return *_source; }

    /// Starts a new stream; subscribers of the old one receive nothing more.
    void Reset() { _source.emplace(); }

  private:
    std::optional<Source<Value>> _source{std::in_place};
};

} // namespace Zav
