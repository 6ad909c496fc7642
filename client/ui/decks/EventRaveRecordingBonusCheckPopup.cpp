/*
 * Groups bonus cards by the size of their bonus and shows one panel for each group. The popup
 * collects the cards in a sorted map and copies a panel for each key; the panel in turn copies a
 * cell for each card and hands the card to it.
 */
#include "client/ui/decks/EventRaveRecordingBonusCheckPopup.h"

#include "client/ui/cards/CardIcon.h"

COMPONENT(Zav::EventRaveRecordingBonusCheckPopupPanelCellView)
COMPONENT(Zav::EventRaveRecordingBonusCheckPopupPanelView)
COMPONENT(Zav::EventRaveRecordingBonusCheckPopup)

namespace Zav {

Task<> EventRaveRecordingBonusCheckPopupPanelCellView::SetDataAsync(std::shared_ptr<Card> card) {
    return _iconBase->SetDataAsync(std::move(card), {.ShowParameter = false});
}

void EventRaveRecordingBonusCheckPopupPanelView::SetData(int score, const std::vector<std::shared_ptr<Card>>& cards) {
    for (const auto& card : cards) {
        auto& cell = Copy(*_iconBase, _iconBase->transform().Parent());
        cell.gameObject().SetActive(true);
        // Not awaited, so the icons load on their own and don't hold up the opening of the popup.
        cell.SetDataAsync(card).Forget();
    }
    // The division is done in float to keep the fraction: a score of 1250 gives 12.5, where an
    // integer division would give 12.
    _scoreText->SetText(Format(DefinedGameTextType::RecordingBonusCheckPopupText, float(score) / 100));
}

Task<> EventRaveRecordingBonusCheckPopup::ShowAsync(std::vector<EventRaveRecordingBonusCardMaster::Row> masters) {
    SetTitle(DefinedGameTextType::RecordingLiveBonusMemberText);
    co_await AddCloseButtonAsync();
    // The descending key order makes the loop over the groups create the panel of the largest
    // bonus first.
    std::map<int, std::vector<std::shared_ptr<Card>>, std::greater<>> cards;
    // A row without a bonus master is left out.
    for (const auto& row : masters)
        if (const auto bonus = row->BonusMaster())
            cards[bonus->EffectValue].push_back(
                Card::CreatePerfectCard(row->CardId, false, CardIllustType::MaxLimitBreak));
    for (const auto& [bonus, group] : cards) {
        auto& panel = Copy(*_panelBase, _panelBase->transform().Parent());
        panel.gameObject().SetActive(true);
        panel.SetData(bonus, group);
    }
    co_await ShowAsync();
}

} // namespace Zav
