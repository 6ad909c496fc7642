/*
 * Runs the full-screen bingo panel: it takes over or fetches the player's cards, plays a draw and
 * exchanges cards through the server. `ShowAsync` opens the panel, animates the draw if there is
 * one, and binds the buttons last, so the usual button actions wait until the draw is over.
 * `_data` is the common state: `Current` points into it, a draw changes it in place, and a new
 * card goes into it before `UpdateCardView` redraws the panel. `_isBusy` keeps two exchanges from
 * overlapping.
 */
#include "client/ui/events/bingo/BingoCardPanel.h"

#include "client/api/ApiClient.h"
#include "client/app/AndroidBackKey.h"
#include "client/app/EndedEvent.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/EventSE.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/events/bingo/BingoCard.h"
#include "client/ui/events/bingo/BingoRewards.h"
#include "client/ui/notifications/MissionCompletedModule.h"
#include "client/ui/popups/FitSheet.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/services/IEventBingoService.h"

COMPONENT(Zav::BingoCardPanel)
COMPONENT(Zav::BingoCardTypeSelectPopup)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

constexpr float TitleHeight = 112; ///< The panel has no title, and covers its place, too.

} // namespace

std::shared_ptr<BingoModel> BingoCardPanel::Current() const {
    const auto model = std::ranges::find(_data->BingoModels, _data->CurrentCardType, &BingoModel::CardType);
    if (model == _data->BingoModels.end())
        throw Error("the player has no bingo card");
    // Shares ownership of the whole `_data` but points at one model in it. Changes therefore reach
    // `_data`, and a draw can keep using its model even after `_data` has been replaced.
    return {_data, &*model};
}

bool BingoCardPanel::IsFull(const BingoModel& model) {
    // This also holds for an empty list, so a model without numbers counts as full.
    return std::ranges::all_of(model.Numbers, [](uint8_t number) { return number == 0; });
}

template <class T> Task<T> BingoCardPanel::OrLeaveAsync(Task<T> call) {
    try {
        co_return co_await OrLeaveEventAsync(std::move(call));
    } catch (const RpcException& error) {
        // The panel may have been destroyed during the call, so it is asked whether it is alive
        // before it hides itself.
        if (error.Is(ApiStatusCode::TermsNotValid) && IsAlive())
            HideAsync().Forget();
        // Passed on in every case, so that callers stop before they use a result that does not
        // exist.
        throw;
    }
}

// ---- opening

Task<> BingoCardPanel::ShowAsync(EventMaster::Row eventMaster, Data cardTypeData, std::optional<BingoLottery> lottery) {
    _event = std::move(eventMaster);
    _data = std::move(cardTypeData);
    // Taken before the first wait, because the catch block needs it to tell whether the panel
    // still exists.
    const CancellationToken destroyed = DestroyToken();
    try {
        co_await OpenAsync(lottery);
    } catch (...) { // the frame is still invisible, and would block the screen
        if (!destroyed.IsCanceled())
            HideAsync().Forget();
        throw;
    }
    // A draw that fails is handled here, so that it does not keep the buttons below from being
    // bound.
    if (lottery)
        co_await TryAsync(*this, [this, draw = *lottery] { return AnimateAsync(_event, Current(), draw); });
    BindButtons();
}

Task<> BingoCardPanel::OpenAsync(std::optional<BingoLottery> lottery) {
    SetTitle("");
    SetTitleActive(false);
    for (const auto& button : {_rewardsButton, _nextCardButton, _closeButton})
        button->SetInteractable(false);
    _buttons->SetActive(!lottery);
    // Calls `OrLeaveEventAsync` directly, not `OrLeaveAsync`, because the catch block in
    // `ShowAsync` already hides the panel when opening fails.
    if (!_data)
        _data = std::make_shared<BingoCardTypeData>(
            co_await OrLeaveEventAsync(ApiClient::Create<IEventBingoService>().GetBingoCardAsync(_event->Id)));
    _header->SetText(Format(Text::BingoCardPanelTitle, Zarodor::Helpers::EnumHelper::GetName(_data->CurrentCardType)));
    _existSpecialBingo = EventBingo::ExistBingoCard(BingoCardType::Special);
    UpdateSpecialBingoIcon();
    // Awaited before the panel is shown, so that it does not appear with an unfinished card.
    co_await _bingoCard->RenderAsync(*Current(), std::move(lottery));
    // Started here but awaited only after the sheet has been fitted, so the new size is applied
    // without waiting for the panel to finish appearing.
    Task<> shown = FullScreenPopupContentBase::ShowAsync(false);
    FitSheet(*this, gameObject().rect().Size().y - TitleHeight);
    co_await shown;
    AndroidBackKey::RegisterClickCallback(_closeButton);
}

