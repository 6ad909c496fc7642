#pragma once
#include "client/scenes/musicselect/MusicFolderModel.h"
#include "client/ui/controls/Carousel.h"
#include "client/ui/lists/SelectableList.h"
#include "client/ui/music/MusicSelectCell.h"

// The three ways to show a list of charts: a wheel, a grid, and a grid with one cell per line.
namespace Zav {

class IMusicSelectView {
  public:
    virtual ~IMusicSelectView() = default;

    virtual GameObject& SceneObject() const = 0;
    virtual Stream<ChartPtr> OnSelected() const = 0;
    virtual Stream<ChartPtr> OnHold() const = 0;
    /// Keeps the scroll position as far as the new list allows, and publishes no selection.
    virtual void SetData(ChartList data) = 0;
    /// Highlights a chart, and scrolls to it unless `needsRestorePosition` is set.
    virtual void Select(const ChartPtr& model, bool needsRestorePosition) = 0;
    /// Call once, before the first `SetData`.
    virtual void SetContext(MusicSelectContext context) = 0;
};

class MusicSelectCarousel;

class MusicSelectCarouselCell : public CarouselCell<ChartPtr> {
  public:
    void Initialize() override;
    void UpdateContent(const ChartPtr& model) override;
    /// Rotates the cell about its pivot, which is the centre of the wheel.
    void UpdatePosition(float position) override;
    /// Cells with a larger value are drawn first.
    float Order() const { return _order; }

    MORE_FIELDS(CarouselCell<ChartPtr>, _cell)

  private:
    Ptr<MusicSelectCell> _cell;
    Ptr<MusicSelectCarousel> _carousel;
    float _order = 0;
};

/// A wheel of songs. The song in the middle is selected.
class MusicSelectCarousel : public Carousel<ChartPtr>, public IMusicSelectView {
  public:
    GameObject& SceneObject() const override { return gameObject(); }
    Stream<ChartPtr> OnSelected() const override { return _onSelected; }
    Stream<ChartPtr> OnHold() const override { return _onHold; }
    void SetData(ChartList data) override;
    /// Does nothing: the player turns the wheel, or `Select(model)`.
    void Select(const ChartPtr&, bool) override {}
    void SetContext(MusicSelectContext context) override;

    /// Jumps to a chart of the list, and publishes it if that changes the selection.
    void Select(const ChartPtr& model);

  private:
    friend class MusicSelectCarouselCell;

    void Restack();

    MusicSelectContext _cellContext;
    std::vector<Ptr<MusicSelectCarouselCell>> _cells;
    bool _isFilling = false;
    Subject<ChartPtr> _onSelected, _onHold;
};

class MusicSelectGridCell : public SelectableListItemViewBase<ChartPtr, MusicSelectContext> {
  public:
    MusicSelectCell& Cell() const { return *_cell; }
    void UpdateData(const ChartPtr& model) override { _cell->UpdateData(model, Context()); }
    const Event<>& OnSelected() override { return _cell->OnPressedCell(); }
    void Awake() override;

    FIELDS(own(_cell))

  private:
    Ptr<MusicSelectCell> _cell;
};

/// A grid of songs that also reports long presses.
class MusicSelectGridListManager
    : public SelectableVerticalGridListManager<MusicSelectGridCell, ChartPtr, MusicSelectContext> {
  public:
    void SetList(SharedList<ChartPtr> data, float contentPosition = 0) override;

  protected:
    Subject<ChartPtr> _onHold;
};

class MusicSelectGridView : public MusicSelectGridListManager, public IMusicSelectView {
  public:
    GameObject& SceneObject() const override { return gameObject(); }
    Stream<ChartPtr> OnSelected() const override { return MusicSelectGridListManager::OnSelected(); }
    Stream<ChartPtr> OnHold() const override { return _onHold; }
    void SetData(ChartList data) override { SetList(std::move(data), GetContentPosition()); }
    void Select(const ChartPtr& data, bool needsRestorePosition) override;
    void SetContext(MusicSelectContext context) override { Initialize(std::move(context)); }

    /// Scrolls a chart to the middle of a one-line grid, or to the top of the other grid.
    void InvokeSnap(const ChartPtr& data, bool needsRestorePosition);

    MORE_FIELDS(MusicSelectGridListManager, _isOneLine)

  protected:
    void UpdateData(MusicSelectGridCell& view, int dataId) override;

  private:
    bool _isOneLine = false;
    ChartPtr _pickupChart;
};

/// Whether two models represent the same chart. Placeholders have no chart id and are compared by song.
inline bool IsSameChart(const ChartPtr& a, const ChartPtr& b) {
    return a && b && a->Master->Id == b->Master->Id && a->Master->MusicPrimaryKey == b->Master->MusicPrimaryKey;
}

} // namespace Zav
