/*
 * Fills a popup that lists the slot's rewards, one panel for each result. The popup splits the
 * master rows by EffectId and sorts them, a panel copies its template cell once for each row, and
 * the cell draws the symbols, the reward and the amount.
 */
#include "client/scenes/events/slot/SlotRewardListPopup.h"

#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"

COMPONENT(Zav::SlotRewardListPopup)
COMPONENT(Zav::SlotRewardListPopupPanel)
COMPONENT(Zav::SlotRewardListPopupPanelCell)

namespace Zav {

void SlotRewardListPopupPanelCell::Initialize(SlotRewardMaster::Row master) {
    const bool isLoss = master->EffectId == SlotOutcome::Loss, isJackpot = master->EffectId == SlotOutcome::Jackpot;
    // A loss shows the message in place of the reels, so its icons are not loaded at all.
    _badMessageObj->SetActive(isLoss);
    _reelParent->SetActive(!isLoss);
    if (!isLoss)
        for (const auto& icon : _reelIcons) {
            // A row without a card, with CardId 0, shows the icon of its stock on the reels
            // instead.
            Card card;
            card.Id = master->CardId;
            BindAsync(TextureCache::Instance().GetOrLoadAsync(
                          master->CardId > 0 ? card.GetIconImagePath() : master->Stock()->GetFramelessIconPath()),
                      *icon, DestroyToken(), true)
                .Forget();
        }
    _rewardIcon
        ->SetIconAsync({RewardCategory::Stock, master->StockId, master->Amount}, false, DestroyToken(), isJackpot)
        .Forget();
    _richRewardNumText->SetText(Format("x{0}", master->Amount));
    _richRewardNumText->gameObject().SetActive(isJackpot);
}

void SlotRewardListPopupPanel::Initialize(std::vector<SlotRewardMaster::Row> data) {
    // The base cell is just a template: it stays hidden, and the copies are switched on one by
    // one.
    _baseCell->gameObject().SetActive(false);
    for (const auto& row : data) {
        SlotRewardListPopupPanelCell& cell = Copy(*_baseCell, _container.Get());
        cell.gameObject().SetActive(true);
        cell.Initialize(row);
    }
}

Task<> SlotRewardListPopup::ShowAsync() {
    SetTitle(DefinedGameTextType::SlotRewardList);
    for (size_t i = 0; i < _panels.size(); ++i) {
        std::vector<SlotRewardMaster::Row> rows;
        // EffectId counts from 1 and panels from 0, so _panels[0] takes the rows with EffectId 1.
        for (const auto& row : SlotRewardMaster::GetList())
            if (row->EffectId == int(i) + 1)
                rows.push_back(row);
        // The lowest NormalRate comes first; Id settles ties, so the order is the same each time.
        std::ranges::sort(rows, {}, [](const auto& row) { return std::pair(row->NormalRate, row->Id); });
        _panels[i]->Initialize(std::move(rows));
    }
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
