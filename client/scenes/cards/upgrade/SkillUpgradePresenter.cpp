/*
 * Supplies the skill-specific parts of the level upgrade screen: which level grows, which items
 * feed it, which service method spends them and which view shows the result. The base class drives
 * the whole flow and calls these overrides.
 */
#include "client/scenes/cards/upgrade/SkillUpgradePresenter.h"

#include "client/data/player/CardExtension.h"
#include "client/scenes/cards/upgrade/UpgradeItemModel.h"
#include "client/ui/cards/CardSkillView.h"

COMPONENT(Zav::SkillUpgradePresenter)

namespace Zav {

const SkillUpgradePresenter::Growth& SkillUpgradePresenter::GetGrowth() const {
    // The caller gets a reference, so the object must be static. The member pointers let the base
    // work on the skill level without naming it.
    static constexpr Growth growth{StockCategory::SkillExp, &Card::SkillLevel, &Card::SkillLevelToExp,
                                   &Card::CanSkillLevelUp};
    return growth;
}

std::shared_ptr<UseItemSelectModel> SkillUpgradePresenter::CreateModel(const OrderedMap<int, int>& items) {
    // A card without a highest experience row gets a maximum of 0 instead of a null dereference.
    const auto highest = _card->Master()->MaxSkillExpMaster();
    return std::make_shared<SkillUpgradeItemSelectModel>(_card->SkillLevel.Exp, highest ? highest->TotalExp : 0, items,
                                                         *_card->Master());
}

const UpgradePresenterForCard::ConnectMethod&
SkillUpgradePresenter::GetConnectMethod(const ICardService& client) const {
    return client.UpgradeSkillAsync;
}

void SkillUpgradePresenter::SetCardData(const Card&, const Card& afterCard) {
    _cardSkillView->SetData(&afterCard, GetOverwriteSkillId(afterCard));
}

Task<> SkillUpgradePresenter::RevealAsync(CancellationToken token) {
    return _cardSkillView->SlideInToUpgradeEffectAsync(std::move(token));
}

} // namespace Zav
