#pragma once
#include "engine/core/Component.h"
#include "framework/Namespace.h"

#include <optional>

namespace Zarodor {

/// Cancels superseded work: each new token cancels the previous one. A list cell keeps one per task, so that new data
/// ends the work for the old. A copy shares the source that was current when it was made.
class AutoCancellationTokenSource {
  public:
    AutoCancellationTokenSource() = default;
    /// Tokens are also cancelled when the owner is destroyed.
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
