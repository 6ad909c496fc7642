#pragma once
#include "client/ui/lists/ExpandableVerticalListItem.h"
#include "engine/core/Tween.h"
#include "engine/ui/scroll/ScrollView.h"

namespace Zav {

/// The part of an `ExpandableVerticalListManager` that does not depend on the item type.
class ExpandableList : public Component {
  public:
    /// Makes the scroll content stack its cells and adapt its height.
    virtual void Initialize();
    /// If a cell in the lower half of the viewport would not fit with the height `size`, scrolls it to the top.
    void ScrollToTop(const ExpandableItem& itemView, float size);

    FIELDS(_toggleDuration, _scrollRect, optional(_emptyMessage))

  protected:
    /// Destroys all cells and scrolls to the top.
    void Clear(bool staysEmpty);
    /// Shows a new cell, and scrolls to it when it expands.
    void Adopt(ExpandableItem& itemView);

    Ptr<ScrollView> _scrollRect;

  private:
    void StopScrolling();

    float _toggleDuration = 0.3f;
    Ptr<GameObject> _emptyMessage;
    Tween _scroll;
};

/// A scrolling list of expandable rows. Cells are not recycled, and load their content only when they are expanded.
template <class TView, class TData> class ExpandableVerticalListManager : public ExpandableList {
  public:
    /// Replaces all cells by new, collapsed ones.
    virtual void SetList(const std::vector<TData>& dataList) {
        Clear(dataList.empty());
        _itemViews.clear();
        for (const TData& data : dataList) {
            TView& view = Copy(*_itemViewBase, _scrollRect->Content().Get());
            view.UpdateData(data);
            Adopt(view);
            _itemViews.emplace_back(view);
        }
    }

    MORE_FIELDS(ExpandableList, copied(_itemViewBase))

  protected:
    std::vector<Ptr<TView>> _itemViews;

  private:
    Ptr<TView> _itemViewBase; ///< must be outside the scroll content
};

} // namespace Zav
