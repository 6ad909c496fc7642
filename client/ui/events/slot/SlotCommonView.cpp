/*
 * Fills the controls that slot event screens share and leads from the start button to the machine
 * scene. Initialize wires whichever optional controls are present, then fills the character images
 * from the reward master. A press of the button hands the data given to Initialize to newestData,
 * from which the scene's initializer reads it, so that per-login value links this view to the
 * machine.
 */
#include "client/ui/events/slot/SlotCommonView.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/account/PerLogin.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/slot/EventSlotMachinePresenter.h"
#include "client/ui/controls/InSceneLoading.h"
#include "client/ui/stocks/StockIcon.h"
#include "shared/masters/SlotMasters.h"

COMPONENT(Zav::SlotCommonView)

namespace Zav {
namespace {

/// The state of the machine as the server has sent it last. A machine that the player comes back to shows this one.
PerLogin<std::shared_ptr<EventSlotData>> newestData;

Task<> OpenMachineAsync(EventMaster::Row event, std::shared_ptr<EventSlotData> data) {
    constexpr int LoadingOrder = 100;
    const auto loading = InSceneLoading::ShowWithUsing(LoadingOrder);
    // Must be set before the scene loads, because the initializer below reads newestData; the
    // parameter is empty after the move.
    newestData = std::move(data);
    co_await SceneManager::LoadSceneAsync<EventSlotMachinePresenter>(
        [event](EventSlotMachinePresenter& machine) { return machine.InitializeAsync(*newestData, event); });
}

} // namespace

void SlotCommonView::Initialize(EventMaster::Row master, std::shared_ptr<EventSlotData> data) {
    if (_slotStartButton)
        AddSE(_slotStartButton->OnClick()).Subscribe([master, data] { OpenMachineAsync(master, data).Forget(); });
    if (_requiredStockText) {
        ShowStock(master->StockId);
        // Tied to this component's lifetime, since the callback writes to its label.
        Player::OnChange().Subscribe([this, id = master->StockId] { ShowStock(id); }).AddTo(*this);
    }
    if (const auto stock = StockMaster::GetOrDefault(master->StockId); stock && _requiredStockIcon)
        BindFramelessIconAsync(*stock, *_requiredStockIcon).Forget();
    ShowCharacters();
}

void SlotCommonView::ShowStock(int stockId) {
    _requiredStockText->SetText(Format("{0:#,##0}", Player::GetStockNum(stockId)));
}

void SlotCommonView::ShowCharacters() {
    std::vector<int> cardIds;
    // Keeps the order of the reward list and drops repeats: card ids 0, 7, 7, 9 give 7, 9.
    for (const auto& reward : SlotRewardMaster::GetList())
        if (reward->CardId > 0 && std::ranges::find(cardIds, reward->CardId) == cardIds.end())
            cardIds.push_back(reward->CardId);
    // The shorter list sets the limit: of 5 cards and 3 images, the last 2 cards are left out.
    for (size_t i = 0; i < std::min(cardIds.size(), _sdCharaImages.size()); ++i) {
        const auto card = Card::CreatePerfectCard(cardIds[i]);
        BindAsync(LoadSDImageAsync(*card, Card::SDPose::Good, true), *_sdCharaImages[i], DestroyToken(), true).Forget();
    }
}

} // namespace Zav
