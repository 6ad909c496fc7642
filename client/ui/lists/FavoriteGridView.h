#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// A cell of a grid for selecting favourites. Derived classes override `SetData` to show their item.
template <class TData> class FavoriteGridCell : public Component {
  public:
    TData Model{};

    virtual void SetData(const TData& model) { Model = model; }

    const Event<>& OnSelect() const { return _button->OnClick(); }
    void SetButtonInteractable(bool isInteractable) { _button->SetInteractable(isInteractable); }

    /// False while the cell is hidden.
    bool IsSelected() const { return _select->IsActiveInScene(); }
    void Select(bool isSelect) { _select->SetActive(isSelect); }

    /// Whether the item is marked as a favourite.
    bool AlreadySet() const { return _alreadySet->IsActive(); }
    void SetAlreadySet(bool value) { _alreadySet->SetActive(value); }

    FIELDS(_select, own(_button), _alreadySet)

  private:
    Ptr<GameObject> _select, _alreadySet;
    Ptr<Button> _button;
};

/// A small grid with one cell for each item, positioned by the object's layout group.
template <class TView, class TData> class FavoriteGridView : public Component {
  public:
    /// Publishes the item of each tapped cell.
    const Stream<TData>& OnSelect() const { return _onSelect; }

    /// Clears the selection. The cells are only rebuilt if the items differ.
    void SetData(const std::vector<TData>& lists) {
        if (std::ranges::equal(_favoriteCellIcon, lists, {}, [](const Ptr<TView>& cell) { return cell->Model; }))
            return Select({});
        for (const auto& cell : std::exchange(_favoriteCellIcon, {}))
            cell->gameObject().Destroy();
        for (const TData& item : lists) {
            const Ptr<TView> cell = _favoriteCellIcon.emplace_back(Copy(*_cellBase, &transform()));
            cell->gameObject().SetActive(true);
            cell->SetData(item);
            // A copy, because a subscriber may replace the item.
            cell->OnSelect().Subscribe([this, cell] { _onSelect.Publish(TData(cell->Model)); });
        }
    }
    void SetData(const TData& master, int index) { _favoriteCellIcon.at(size_t(index))->SetData(master); }

    void Select(const TData& master) {
        for (const auto& cell : _favoriteCellIcon)
            cell->Select(cell->Model == master);
    }
    void SetFavoriteSettingIcons(const std::vector<TData>& lists) {
        for (const auto& cell : _favoriteCellIcon)
            cell->SetAlreadySet(std::ranges::find(lists, cell->Model) != lists.end());
    }
    void SetButtonInteractable(bool value) {
        for (const auto& cell : _favoriteCellIcon)
            cell->SetButtonInteractable(value);
    }

    FIELDS(copied(_cellBase))

  private:
    Ptr<TView> _cellBase;
    std::vector<Ptr<TView>> _favoriteCellIcon;
    Subject<TData> _onSelect;
};

} // namespace Zav
