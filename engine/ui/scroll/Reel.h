#pragma once
#include "engine/core/GameObject.h"

#include <functional>

namespace engine {

/// Base of the cells of a `Reel`. A few of them show a list of any length: they are filled again as it moves.
class ReelCellBase : public Component {
  public:
    /// The place in the list of the item that it shows.
    int Index() const { return _index; }
    bool IsVisible() const { return _isVisible; }

    /// Once, when it was made and has its context.
    virtual void Initialize() {}
    virtual void SetVisible(bool value);
    /// Whenever it has moved: from 0 to 1 across the reel, with the reel's offset for the item that it stands at.
    virtual void UpdatePosition(float) {}

  private:
    friend class ReelBase;

    int _index = -1;
    bool _isVisible = false;
};

/// What a `Reel` does whatever its items are.
class ReelBase : public Component {
  public:
    /// After the last item comes the first.
    bool Loops() const { return _loops; }
    void SetLoops(bool value) { _loops = value; }
    /// From one cell to the next, as a part of the whole reel.
    float CellInterval() const { return _cellInterval; }
    void SetCellInterval(float value) { _cellInterval = value; }
    void SetScrollOffset(float value) { _scrollOffset = value; }

    virtual int ItemCount() const = 0;

    /// The item at which it stands, in items; between two of them while it moves.
    float Position() const { return _position; }
    virtual void UpdatePosition(float position);
    /// Fills all visible cells again.
    virtual void Refresh() { Layout(true); }
    /// Places them again, after a change of the settings.
    virtual void Relayout() { Layout(false); }

    /// Calls back with the nearest item whenever another one is.
    void OnSelectionChanged(std::function<void(int)> callback) { _selectionChanged.push_back(std::move(callback)); }

    FIELDS(_loops, _cellInterval, _scrollOffset, optional(_cellContainer))

  protected:
    /// What cells are copied from.
    virtual Ptr<GameObject> CellTemplate() const = 0;
    virtual ReelCellBase& Adopt(GameObject& object) = 0;
    virtual void Fill(ReelCellBase& cell, int index) = 0;

  private:
    void Layout(bool fillsAll);
    ReelCellBase& CellFor(int index);
    void TellSelection();

    bool _loops = false;
    float _cellInterval = 0.2f, _scrollOffset = 0.5f;
    Ptr<Transform> _cellContainer; ///< the reel itself when there is none

    float _position = 0;
    int _selected = 0; ///< as it was last told
    std::vector<Ptr<ReelCellBase>> _cells;
    std::vector<std::function<void(int)>> _selectionChanged;
};

template <class Item, class Context> class Reel;

/// A cell that shows items of one type. The context is shared by the reel and all its cells.
template <class Item, class Context> class ReelCell : public ReelCellBase {
  public:
    virtual void UpdateContent(const Item& item) = 0;

  protected:
    Context& GetContext() const { return *_context; }

  private:
    friend class Reel<Item, Context>;
    std::shared_ptr<Context> _context;
};

/// A row of cells that passes one place, where an item is selected. A `ReelScroller` moves it.
template <class Item, class Context> class Reel : public ReelBase {
  public:
    using Cell = ReelCell<Item, Context>;

    const std::vector<Item>& Items() const { return _items; }
    int ItemCount() const override { return int(_items.size()); }
    Context& GetContext() const { return *_context; }

    /// Shows other items; it stays where it is.
    virtual void UpdateContents(std::vector<Item> items) {
        _items = std::move(items);
        Refresh();
    }

  private:
    ReelCellBase& Adopt(GameObject& object) override {
        auto cell = object.GetComponent<Cell>();
        if (!cell)
            throw Error("the template has no cell for the items of its reel: " + object.FullPath());
        cell->_context = _context;
        return *cell;
    }
    void Fill(ReelCellBase& cell, int index) override { static_cast<Cell&>(cell).UpdateContent(_items[size_t(index)]); }

    std::vector<Item> _items;
    std::shared_ptr<Context> _context = std::make_shared<Context>();
};

} // namespace engine
