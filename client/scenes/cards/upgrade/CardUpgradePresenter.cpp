/*
 * Adapts the shared upgrade screen to items that give experience. The overrides supply the growth
 * rules, the item model, the server call and the views for the result, and the base classes use
 * them. OnExecuteAsync then decides how the screen continues once the card can't gain more levels.
 */
#include "client/scenes/cards/upgrade/CardUpgradePresenter.h"

#include "client/app/popups/Popup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/scenes/cards/upgrade/CardUpgradeParameterDetailView.h"
#include "client/scenes/cards/upgrade/LimitBreakPresenter.h"
#include "client/scenes/cards/upgrade/UpgradeItemModel.h"
#include "client/ui/cards/CardParameterView.h"

COMPONENT(Zav::CardUpgradePresenter)

namespace Zav {

using Text = DefinedGameTextType;

const CardUpgradePresenter::Growth& CardUpgradePresenter::GetGrowth() const {
    static constexpr Growth growth{StockCategory::Exp, &Card::Level, &Card::LevelToExp, &Card::CanLevelUp};
    return growth;
}

std::shared_ptr<UseItemSelectModel> CardUpgradePresenter::CreateModel(const OrderedMap<int, int>& items) {
    // The experience at the maximum level limits the selection. If there is no value for that
    // level, the limit is the current experience, which leaves nothing to add.
    const int most = _card->LevelToExp(_card->MaxLevel()).value_or(_card->Level.Exp);
    return std::make_shared<CardUpgradeItemSelectModel>(_card->Level.Exp, most, items, *_card->Master());
}

const UpgradePresenterForCard::ConnectMethod& CardUpgradePresenter::GetConnectMethod(const ICardService& client) const {
    return client.UpgradeCardAsync;
}

void CardUpgradePresenter::SetCardData(const Card& prevCard, const Card& afterCard) {
    _cardParameterView->SetData(prevCard, afterCard, false);
    _cardUpgradeParameterDetailViewGroup->SetCard(prevCard, afterCard);
}

Task<> CardUpgradePresenter::RevealAsync(CancellationToken token) {
    return _cardUpgradeParameterDetailViewGroup->SlideInParameters(std::move(token));
}

Task<> CardUpgradePresenter::OnExecuteAsync(std::shared_ptr<Card> cardBefore) {
    // The popup is only for a card that is at its maximum level and still has a limit break open.
    // All other cards follow the base class.
    if (_card->CanLevelUp() || !_card->CanLimitBreak())
        co_return co_await UpgradePresenterForCardLevel::OnExecuteAsync(cardBefore);
    if (co_await Popup().ShowOkCancelPopupAsync(Format(Text::MaxUpgraded, UpgradeName()), Text::Close, Text::LimitBreak,
                                                TutorialButtonType::TrainingResultPopup_Close, 0))
        OpenScreenAsync<LimitBreakPresenter>(_card).Forget();
    else
        ExitUpgradeScenes();
}

} // namespace Zav
