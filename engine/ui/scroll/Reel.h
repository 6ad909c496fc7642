#pragma once
#include "engine/core/GameObject.h"

#include <functional>

namespace engine {

/// Base of the cells of a `Reel`. A few cells show a list of any length, and are recycled as it moves.
class ReelCellBase : public Component {
  public:
    /// The index of the item it shows.
    int Index() const { return _index; }
    bool IsVisible() const { return _isVisible; }

    /// Called once, after creation, when it has its context.
    virtual void Initialize() {}
    virtual void SetVisible(bool value);
    /// Called after each move, with its position from 0 to 1 across the reel; the selected item is at the reel's
    /// offset.
    virtual void UpdatePosition(float) {}

  private:
    friend class ReelBase;

    int _index = -1;
    bool _isVisible = false;
};

/// The part of `Reel` that is independent of the item type.
class ReelBase : public Component {
  public:
    /// Whether the list wraps around.
    bool Loops() const { return _loops; }
    void SetLoops(bool value) { _loops = value; }
    /// The distance between cells, as a fraction of the reel.
    float CellInterval() const { return _cellInterval; }
    void SetScrollOffset(float value) { _scrollOffset = value; }

    virtual int ItemCount() const = 0;

    /// The scroll position in items; fractional while moving.
    float Position() const { return _position; }
    virtual void UpdatePosition(float position);
    /// Refills all visible cells.
    virtual void Refresh() { Layout(true); }
    /// Repositions the cells after a change of settings.
    virtual void Relayout() { Layout(false); }

    /// The visible cell that shows an item, or null.
    Ptr<ReelCellBase> FindCell(int index) const;

    /// Calls back whenever the nearest item changes.
    void OnSelectionChanged(std::function<void(int)> callback) { _selectionChanged.push_back(std::move(callback)); }

    FIELDS(_loops, _cellInterval, _scrollOffset, optional(_cellContainer))

  protected:
    /// The object that cells are copied from.
    virtual Ptr<GameObject> CellTemplate() const = 0;
    virtual ReelCellBase& Adopt(GameObject& object) = 0;
    virtual void Fill(ReelCellBase& cell, int index) = 0;

  private:
    void Layout(bool fillsAll);
    ReelCellBase& CellFor(int index);
    void NotifySelection();

    bool _loops = false;
    float _cellInterval = 0.2f, _scrollOffset = 0.5f;
    Ptr<Transform> _cellContainer; ///< the reel itself when there is none

    float _position = 0;
    int _selected = 0; ///< as last reported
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

/// A virtualized row of cells with one selected position. A `ReelScroller` moves it.
template <class Item, class Context> class Reel : public ReelBase {
  public:
    using Cell = ReelCell<Item, Context>;

    const std::vector<Item>& Items() const { return _items; }
    int ItemCount() const override { return int(_items.size()); }
    Context& GetContext() const { return *_context; }

    /// Replaces the items and keeps the scroll position.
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
