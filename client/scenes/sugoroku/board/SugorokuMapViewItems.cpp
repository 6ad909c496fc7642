// The items of the board, and the skills that the members can learn.
#include "client/scenes/sugoroku/board/SugorokuMapViewPresenter.h"
#include "client/scenes/sugoroku/hand/SugorokuItemListModel.h"

namespace Zav {

void SugorokuMapViewPresenter::ShowItemList() { NotBuilt("the item list of the board game"); }

Task<> SugorokuMapViewPresenter::ExecuteSugorokuItemUsing(SugorokuItemListModel model) {
    switch (model.ItemMaster->ItemEffectType) {
    case SugorokuItemEffectType::ChangeHand:
        return ExchangeAllCardAsync(model.StockMaster->Id);
    case SugorokuItemEffectType::DoubleMoveCount:
        return ExchangeHandAndDoubleMoveCountAsync(model.StockMaster->Id);
    case SugorokuItemEffectType::GetBonus:
        return GetBonusByUseItemAsync(model.StockMaster->Id);
    case SugorokuItemEffectType::ModifyMemberDeck:
        return ModifyMemberDeckAsync(model.StockMaster->Id);
    }
    throw Error("there is no such item");
}

Task<> SugorokuMapViewPresenter::ExchangeAllCardAsync(int) { NotBuilt("the exchange of the hand of the board game"); }
Task<> SugorokuMapViewPresenter::ExchangeHandAndDoubleMoveCountAsync(int) {
    NotBuilt("the exchange of a card of the board game");
}
Task<> SugorokuMapViewPresenter::GetBonusByUseItemAsync(int) { NotBuilt("the bonus item of the board game"); }
Task<> SugorokuMapViewPresenter::ModifyMemberDeckAsync(int) { NotBuilt("the change of members of the board game"); }

Task<bool> SugorokuMapViewPresenter::SkillExchangeAsync(SugorokuExchangeSkillInfo) {
    NotBuilt("the choice of who learns a skill of the board game");
}

} // namespace Zav
