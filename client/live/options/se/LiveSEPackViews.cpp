/*
 * Fills the views for sound packs: the grid of packs, the sounds of one pack and the offer to buy
 * one. Data comes in through the update and set methods; clicks leave as streams, while the long
 * press and the column button are handled here. The selection lives outside the cells, in the pack
 * models or in the content view, so a cell takes it anew with each update.
 */
#include "client/live/options/se/LiveSEPackViews.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/ui/controls/HoldButton.h"
#include "client/ui/rewards/LiveSEPackDetailPopup.h"

COMPONENT(Zav::LiveSEPackCell)
COMPONENT(Zav::LiveSEPackListView)
COMPONENT(Zav::LiveSEPackSortFilterView)
COMPONENT(Zav::LiveSEPackSortFilterPopup)
COMPONENT(Zav::LiveSEPackContentCell)
COMPONENT(Zav::LiveSEPackContentView)
COMPONENT(Zav::LiveSEPurchaseView)

namespace Zav {
namespace {

// Switches the label's parent, so whatever else sits under it disappears too when there is no end.
void ShowRemainingTime(Label& label, std::optional<DateTime> end) {
    label.transform().Parent()->gameObject().SetActive(end.has_value());
    if (end)
        label.SetText(DateTimeHelper::GetRemainString(*end));
}

} // namespace

void LiveSEPackCell::Awake() {
    GetComponent<HoldButton>()->OnHold().Subscribe(
        [this] { LiveSEPackDetailPopup::ShowAsync(_model->Master).Forget(); });
}

void LiveSEPackCell::UpdateData(const LiveSEPack& data) {
    // The old model comes back from the exchange, so the image is bound again only for a different
    // pack. The flags and times below can change for the same pack.
    if (std::exchange(_model, data) != data)
        BindPackImage(data->Master, *_jacketImage);
    _select->SetActive(data->IsSelected);
    _newIcon->SetActive(data->IsNew);
    _notOwned->SetActive(!data->IsOwned);
    ShowRemainingTime(*_availableLimitText, data->GetAvailableLimit());
    ShowRemainingTime(*_purchaseLimitText, data->GetPurchaseLimit());
}

void LiveSEPackListView::Initialize(std::shared_ptr<LiveSEPackSaveData> saveData) {
    Base::Initialize();
    // ChangeColumnCount overwrites the padding and needs this value to return to two columns.
    _defaultPadding = _padding;
    AddSE(_changeColumnCountButton->OnClick()).Subscribe([this, saveData] {
        ChangeColumnCount();
        saveData->PackListColumnCount = _isOneLine ? 1 : 2;
        saveData->Save();
    });
}

void LiveSEPackListView::Select(const LiveSEPack& model) {
    for (int i = 0; i < DataList().Count(); ++i)
        DataList()[i]->SetSelectFlag(DataList()[i] == model);
}

void LiveSEPackListView::ChangeColumnCount() {
    constexpr float OneLineScale = 1.6f, OneLinePadding = 40;
    _isOneLine = !_isOneLine;
    // The factors cancel out: a width of 100 becomes 160 in one column and 100 again in two.
    const float factor = _isOneLine ? OneLineScale : 1 / OneLineScale;
    _padding.x = _isOneLine ? OneLinePadding : _defaultPadding.x;
    _spacing = _spacing * factor;
    _listItem->SetSize(_listItem->Size() * factor);
    _changeColumnCountButtonImage->SetSprite(_columnCountSprites.at(_isOneLine ? 1 : 2));
    SetList(DataList());
}

void LiveSEPackContentCell::UpdateData(const LiveSEMaster::Row& data) {
    _master = data;
    _seButton->SetData(data);
}

void LiveSEPackContentView::Select(LiveSEMaster::Row master) {
    _selected = std::move(master);
    for (const auto& cell : Views())
        cell->Select(cell->Master() == _selected);
}

// Select reaches only the views present when it is called, so a view filled later is compared
// here.
void LiveSEPackContentView::UpdateData(LiveSEPackContentCell& view, int dataId) {
    SelectableVerticalGridListManager::UpdateData(view, dataId);
    view.Select(view.Master() == _selected);
}

void LiveSEPurchaseView::SetData(LiveSEPack model) {
    _model = std::move(model);
    const LiveSEPackMaster& pack = *_model->Master;
    BindPackImage(_model->Master, *_jacketImage);
    _packNameText->SetText(pack.Name);
    _summaryText->SetText(pack.Summary);
    ShowPackLimit(*_limitText, _model->GetPurchaseLimit());

    const bool isOnSale = _model->CanPurchase(false);
    _purchaseButton->gameObject().SetActive(isOnSale);
    _purchaseButton->SetInteractable(IsValidTerm(pack));
    _requireStockView->gameObject().SetActive(isOnSale);
    // A pack can lack a purchase entry, so it is read only during a sale.
    if (isOnSale)
        _requireStockView->Render({pack.PurchaseMaster()->RequiredStockId, pack.PurchaseMaster()->RequiredAmount});
}

Stream<LiveSEPack> LiveSEPurchaseView::OnPurchase() const {
    return AddSE(_purchaseButton->OnClick().Select([this](Unit) { return _model; }));
}

} // namespace Zav
