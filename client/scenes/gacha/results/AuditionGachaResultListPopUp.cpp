/*
 * Turns each result of an audition into a numbered cell and shows the cells in a popup. A tap
 * travels from the cell's button or its cards through the cell's own event to the list, whose
 * OnSelected stream the popup exposes.
 */
#include "client/scenes/gacha/results/AuditionGachaResultListPopUp.h"

COMPONENT(Zav::AuditionGachaResultListCell)
COMPONENT(Zav::AuditionGachaResultListView)
COMPONENT(Zav::AuditionGachaResultListPopUp)

namespace Zav {

void AuditionGachaResultListCell::Awake() {
    // Both sources feed one event, so the list need not know which part was tapped.
    for (const Event<>* taps : {&_button->OnClick(), &_panel->OnClickCard()})
        taps->Subscribe([this] { _onSelected.Publish(); });
}

void AuditionGachaResultListCell::UpdateData(const AuditionGachaResultListCellData& data) {
    _panel->SetResultSequence(data.Sequence);
    _panel
        ->PrepareGachaResultsAsync(data.Response, data.DrawCards, data.DrawMaster, true, true,
                                   _cancellTokenSource.Token())
        .Forget();
}

Task<> AuditionGachaResultListPopUp::ShowAsync(GachaResponse response,
                                               std::vector<std::vector<GachaCard>> auditionCardIds,
                                               GachaDrawMaster::Row drawMaster) {
    SetTitle(DefinedGameTextType::AuditionGachaResultListHeader);
    co_await AddCloseButtonAsync();
    std::vector<AuditionGachaResultListCellData> results;
    // The size is read before the element is added, so the first result gets sequence 0 and the
    // second 1.
    for (const auto& cards : auditionCardIds)
        results.push_back({{response, cards, drawMaster, nullptr}, int(results.size())});
    _listView->Initialize();
    _listView->SetList(std::move(results));
    co_await ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
