/*
 * Lets the player decorate the club one spot at a time and stores each change immediately. Placing
 * an item, filling the layout by recommendation and resetting it follow the same path: edit a copy
 * of the layout, save it, refresh the list and the room, then take a new thumbnail. Because only a
 * copy is edited, a save that throws leaves the player's data, the list and the room as they were.
 * The formation is stored apart from the layout and has its own request.
 */
#include "client/scenes/club/customize/ClubCustomizePresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/player/Player.h"
#include "client/data/tutorial/FirstTutorial.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/club/ClubDeckSelector.h"
#include "client/scenes/club/ClubUpgradeItemPresenter.h"
#include "client/scenes/club/customize/ClubCustomizeBulkPresenter.h"
#include "client/scenes/club/customize/ClubCustomizeRecommendPopUp.h"
#include "client/scenes/club/customize/ClubDeckHelper.h"
#include "client/scenes/club/customize/ClubItemListViews.h"
#include "client/scenes/title/tutorial/TutorialFlows.h"
#include "client/ui/club/ClubItemListPopUp.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "engine/core/Tween.h"
#include "engine/draw/Screen.h"
#include "shared/player/ClubItemRecommender.h"
#include "shared/services/IClubService.h"

COMPONENT(Zav::ClubCustomizePresenter)

