/*
 * Builds push streams around one stored function that takes an observer and returns the handle
 * that ends the subscription. Operators wrap that function, so their counters and buffers are
 * created anew for each subscription. Subjects and properties keep their subscribers in shared
 * state, to which the stream function holds only a weak reference, so copies of a stream may
 * outlive them. Values travel synchronously from `Publish` through the wrapped observers, except
 * in the gathering operators and `EveryChange`, which act when `EveryFrame` publishes.
 */
#pragma once
#include "engine/core/Disposable.h"
#include "engine/core/Type.h"

#include <functional>
#include <memory>
#include <vector>

namespace engine {

/// The value of a stream that carries none.
struct Unit {
    bool operator==(const Unit&) const = default;
};

template <class T> struct Observer {
    // Must be set, because publishers call it without checking.
    std::function<void(const T&)> next;
    std::function<void()> completed; ///< may be empty
};

/// An observable sequence of values. Subscribers are called synchronously, in subscription order. A stream does nothing
/// until subscribed to. Copies refer to the same stream.
template <class T = Unit> class Stream {
  public:
    using Value = T;
    using Start = std::function<Disposable(Observer<T>)>;

    // A default stream publishes nothing and does not complete either.
    Stream() : _subscribe([](const Observer<T>&) { return Disposable(); }) {}
    explicit Stream(Start subscribe) : _subscribe(std::move(subscribe)) {}

    Disposable Subscribe(Observer<T> observer) const { return _subscribe(std::move(observer)); }
    template <class F>
    requires(std::is_invocable_v<F, const T&> || std::is_invocable_v<F>)
    Disposable Subscribe(F next) const {
        // A callable that accepts the value gets it, even if it could also be called without one.
        if constexpr (std::is_invocable_v<F, const T&>)
            return _subscribe({std::move(next), nullptr});
        else
            return _subscribe({[next = std::move(next)](const T&) mutable { next(); }, nullptr});
    }

    /// Waits for the next value. Throws `OperationCanceled` if the stream completes first or the token is cancelled.
    Task<T> First(CancellationToken token = {}) const {
        token.ThrowIfCanceled();
        Completion<T> first;
        // Subscribes right away and not when the task is awaited, so a value published in between
        // is not missed. Value, completion and cancellation all settle the same `first`; the
        // callbacks copy it because their captures are const.
        auto subscription = Subscribe(Observer<T>{[first](const T& value) { Completion<T>(first).Set(value); },
                                                  [first] { Completion<T>(first).SetCanceled(); }});
        auto canceled = std::make_shared<CancellationToken::Registration>(
            token.OnCancel([first] { Completion<T>(first).SetCanceled(); }));
        return Hold([first, subscription, canceled](Held) -> Task<T> {
            // Ties the subscription to the coroutine's scope, so that it ends with the wait,
            // whether that returns a value or throws.
            Disposing end(subscription);
            co_return co_await first;
        });
    }

    Stream Where(std::function<bool(const T&)> condition) const {
        return Through<T>([condition](const T& value, const Observer<T>& observer) {
            if (condition(value))
                observer.next(value);
        });
    }

    template <class F> auto Select(F convert) const {
        using U = std::remove_cvref_t<std::invoke_result_t<F, const T&>>;
        // `convert` runs once per value for each subscriber, because every subscription has its
        // own chain of observers.
        return Through<U>([convert](const T& value, const Observer<U>& observer) { observer.next(convert(value)); });
    }

    Stream<Unit> AsUnit() const {
        return Select([](const T&) { return Unit(); });
    }

    Stream Skip(int count) const {
        return Stream([source = *this, count](Observer<T> observer) {
            // Created per subscription, so each subscriber skips its own values: `Skip(2)` on 5,
            // 6, 7 passes only 7.
            auto left = std::make_shared<int>(count); // sources may copy their observer
            return source.Subscribe(Observer<T>{[left, observer](const T& value) {
                                                    if (*left > 0)
                                                        --*left;
                                                    else
                                                        observer.next(value);
                                                },
                                                observer.completed});
        });
    }

    /// The first `count` values, then completion.
    Stream Take(int count) const {
        return Stream([source = *this, count](Observer<T> observer) {
            // The source may publish before `Subscribe` returns.
            auto left = std::make_shared<int>(count);
            // Shared with the observer, which needs the handle to end the subscription but is
            // created before the handle exists.
            auto subscription = std::make_shared<Disposable>();
            *subscription = source.Subscribe(Observer<T>{[left, subscription, observer](const T& value) {
                                                             // Drops what still arrives after the last value, for
                                                             // instance while the source publishes inside
                                                             // `Subscribe` and there is no handle to dispose yet.
                                                             if (*left <= 0)
                                                                 return;
                                                             // Counts down before passing the value on, so that a
                                                             // publication triggered by the observer cannot
                                                             // exceed the limit. With `Take(2)`, the first value
                                                             // leaves 1, the second leaves 0 and is the last.
                                                             bool isLast = --*left == 0;
                                                             observer.next(value);
                                                             if (!isLast)
                                                                 return;
                                                             subscription->Dispose();
                                                             if (observer.completed)
                                                                 observer.completed();
                                                         },
                                                         observer.completed});
            // If the last value arrived during `Subscribe`, the `Dispose` in the observer met an
            // empty handle, so the real one is ended here.
            if (*left <= 0)
                subscription->Dispose();
            return *subscription;
        });
    }

    Stream StartWith(T first) const {
        return Stream([source = *this, first](Observer<T> observer) {
            // Sent before subscribing to the source, so it precedes anything that the source
            // replays.
            observer.next(first);
            return source.Subscribe(observer);
        });
    }

    /// Collects each frame's values and publishes them at its end.
    Stream<std::vector<T>> Batches() const {
        // With an interval of 0, whatever has been gathered is due in every frame.
        return Gathered<std::vector<T>>(0, [](std::vector<T>& batch, const T& value) { batch.push_back(value); });
    }

    /// Throttles to the latest value per interval of real time.
    Stream Latest(int milliseconds) const {
        // Dereferencing the optional is valid because a gathered value is only published after at
        // least one value was stored in it.
        return Gathered<std::optional<T>>(milliseconds, [](auto& latest, const T& value) { latest = value; })
            .Select([](const std::optional<T>& latest) { return *latest; });
    }

  private:
    template <class U, class F> Stream<U> Through(F pass) const {
        return Stream<U>([source = *this, pass](Observer<U> observer) {
            // Only values go through `pass`; completion is forwarded unchanged.
            return source.Subscribe(
                Observer<T>{[pass, observer](const T& value) { pass(value, observer); }, observer.completed});
        });
    }

    template <class B, class F> Stream<B> Gathered(int milliseconds, F gather) const;

    Start _subscribe;
};

/// A stream that its owner publishes to. It completes when destroyed.
template <class T = Unit> class Subject : public Stream<T> {
  public:
    Subject() : Subject(std::make_shared<State>()) {}
    Subject(const Subject&) = delete;
    Subject& operator=(const Subject&) = delete;
    // Completion also empties the list of subscribers. Whoever subscribes through a remaining copy
    // of the stream is completed at once.
    ~Subject() { Complete(); }

    void Publish(const T& value) const {
        auto state = _state; // a subscriber may destroy this subject
        // Subscribers added meanwhile receive the next value. Removed entries are erased after the outermost call.
        ++state->publishing;
        // A guard, so that the count also drops when a subscriber throws. The exception goes on to
        // the publisher, and the subscribers after that one miss the value.
        struct Leave {
            State& state;
            ~Leave() {
                if (--state.publishing == 0)
                    std::erase_if(state.observers, [](auto& entry) { return !entry; });
            }
        } leave{*state};
        // `count` excludes subscribers added during the call, and the check of the current size
        // ends the loop if `Complete` empties the list meanwhile. Copying the shared pointer keeps
        // an observer alive while it runs, even if it unsubscribes itself.
        for (size_t i = 0, count = state->observers.size(); i < count && i < state->observers.size(); ++i)
            if (auto observer = state->observers[i])
                observer->next(value);
    }
    void Publish() const
    requires std::is_same_v<T, Unit>
    {
        Publish(Unit());
    }

    /// Notifies all subscribers that the stream has ended.
    void Complete() const {
        auto state = _state;
        // Set before the callbacks run, so that one who subscribes again from `completed` is
        // completed at once and not added. Moving the list out ensures that a second `Complete`
        // notifies nobody twice.
        state->isComplete = true;
        for (auto& observer : std::exchange(state->observers, {}))
            if (observer && observer->completed)
                observer->completed();
    }

    bool HasSubscribers() const {
        // Subscribers removed during a publication leave null entries behind for a while, so the
        // size alone is not enough.
        return std::any_of(_state->observers.begin(), _state->observers.end(),
                           [](auto& entry) { return entry != nullptr; });
    }

  private:
    struct State {
        std::vector<std::shared_ptr<Observer<T>>> observers;
        int publishing = 0;
        bool isComplete = false;
    };

    // The base is initialized before `_state`, so the weak reference is taken while `state` still
    // holds its pointer.
    explicit Subject(std::shared_ptr<State> state)
        : Stream<T>([weak = std::weak_ptr(state)](Observer<T> observer) {
              auto state = weak.lock();
              if (!state || state->isComplete) {
                  if (observer.completed)
                      observer.completed();
                  return Disposable();
              }
              auto entry = std::make_shared<Observer<T>>(std::move(observer));
              state->observers.push_back(entry);
              // Holds weak references only, so a kept handle prolongs neither the subject's state
              // nor the observer. Disposing after completion, or a second time, finds no entry and
              // does nothing.
              return Disposable([weak, weakEntry = std::weak_ptr(entry)] {
                  auto state = weak.lock();
                  auto entry = weakEntry.lock();
                  if (!state || !entry)
                      return;
                  auto found = std::find(state->observers.begin(), state->observers.end(), entry);
                  if (found == state->observers.end())
                      return;
                  // Erasing during a publication would shift the entries under its loop: if A of
                  // A, B, C unsubscribed itself at index 0, B would move there and index 1 would
                  // already be C. A null entry keeps the positions.
                  if (state->publishing)
                      *found = nullptr;
                  else
                      state->observers.erase(found);
              });
          }),
          _state(std::move(state)) {}

    std::shared_ptr<State> _state;
};

/// An observable value. A new subscriber receives the current value, then each change.
template <class T> class ReactiveProperty : public Stream<T> {
  public:
    ReactiveProperty(T value = T()) : ReactiveProperty(std::make_shared<State>(std::move(value))) {}
    ReactiveProperty(const ReactiveProperty&) = delete;
    ReactiveProperty& operator=(const ReactiveProperty&) = delete;

    const T& Value() const { return _state->value; }
    void SetValue(const T& value) {
        // Needs only `==`. A floating-point NaN is unequal to itself, so setting it publishes each
        // time.
        if (!(_state->value == value))
            ForceValue(value);
    }
    /// Publishes the value even if it is unchanged.
    void ForceValue(const T& value) {
        // Keeps the state alive if a subscriber destroys the property. Subscribers get a reference
        // to the stored value, so when one of them sets the property again, those after it see the
        // newest value in both calls.
        auto state = _state;
        state->value = value;
        state->changed.Publish(state->value);
    }
    /// The changes, without the current value.
    const Stream<T>& Changed() const { return _state->changed; }

  private:
    struct State {
        explicit State(T value) : value(std::move(value)) {}
        T value;
        Subject<T> changed;
    };
    explicit ReactiveProperty(std::shared_ptr<State> state)
        : Stream<T>([weak = std::weak_ptr(state)](Observer<T> observer) {
              auto state = weak.lock();
              if (!state)
                  return Disposable();
              // Subscribed before the current value is sent, so that a change the observer makes
              // in response reaches it too. It is sent a copy, which such a change leaves intact.
              auto subscription = state->changed.Subscribe(observer);
              observer.next(T(state->value));
              return subscription;
          }),
          _state(std::move(state)) {}

    std::shared_ptr<State> _state;
};

/// A subject that replays its latest values to each new subscriber.
template <class T = Unit> class ReplaySubject : public Stream<T> {
  public:
    /// `count` values at most; -1 for all.
    explicit ReplaySubject(int count = -1) : ReplaySubject(std::make_shared<State>(), count) {}

    void Publish(const T& value) const {
        auto state = _state;
        // Recorded before it is published: one who subscribes during the publication gets the
        // value from the replay, and not again from the subject, which skips subscribers added
        // meanwhile.
        state->past.push_back(value);
        // With a count of 2 and a, b stored, adding c removes a. A count of 0 stores nothing for
        // later.
        if (_count >= 0 && state->past.size() > size_t(_count))
            state->past.erase(state->past.begin());
        state->subject.Publish(value);
    }

  private:
    struct State {
        std::vector<T> past;
        Subject<T> subject;
    };
    ReplaySubject(std::shared_ptr<State> state, int count)
        : Stream<T>([weak = std::weak_ptr(state)](Observer<T> observer) {
              auto state = weak.lock();
              if (!state)
                  return Disposable();
              // Iterates over a copy, because an observer may publish during the replay and
              // thereby change `past`.
              for (const T& value : std::vector<T>(state->past))
                  observer.next(value);
              return state->subject.Subscribe(observer);
          }),
          _state(std::move(state)), _count(count) {}

    std::shared_ptr<State> _state;
    int _count;
};

/// Every value of every stream.
template <class T> Stream<T> Merge(std::vector<Stream<T>> streams) {
    return Stream<T>([streams = std::move(streams)](Observer<T> observer) {
        // Starts at the number of all streams, so one that completes while the others are still
        // being subscribed to does not end the result early. With two streams it goes from 2 to 1
        // to 0, and only then is completion passed on.
        auto open = std::make_shared<size_t>(streams.size());
        std::vector<Disposable> subscriptions;
        for (auto& stream : streams)
            subscriptions.push_back(stream.Subscribe(Observer<T>{observer.next, [open, observer] {
                                                                     if (--*open == 0 && observer.completed)
                                                                         observer.completed();
                                                                 }}));
        return Disposable([subscriptions] {
            for (auto& subscription : subscriptions)
                subscription.Dispose();
        });
    });
}
// Subjects and properties can be passed too; they are copied as plain streams.
template <class T, class... More> Stream<T> Merge(const Stream<T>& first, const More&... more) {
    return Merge(std::vector<Stream<T>>{first, more...});
}

/// Publishes once per frame, after the updates and their waiters.
const Stream<Unit>& EveryFrame();
/// Only the frame loop calls it.
void PublishFrame();

/// Polls a value every frame while the component lives, publishing the current value and then each change.
template <class F> auto EveryChange(Component& owner, F read) {
    using T = std::remove_cvref_t<std::invoke_result_t<F>>;
    return Stream<T>([owner = Ptr<Component>(owner), read](Observer<T> observer) {
        // Each subscriber has its own last value and calls `read` itself. A value that changes and
        // returns between two frames goes unnoticed.
        auto last = std::make_shared<T>(read());
        observer.next(*last);
        auto watch = EveryFrame().Subscribe([last, read, observer] {
            T value = read();
            if (value == *last)
                return;
            *last = value;
            observer.next(value);
        });
        // Ties the polling to the component, so that `read` is not called for one that is gone.
        return watch.AddTo(*owner);
    });
}

template <class T> template <class B, class F> Stream<B> Stream<T>::Gathered(int milliseconds, F gather) const {
    return Stream<B>([source = *this, milliseconds, gather](Observer<B> observer) {
        struct State {
            B gathered{};
            bool isAny = false;
            // Starts at 0, so the first value waits only for the next frame and not for an
            // interval.
            double due = 0;
        };
        auto state = std::make_shared<State>();
        auto flush = [state, observer] {
            // Flag and buffer are reset before the observer runs, so values that arrive during its
            // call go into the next batch.
            if (std::exchange(state->isAny, false))
                observer.next(std::exchange(state->gathered, {}));
        };
        auto values = source.Subscribe(Observer<T>{[state, gather](const T& value) {
                                                       gather(state->gathered, value);
                                                       state->isAny = true;
                                                   },
                                                   [flush, observer] {
                                                       // On completion the rest is published without
                                                       // waiting for the interval, and before `completed`,
                                                       // so that no value is lost or late.
                                                       flush();
                                                       if (observer.completed)
                                                           observer.completed();
                                                   }});
        auto frames = EveryFrame().Subscribe([state, flush, milliseconds] {
            if (!state->isAny || Time::RealNow() < state->due)
                return;
            // With 500 milliseconds and a publication at 10.0 seconds, `due` becomes 10.5. Values
            // from 10.1 and 10.3 are gathered and go out in the first frame at or after 10.5.
            state->due = Time::RealNow() + milliseconds / 1000.0;
            flush();
        });
        // Both must end: the frame subscription would otherwise go on holding the state and the
        // observer.
        return Disposable([values, frames] {
            values.Dispose();
            frames.Dispose();
        });
    });
}

namespace detail {

template <class T> struct Describe<ReactiveProperty<T>> {
    using P = ReactiveProperty<T>;
    static PropertyType Make() {
        // Copying goes through `SetValue`, so the target keeps its own subscribers and notifies
        // them if the value differs.
        return {{Kind::Property, sizeof(P), [](void* to, const void* from) { As<P>(to).SetValue(As<P>(from).Value()); },
                 typeid(P)},
                &TypeOf<T>,
                [](const void* property) -> const void* { return &As<P>(property).Value(); },
                [](void* property, const void* value) { As<P>(property).SetValue(As<T>(value)); },
                [](void* property, void* context, FillElement change) {
                    // The change is made on a copy and then set, since editing the stored value in
                    // place would make old and new compare equal and notify nobody.
                    T value = As<P>(property).Value();
                    change(context, &value);
                    As<P>(property).SetValue(value);
                }};
    }
};

} // namespace detail
} // namespace engine
