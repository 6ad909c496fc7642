#pragma once
#include "client/ui/lists/SelectableList.h"

namespace Zav {

/// A row of cells, which stands in the middle of its window while all of them fit.
template <class TView, class TData, class TContext = Unit>
class CenteredList : public SelectableHorizontalGridListManager<TView, TData, TContext> {
  public:
    void SetList(SharedList<TData> data, float contentPosition = 0) override {
        const float cells = (this->_listItem->Size().x + this->_spacing.x) * float(data.Count()) - this->_spacing.x;
        this->_padding.x = std::max(0.f, (this->_viewPort->Size().x - cells) / 2);
        SelectableHorizontalGridListManager<TView, TData, TContext>::SetList(std::move(data), contentPosition);
    }
};

} // namespace Zav
