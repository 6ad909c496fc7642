#pragma once
#include "engine/core/Component.h"

#include <functional>
#include <memory>

namespace engine {

/// A handle that ends something once, such as a subscription or an input block. Copies share the target; destroying a
/// handle does not dispose it.
class Disposable {
  public:
    Disposable() = default;
    explicit Disposable(std::function<void()> dispose) : _state(std::make_shared<State>(std::move(dispose))) {}

    void Dispose() const {
        if (!_state)
            return;
        auto dispose = std::exchange(_state->dispose, nullptr);
        _state->owner = {};
        if (dispose)
            dispose();
    }

    /// Disposes when the component is destroyed.
    const Disposable& AddTo(Component& owner) const {
        if (_state && _state->dispose)
            _state->owner = owner.DestroyToken().OnCancel([copy = *this] { copy.Dispose(); });
        return *this;
    }

    explicit operator bool() const { return _state && _state->dispose; }

  private:
    struct State {
        explicit State(std::function<void()> dispose) : dispose(std::move(dispose)) {}
        std::function<void()> dispose;
        CancellationToken::Registration owner;
    };
    std::shared_ptr<State> _state;
};

/// A scope guard that disposes at the end of a block: `Disposing block = InputBlockController::BlockWithUsing();`
/// An error is reported, not thrown.
class Disposing {
  public:
    Disposing(Disposable disposable) : _disposable(std::move(disposable)) {}
    Disposing(const Disposing&) = delete;
    Disposing& operator=(const Disposing&) = delete;
    ~Disposing() {
        try {
            _disposable.Dispose();
        } catch (...) {
            Scheduler::ReportUnobserved(std::current_exception());
        }
    }

  private:
    Disposable _disposable;
};

} // namespace engine
