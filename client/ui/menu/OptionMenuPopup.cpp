/*
 * Opens the main menu and connects its buttons to screens and popups. ShowAsync locks the tutorial
 * buttons, binds the clicks, disables what may not be used from the current screen, sets the
 * badges and then opens. A click takes one of three paths: close the menu and then run an action,
 * run the action while the menu closes, or open a popup above the menu. The actions for the first
 * two paths are free of references to the menu, because they can outlive it.
 */
#include "client/ui/menu/OptionMenuPopup.h"

#include "client/app/AppRegulationsConsts.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/TutorialButton.h"
#include "client/data/player/AutoTraining.h"
#include "client/data/player/FavoriteCardHelper.h"
#include "client/data/saves/NewEntrySaveData.h"
#include "client/live/modes/LiveModeSelectPresenter.h"
#include "client/live/options/OptionPopup.h"
#include "client/live/options/SystemOptionPopup.h"
#include "client/scenes/cards/CardTopPresenter.h"
#include "client/scenes/characters/CharacterSelectPresenter.h"
#include "client/scenes/club/ClubPresenter.h"
#include "client/scenes/djsimulator/room/DJSimulatorGuestPresenter.h"
#include "client/scenes/gacha/GachaTopPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/home/honors/HonorPresenter.h"
#include "client/scenes/home/loginbonus/LoginCampaignBonusPresenter.h"
#include "client/scenes/missions/MissionTopPresenter.h"
#include "client/scenes/profile/BlockListPresenter.h"
#include "client/scenes/profile/FriendListPresenter.h"
#include "client/scenes/profile/UserProfilePresenter.h"
#include "client/scenes/profile/favorites/FavoriteCardSelectPresenter.h"
#include "client/scenes/shops/ExchangeShopListPresenter.h"
#include "client/scenes/stamps/StampFavoritePresenter.h"
#include "client/scenes/story/media/AudioDramaPresenter.h"
#include "client/scenes/story/media/ComicTopPresenter.h"
#include "client/scenes/story/select/StoryTopPresenter.h"
#include "client/scenes/title/TitlePresenter.h"
#include "client/scenes/title/transfer/IssueTransferPopup.h"
#include "client/ui/characters/Live2DCharacter.h"
#include "client/ui/characters/Live2DCharacterController.h"
#include "client/ui/controls/NumberBadge.h"
#include "client/ui/fliers/FlierPopup.h"
#include "client/ui/information/InformationPopUp.h"
#include "client/ui/menu/GeoLocationCheckInPopup.h"
#include "client/ui/menu/HomeAndMenuButtons.h"
#include "client/ui/menu/JukeboxSettingPopup.h"
#include "client/ui/menu/MusicPresentPopup.h"
#include "client/ui/menu/ObtainableDiamondCheckPopup.h"
#include "client/ui/menu/VariousNotationsPopup.h"
#include "client/ui/modules/FooterMenuModule.h"
#include "client/ui/notifications/AlarmSettingPopup.h"
#include "client/ui/presents/PresentListPopUp.h"
#include "client/ui/profile/MileagePopups.h"
#include "client/ui/stocks/StockListPresenter.h"
#include "client/ui/support/HelpPopup.h"
#include "client/ui/support/StaffCreditSelectSeasonPopup.h"
#include "engine/core/Scene.h"

COMPONENT(Zav::OptionMenuPopup)