namespace Zav {
namespace {

constexpr float PointerMargin = 10;

/// Returns how far the camera must move sideways to show the whole disc of a spot.
float GetDistanceToDisc(const ClubItemSpotMaster& spot) {
    constexpr float DiscEdge = 10, HalfWidthOfView = 9.6f, HalfHeightOfView = 5.4f;
    if (!spot.IsDisk())
        return 0;
    // Half the visible width: 9.6 at least, and more on screens wider than 16:9. At 16:9 it is 5.4
    // * 16 / 9 = 9.6, so 10 - 9.6 = 0.4 of the disc is hidden; at 2:1 it is 10.8 and the camera
    // need not move. The left disc gets the negative distance.
    const float view = std::max(HalfWidthOfView, HalfHeightOfView * Screen::Size().x / Screen::Size().y);
    const float hidden = std::max(0.f, DiscEdge - view);
    return spot.Id == ClubItemSpotMaster::LeftDiskId ? -hidden : hidden;
}

} // namespace

Task<> ClubCustomizePresenter::InitializeAsync() {
    // This overload creates the model and the background module that the handlers in `Listen` work
    // with, so it has to finish first. The call without a list at the end is the inherited one.
    co_await ClubCustomizePresenterBase::InitializeAsync(_itemList);
    _deckSelector->Initialize();
    Listen();
    _upgradeButton->SetInteractable(!IsInFirstTutorial());
    _beginBulkButton->SetInteractable(!IsInFirstTutorial());
    co_await ClubCustomizePresenterBase::InitializeAsync();
}

void ClubCustomizePresenter::Listen() {
    _deckSelector->OnChange()
        .Subscribe([this] {
            // The room is rebuilt before `Render`, because `Render` plays the effect of the
            // selected spot in it.
            Hold([this](Held) -> Task<> {
                co_await RebuildRoomAsync();
                Render();
            }).Forget();
        })
        .AddTo(*this);
    _itemList->OnSelected()
        .Subscribe([this](const std::shared_ptr<ClubItem>& item) { PlaceAsync(item).Forget(); })
        .AddTo(*this);
    AddSE(_itemListButton->OnClick()).Subscribe([this] {
        ClubItemListPopUp::ShowDeckAsync(_model->CurrentDeck(), false).Forget();
    });
    AddSE(_recommendButton->OnClick()).Subscribe([this] { AskRecommendAsync().Forget(); });
    AddSE(_toggleFormationButton->OnClick()).Subscribe([this] { ToggleFormationAsync().Forget(); });
    SetLoadScene<ClubUpgradeItemPresenter>(AddSE(_upgradeButton->OnClick()));
    SetLoadScene<ClubCustomizeBulkPresenter>(AddSE(_beginBulkButton->OnClick()));
    if (_resetButton)
        AddSE(_resetButton->OnClick()).Subscribe([this] { ResetAsync().Forget(); });
}

void ClubCustomizePresenter::Render() {
    ClubCustomizePresenterBase::Render();
    // Spots without a disc give 0, so this also brings the camera back to the middle after a disc
    // was selected.
    LocalMoveToX(_clubCamera->transform(), GetDistanceToDisc(*_model->SelectedSpot.Value()),
                 ClubBackgroundModule::AnimationDuration);
}

Task<> ClubCustomizePresenter::RebuildRoomAsync() {
    return _backgroundModule->SetAsync({}, nullptr, Card::SDPose::Normal, [](const ClubItemObject&) { return false; });
}

// ---- changes

Task<> ClubCustomizePresenter::SaveAsync(ClubDeck deck) {
    // A failed save throws here, so the tutorial advances only after a stored change. Placing,
    // recommending and resetting all count as one.
    co_await ClubDeckHelper::SaveAsync(std::move(deck));
    if (!IsInFirstTutorial())
        co_return;
    TutorialManager::UpdatePhase(TutorialPhase::FinishCustomize);
    _backButtonModule->SetInteractable(true);
    // The navigator is null until `FinishOpenAsync` has shown it.
    if (_tutorialNavigator)
        _tutorialNavigator->SetButton(_backButtonModule->GetComponentInChildren<Button>(), PointerMargin, false, "");
}

Task<> ClubCustomizePresenter::PlaceAsync(std::shared_ptr<ClubItem> item) {
    ClubDeck deck = _model->CopyValidDeck();
    // Whether the item is placed or removed is decided before the save and passed on to
    // `ShowItemAsync`, since afterwards the stored layout already contains the change.
    const bool isPlaced = Toggle(deck, *item);
    co_await SaveAsync(deck);
    _itemList->UpdateViews();
    co_await ShowItemAsync(item, isPlaced);
    TakeThumbnailAsync(deck).Forget();
}

Task<> ClubCustomizePresenter::AskRecommendAsync() {
    const auto popup = co_await PopupCreator::CreateAsync<ClubCustomizeRecommendPopUp>();
    co_await popup->AddCancelButtonAsync();
    const auto decide = co_await popup->AddCloseButtonAsync(DefinedGameTextType::Decide, true);
    popup->MarkAsCommitting(*decide);
    // The lambda holds the popup so that the preferences are read at the moment of the click, not
    // when the popup is built.
    decide->Button().OnClick().Subscribe([this, popup] {
        SetRecommendAsync(popup->PrioritizedUnit(), popup->PrioritizedAttribute(), popup->PrioritizedParameter())
            .Forget();
    });
    co_await popup->ShowAsync();
}

Task<> ClubCustomizePresenter::SetRecommendAsync(int unit, int attribute, int parameter) {
    ClubDeck deck = _model->CopyValidDeck();
    ClubItemRecommender::Calculate(*Player::Data(), Player::Data()->MainDeckMainCards(), deck.ItemIds, unit, attribute,
                                   parameter);
    co_await SaveAsync(deck);
    _itemList->UpdateViews();
    // Many spots may have changed, so the whole room is rebuilt instead of a single spot as in
    // `PlaceAsync`.
    co_await RebuildRoomAsync();
    TakeThumbnailAsync(deck).Forget();
}

Task<> ClubCustomizePresenter::ToggleFormationAsync() {
    constexpr float Duration = 0.3f;
    // Steps to the next formation and wraps around: with a maximum of 3, formation 2 leads to (2 +
    // 1) % 3 = 0. The local value follows only after the server call has succeeded.
    const int formationId = (Player::Data()->ClubFormationId + 1) % Club::MaxFormationCount;
    co_await ApiClient::Create<IClubService>().ModifyFormationAsync(formationId);
    Player::Edit().ClubFormationId = formationId;
    _backgroundModule->ApplyFormation(formationId, Duration);
}

Task<> ClubCustomizePresenter::ResetAsync() {
    ClubDeck deck = _model->CurrentDeck();
    if (!co_await ClubDeckHelper::ConfirmResetAsync(deck.Name))
        co_return;
    deck.ItemIds.clear();
    co_await SaveAsync(deck);
    _itemList->UpdateViews();
    // Clears every spot, whether or not it held an item, so the room need not be rebuilt.
    for (const auto& spot : ClubItemSpotMaster::GetList())
        _backgroundModule->Remove(spot->Id);
    TakeThumbnailAsync(deck).Forget();
}

// ---- the tutorial

Task<> ClubCustomizePresenter::FinishOpenAsync() {
    if (IsInFirstTutorial()) {
        co_await TutorialFlows::PlayAdvVersion1Async(TutorialAdvSubId::StartClubClubCustomize, false);
        // Kept so that `SaveAsync` can point it at the back button once a change is stored.
        _tutorialNavigator =
            TutorialNavigator::Show(nullptr, ToText(DefinedGameTextType::PleaseSetClubItems), PointerMargin, true, "");
    }
    co_await ClubCustomizePresenterBase::FinishOpenAsync();
}

class ClubCustomizeDebugStarter : public ZavDebugStarter<ClubCustomizePresenter> {};

} // namespace Zav

COMPONENT(Zav::ClubCustomizeDebugStarter)
