/*
 * Implements the flow shared by the screens that spend items on a card: confirm, send the request,
 * apply the response, animate, and then follow up. Derived screens supply the service method and
 * may replace the last step. The player's card is changed in place, so its earlier state is copied
 * before the response is applied and handed on to the animation and the follow-up.
 */
#include "client/scenes/cards/upgrade/UpgradePresenterForCard.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/Popup.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/tutorial/FirstTutorial.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/ui/profile/ProfileHelper.h"

namespace Zav {

using Text = DefinedGameTextType;

Task<> UpgradePresenterForCard::InitializeAsync(std::shared_ptr<Card> card) {
    _titleHeaderModule->UpdateData(Text::Unit, UpgradeName());
    // Set before `Initialize()`, since overrides in derived screens, such as `CreateModel`, read
    // `_card`.
    _card = std::move(card);
    Initialize();
    return Done();
}

Task<> UpgradePresenterForCard::FinishOpenAsync() {
    if (IsInFirstTutorial())
        _tutorialNavigator = TutorialNavigator::Show(nullptr, ToText(Text::PleaseChooseUsingItems), 10, true, "");
    return UpgradePresenterBase::FinishOpenAsync();
}

Task<std::optional<UpgradePresenterForCard::Outcome>> UpgradePresenterForCard::UpgradeAsync() {
    if (!co_await Popup().ShowOkCancelPopupAsync(Format(Text::ConsumeItemsToUpgradeConfirm, UpgradeName())))
        co_return std::nullopt;
    // If the request throws, nothing below runs, and the card and the stocks keep their old
    // values.
    const UpgradeCardResponse response =
        co_await GetConnectMethod(ApiClient::Create<ICardService>())(_card->Id, _selectModel->GetUsedStocks());
    MarkAsSpent();
    if (_tutorialNavigator) {
        _tutorialNavigator->gameObject().Destroy();
        TutorialManager::UpdatePhase(TutorialPhase::FinishCardUpgrade);
    }

    // Must come before the assignments below. Afterwards the old levels would be lost, and the
    // rank could already include the upgrade.
    const Outcome outcome{std::make_shared<Card>(*_card),
                          Player::GetCharacterRank(_card->Master()->Character()->CharacterId())};
    // Only these fields are copied, into the existing object, so every holder of this shared card
    // sees the new values.
    _card->Level = response.Card->Level;
    _card->SkillLevel = response.Card->SkillLevel;
    _card->LimitBreakCount = response.Card->LimitBreakCount;
    _card->IllustType = response.Card->IllustType;
    ProfileHelper::UpdatePlayerFavoriteCard(_card);
    Player::UpdateStocks(response.Stocks);
    co_return outcome;
}

Task<> UpgradePresenterForCard::ExecuteAsync() {
    const auto outcome = co_await UpgradeAsync();
    if (!outcome)
        co_return;
    // The result is ignored on purpose of the flow: the items are already spent, so the follow-up
    // runs even if the animation fails.
    co_await TryAsync(*this, [this, outcome] {
        return _animation->AnimateAsync(outcome->CardBefore, _card, outcome->PrevCharacterRank);
    });
    co_await FollowUpAsync(outcome->CardBefore);
}

Task<> UpgradePresenterForCard::FollowUpAsync(std::shared_ptr<Card> cardBefore) {
    // In the first tutorial the hook for derived screens is skipped, and the player goes straight
    // to the home screen.
    if (!IsInFirstTutorial())
        return OnExecuteAsync(std::move(cardBefore));
    SceneManager::LoadSceneAsync<HomePresenter>().Forget();
    return Done();
}

Task<> UpgradePresenterForCard::OnExecuteAsync(std::shared_ptr<Card>) {
    co_await Popup().ShowOkPopupAsync(Format(Text::MaxUpgraded, UpgradeName()));
    ExitUpgradeScenes();
}

} // namespace Zav
