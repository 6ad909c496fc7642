#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"
#include "framework/list/ListManager.h"

namespace Zav {

using Zarodor::List::SharedList;

/// A list cell that can be tapped.
template <class TData, class TContext = Unit>
class SelectableListItemViewBase : public Zarodor::List::ListItemViewBase<TData, TContext> {
  public:
    /// The event that selects the item. A cell adds its sound in `Awake`.
    virtual const Event<>& OnSelected() { return _button->OnClick(); }

    FIELDS(own(_button))

  protected:
    Ptr<Button> _button;
};

/// Adds a stream of tapped items to a grid. The list has no selection: every tap is published.
template <class TGrid, class TData> class SelectableList : public TGrid {
  public:
    /// Publishes the item that a cell shows when it is tapped.
    const Stream<TData>& OnSelected() const { return _onSelected; }

  protected:
    void ListenTo(typename TGrid::CellType& cell) override {
        cell.OnSelected()
            .Subscribe([this, &cell] {
                // A copy, because a subscriber may replace the list.
                const TData item = this->DataList()[cell.ID()];
                _onSelected.Publish(item);
            })
            .AddTo(cell);
    }

  private:
    Subject<TData> _onSelected;
};

template <class TView, class TData, class TContext = Unit>
class SelectableVerticalGridListManager
    : public SelectableList<Zarodor::List::VerticalGridListManager<TView, TData, TContext>, TData> {};

template <class TView, class TData, class TContext = Unit>
class SelectableHorizontalGridListManager
    : public SelectableList<Zarodor::List::HorizontalGridListManager<TView, TData, TContext>, TData> {};

} // namespace Zav
