#pragma once
#include "engine/core/Stream.h"
#include "engine/core/Tween.h"
#include "engine/ui/scroll/ScrollView.h"
#include "framework/list/ScrollSnapOptions.h"
#include "framework/list/SharedList.h"

namespace Zarodor::List {

/// A list cell, which fills itself from an item's data.
template <class TData, class TContext = Unit> class ListItemViewBase : public Component {
  public:
    /// The index of the data that it shows.
    int ID() const { return _id; }
    void SetID(int value) { _id = value; }

    /// The context shared by all cells of the list.
    const TContext& Context() const { return _context; }
    void SetContext(TContext value) { _context = std::move(value); }

    void SetAnchoredPosition(Vector2 value) { gameObject().rect().SetAnchoredPosition(value); }

    virtual void UpdateData(const TData& data) = 0;

  private:
    int _id = 0;
    TContext _context{};
};

/// The part of a virtualized list that is independent of the item type: cell positions, the mapping of cells to items,
/// and scrolling. Cells that leave the viewport are recycled for the items that enter it, so any list costs only the
/// visible cells and a few spare lines.
///
/// The cell that shows the item d is cell d mod count. A line is a row of a list that scrolls vertically, or a column
/// of one that scrolls horizontally.
///
/// Only the size of the cell template counts; the list sets anchors and pivots. A template that stretches across the
/// scroll axis gives one cell per line, as wide as the window less the padding. With `_fillsLines` the template has the
/// least size: a line gets as many cells as fit, and they share what it leaves over.
class ListBase : public Component {
  public:
    /// Stores the scroll position for `ScrollSnapMode::StoredPosition`.
    void SetContentPosition() { _storedPosition = GetContentPosition(); }
    /// The content's anchored position along the scroll axis.
    virtual float GetContentPosition() const { return _contentRectTransform->AnchoredPosition().*Along(); }

    /// Scrolls the item into view. Returns false when no scrolling was needed.
    virtual bool ScrollTo(int index, const ScrollSnapOptions& options);
    /// Scrolls to a position, clamped to the content, and returns the target.
    virtual float ScrollTo(float contentPosition, const ScrollSnapOptions& options);

    /// Scrolls the item into view and refills all cells.
    void UpdateSelection(int id, const ScrollSnapOptions& options);
    void DrawItems(int startIndex, const ScrollSnapOptions& options);
    void DrawItems(float startContentPosition, const ScrollSnapOptions& options);
    void DrawItems();

    /// Refills all cells from the current data.
    void UpdateViews();

    int FirstListItemID() const { return _headIndex; }
    int LastListItemID() const { return _headIndex + BoundCount() - 1; }

    static constexpr std::string_view TemplatePath = "Parts/ListManager";

  protected:
    /// +1 where positions along the scroll axis grow as the list is scrolled on, -1 where they shrink.
    struct Direction {
        float Vector2::* along;
        float Vector2::* across;
        float sign;
    };
    explicit ListBase(Direction direction) : _direction(direction) {}

    void InitializeList();
    void SetItems(int count, float contentPosition);
    /// Handles every movement of the content.
    virtual void OnScroll(Vector2 normalizedPosition);

    /// How many whole lines fit the window.
    int GetVisibleLineCount() const;
    virtual Vector2 GetListItemPosition(int id) const;
    /// Also decides how many cells go into a line.
    virtual Vector2 GetMaxContentSize();
    /// How many cells the window needs.
    virtual int GetListCount() const;
    /// The first item of the line at a content position.
    virtual int CalculateHeadIndex(float contentPosition) const;
    /// Whether an item is the first of its line.
    virtual bool IsTopLeft(int index) const { return index % _lineWidth == 0; }

    /// Replaces all cells by new ones.
    void CreateList();
    /// Rebinds the first cell to the item after the last one.
    void UpdateFirstListItem();
    /// Rebinds the last cell to the item before the first one.
    void UpdateLastListItem();
    /// An inactive copy of the template, anchored to the upper left corner of the content.
    GameObject& CopyCell() const;

    // The typed subclass owns the cells.
    virtual void RemoveCells() = 0;
    virtual void AddCells(int count) = 0;
    virtual void FillCell(int cell, int dataId) = 0;
    virtual void FillCellAgain(int cell) = 0;
    virtual void ListenToCells(int first) = 0;

    int CellCount() const { return _listCount; }
    int CellOf(int dataId) const { return dataId % _listCount; }
    GameObject& ListItem() const { return _listItem->gameObject(); }
    RectTransform& Content() const { return *_contentRectTransform; }

    Vector2 _spacing, _padding;
    Ptr<RectTransform> _viewPort, _contentRectTransform, _listItem;
    Ptr<ScrollView> _scrollRect;
    Ptr<GameObject> _emptyMessage;
    bool _fillsLines = false;
    float _growth = 0; ///< how much longer a cell becomes for each unit that `_fillsLines` widens it; for pictures
    int _nodeMarginSize = 2; ///< lines of cells beyond those that fit the window

