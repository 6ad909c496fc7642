#pragma once
#include "client/Namespace.h"
#include "client/ui/controls/Indicator.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/scroll/Reel.h"
#include "engine/ui/scroll/ReelScroller.h"
#include "framework/extensions/TransformExtensions.h"

namespace Zav {

ENUM(CarouselScrollDirection, Vertical, Horizontal)

/// The state that a carousel shares with its cells.
struct CarouselContext {
    /// The distance that a cell moves between the normalized positions 0 and 1. Neighbours are apart by the fraction
    /// `cellInterval` of it.
    static constexpr float YRange = 1500, XRange = 3000;

    ReactiveProperty<int> SelectedIndex{0};
    Subject<int> OnCellClicked;
    CarouselScrollDirection ScrollDirection = CarouselScrollDirection::Horizontal;
};

namespace detail {
void PlayCarouselScrollSound();
void PlayCarouselClickSound();
} // namespace detail

/// A cell of a `Carousel`. It is updated whenever the selection changes.
template <class T> class CarouselCell : public ReelCell<T, CarouselContext> {
  public:
    static constexpr float YRange = CarouselContext::YRange, XRange = CarouselContext::XRange;

    bool IsSelected() const { return Context().SelectedIndex.Value() == this->Index(); }

    /// `position` is 0.5 at the selection point.
    void UpdatePosition(float position) override {
        if (Context().ScrollDirection == CarouselScrollDirection::Vertical)
            Zarodor::Extensions::SetLocalPositionY(this->transform(), (0.5f - position) * YRange);
        else
            Zarodor::Extensions::SetLocalPositionX(this->transform(), (position - 0.5f) * XRange);
    }

    /// Overrides must call it, otherwise the cell cannot be clicked.
    void Start() override {
        if (const Ptr<Button> button = _button ? _button : this->template GetComponent<Button>())
            button->OnClick().Subscribe([this] { Context().OnCellClicked.Publish(this->Index()); });
    }

    FIELDS(optional(_button))

  protected:
    CarouselContext& Context() const { return this->GetContext(); }

    Ptr<Button> _button; ///< defaults to the one on the cell's own object
};

/// A row or column of items that snaps to one selected item.
template <class T> class Carousel : public Reel<T, CarouselContext> {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/Carousel";
    static constexpr float ScrollSeconds = 0.35f;

    /// Replaces the items. Selection and scroll position are kept as far as the new list reaches.
    virtual void SetData(std::vector<T> data) {
        Connect();
        const int count = int(data.size());
        const bool isShorter = count < this->ItemCount();
        if (const auto bar = _scroller->Bar()) {
            bar->gameObject().SetActive(count > 1);
            if (count > 1)
                bar->SetHandleSize(1 / float(count));
        }
        _scroller->SetCount(count);
        if (_indicator) {
            _indicator->SetUp(count);
            _indicator->MoveTo(SelectedIndex());
        }
        if (_emptyMessage)
            _emptyMessage->SetActive(count == 0);
        this->UpdateContents(std::move(data));
        // The old position, or the target of a running scroll, may be beyond the end.
        if (!this->Loops() && (isShorter || this->Position() > float(count - 1)))
            StopScroll();
        _onScroll.Publish();
    }

    /// Scrolls to an item. `disableSE` suppresses the sound of the first selection change.
    void Select(int index, bool disableSE = false, float duration = ScrollSeconds) {
        Connect();
        _seDisabled = disableSE;
        _scroller->ScrollTo(float(index), duration);
    }
    /// Throws when there is no such item.
    void Jump(int index) { _scroller->JumpTo(index); }
    /// Also works without items.
    void StopScroll() {
        if (this->ItemCount() > 0)
            Jump(std::min(SelectedIndex(), this->ItemCount() - 1));
    }
    /// Replaces the callback for the end of an animated scroll.
    void OnAutoScrollCompleted(std::function<void()> callback) { _scroller->SetOnScrollEnded(std::move(callback)); }

    int SelectedIndex() const { return Context().SelectedIndex.Value(); }
    /// Publishes the selected index, then each change.
    const Stream<int>& OnSelectedChanged() const { return Context().SelectedIndex; }
    /// Fires on every movement, and on every `SetData`.
    const Stream<Unit>& OnScroll() const { return _onScroll; }
    const Stream<int>& OnClickedSelectedCell() const { return _selectedCellClickSubject; }
    const Stream<int>& OnClickedCell() const { return _cellClickedSubject; }

    void Awake() override { Connect(); }

    MORE_FIELDS(ReelBase, own(_scroller), copied(_baseObject), optional(_indicator), _scrollDirection,
                _JumpToTapPosition, optional(_emptyMessage))

  protected:
    CarouselContext& Context() const { return this->GetContext(); }
    Ptr<GameObject> CellTemplate() const override { return _baseObject; }

    Ptr<ReelScroller> _scroller;
    Ptr<GameObject> _emptyMessage;
    Subject<> _onScroll;

  private:
    /// Runs once, on first use, because popups are filled before `Awake`.
    void Connect() {
        if (std::exchange(_isConnected, true))
            return;
        Context().ScrollDirection = _scrollDirection;
        if (_scrollDirection == CarouselScrollDirection::Vertical)
            _scroller->SetTrack(Axis::Vertical, CarouselContext::YRange * this->CellInterval());
        else
            _scroller->SetTrack(Axis::Horizontal, CarouselContext::XRange * this->CellInterval());
        _scroller->SetOnMoved([this](float position) {
            this->UpdatePosition(position);
            _onScroll.Publish();
        });
        this->OnSelectionChanged([this](int index) {
            if (!std::exchange(_seDisabled, false))
                detail::PlayCarouselScrollSound();
            Context().SelectedIndex.SetValue(index);
        });
        Context().SelectedIndex.Subscribe([this](int index) {
            this->Refresh();
            if (_indicator)
                _indicator->MoveTo(index);
        });
        Context().OnCellClicked.Subscribe([this](int index) { HandleCellClick(index); });
    }

    void HandleCellClick(int index) {
        _cellClickedSubject.Publish(index);
        if (index == SelectedIndex()) {
            detail::PlayCarouselClickSound();
            _selectedCellClickSubject.Publish(index);
        } else if (_JumpToTapPosition)
            Jump(index);
        else
            Select(index);
    }

    Ptr<GameObject> _baseObject;
    Ptr<Indicator> _indicator;
    CarouselScrollDirection _scrollDirection = CarouselScrollDirection::Horizontal;
    bool _JumpToTapPosition = false;
    Subject<int> _selectedCellClickSubject, _cellClickedSubject;
    bool _seDisabled = false, _isConnected = false;
};

} // namespace Zav
