/*
 * Shows the candidates of a vote as a grid of image cells. `SetListAsync` loads the first image
 * before it fills the cells, since that image sets the size of the grid's cells; `UpdateViews`
 * refreshes the existing cells without a new load of the list. Taps pass from a cell through the
 * list's `_onSelected`.
 */
#include "client/scenes/shops/exchange/PollingPlaceViews.h"

#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"

COMPONENT(Zav::PollingPlaceCandidateView)
COMPONENT(Zav::PollingPlaceCandidateListView)

namespace Zav {
namespace {

Task<std::shared_ptr<Texture>> LoadPicture(const ExchangeItemPtr& candidate) {
    return TextureCache::Instance().GetOrLoadAsync(candidate->Master->GetPollingPlaceCandidateImagePath());
}

Task<> ShowTextureAsync(ExchangeItemPtr candidate, Ptr<RawImage> image, CancellationToken token) {
    co_await BindAsync(LoadPicture(candidate), *image, token);
    // The image object may have been destroyed during the load, and the load may have brought no
    // texture.
    if (image && image->Texture())
        image->gameObject().rect().SetSize(image->Texture()->Size());
}

} // namespace

void PollingPlaceCandidateView::UpdateData(ExchangeItemPtr data) {
    _data = std::move(data);
    _button->SetInteractable(_data->CanExchange());
    ShowTextureAsync(_data, _image, _canceller.Token()).Forget();
    SetInt(*_votes, _data->ExchangedCount);
}

Stream<ExchangeItemPtr> PollingPlaceCandidateView::OnSelected() const {
    // `_data` is read at the tap, so a reused cell publishes its current candidate.
    return _button->OnClick().Select([this](Unit) { return _data; });
}

Task<> PollingPlaceCandidateListView::SetListAsync(std::vector<ExchangeItemPtr> data, std::string notFoundMessage) {
    // Taken before the wait, so that a call whose token is cancelled meanwhile adds no cells to a
    // newer list.
    const CancellationToken superseded = _loadCanceller.Token();
    Clear();
    _emptyMessage->SetActive(data.empty());
    if (_emptyMessageText && !notFoundMessage.empty())
        _emptyMessageText->SetText(notFoundMessage);
    _dataList = std::move(data);
    if (_dataList.empty())
        co_return;
    const auto picture = co_await LoadPicture(_dataList.front());
    if (superseded.IsCanceled())
        co_return;
    PollingPlaceCandidateView* first = nullptr;
    for (const ExchangeItemPtr& candidate : _dataList) {
        PollingPlaceCandidateView& cell = GetCell();
        cell.gameObject().SetActive(true);
        cell.UpdateData(candidate);
        first = first ? first : &cell;
    }
    // An image of 300 x 200 with the default margin of 28 x 131 gives cells of 328 x 331. `first`
    // is set here, because an empty list has returned above.
    if (picture)
        _gridListLayout->SetCellSize(picture->Size() + first->CellMergin);
}

void PollingPlaceCandidateListView::UpdateViews() {
    // The counts can differ, because `_dataList` is replaced before the cells are filled.
    for (size_t i = 0; i < std::min(Cells().size(), _dataList.size()); ++i)
        Cells()[i]->UpdateData(_dataList[i]);
}

void PollingPlaceCandidateListView::InitializeCell(PollingPlaceCandidateView& cell) {
    cell.OnSelected().Subscribe([this](const ExchangeItemPtr& candidate) { _onSelected.Publish(candidate); });
}

} // namespace Zav
