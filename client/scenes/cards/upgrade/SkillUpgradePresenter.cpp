#include "client/scenes/cards/upgrade/SkillUpgradePresenter.h"

#include "client/data/player/CardExtension.h"
#include "client/scenes/cards/upgrade/SkillUpgradeAnimation.h"
#include "client/scenes/cards/upgrade/UpgradeItemModel.h"
#include "client/ui/cards/CardSkillView.h"
#include "client/ui/upgrades/CardUpgradeTrainingCompleteImageView.h"
#include "client/ui/upgrades/UpgradingLevelView.h"

COMPONENT(Zav::SkillUpgradePresenter)

namespace Zav {

Task<> SkillUpgradePresenter::InitializeAsync(std::shared_ptr<Card> card) {
    _diffModel.emplace(card->SkillLevel, [card](int level) { return card->SkillLevelToExp(level); });
    return UpgradePresenterForCardLevel::InitializeAsync(std::move(card));
}

bool SkillUpgradePresenter::CanUseItem(const StockMaster& stockMaster) const {
    return stockMaster.Category == StockCategory::SkillExp;
}

std::shared_ptr<UseItemSelectModel> SkillUpgradePresenter::CreateModel(const OrderedMap<int, int>& items) {
    const auto highest = _card->Master()->MaxSkillExpMaster();
    return std::make_shared<SkillUpgradeItemSelectModel>(_card->SkillLevel.Exp, highest ? highest->TotalExp : 0, items,
                                                         *_card->Master());
}

const UpgradePresenterForCard::ConnectMethod&
SkillUpgradePresenter::GetConnectMethod(const ICardService& client) const {
    return client.UpgradeSkillAsync;
}

int SkillUpgradePresenter::GetLevelValue(int currentValue) const {
    int level = 1;
    for (const auto& row : SkillExpMaster::GetList())
        if (row->RarityId == _card->Master()->RarityId && row->TotalExp <= currentValue)
            level = row->Level;
    return level;
}

void SkillUpgradePresenter::UpdateView(int currentValue) {
    UpgradePresenterForCardLevel::UpdateView(currentValue);
    Card after = *_card;
    after.SkillLevel = _diffModel->After.Level;
    _cardSkillView->SetData(&after, GetOverwriteSkillId(after));
}

void SkillUpgradePresenter::SetCardData(const Card&, const Card& afterCard) {
    _cardSkillView->SetData(&afterCard, GetOverwriteSkillId(afterCard));
}

Task<> SkillUpgradePresenter::PlayUpgradeAnimationsAsync(std::shared_ptr<Card> prevCard,
                                                         std::shared_ptr<Card> afterCard, CancellationToken token) {
    const ExpDiffModel diff(prevCard->SkillLevel, afterCard->SkillLevel,
                            [afterCard](int level) { return afterCard->SkillLevelToExp(level); });
    co_await PlayGainAsync(afterCard, diff, token);
    if (diff.IsLevelUp())
        co_await WhenAll(_cardSkillView->SlideInToUpgradeEffectAsync(token),
                         _trainingCompleteImageView->PlayLevelUpAnime(token));
    co_await FinishAsync(token);
}

Task<> SkillUpgradePresenter::OnExecuteAsync(std::shared_ptr<Card> cardBefore) {
    return _card->CanSkillLevelUp() ? SceneManager::ReloadActiveSceneAsync()
                                    : UpgradePresenterForCardLevel::OnExecuteAsync(std::move(cardBefore));
}

} // namespace Zav
