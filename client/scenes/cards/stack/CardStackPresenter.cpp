/*
 * Runs the extra training screen: it shows what the next step costs, asks for confirmation, sends
 * the step to the server and presents the result. `ShowRequirements` redraws the screen from the
 * card and the player's data, at the start, when that data changes and after a step. `StackAsync`
 * is the path that changes the card, and it stores the server's answer before the animation and
 * popups, because they read the new stack count. `_isStacking` links the two: it rejects a second
 * click and holds back redraws during a step.
 */
#include "client/scenes/cards/stack/CardStackPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/extensions/ColorExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/CardTextures.h"
#include "client/data/player/Player.h"
#include "client/scenes/cards/SingleCardDebugStarterBase.h"
#include "client/scenes/cards/stack/CardStackCommonStockConfirmPopup.h"
#include "client/scenes/cards/stack/CardStackView.h"
#include "client/scenes/cards/stack/StackSteps.h"
#include "client/scenes/cards/upgrade/UpgradeAnimation.h"
#include "client/ui/profile/ProfileHelper.h"
#include "client/ui/stocks/RequiredStockList.h"
#include "framework/extensions/PlaybackExtensions.h"
#include "shared/masters/CardItemMasters.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/NavigationCardConfigMaster.h"
#include "shared/services/ICardService.h"

namespace Zav {

class CardStackDebugStarter : public SingleCardDebugStarterBase<CardStackPresenter> {
  protected:
    // Other cards would open the screen with the execute button disabled.
    bool IsValid(const Card& card) override { return card.CanStack(*Player::Data()); }
};

} // namespace Zav

COMPONENT(Zav::CardStackCommonStockConfirmPopup)
COMPONENT(Zav::CardStackPresenter)
COMPONENT(Zav::CardStackDebugStarter)

