#pragma once
#include "client/Namespace.h"

namespace Zav {

/// Adds a context to a list, which can be changed together with its items. `TList` is the base class.
template <class TList, class TView, class TContext> class ContextList : public TList {
  public:
    /// Sets the context for the next `SetList`. Replaces `Initialize`.
    void Initialize(TContext context = {}) {
        if (!std::exchange(_isInitialized, true))
            TList::Initialize();
        _cellContext = std::move(context);
    }

  protected:
    void UpdateData(TView& view, int dataId) override {
        view.SetContext(_cellContext);
        TList::UpdateData(view, dataId);
    }

  private:
    TContext _cellContext{};
    bool _isInitialized = false;
};

} // namespace Zav
