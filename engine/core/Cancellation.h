#pragma once
#include "engine/core/Error.h"

#include <exception>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace engine {

/// Signals its holder to stop. A default-constructed token is never cancelled.
class CancellationToken {
  public:
    CancellationToken() = default;

    bool IsCanceled() const { return _state && _state->canceled; }
    void ThrowIfCanceled() const {
        if (IsCanceled()) [[unlikely]]
            throw OperationCanceled();
    }

    /// The callback runs once, inside `Cancel`, or immediately if already cancelled. It stays registered while the
    /// `Registration` lives.
    class Registration;
    [[nodiscard]] Registration OnCancel(std::function<void()> callback) const;

    friend bool operator==(const CancellationToken&, const CancellationToken&) = default;

  private:
    friend class CancellationSource;

    struct State {
        bool canceled = false;
        int nextId = 0;
        std::vector<std::pair<int, std::function<void()>>> callbacks;
    };
    explicit CancellationToken(std::shared_ptr<State> state) : _state(std::move(state)) {}

    std::shared_ptr<State> _state;
};

class CancellationToken::Registration {
  public:
    Registration() = default;
    Registration(Registration&& other) noexcept = default;
    Registration& operator=(Registration&& other) noexcept {
        std::swap(_state, other._state);
        std::swap(_id, other._id);
        return *this;
    }
    ~Registration() {
        if (auto state = _state.lock())
            std::erase_if(state->callbacks, [&](auto& entry) { return entry.first == _id; });
    }

  private:
    friend class CancellationToken;
    std::weak_ptr<State> _state;
    int _id = 0;
};

inline CancellationToken::Registration CancellationToken::OnCancel(std::function<void()> callback) const {
    Registration registration;
    if (IsCanceled())
        callback();
    else if (_state) {
        registration._state = _state;
        registration._id = _state->nextId++;
        _state->callbacks.emplace_back(registration._id, std::move(callback));
    }
    return registration;
}

/// Cancels the tokens it has issued. Copies share one state.
class CancellationSource {
  public:
    CancellationToken Token() const { return CancellationToken(_state); }
    bool IsCanceled() const { return _state->canceled; }

    /// Runs all callbacks, even if one throws; then throws the first error.
    void Cancel() const {
        if (std::exchange(_state->canceled, true))
            return;
        auto state = _state; // a callback may destroy this source
        std::exception_ptr error;
        while (!state->callbacks.empty()) { // one at a time: a callback may unregister the next
            auto callback = std::move(state->callbacks.front().second);
            state->callbacks.erase(state->callbacks.begin());
            try {
                callback();
            } catch (...) {
                if (!error)
                    error = std::current_exception();
            }
        }
        if (error)
            std::rethrow_exception(error);
    }

  private:
    std::shared_ptr<CancellationToken::State> _state = std::make_shared<CancellationToken::State>();
};

} // namespace engine
