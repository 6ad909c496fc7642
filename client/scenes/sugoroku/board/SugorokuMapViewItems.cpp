// The items of the board, and the skills that the members can learn.
#include "client/scenes/sugoroku/board/SugorokuMapViewPresenter.h"
#include "client/scenes/sugoroku/hand/SugorokuItemListModel.h"

namespace Zav {

void SugorokuMapViewPresenter::ShowItemList() { NotBuilt("the item list of the board game"); }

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