  private:
    float Vector2::* Along() const { return _direction.along; }
    float WindowLength() const { return _viewPort->Size().*Along(); }
    float Pitch() const { return _itemAndSpacingSize.*Along(); }
    int BoundCount() const { return std::min(_listCount, _dataCount - _headIndex); }
    void MeasureCell();
    /// Adds the cells that a window needs which has grown since the list was filled.
    void AddMissingCells();
    void AnchorToUpperLeft(RectTransform& rect) const;
    /// Like `DrawItems()`, starting with this item as far as the data allows.
    void DrawItemsFrom(int headIndex);
    bool StartScroll(int index, const ScrollSnapOptions& options);
    float StartScroll(float contentPosition, const ScrollSnapOptions& options);
    void StartTween(float destination, const ScrollSnapOptions& options);
    /// A scroll without duration is over when the call returns.
    void EndInstantScroll(const ScrollSnapOptions& options);

    Direction _direction;
    Vector2 _itemSize, _itemAndSpacingSize;
    int _dataCount = 0, _listCount = 0, _headIndex = 0;
    int _lineWidth = 1; ///< cells per line
    bool _stretchesCells = false;
    bool _isDrawing = false; ///< an instant scroll must wait until the cells are bound
    float _storedPosition = 0;
    Tween _scrollTweener;
};

/// A list of items of one type, shown by cells of one class.
template <class TView, class TData, class TContext = Unit> class ListManager : public ListBase {
  public:
    using CellType = TView;
    using ListBase::ListBase;

    /// Once, before the first `SetList`.
    void Initialize(TContext context = {}) {
        _context = std::move(context);
        InitializeList();
    }

    /// Shows these items, starting at a content position: 0, or what `GetContentPosition` gave before.
    virtual void SetList(SharedList<TData> dataList, float contentPosition = 0) {
        _dataList = std::move(dataList);
        SetItems(_dataList.Count(), contentPosition);
    }
    /// The items, shared with the caller of `SetList`. `UpdateViews` shows changes to them.
    const SharedList<TData>& DataList() const { return _dataList; }

    using ListBase::UpdateSelection;
    void UpdateSelection(const TView& targetView, const ScrollSnapOptions& options) {
        UpdateSelection(targetView.ID(), options);
    }

    /// The cell that shows the first bound item, and the ones after it; -1 is the last.
    TView& GetView(int index) const {
        int count = CellCount();
        return *_listItemViewList.at(size_t((count + index + FirstListItemID()) % count));
    }
    Transform& LastListElement() const { return GetView(-1).transform(); }
    const std::vector<Ptr<TView>>& Views() const { return _listItemViewList; }

    FIELDS(_spacing, _padding, _viewPort, _contentRectTransform, copied<TView>(_listItem), _scrollRect,
           optional(_emptyMessage), _fillsLines, _growth, _nodeMarginSize)

  protected:
    /// Binds an item to a cell. Lists that decorate their cells override it.
    virtual void UpdateData(TView& view, int dataId) {
        view.gameObject().SetName(std::to_string(dataId));
        view.SetAnchoredPosition(GetListItemPosition(dataId));
        view.SetID(dataId);
        view.UpdateData(_dataList[dataId]);
    }

    /// Called once for each cell, after it was first filled. Lists that listen to their cells override it, because a
    /// list makes further cells when its window grows.
    virtual void ListenTo(TView&) {}

  private:
    void RemoveCells() override {
        for (auto& view : _listItemViewList)
            if (view)
                view->gameObject().Destroy();
        _listItemViewList.clear();
    }
    void AddCells(int count) override {
        for (int i = 0; i < count; ++i) {
            GameObject& cell = CopyCell();
            auto view = cell.GetComponent<TView>();
            if (!view)
                throw Error("the cell template lacks the list's cell component: " + ListItem().FullPath());
            view->SetContext(_context);
            cell.SetActive(true);
            _listItemViewList.push_back(view);
        }
    }
    void FillCell(int cell, int dataId) override { UpdateData(*_listItemViewList[size_t(cell)], dataId); }
    void FillCellAgain(int cell) override {
        TView& view = *_listItemViewList[size_t(cell)];
        view.UpdateData(_dataList[view.ID()]);
    }
    void ListenToCells(int first) override {
        for (const auto& view : std::vector(_listItemViewList.begin() + first, _listItemViewList.end()))
            ListenTo(*view);
    }

    std::vector<Ptr<TView>> _listItemViewList;
    SharedList<TData> _dataList;
    TContext _context{};
};

/// Rows from top to bottom, each with as many cells as fit the window's width.
template <class TView, class TData, class TContext = Unit>
class VerticalGridListManager : public ListManager<TView, TData, TContext> {
  public:
    VerticalGridListManager() : ListManager<TView, TData, TContext>({&Vector2::y, &Vector2::x, 1}) {}
    int GetVisibleRowCount() const { return this->GetVisibleLineCount(); }
};

/// Columns from left to right, each with as many cells as fit the window's height.
template <class TView, class TData, class TContext = Unit>
class HorizontalGridListManager : public ListManager<TView, TData, TContext> {
  public:
    HorizontalGridListManager() : ListManager<TView, TData, TContext>({&Vector2::x, &Vector2::y, -1}) {}
    int GetVisibleColumnCount() const { return this->GetVisibleLineCount(); }
};

} // namespace Zarodor::List
