#include "client/scenes/musicselect/MusicSelectViews.h"

#include "client/app/sound/SoundExtensions.h"

COMPONENT(Zav::MusicSelectCarouselCell)
COMPONENT(Zav::MusicSelectCarousel)
COMPONENT(Zav::MusicSelectGridCell)
COMPONENT(Zav::MusicSelectGridView)

namespace Zav {
namespace {

std::optional<int> IndexOf(const ChartList& charts, const ChartPtr& model) {
    const auto found = std::ranges::find_if(charts, [&](const ChartPtr& chart) { return IsSameChart(chart, model); });
    return found == charts.end() ? std::nullopt : std::optional(int(found - charts.begin()));
}

} // namespace

// ---- wheel

void MusicSelectCarouselCell::Initialize() {
    for (Transform* above = &transform(); above && !_carousel; above = above->Parent())
        _carousel = above->GetComponent<MusicSelectCarousel>();
    _carousel->_cells.emplace_back(*this);
    _cell->OnHold().Subscribe([this] { _carousel->_onHold.Publish(ChartPtr(_cell->Model())); });
}

void MusicSelectCarouselCell::UpdateContent(const ChartPtr& model) {
    _cell->UpdateData(model, _carousel->_cellContext);
    _cell->ShowAnimationIcon(IsSelected());
    if (IsSelected())
        _cell->StartSelectAnimation(true);
}

void MusicSelectCarouselCell::UpdatePosition(float position) {
    constexpr float SweepDegrees = 55;
    const float eased = position < 0.5f ? 4 * std::pow(position, 3.f) : 1 - std::pow(2 - 2 * position, 3.f) / 2;
    _order = -position;
    transform().SetLocalEulerAngles({0, 0, (0.5f - eased) * SweepDegrees});
}

void MusicSelectCarousel::SetContext(MusicSelectContext context) {
    _cellContext = std::move(context);
    OnScroll().Subscribe([this] { Restack(); });
    OnSelectedChanged().Skip(1).Subscribe([this](int index) {
        if (!_isFilling && size_t(index) < Items().size())
            _onSelected.Publish(ChartPtr(Items()[size_t(index)]));
    });
}

void MusicSelectCarousel::SetData(ChartList data) {
    _isFilling = true;
    const Disposing end = Disposable([this] { _isFilling = false; });
    Carousel::SetData(std::move(data));
    StopScroll(); // a running scroll aims at a song of the old list
}

void MusicSelectCarousel::Select(const ChartPtr& model) {
    if (const auto index = IndexOf(Items(), model))
        Jump(*index);
}

void MusicSelectCarousel::Restack() {
    const auto order = [](const Ptr<MusicSelectCarouselCell>& cell) { return cell->Order(); };
    if (std::ranges::is_sorted(_cells, {}, order))
        return;
    std::ranges::stable_sort(_cells, {}, order);
    for (const auto& cell : _cells)
        cell->transform().SetAsFirstSibling();
}

// ---- grids

void MusicSelectGridCell::Awake() { AddSE(_cell->OnPressedCell()); }

void MusicSelectGridListManager::SetList(SharedList<ChartPtr> data, float contentPosition) {
    SelectableVerticalGridListManager::SetList(std::move(data), contentPosition);
    for (const auto& view : Views())
        view->Cell().OnHold().Subscribe([this, view] { _onHold.Publish(ChartPtr(view->Cell().Model())); });
}

void MusicSelectGridView::UpdateData(MusicSelectGridCell& view, int dataId) {
    MusicSelectGridListManager::UpdateData(view, dataId);
    if (IsSameChart(view.Cell().Model(), _pickupChart))
        view.Cell().StartSelectAnimation(true);
}

void MusicSelectGridView::Select(const ChartPtr& data, bool needsRestorePosition) {
    const ChartPtr previous = std::exchange(_pickupChart, data);
    InvokeSnap(data, needsRestorePosition);
    for (const auto& view : Views())
        if (MusicSelectCell& cell = view->Cell(); IsSameChart(cell.Model(), data))
            cell.StartSelectAnimation(!needsRestorePosition);
        else if (IsSameChart(cell.Model(), previous))
            cell.StopSelectAnimation();
}

void MusicSelectGridView::InvokeSnap(const ChartPtr& data, bool needsRestorePosition) {
    constexpr float SnapSeconds = 0.05f;
    const auto index = IndexOf(*DataList(), data);
    if (!index || needsRestorePosition) // in that case `SetData` has kept the position
        return;
    const float window = _viewPort->Size().y;
    const float top = -GetListItemPosition(*index).y - _padding.y;
    const float position = _isOneLine ? top - (window - _listItem->Size().y) / 2 : top;
    // Jumps over long distances, so that the jackets in between are not loaded.
    const bool isNear = std::abs(position - GetContentPosition()) < window;
    ScrollTo(position, {.SnapDuration = isNear ? SnapSeconds : 0, .EaseType = Ease::OutCubic});
}

} // namespace Zav
