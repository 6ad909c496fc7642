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

    void SetList(SharedList<TData> data, float contentPosition = 0) override {
        TGrid::SetList(std::move(data), contentPosition);
        for (const auto& view : this->Views())
            view->OnSelected()
                .Subscribe([this, view] {
                    // A copy, because a subscriber may replace the list.
                    const TData item = this->DataList()[view->ID()];
                    _onSelected.Publish(item);
                })
                .AddTo(*view);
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