void BingoCardPanel::BindButtons() {
    _buttons->SetActive(true);
    // `_data` is read when the button is pressed, not when it is bound, so the popup lists the
    // rewards of the present card even after an exchange.
    SetShowPopup<BingoRewardConfirmPopup>(AddSE(_rewardsButton->OnClick()),
                                          [panel = Ptr<BingoCardPanel>(*this)](BingoRewardConfirmPopup& popup) {
                                              return popup.ShowAsync(*panel->_data);
                                          });
    _rewardsButton->SetInteractable(true);
    // The choice is made at each press: a full card only needs the dealt one to be fetched, while
    // any other card is given up after a confirmation.
    AddSE(_nextCardButton->OnClick()).Subscribe([this] {
        (IsFull(*Current()) ? ShowDealtCardAsync() : AskForNextCardAsync()).Forget();
    });
    UpdateNextCardButton(*Current());
    UpdateSpecialBingoIcon();
    AddSE(_closeButton->OnClick(), OutgameSE::Cancel).Subscribe([this] { HideAsync().Forget(); });
    _closeButton->SetInteractable(true);
}

// ---- a draw

Task<> BingoCardPanel::AnimateAsync(EventMaster::Row eventMaster, std::shared_ptr<BingoModel> model,
                                    BingoLottery lottery) {
    const CancellationToken destroyed = DestroyToken();
    co_await Delay(0.5, destroyed);
    const bool isShown = co_await TryAsync(
        *this, [=, this] { return _bingoCard->PlayLotteryAnimationAsync(eventMaster, model, lottery); });
    // The steps below depend on this: without the hits in the model, `IsFull` would miss a card
    // that this draw has completed.
    if (!isShown)
        _bingoCard->ShowResult(*model, lottery);
    MissionCompletedModule::NotifyRefType(AchievementNotifyType::BingoCard);
    // Adds to what was won earlier on this card; the reward list subtracts these counts from each
    // maximum.
    for (const auto& [id, count] : lottery.Rewards)
        model->GotRewards[id] += count;
    // Shown through `TryAsync`, so that a popup that fails does not keep a full card from being
    // completed.
    if (!lottery.Rewards.empty())
        co_await TryAsync(*this, [=, this] { return ShowRewardsAsync(lottery); });
    if (IsFull(*model))
        co_await CompleteCardAsync();
}

Task<> BingoCardPanel::ShowRewardsAsync(BingoLottery lottery) {
    co_await ShowPopupAsync<BingoAcquiredRewardsPopup>(lottery.Rewards);
}

Task<> BingoCardPanel::CompleteCardAsync() {
    const CancellationToken destroyed = DestroyToken();
    SoundPlayer::SE().Play(EventSE::BingoFull);
    _bingoCard->ClearCardNumbers();
    _buttons->SetActive(true);
    // The close button serves as a "continue" button here. `BindButtons` has not run yet, so a
    // press does not hide the panel but only ends the wait below.
    _closeButton->SetInteractable(true);
    co_await _closeButton->OnClick().First(destroyed);
    SoundPlayer::SE().Play(OutgameSE::OK);
    // Disabled again until `BindButtons`, as further presses would have no effect during the popup
    // and the request.
    _closeButton->SetInteractable(false);
    co_await Popup(Text::BingoCardSwitchConfirm).ShowOkPopupAsync(Text::CurrentBingoCardCompleted);
    destroyed.ThrowIfCanceled();
    co_await ShowDealtCardAsync();
}

Task<> BingoCardPanel::ShowDealtCardAsync() {
    // `exchange` sets the flag and returns its old value, so a second call leaves at once and does
    // not clear the flag of the first.
    if (std::exchange(_isBusy, true))
        co_return;
    // Releases the flag on every way out, including a request that throws.
    const Disposing end = Disposable([this] { _isBusy = false; });
    _data = std::make_shared<BingoCardTypeData>(
        co_await OrLeaveAsync(ApiClient::Create<IEventBingoService>().GetBingoCardAsync(_event->Id)));
    UpdateCardView();
}

// ---- the next card