namespace Zav {

namespace {

using Action = std::function<Task<>()>;

const Event<>& Click(const Ptr<Button>& button) { return AddSE(button->OnClick()); }

// Gives null if the current scene is of another type, so it serves both as a test and as access to
// the screen.
template <class T> T* CurrentScreen() { return dynamic_cast<T*>(SceneManager::CurrentScene().Get()); }

/// Returns an action that opens a screen unless it is the current one. The arguments are passed to its
/// `InitializeAsync`.
template <class T, class... Args> Action MoveTo(Args... args) {
    // The arguments are captured by value because the action runs long after this call has
    // returned.
    return [args...] {
        // This is tested when the action runs, not when it is bound. If the player is already on
        // that screen, the click does no more than close the menu.
        if (CurrentScreen<T>())
            return Done();
        if constexpr (sizeof...(Args) == 0)
            return SceneManager::LoadSceneAsync<T>();
        else
            return OpenScreenAsync<T>(args...);
    };
}

/// The same for a screen with a `LoadAsync` function.
template <class T> Action Load() {
    return [] { return CurrentScreen<T>() ? Done() : T::LoadAsync(); };
}

// Gives the popups a plain function that fits Action. Members of OptionMenuPopup have to write
// Zav::ShowAsync, as the unqualified name would find the member functions first.
template <class T> Task<> ShowAsync() { return ShowPopupAsync<T>(); }

Task<> ShowFliersAsync() {
    const auto fliers = co_await FullScreenPopupCreator::CreateAsync<FlierPopup>();
    // Subscribed before the flier is shown, so that its hiding can't be missed. The current screen
    // is looked up at that moment, and the refresh is skipped anywhere but on the home screen.
    fliers->OnHide().Subscribe([] {
        if (auto* home = CurrentScreen<HomePresenter>())
            home->RefreshAfterFlierAsync().Forget();
    });
    co_await fliers->ShowAsync();
}

Task<> ShowLoginBonusAsync() {
    // Voices are stopped before the login bonus starts. Characters without a controller are passed
    // over.
    for (const auto& character : Scenes::FindAll<Live2DCharacter>())
        if (character->Controller())
            character->Controller()->StopVoice();
    return LoginCampaignBonusPresenter::ShowLoginCampaignAsync();
}

Task<> ShowOwnProfileAsync() {
    // A profile screen that shows another player doesn't count as already open, so the player's
    // own profile is then opened in its place.
    if (const auto* screen = CurrentScreen<UserProfilePresenter>(); screen && screen->IsShowingMyOwnProfile())
        return Done();
    return OpenScreenAsync<UserProfilePresenter>(0);
}

} // namespace

// Call SetInteractableHomeButton before this, because the state of the home button helps decide
// which entries are enabled. The bindings are made on each call.
Task<> OptionMenuPopup::ShowAsync(std::shared_ptr<const ExchangeShopListSaveData> exchangeShopSaveData) {
    SetTitle(DefinedGameTextType::Menu);
    const auto tutorialButtons = GetComponentsInChildren<TutorialButton>(true);
    for (const auto& button : tutorialButtons) {
        button->InitializePopup(transform());
        button->SetLock();
    }

    BindScreens();
    BindPopups();
    BindHubButtons();
    // A screen with a way home forbids only its popups to lead away.
    const bool mayLeave = _homeButton->IsInteractable() || ZavPopupContentBase::MayLeaveScreen();
    // DisableScreens also turns off the home button, so mayLeave had to be read before this call.
    if (!mayLeave)
        DisableScreens();
    _friendRequestBadge->SetUp(NotificationType::FriendRequest);
    _missionBadge->SetUp(NotificationType::Mission);
    _exchangeShopNewBadge->SetActive(exchangeShopSaveData ? exchangeShopSaveData->AnyUnchecked()
                                                          : ExchangeShopListSaveData::Load().AnyUnchecked());
    _liveButton->SetBadge();
    _djSimulatorMultiButton->gameObject().SetActive(Player::HasNotification(NotificationType::DJSimulatorMulti));
    // The pointer comes from a temporary that lasts until the end of this statement.
    RenderNavigationUI(FavoriteCardHelper::GetUiNavigationCardOrDefault().get());

    co_await ShowAsync(true, 2 * _homeButton->gameObject().rect().Size().x);
    // Where the player may not leave the screen, the tutorial buttons are left as they were locked
    // above.
    if (!mayLeave)
        co_return;
    for (const auto& button : tutorialButtons)
        button->RenderAfterSceneOpenFinishedAsync().Forget();
}

// Popup, sprites and live button take the same card, so change it here rather than in one of them
// alone.
void OptionMenuPopup::RenderNavigationUI(const Card* card) {
    _popup->RenderNavigationUI(card);
    _navigationUIConfigData.SetSpriteAsync(card).Forget();
    _liveButton->RenderNavigationUI(card);
}

// Each of these entries except the last waits for the menu to close before its screen opens. An
// entry for the screen the player is already on just closes the menu, because its action then
// finishes at once.
void OptionMenuPopup::BindScreens() {
    BindClosing(Click(_homeButton), MoveTo<HomePresenter>());
    BindClosing(Click(_titleButton), MoveTo<TitlePresenter>());
    BindClosing(_liveButton->OnClick(), MoveTo<LiveModeSelectPresenter>());
    BindClosing(Click(_itemListButton), MoveTo<StockListPresenter>());
    BindClosing(Click(_loginBonusConfirmButton), ShowLoginBonusAsync);
    BindClosing(Click(_profileButton), ShowOwnProfileAsync);
    BindClosing(Click(_exchangeShopButton), Load<ExchangeShopListPresenter>());

    BindClosing(Click(_friendButton), Load<FriendListPresenter>());
    BindClosing(Click(_blockButton), Load<BlockListPresenter>());
    BindClosing(Click(_stampFavoriteButton), MoveTo<StampFavoritePresenter>());
    BindClosing(Click(_honorButton), MoveTo<HonorPresenter>());
    BindClosing(Click(_homeSettingButton), Load<FavoriteCardSelectPresenter>());
    // The context is created while binding, not at the click. The action holds a shared pointer to
    // it.
    BindClosing(Click(_characterListButton),
                MoveTo<CharacterSelectPresenter>(std::make_shared<UnitModelsSceneBase::Context>()));
    BindClosing(Click(_missionButton), MoveTo<MissionTopPresenter>(std::make_shared<MissionTopPresenter::Context>()));
    BindClosing(Click(_mangaButton), MoveTo<ComicTopPresenter>());
    BindClosing(Click(_audioDramaButton), MoveTo<AudioDramaPresenter>());
    // The menu stays open until the room has a place.
    const auto hide = [menu = Ptr(this)] { return menu ? menu->HideAsync() : Done(); };
    // Hiding is left to EnterAsync, which gets it as a callback. The callback holds a checked
    // pointer instead of this, so it does nothing if the menu has gone by then.
    Click(_djSimulatorMultiButton).Subscribe([hide] { DJSimulatorGuestPresenter::EnterAsync(hide).Forget(); });
}

void OptionMenuPopup::BindPopups() {
    // These open when the menu has closed:
    BindClosing(Click(_helpButton), Zav::ShowAsync<HelpPopup>);
    BindClosing(Click(_mileageButton), Zav::ShowAsync<MileageTopPopup>);
    BindClosing(Click(_obtainableDiamondButton), Zav::ShowAsync<ObtainableDiamondCheckPopup>);
    BindClosing(Click(_flierButton), ShowFliersAsync);

    // These open while it closes:
    BindReplacing(Click(_musicPresentLogButton), Zav::ShowAsync<MusicPresentPopup>);
    BindReplacing(Click(_optionButton), Zav::ShowAsync<OptionPopup>);

    // These open above the menu:
    SetShowPopup<JukeboxSettingPopup>(Click(_jukeboxButton));
    SetShowPopup<SystemOptionPopup>(Click(_systemOptionButton));
    SetShowPopup<AlarmSettingPopup>(Click(_alarmSettingButton));
    SetShowPopup<IssueTransferPopup>(Click(_issueTransferButton));
    SetShowPopup<PresentListPopUp>(Click(_presentButton));
    SetShowPopup<GeoLocationCheckInPopup>(Click(_checkInButton));
    // These two use members instead of a free action, because the menu stays open behind the popup
    // and closes only if the popup leads to another screen.
    Click(_informationButton).Subscribe([this] { ShowInformationAsync().Forget(); });
    Click(_creditButton).Subscribe([this] { ShowCreditsAsync().Forget(); });
    // Each pair is a tab's caption and its document, in the order of the tabs.
    VariousNotationsPopup::SetFileTrigger(
        _variousNotationsButton->OnClick(), ToText(DefinedGameTextType::VariousNotations),
        {{ToText(DefinedGameTextType::TermsOfService), std::string(AppRegulationsConsts::TermsOfServiceFileName)},
         {ToText(DefinedGameTextType::PrivacyPolicy), std::string(AppRegulationsConsts::PrivacyPolicyFileName)}});
}

void OptionMenuPopup::BindHubButtons() {
    BindClosing(_sceneHubButtons->OnPushGachaButton(), [] {
        return CurrentScreen<GachaTopPresenter>()
                   ? Done()
                   : GachaTopPresenter::LoadAsync({.ForceSelectLastCheckedGachaIndex = false});
    });
    BindClosing(_sceneHubButtons->OnPushClubButton(), [] {
        const auto* club = CurrentScreen<ClubPresenter>();
        // Another player's club is also a ClubPresenter, so the type alone isn't enough. From
        // there the button loads the player's own club.
        return club && club->IsMineClub() ? Done() : ClubPresenter::LoadAsync();
    });
    BindClosing(_sceneHubButtons->OnPushUnitButton(), MoveTo<CardTopPresenter>());
    BindClosing(_sceneHubButtons->OnPushStoryButton(), MoveTo<StoryTopPresenter>());

    // The flag is true only while a club other than the player's own is on screen. On any other
    // screen the club pointer is null and the flag is false.
    const auto* club = CurrentScreen<ClubPresenter>();
    if (const auto* screen = CurrentScreen<Component>())
        _sceneHubButtons->UpdateButton(screen->Class(), /*isOtherClub*/ club && !club->IsMineClub());
    _sceneHubButtons->SetBadge();
    // The event comes from a static function and isn't owned by the menu. AddTo ties the
    // subscription to the menu's lifetime, so that the callback can't run on a destroyed object.
    AutoTrainingCompletionTimer::OnAutoTrainingComplete()
        .Subscribe([this] { _sceneHubButtons->SetClubDoneBadgeVisible(); })
        .AddTo(*this);
}

// Everything is turned off first and the permitted buttons are turned on again, so the order
// matters. A new button stays off in this mode until it is added to the list. The diamond popup,
// for example, isn't listed because it has a button that loads the live screen.
void OptionMenuPopup::DisableScreens() {
    for (const auto& button : GetComponentsInChildren<Button>(true))
        button->SetInteractable(false);
    for (const auto& button : {_presentButton, _mileageButton, _checkInButton, _musicPresentLogButton, _optionButton,
                               _systemOptionButton, _jukeboxButton, _alarmSettingButton, _issueTransferButton,
                               _helpButton, _flierButton, _variousNotationsButton})
        button->SetInteractable(true);
}

void OptionMenuPopup::BindClosing(const Stream<>& click, Action next) {
    // The lambda keeps its own copy of the action, so that it can be run again at a later click.
    click.Subscribe([this, next] { CloseThenAsync(next).Forget(); });
}

void OptionMenuPopup::BindReplacing(const Stream<>& click, Action next) {
    click.Subscribe([this, next] {
        // Neither task is awaited, so the next popup doesn't wait for the menu's closing animation
        // or for anything else in HideAsync.
        HideAsync().Forget();
        next().Forget();
    });
}

// The action is a parameter by value and therefore lives in the coroutine itself. It can still be
// run after HideAsync, when the menu may no longer exist, and for the same reason no member may be
// used after the first await.
Task<> OptionMenuPopup::CloseThenAsync(Action next) {
    co_await HideAsync();
    co_await next();
}

Task<> OptionMenuPopup::ShowInformationAsync() {
    const auto list = co_await PopupCreator::CreateAsync<InformationListPopUp>();
    // The list opens above the menu, so the menu has to be told when an entry loads a scene. This
    // is set up before the list is shown, and ends with the menu.
    list->OnLoadScene().Subscribe([this] { HideAsync().Forget(); }).AddTo(*this);
    co_await list->ShowAsync();
}

Task<> OptionMenuPopup::ShowCreditsAsync() {
    // The menu may be destroyed while the season popup is awaited, so IsAlive must be tested
    // before HideAsync. A false result leaves the menu open.
    if (co_await StaffCreditSelectSeasonPopup::ShowAsync(/*backTitle*/ false) && IsAlive())
        co_await HideAsync();
}

} // namespace Zav
