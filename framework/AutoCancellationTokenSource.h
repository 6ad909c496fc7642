#pragma once
#include "engine/core/Component.h"
#include "framework/Namespace.h"

#include <optional>

namespace Zarodor {

/// For work that starts over: each new token cancels the one handed out before. A list cell keeps one per task, so that
/// new data ends the work for the old. Copies share the source that they held when they were copied.
class AutoCancellationTokenSource {
  public:
    AutoCancellationTokenSource() = default;
    /// Tokens are cancelled with their owner as well.
    explicit AutoCancellationTokenSource(Component& owner) : _owner(owner) {}

    CancellationToken Token() {
        Cancel();
        _innerSource.emplace();
        if (_owner)
            _registration = std::make_shared<CancellationToken::Registration>(
                _owner->DestroyToken().OnCancel([source = *_innerSource] { source.Cancel(); }));
        return _innerSource->Token();
    }

    void Cancel() {
        if (_innerSource)
            _innerSource->Cancel();
    }

  private:
    Ptr<Component> _owner;
    std::optional<CancellationSource> _innerSource;
    std::shared_ptr<CancellationToken::Registration> _registration;
};

} // namespace Zarodor
