/*
 * Runs the option menu, home and notices buttons and their number badges. Both popups opened from
 * here end in HandlePopupClosed, which recounts the unread notices and then informs the listeners.
 * A scene change puts the home button back, so a screen that wants the notices calls
 * ShowInformationButton after it. The closure from SaveState brings back whichever of the two was
 * active.
 */
#include "client/ui/modules/MenuButtonModule.h"

#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/BeginnerMissionNavigationDisplayManager.h"
#include "client/app/tutorial/TutorialButton.h"
#include "client/data/player/NotificationRenewal.h"
#include "client/data/saves/InformationSaveData.h"
#include "client/data/saves/NewEntrySaveData.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/missions/BeginnersMissionPresenter.h"
#include "client/ui/controls/NumberBadge.h"
#include "client/ui/information/InformationPopUp.h"
#include "client/ui/menu/OptionMenuPopup.h"

COMPONENT(Zav::MenuButtonModule)

namespace Zav {

Task<> MenuButtonModule::InitializeAsync() {
    SetLoadScene<HomePresenter>(AddSE(_homeButton->OnClick()));
    AddSE(_menuButton->OnClick()).Subscribe([this] { ShowOptionMenuAsync().Forget(); });
    AddSE(_informationButton->OnClick()).Subscribe([this] { ShowInformationListAsync().Forget(); });
    UpdateBadgeNumber();
    Player::OnChange().Subscribe([this] { UpdateBadgeNumber(); }).AddTo(*this);
    // Not awaited, so initialization goes on while this runs.
    RenewNotificationsAsync(DestroyToken()).Forget(); // all screens with shared badges have this module
    return NavigationUIModule::InitializeAsync();
}

Task<> MenuButtonModule::OnChangeSceneAsync() {
    SetInteractable(!TutorialManager::IsTutorialInProgress());
    _homeButton->gameObject().SetActive(true);
    _informationButton->gameObject().SetActive(false);
    // At this time the current screen is still the one that is being closed.
    const auto leaving = SceneManager::CurrentScene();
    if (dynamic_cast<BeginnersMissionPresenter*>(leaving.Get()) && HomePresenter::BeginnerButttonInitialized())
        // For the next beginners' mission.
        for (const Ptr<TutorialButton>& button : GetComponentsInChildren<TutorialButton>(true))
            BeginnerMissionNavigationDisplayManager::CheckAndAddButton(button);
    return Done();
}

std::function<void()> MenuButtonModule::SaveState() {
    return [this, canOpenMenu = _menuButton->IsInteractable(), canGoHome = _homeButton->IsInteractable(),
            hasHomeButton = _homeButton->gameObject().IsActive()] {
        _menuButton->SetInteractable(canOpenMenu);
        _homeButton->SetInteractable(canGoHome);
        _homeButton->gameObject().SetActive(hasHomeButton);
        // The home and notices buttons take turns, so one saved flag restores both.
        _informationButton->gameObject().SetActive(!hasHomeButton);
    };
}

Task<> MenuButtonModule::CloseAsync() {
    // Hides an option menu that is still open, since ShowOptionMenuAsync subscribes each menu to
    // this event.
    _onHideMenuButtonModule.Publish();
    return NavigationUIModule::CloseAsync();
}

void MenuButtonModule::UpdateBadgeNumber() {
    // Without player data the badge is set to 0, and the next player change sets it again.
    _badge->SetUp(Player::Data() ? Player::GetNotificationCount(NotificationType::FriendRequest) : 0);
}

void MenuButtonModule::ShowInformationButton(std::vector<int64_t> informationIds) {
    _informationButton->gameObject().SetActive(true);
    _homeButton->gameObject().SetActive(false);
    UpdateInformationBadge(std::move(informationIds));
}

void MenuButtonModule::UpdateInformationBadge(std::vector<int64_t> informationIds) {
    // The parameter is a copy even when the overload passes _informationIds itself, so this move
    // does not empty the list it reads from.
    _informationIds = std::move(informationIds);
    const auto read = InformationSaveData::Load().ReadInformationIds();
    // With the ids 1, 2 and 3 and a saved set that holds 2 and 9, the badge gets 2. An empty list
    // gives 0.
    _informationIconBadge->SetUp(
        int(std::ranges::count_if(_informationIds, [&](int64_t id) { return !read.contains(id); })));
}

Task<> MenuButtonModule::ShowOptionMenuAsync() {
    const auto menu = co_await FullScreenPopupCreator::CreateAsync<OptionMenuPopup>();
    // The two subscriptions have different owners. This one ends with the menu, so a later close
    // does not reach an old popup. The next one ends with the module, so HandlePopupClosed is not
    // called on a destroyed module.
    _onHideMenuButtonModule.Subscribe([menu] { menu->HideAsync().Forget(); }).AddTo(*menu);
    menu->OnHide().Subscribe([this] { HandlePopupClosed(); }).AddTo(*this);
    menu->SetInteractableHomeButton(_homeButton->IsInteractable());
    // Loaded each time, because the open screen may have changed it.
    co_await menu->ShowAsync(std::make_shared<ExchangeShopListSaveData>(ExchangeShopListSaveData::Load()));
}

Task<> MenuButtonModule::ShowInformationListAsync() {
    const auto list = co_await PopupCreator::CreateAsync<InformationListPopUp>();
    // This is a plain callback without an owner, so the pointer is tested in case the module was
    // destroyed while the list was open.
    list->OnHide = [self = Ptr<MenuButtonModule>(this)] {
        if (self)
            self->HandlePopupClosed();
    };
    co_await list->ShowAsync();
}

void MenuButtonModule::HandlePopupClosed() {
    UpdateInformationBadge();
    _onUpdateNotificationBadge.Publish();
    _onHideMenuPopup.Publish();
}

} // namespace Zav
