#pragma once
#include "client/Namespace.h"
#include "engine/core/Cancellation.h"

namespace Zav {

/// Allows only one run of an animation or routine at a time: a new run cancels the previous one.
class CurrentPlay {
  public:
    struct Run {
        CancellationToken token; ///< also cancelled with the caller's token
        CancellationToken::Registration outer;
    };

    [[nodiscard]] Run Begin(const CancellationToken& outer = {}) {
        Cancel();
        _source = {};
        return {_source.Token(), outer.OnCancel([source = _source] { source.Cancel(); })};
    }
    void Cancel() { _source.Cancel(); }
    /// The token of the current run.
    CancellationToken Token() const { return _source.Token(); }

  private:
    CancellationSource _source;
};

} // namespace Zav
