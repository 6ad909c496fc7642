#pragma once
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/Carousel.h"
#include "client/ui/lists/SelectableList.h"
#include "client/ui/music/MusicSelectCell.h"

// The three ways to show a list of songs: a wheel, a grid, and a grid with one cell per line. What they list depends on
// the cell, `TCell`: it is a `MusicSelectCell`, or has the same functions for another type `Entry`. `IsSameEntry` says
// whether two entries are the same.
namespace Zav {

/// How a list scrolls when it highlights an entry.
enum class ListScroll { ToSelection, Stay };

template <class T> class ISongListView {
  public:
    virtual ~ISongListView() = default;

    virtual GameObject& SceneObject() const = 0;
    virtual Stream<T> OnSelected() const = 0;
    virtual Stream<T> OnHold() const = 0;
    /// Keeps the scroll position as far as the new list allows, and publishes no selection.
    virtual void SetData(std::vector<T> data) = 0;
    /// Highlights an entry.
    virtual void Select(const T& model, ListScroll scroll) = 0;
    /// Call once, before the first `SetData`.
    virtual void SetContext(MusicSelectContext context) = 0;
};

template <class T> std::optional<int> IndexOfEntry(const std::vector<T>& entries, const T& entry) {
    const auto found = std::ranges::find_if(entries, [&](const T& other) { return IsSameEntry(other, entry); });
    return found == entries.end() ? std::nullopt : std::optional(int(found - entries.begin()));
}

// ---- wheel

template <class TCell> class SongCarousel;

template <class TCell> class SongCarouselCell : public CarouselCell<typename TCell::Entry> {
  public:
    using Entry = typename TCell::Entry;

    void Initialize() override {
        for (Transform* above = &this->transform(); above && !_carousel; above = above->Parent())
            _carousel = above->template GetComponent<SongCarousel<TCell>>();
        _carousel->_cells.emplace_back(*this);
        _cell->OnHold().Subscribe([this] { _carousel->_onHold.Publish(Entry(_cell->Model())); });
    }
    void UpdateContent(const Entry& model) override {
        _cell->UpdateData(model, _carousel->_cellContext);
        _cell->ShowAnimationIcon(this->IsSelected());
        if (this->IsSelected())
            _cell->StartSelectAnimation(true);
    }
    /// Rotates the cell about its pivot, which is the centre of the wheel.
    void UpdatePosition(float position) override {
        constexpr float SweepDegrees = 55;
        const float eased = position < 0.5f ? 4 * std::pow(position, 3.f) : 1 - std::pow(2 - 2 * position, 3.f) / 2;
        _order = -position;
        this->transform().SetLocalEulerAngles({0, 0, (0.5f - eased) * SweepDegrees});
    }
    /// Cells with a larger value are drawn first.
    float Order() const { return _order; }

    MORE_FIELDS(CarouselCell<typename TCell::Entry>, _cell)

  private:
    Ptr<TCell> _cell;
    Ptr<SongCarousel<TCell>> _carousel;
    float _order = 0;
};

/// A wheel of songs. The song in the middle is selected.
template <class TCell>
class SongCarousel : public Carousel<typename TCell::Entry>, public ISongListView<typename TCell::Entry> {
  public:
    using Entry = typename TCell::Entry;

    GameObject& SceneObject() const override { return this->gameObject(); }
    Stream<Entry> OnSelected() const override { return _onSelected; }
    Stream<Entry> OnHold() const override { return _onHold; }
    void SetData(std::vector<Entry> data) override {
        _isFilling = true;
        const Disposing end = Disposable([this] { _isFilling = false; });
        Carousel<Entry>::SetData(std::move(data));
        this->StopScroll(); // a running scroll aims at a song of the old list
    }
    /// Does nothing: the player turns the wheel, or `Select(model)`.
    void Select(const Entry&, ListScroll) override {}
    void SetContext(MusicSelectContext context) override {
        _cellContext = std::move(context);
        this->OnScroll().Subscribe([this] { Restack(); });
        this->OnSelectedChanged().Skip(1).Subscribe([this](int index) {
            if (!_isFilling && size_t(index) < this->Items().size())
                _onSelected.Publish(Entry(this->Items()[size_t(index)]));
        });
    }

    /// Jumps to an entry of the list, and publishes it if that changes the selection.
    void Select(const Entry& model) {
        if (const auto index = IndexOfEntry(this->Items(), model))
            this->Jump(*index);
    }

