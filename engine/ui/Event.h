#pragma once
#include "engine/core/Component.h"
#include "engine/core/Stream.h"

namespace engine {

/// A control's event, as a stream. A listener's exception is logged, and the other listeners still run. The stream
/// completes with the control.
template <class T = Unit> class Event : public Stream<T> {
  public:
    explicit Event(Component& owner) : Event(std::make_shared<State>(owner)) {}
    Event(const Event&) = delete;
    Event& operator=(const Event&) = delete;

    void Publish(const T& value) const {
        auto subject = _state->subject; // a listener may clear it, or destroy the control
        subject->Publish(value);
    }
    void Publish() const
    requires std::is_same_v<T, Unit>
    {
        Publish(Unit());
    }

    bool HasSubscribers() const { return _state->subject->HasSubscribers(); }

    /// Removes all listeners and cancels tasks that wait for the next value.
    void Clear() const { std::exchange(_state->subject, std::make_shared<Subject<T>>())->Complete(); }

    /// Replaces all listeners with this one.
    template <class F> Disposable Replace(F listener) const {
        Clear();
        return this->Subscribe(std::move(listener));
    }

  private:
    struct State {
        explicit State(Component& owner) : owner(owner) {}
        Component& owner; ///< holds the event
        std::shared_ptr<Subject<T>> subject = std::make_shared<Subject<T>>();
        CancellationToken::Registration end;
        bool isTied = false;
    };

    explicit Event(std::shared_ptr<State> state)
        : Stream<T>([weak = std::weak_ptr(state)](Observer<T> observer) {
              auto state = weak.lock();
              if (!state) {
                  if (observer.completed)
                      observer.completed();
                  return Disposable();
              }
              if (!std::exchange(state->isTied, true))
                  state->end = state->owner.DestroyToken().OnCancel([weak] {
                      if (auto state = weak.lock())
                          state->subject->Complete();
                  });
              auto next = [next = std::move(observer.next)](const T& value) { Scheduler::Call([&] { next(value); }); };
              return state->subject->Subscribe(Observer<T>{std::move(next), std::move(observer.completed)});
          }),
          _state(std::move(state)) {}

    std::shared_ptr<State> _state;
};

} // namespace engine
