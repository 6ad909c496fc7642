#pragma once
#include <optional>
#include <utility>

namespace engine {

/// A span of time after which global state starts afresh, such as a login. Every scope ends with the `Application`.
class StateScope {
  public:
    /// Destroys the values that were made in this scope, the newest first.
    void End() const;
    static void EndAll();

  private:
    template <class T, const StateScope& Scope> friend class ScopedState;
    void Add(void* state, void (*reset)(void* state)) const;
};

/// A static variable that is made on first use and destroyed when its scope ends; the next use makes it again.
/// It is read like a pointer (`*count`, `list->clear()`) and assigned like a value. Main thread only.
template <class T, const StateScope& Scope> class ScopedState {
  public:
    /// Starts as `T()`.
    constexpr ScopedState() = default;
    /// Starts as what `make` returns, for example `&Option::Load`.
    constexpr explicit ScopedState(T (*make)()) : _make(make) {}
    ScopedState(const ScopedState&) = delete;
    ScopedState& operator=(const ScopedState&) = delete;

    /// The reference is valid until the scope ends or `Reset` is called.
    T& operator*() {
        if (!_value) {
            _value.emplace(_make);
            if (!std::exchange(_isAdded, true))
                Scope.Add(this, &EndOf);
        }
        return _value->value;
    }
    T* operator->() { return &**this; }
    ScopedState& operator=(T value) {
        **this = std::move(value);
        return *this;
    }

    /// Destroys the value before its scope ends.
    void Reset() { _value.reset(); }

  private:
    /// Builds the value in place, so that `T` need not be movable.
    struct Holder {
        explicit Holder(T (*make)()) : value(make()) {}
        T value;
    };
    static T MakeDefault() { return T(); }
    static void EndOf(void* state) {
        auto& self = *static_cast<ScopedState*>(state);
        self._isAdded = false;
        self.Reset();
    }

    std::optional<Holder> _value;
    T (*_make)() = &MakeDefault;
    bool _isAdded = false;
};

inline constexpr StateScope ApplicationScope;

/// Global state that ends with the `Application`, so that it never passes from one test to the next.
template <class T> using PerApplication = ScopedState<T, ApplicationScope>;

} // namespace engine