  private:
    friend class SongCarouselCell<TCell>;

    void Restack() {
        const auto order = [](const Ptr<SongCarouselCell<TCell>>& cell) { return cell->Order(); };
        if (std::ranges::is_sorted(_cells, {}, order))
            return;
        std::ranges::stable_sort(_cells, {}, order);
        for (const auto& cell : _cells)
            cell->transform().SetAsFirstSibling();
    }

    MusicSelectContext _cellContext;
    std::vector<Ptr<SongCarouselCell<TCell>>> _cells;
    bool _isFilling = false;
    Subject<Entry> _onSelected, _onHold;
};

// ---- grids

template <class TCell>
class SongGridCell : public SelectableListItemViewBase<typename TCell::Entry, MusicSelectContext> {
  public:
    using Entry = typename TCell::Entry;

    TCell& Cell() const { return *_cell; }
    void UpdateData(const Entry& model) override { _cell->UpdateData(model, this->Context()); }
    const Event<>& OnSelected() override { return _cell->OnPressedCell(); }
    void Awake() override { AddSE(_cell->OnPressedCell()); }

    FIELDS(own(_cell))

  private:
    Ptr<TCell> _cell;
};

/// A grid of songs that also reports long presses. `TGridCell` is a `SongGridCell`.
template <class TGridCell>
class MusicSelectGridListManager
    : public SelectableVerticalGridListManager<TGridCell, typename TGridCell::Entry, MusicSelectContext> {
    using Base = SelectableVerticalGridListManager<TGridCell, typename TGridCell::Entry, MusicSelectContext>;

  public:
    using Entry = typename TGridCell::Entry;

  protected:
    void ListenTo(TGridCell& view) override {
        Base::ListenTo(view);
        view.Cell().OnHold().Subscribe([this, &view] { _onHold.Publish(Entry(view.Cell().Model())); });
    }

    Subject<Entry> _onHold;
};

template <class TGridCell>
class SongGridView : public MusicSelectGridListManager<TGridCell>, public ISongListView<typename TGridCell::Entry> {
    using Base = MusicSelectGridListManager<TGridCell>;

  public:
    using Entry = typename TGridCell::Entry;

    GameObject& SceneObject() const override { return this->gameObject(); }
    Stream<Entry> OnSelected() const override { return Base::OnSelected(); }
    Stream<Entry> OnHold() const override { return this->_onHold; }
    void SetData(std::vector<Entry> data) override { this->SetList(std::move(data), this->GetContentPosition()); }
    void Select(const Entry& data, ListScroll scroll) override {
        const Entry previous = std::exchange(_pickup, data);
        if (scroll == ListScroll::ToSelection)
            InvokeSnap(data);
        for (const auto& view : this->Views())
            if (auto& cell = view->Cell(); IsSameEntry(cell.Model(), data))
                cell.StartSelectAnimation(scroll == ListScroll::ToSelection);
            else if (IsSameEntry(cell.Model(), previous))
                cell.StopSelectAnimation();
    }
    void SetContext(MusicSelectContext context) override { this->Initialize(std::move(context)); }

    /// Scrolls an entry to the middle of a one-line grid, or to the top of the other grid.
    void InvokeSnap(const Entry& data) {
        constexpr float SnapSeconds = 0.05f;
        const auto index = IndexOfEntry(*this->DataList(), data);
        if (!index)
            return;
        const float window = this->_viewPort->Size().y;
        const float top = -this->GetListItemPosition(*index).y - this->_padding.y;
        const float position = _isOneLine ? top - (window - this->_listItem->Size().y) / 2 : top;
        // Jumps over long distances, so that the jackets in between are not loaded.
        const bool isNear = std::abs(position - this->GetContentPosition()) < window;
        this->ScrollTo(position, {.SnapDuration = isNear ? SnapSeconds : 0, .EaseType = Ease::OutCubic});
    }

    MORE_FIELDS(MusicSelectGridListManager<TGridCell>, _isOneLine)

  protected:
    void UpdateData(TGridCell& view, int dataId) override {
        Base::UpdateData(view, dataId);
        if (IsSameEntry(view.Cell().Model(), _pickup))
            view.Cell().StartSelectAnimation(true);
    }

  private:
    bool _isOneLine = false;
    Entry _pickup; ///< the highlighted entry
};

} // namespace Zav
