#pragma once
#include "client/ui/lists/SelectableList.h"

namespace Zav {

/// A grid from which one item is chosen. A frame marks it.
template <class TView, class TData> class FramedList : public SelectableVerticalGridListManager<TView, TData> {
    using Base = SelectableVerticalGridListManager<TView, TData>;

  public:
    /// Call it once. Nothing is chosen yet.
    void Initialize(std::vector<TData> items) {
        Base::Initialize();
        _selectedFrameObject->gameObject().SetActive(false);
        this->SetList(std::move(items));
    }

    /// Moves the frame to an item.
    void Select(int index) {
        _selectedFrameObject->SetAnchoredPosition(this->GetListItemPosition(index));
        _selectedFrameObject->gameObject().SetActive(true);
    }

    MORE_FIELDS(Base, _selectedFrameObject)

  protected:
    void ListenTo(TView& cell) override {
        Base::ListenTo(cell);
        _selectedFrameObject->SetAsLastSibling(); // above the new cell
        cell.OnSelected().Subscribe([this, &cell] { Select(cell.ID()); });
    }

  private:
    Ptr<RectTransform> _selectedFrameObject; ///< in the list's content, anchored to its upper left corner
};

} // namespace Zav
