// The items of the board, and the skills that the members can learn.
#include "client/api/ApiClient.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/player/Player.h"
#include "client/scenes/sugoroku/board/SugorokuBlockActionView.h"
#include "client/scenes/sugoroku/board/SugorokuMapView.h"
#include "client/scenes/sugoroku/board/SugorokuMapViewPresenter.h"
#include "client/scenes/sugoroku/deck/SugorokuMainDeckEditPresenter.h"
#include "client/scenes/sugoroku/hand/SugorokuExchangeSkillPopUp.h"
#include "client/scenes/sugoroku/hand/SugorokuItemListPopup.h"
#include "client/scenes/sugoroku/hand/SugorokuMapActionCardView.h"
#include "framework/input/InputBlockController.h"
#include "shared/services/ISugorokuService.h"

namespace Zav {

using Zarodor::Input::InputBlockController;

void SugorokuMapViewPresenter::ShowItemList() {
    ShowPopupAsync<SugorokuItemListPopup>(_mapModel, _actionCardView->CurrentHandCards(), [this](auto item) {
        return ExecuteSugorokuItemUsing(item);
    }).Forget();
}

Task<> SugorokuMapViewPresenter::ExecuteSugorokuItemUsing(SugorokuItemListModel model) {
    using enum SugorokuItemEffectType;
    const auto effect = model.ItemMaster->ItemEffectType;
    const int stockId = model.StockMaster->Id;
    if (effect == ModifyMemberDeck) // also possible during a turn, before a fight
        return ModifyMemberDeckAsync(stockId);
    return TakeTurnAsync([=, this] {
        return Hold([=, this](Held) -> Task<bool> {
            co_await (effect == ChangeHand        ? ExchangeAllCardAsync(stockId)
                      : effect == DoubleMoveCount ? ExchangeHandAndDoubleMoveCountAsync(stockId)
                                                  : GetBonusByUseItemAsync(stockId));
            co_return false;
        });
    });
}

void SugorokuMapViewPresenter::ApplyItemUse(const BaseSugorokuItemUseResponse& response) {
    _itemModel->ItemUseStatuses = response.ItemUseStatuses;
    Player::UpdateInventory(response.Inventory);
}

Task<> SugorokuMapViewPresenter::ExchangeAllCardAsync(int stockId) {
    const auto answer =
        co_await ApiClient::Create<ISugorokuService>().ExchangeAllHandsAsync(_mapModel->MapMaster->Id, stockId);
    ApplyItemUse(answer);
    co_await _actionCardView->ExchangeAllCardAsync(answer.HandActionCards);
}

Task<> SugorokuMapViewPresenter::ExchangeHandAndDoubleMoveCountAsync(int stockId) {
    const auto answer = co_await ApiClient::Create<ISugorokuService>().ExchangeHandAndDoubleMoveCountAsync(
        _mapModel->MapMaster->Id, stockId);
    ApplyItemUse(answer);
    co_await _actionCardView->ExchangeCardAsync(answer.AfterHandActionCard, answer.BeforeHandActionCardIdx);
}

Task<> SugorokuMapViewPresenter::GetBonusByUseItemAsync(int stockId) {
    const auto answer =
        co_await ApiClient::Create<ISugorokuService>().UseItemGetBonusAsync(_mapModel->MapMaster->Id, stockId);
    ApplyItemUse(answer);
    Player::UpdateStamina(answer);
    co_await _blockActionView->PlayBonusAnimationAsync(answer.LotsBonusId);
    _mapView->SetBonusListButtonActive(!answer.Bonuses.empty());
}

Task<> SugorokuMapViewPresenter::ModifyMemberDeckAsync(int stockId) {
    const int mapId = _mapModel->MapMaster->Id;
    SugorokuDeck deck;
    {
        const auto block = InputBlockController::BlockWithUsing(); // a second tap would open the screen twice
        deck = co_await ApiClient::Create<ISugorokuService>().GetMemberDeck(mapId);
    }
    const auto context = std::make_shared<SugorokuMemberSelectSceneContext>();
    context->InitializeDeckData(mapId, stockId, deck.CardIds);
    co_await SugorokuMainDeckEditPresenter::LoadAsync(context);
}

Task<bool> SugorokuMapViewPresenter::SkillExchangeAsync(SugorokuExchangeSkillInfo exchangeSkillInfo) {
    const auto release = InputBlockController::ForceReleaseTemporary();
    co_return co_await ShowPopupAsync<SugorokuExchangeSkillPopUp>(exchangeSkillInfo);
}

} // namespace Zav
