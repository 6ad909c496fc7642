#include "client/scenes/cards/upgrade/CardUpgradePresenter.h"

#include "client/app/popups/Popup.h"
#include "client/scenes/cards/upgrade/CardUpgradeParameterDetailView.h"
#include "client/scenes/cards/upgrade/LimitBreakPresenter.h"
#include "client/scenes/cards/upgrade/UpgradeItemModel.h"
#include "client/ui/cards/CardParameterView.h"
#include "client/ui/upgrades/CardUpgradeTrainingCompleteImageView.h"
#include "client/ui/upgrades/UpgradingLevelView.h"
#include "shared/masters/CardExpMaster.h"

COMPONENT(Zav::CardUpgradePresenter)

namespace Zav {

using Text = DefinedGameTextType;

Task<> CardUpgradePresenter::InitializeAsync(std::shared_ptr<Card> card) {
    _diffModel.emplace(card->Level, [card](int level) { return card->LevelToExp(level); });
    _cardParameterView->SetData(*card, false);
    return UpgradePresenterForCardLevel::InitializeAsync(std::move(card));
}

bool CardUpgradePresenter::CanUseItem(const StockMaster& stockMaster) const {
    return stockMaster.Category == StockCategory::Exp;
}

std::shared_ptr<UseItemSelectModel> CardUpgradePresenter::CreateModel(const OrderedMap<int, int>& items) {
    const int most = _card->LevelToExp(_card->MaxLevel()).value_or(_card->Level.Exp);
    return std::make_shared<CardUpgradeItemSelectModel>(_card->Level.Exp, most, items, *_card->Master());
}

const UpgradePresenterForCard::ConnectMethod& CardUpgradePresenter::GetConnectMethod(const ICardService& client) const {
    return client.UpgradeCardAsync;
}

int CardUpgradePresenter::GetLevelValue(int currentValue) const {
    int level = 1;
    for (const auto& row : CardExpMaster::GetList())
        if (row->TotalExp <= currentValue)
            level = row->Level;
    return level;
}

void CardUpgradePresenter::UpdateView(int currentValue) {
    UpgradePresenterForCardLevel::UpdateView(currentValue);
    Card after = *_card;
    after.Level = _diffModel->After.Level;
    _cardParameterView->SetData(*_card, after, false);
}

void CardUpgradePresenter::SetCardData(const Card& prevCard, const Card& afterCard) {
    _cardUpgradeParameterDetailViewGroup->SetCard(prevCard, afterCard);
}

Task<> CardUpgradePresenter::PlayUpgradeAnimationsAsync(std::shared_ptr<Card> prevCard, std::shared_ptr<Card> afterCard,
                                                        CancellationToken token) {
    const ExpDiffModel diff(prevCard->Level, afterCard->Level,
                            [afterCard](int level) { return afterCard->LevelToExp(level); });
    co_await PlayGainAsync(afterCard, diff, token);
    if (diff.IsLevelUp())
        co_await WhenAll(_cardUpgradeParameterDetailViewGroup->SlideInParameters(token),
                         _trainingCompleteImageView->PlayLevelUpAnime(token));
    co_await FinishAsync(token);
}

Task<> CardUpgradePresenter::OnExecuteAsync(std::shared_ptr<Card> cardBefore) {
    if (_card->CanLevelUp())
        co_return co_await SceneManager::ReloadActiveSceneAsync();
    if (!_card->CanLimitBreak())
        co_return co_await UpgradePresenterForCardLevel::OnExecuteAsync(cardBefore);
    if (co_await Popup().ShowOkCancelPopupAsync(Format(Text::MaxUpgraded, UpgradeName()), Text::Close, Text::LimitBreak,
                                                TutorialButtonType::TrainingResultPopup_Close, 0))
        SceneManager::LoadSceneAsync<LimitBreakPresenter>([card = _card](LimitBreakPresenter& screen) {
            return screen.InitializeAsync(card);
        }).Forget();
    else
        ExitUpgradeScenes();
}

} // namespace Zav