namespace Zav {
namespace {

constexpr auto StackText = DefinedGameTextType::CardStack;

} // namespace

Task<> CardStackPresenter::InitializeAsync(std::shared_ptr<Card> card) {
    _card = std::move(card);
    _titleHeaderModule->UpdateData(DefinedGameTextType::Unit, StackText);
    ShowRequirements();
    ShowUnlockedFunctions(_nextTexts, *_card);
    LoadCardImageAsync(*_card).Forget(); // preloads the image into the cache for the animation
    co_await _character->LoadAsync(_card->Master()->GetClothCardId(), Card::SDPose::Normal);
    _character->PlayIdle();
    // Subscribed after the figure has loaded, so a step cannot start while the screen is still
    // being prepared.
    AddSE(_executeButton->OnClick()).Subscribe([this] { StackAsync().Forget(); });
    Player::OnChange()
        .Subscribe([this] {
            // Storing the result of a step can trigger this event before the animation has played.
            // A redraw would then move the figure and the marks too early, so `StackAsync` redraws
            // by itself at the end.
            if (!_isStacking)
                ShowRequirements();
        })
        .AddTo(*this);
}

void CardStackPresenter::ShowRequirements() {
    const Card& card = *_card;
    const CardMaster& master = *card.Master();
    const bool hasDuplicate = card.HasDuplicateCard(*Player::Data());
    _view->Render(_card);
    ShowSteps(_cells, card);
    _character->transform().SetLocalPosition(GetFigurePosition(_cells, *_character, card));

    // The cells are added anew on each call, so without this a redraw would append a second set.
    _requiredStockList->Clear();
    RequiredStockCell& duplicate = _requiredStockList->Add(card.Id, 1, RewardCategory::DuplicateCard);
    // The cover marks the alternative that will not be spent. A duplicate has priority: if the
    // player has one, the common item below is covered, and if not, the duplicate is.
    duplicate.ToggleCover(!hasDuplicate);
    if (const auto stock = master.GetCommonCardStackStock()) {
        RequiredStockCell& common = _requiredStockList->Add(stock->Id, stock->ConsumeAmount);
        common.ToggleCover(hasDuplicate);
        // Overrides the cover set just before, so an item that this card does not accept stays
        // covered, with the reason, even when there is no duplicate.
        if (!master.CanUseCommonCardStackStock)
            common.ToggleCover(true, ToText(DefinedGameTextType::UnavailableCommonStock));
    }
    bool canExecute = card.CanStack(*Player::Data());
    // These items are needed in addition to the duplicate or its replacement. They belong to the
    // step to be reached: a card at count 2 lists the items of step 3. One that is short is enough
    // to disable the button.
    for (const auto& item : master.GetStackItemMasters(card.StackCount + 1)) {
        RequiredStockCell& cell = _requiredStockList->Add(item->StockId, item->Amount);
        cell.ToggleCover(false);
        canExecute &= cell.IsEnough();
    }
    _executeButton->SetInteractable(canExecute);
}

Task<> CardStackPresenter::StackAsync() {
    // Reads and sets the flag in one go, so a click during a running step ends here.
    if (std::exchange(_isStacking, true))
        co_return;
    // Clears the flag on every way out, including a refused confirmation and an exception from the
    // request.
    const Disposing end{Disposable([this] { _isStacking = false; })};
    if (!co_await ConfirmAsync())
        co_return;

    OrderedMap<int, int> usedStocks;
    // With a duplicate the map stays empty and the request names only the card. Without one, the
    // card must have a common item at this point.
    if (!_card->HasDuplicateCard(*Player::Data())) {
        const auto stock = _card->Master()->GetCommonCardStackStock();
        usedStocks[stock->Id] = stock->ConsumeAmount;
    }
    const UpgradeCardResponse response = co_await ApiClient::Create<ICardService>().StackAsync(_card->Id, usedStocks);
    // Has to be read before the updates below, because the reward display needs the rank from
    // before this step.
    const int previousRank = Player::GetCharacterRank(_card->Master()->Character()->CharacterId());
    // Changes the shared card object, so other holders of the same card see the new count too.
    _card->StackCount = response.Card->StackCount;
    ProfileHelper::UpdatePlayerFavoriteCard(_card);
    Player::UpdateStocks(response.Stocks);
    Player::UpdateDuplicateCards(response.DuplicateCards);

    // The server has completed the step, so a failure to show its result must not block the next one.
    const Ptr<Component> self = this;
    co_await TryAsync(self, [this] { return PlayAnimationAsync(); });
    co_await TryAsync(self, [this, previousRank] { return ShowCharacterRankRewards(*_card, previousRank); });
    co_await TryAsync(self, [this] { return AnnounceUnlockedFunctionAsync(); });
    // After the last step there is no next cost to show, so the screen closes. Otherwise this is
    // the redraw that was held back during the step.
    if (_card->IsMaxStack()) {
        co_await Popup().ShowOkPopupAsync(Format(DefinedGameTextType::MaxUpgraded, ToText(StackText)),
                                          DefinedGameTextType::Close);
        co_await SceneManager::BackAsync();
    } else {
        ShowRequirements();
    }
}

Task<bool> CardStackPresenter::ConfirmAsync() {
    std::string message = Format(DefinedGameTextType::ConsumeItemsToUpgradeConfirm, ToText(StackText));
    // The same test as in `StackAsync`, so the question matches what the request will spend.
    if (_card->HasDuplicateCard(*Player::Data()))
        co_return co_await Popup().ShowOkCancelPopupAsync(std::move(message));
    const auto stock = _card->Master()->GetCommonCardStackStock();
    message += Format(DefinedGameTextType::CardStackCommonStockConfirm, stock->Name);
    const auto popup = co_await PopupCreator::CreateAsync<CardStackCommonStockConfirmPopup>();
    // If the popup could not be created, this counts as a refusal and nothing is sent.
    co_return popup&& co_await popup->ShowAndConfirmAsync(std::move(message), stock->Id, stock->ConsumeAmount);
}

Task<> CardStackPresenter::PlayAnimationAsync() {
    // Holds the block until the method ends, so it covers the figure's jump as well. The popups
    // that follow need input and therefore come after it.
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    // `InitializeAsync` has already requested this image, so the wait here is normally short.
    const auto illustration = co_await LoadCardImageAsync(*_card);
    for (const auto& image : _cardImages)
        image->SetSprite(Zarodor::Extensions::ToSprite(illustration));
    _cardColorImage->SetColor(
        CharacterColorOf(*_card->Master()->Character()->LatestCharacter()).value_or(Color::White));
    SoundPlayer::SE().Play(OutgameSE::ExtraTraining);
    co_await Zarodor::Extensions::PlayAndWaitFinishedAsync(*_animation);
    _animation->gameObject().SetActive(false);
    // The marks change after the animation has been hidden, so that the player sees the new step
    // being completed.
    ShowSteps(_cells, *_card);
    co_await MoveFigureAsync();
}

Task<> CardStackPresenter::MoveFigureAsync() {
    constexpr float JumpPower = 120, JumpSeconds = 0.5f;
    _character->ChangePose(Card::SDPose::Good);
    // The card already has its new count while the figure still stands on the old step. After a
    // change from 2 to 3 it therefore jumps from cell 2 to cell 3.
    co_await LocalJumpTo(_character->transform(), GetFigurePosition(_cells, *_character, *_card), JumpPower, 1,
                         JumpSeconds)
        .Wait();
    _character->ChangePose(Card::SDPose::Normal);
}

Task<> CardStackPresenter::AnnounceUnlockedFunctionAsync() {
    const auto config = _card->IsNavigationCard() ? NavigationCardConfigMaster::GetOrDefault(_card->Id) : nullptr;
    if (!config)
        co_return;
    const auto functions = config->GetUnlockFunctionsByStackCount(_card->StackCount);
    // Only the first function is announced, so an empty list or a leading `None` means that there
    // is nothing to tell.
    if (functions.empty() || functions.front() == NavigationCardUnlockFunctionCategory::None)
        co_return;
    co_await Popup().ShowOkPopupAsync(
        Format(DefinedGameTextType::UnlockedNavigationFunction, GetFunctionName(functions.front())),
        DefinedGameTextType::Close);
    // Runs once the popup is closed, so the interface is drawn again after the announcement.
    RenderNavigationUI();
}

} // namespace Zav