Task<> BingoCardPanel::AskForNextCardAsync() {
    if (std::exchange(_isBusy, true))
        co_return;
    // `SwitchAsync` needs the same flag and returns while it is held, so this method has to finish
    // before the dialog's exchange button can work.
    const Disposing end = Disposable([this] { _isBusy = false; });
    const Ptr<BingoCardPanel> panel = *this;
    const auto dialog = co_await PopupCreator::CreateAsync<SimplePopup>();
    co_await dialog->AddTextAsync(Text::MoveToNextBingoCardConfirm);
    const auto rewards = co_await dialog->AddComponentAsync<ButtonElement>();
    rewards->SetText(ToText(Text::RewardsConfirm));
    SetShowPopup<BingoRewardConfirmPopup>(AddSE(rewards->Button().OnClick()), [panel](BingoRewardConfirmPopup& popup) {
        return popup.ShowAsync(*panel->_data);
    });
    co_await dialog->AddCloseButtonAsync();
    const auto next = co_await dialog->AddBottomButtonAsync(true);
    next->SetText(ToText(_existSpecialBingo ? Text::ToSelectCard : Text::ToNextCard));
    dialog->MarkAsCommitting(*next);
    AddSE(next->Button().OnClick()).Subscribe([panel, dialog] { panel->SwitchAsync(dialog).Forget(); });
    co_await dialog->ShowAsync();
}

Task<> BingoCardPanel::SwitchAsync(Ptr<SimplePopup> dialog) {
    if (std::exchange(_isBusy, true))
        co_return;
    const Disposing end = Disposable([this] { _isBusy = false; });
    BingoCardType type = BingoCardType::Normal;
    if (_existSpecialBingo) {
        const auto chosen = co_await ShowPopupAsync<BingoCardTypeSelectPopup>(_event->Id);
        // Closing the choice cancels just the exchange; the dialog beneath has not been hidden yet
        // and stays open.
        if (!chosen)
            co_return;
        type = *chosen;
    }
    dialog->HideAsync().Forget();
    const auto [model, changes] =
        co_await OrLeaveAsync(ApiClient::Create<IEventBingoService>().UpdateBingoCardAsync(_event->Id, type));
    // Comes before `UpdateCardView`, because the special bingo icon depends on the stock in the
    // player's inventory.
    Player::UpdateInventory(changes);
    // Only the card of the chosen type is replaced; those of other types keep their progress.
    std::ranges::replace_if(_data->BingoModels, [type](const BingoModel& old) { return old.CardType == type; }, model);
    _data->CurrentCardType = type;
    UpdateCardView();
}

void BingoCardPanel::UpdateCardView() {
    // Needed first, since `RenderAsync` without a lottery does not touch the balls, and those of
    // the last draw would remain.
    _bingoCard->Clear();
    const auto model = Current();
    _header->SetText(Format(Text::BingoCardPanelTitle, Zarodor::Helpers::EnumHelper::GetName(model->CardType)));
    _bingoCard->RenderAsync(*model).Forget();
    UpdateNextCardButton(*model);
    UpdateSpecialBingoIcon();
    _onNextCard.Publish(*model);
}

void BingoCardPanel::UpdateNextCardButton(const BingoModel& model) {
    // One completed line is enough to move on; the card does not have to be full.
    _nextCardButton->SetInteractable(!EventBingo::CheckBingo(model.Numbers).Bingo.empty());
}

void BingoCardPanel::UpdateSpecialBingoIcon() { _specialBingoIcon->SetActive(_existSpecialBingo && HasSpecialCard()); }

// ---- the choice of a card

Task<std::optional<BingoCardType>> BingoCardTypeSelectPopup::ShowAsync(int eventId) {
    // Shared with both click handlers, so it stays valid for as long as either of them exists.
    const auto result = std::make_shared<std::optional<BingoCardType>>();
    const auto bind = [&](Button& button, BingoCardType type) {
        AddSE(button.OnClick()).Subscribe([this, result, type] {
            // The first press counts. The buttons can still be pressed while the popup is hiding,
            // and must not change the result then.
            if (*result)
                return;
            *result = type;
            HideAsync().Forget();
        });
    };
    bind(*_normalCard, BingoCardType::Normal);
    bind(*_specialCard, BingoCardType::Special);
    for (const auto& [button, name] : {std::pair(_normalCard, "normal"), std::pair(_specialCard, "special")}) {
        auto& image = *button->gameObject().GetComponent<RawImage>();
        // For event 12, the paths end in `bingo_select_normal_12.png` and
        // `bingo_select_special_12.png`.
        co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(Format(ImageFilePathFormat, name, eventId)), image,
                           DestroyToken());
        image.SetNativeSize();
    }
    co_await AddCloseButtonAsync();
    _specialCard->SetInteractable(HasSpecialCard());
    // Without an argument this is the inherited overload, not a recursion. The result is read only
    // after the popup has been hidden.
    co_await ShowAsync();
    co_await WaitHideAsync();
    co_return *result;
}

} // namespace Zav
