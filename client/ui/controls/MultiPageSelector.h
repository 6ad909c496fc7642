#pragma once
#include "client/app/sound/SoundExtensions.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// A button of a `MultiPageSelector`.
template <class T> class MultiPageSelectorCell : public Component {
  public:
    virtual const Event<>& OnClick() const = 0;
    virtual void UpdateContent(const T& data, bool isSelected) = 0;
};

/// A row of buttons that shows one page of a longer list, between two arrows for changing the page. Changing the page
/// does not change the selection.
template <class TCell, class TData> class MultiPageSelector : public Component {
  public:
    const std::vector<TData>& Data() const { return _data; }
    /// Clears the selection and does not redraw: call `Select` or `UpdateCells` next.
    void SetData(std::vector<TData> data) {
        _data = std::move(data);
        _beginIndex = 0;
        _currentIndex = -1;
    }

    /// -1 for none.
    int CurrentIndex() const { return _currentIndex; }
    const Stream<int>& OnSelectChanged() const { return _onSelectChanged; }
    /// Shows the item's page. Does nothing for the selected item or an invalid index.
    void Select(int index) {
        if (index < 0 || index >= Count() || index == _currentIndex)
            return;
        _currentIndex = index;
        _beginIndex = index / PageSize() * PageSize();
        UpdateCells();
        _onSelectChanged.Publish(index);
    }

    virtual void UpdateCells() {
        OfferArrow(*_leftArrow, _beginIndex > 0);
        OfferArrow(*_rightArrow, _beginIndex + PageSize() < Count());
        for (int item = _beginIndex; const Ptr<TCell>& cell : _cells) {
            cell->gameObject().SetActive(item < Count());
            if (item < Count())
                cell->UpdateContent(_data[size_t(item)], item == _currentIndex);
            ++item;
        }
    }

    void Awake() override {
        for (int i = 0; i < int(_cells.size()); ++i)
            AddSE(_cells[size_t(i)]->OnClick(), OutgameSE::Select).Subscribe([this, i] { Select(_beginIndex + i); });
        AddSE(_leftArrow->OnClick(), OutgameSE::Select).Subscribe([this] { Turn(-1); });
        AddSE(_rightArrow->OnClick(), OutgameSE::Select).Subscribe([this] { Turn(1); });
    }

    FIELDS(many(5, _cells), _leftArrow, _rightArrow, _hideArrowIfNotClickable)

  protected:
    int Count() const { return int(_data.size()); }
    int PageSize() const { return std::max(1, int(_cells.size())); }

    std::vector<Ptr<TCell>> _cells;
    Ptr<Button> _leftArrow, _rightArrow;
    bool _hideArrowIfNotClickable = false;
    int _beginIndex = 0; ///< the index shown by the first cell

  private:
    void Turn(int pages) {
        _beginIndex = std::max(0, _beginIndex + pages * PageSize());
        UpdateCells();
    }
    void OfferArrow(Button& arrow, bool isUsable) const {
        if (_hideArrowIfNotClickable)
            arrow.gameObject().SetActive(isUsable);
        else
            arrow.SetInteractable(isUsable);
    }

    std::vector<TData> _data;
    int _currentIndex = -1;
    Subject<int> _onSelectChanged;
};

} // namespace Zav
