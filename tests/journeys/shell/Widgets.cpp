/*
 * Shows single widgets and popups, and the home screen for an adjusted account. The card previews
 * share one helper, which changes the pretended account first and loads the home scene last, so
 * that the scene starts from the changed data.
 */
#include "client/app/popups/ShowPopup.h"
#include "client/data/player/Player.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/ui/cards/LimitBreakIcon.h"
#include "client/ui/lists/ImageListView.h"
#include "client/ui/menu/InGameQualityPopup.h"
#include "client/ui/popups/ItemImageButton.h"
#include "client/ui/stamps/StampSelectModule.h"
#include "engine/device/DeviceStatus.h"
#include "engine/ui/Canvas.h"
#include "tests/journeys/runner/GameSteps.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(InGameQualityPopup) { co_await ShowPopupAsync<InGameQualityPopup>(); }

PREVIEW(StampPicker) {
    const auto picker = co_await StampSelectModule::LoadAsync(true);
    picker->Initialize(true);
}

PREVIEW(ShellPopupElements) {
    const auto popup = co_await PopupCreator::CreateAsync<ZavPopupContentBase>();
    // Switches off the child MadeParts before anything is added, so that the elements come from
    // the calls below. The lookup is not checked: the popup has to have a child of that name.
    popup->transform().Find("MadeParts")->gameObject().SetActive(false);
    popup->SetTitle("Elements");
    (co_await popup->CreateComponentAsync<LimitBreakiconElement>())->Icon().SetIcon(Player::GetProfileDisplayCard(), 4);
    // The same button twice, first usable and then not. Both get the two texts, so that the flag
    // alone makes the difference.
    for (const bool isUsable : {true, false}) {
        const auto button = co_await popup->CreateComponentAsync<ItemImageButton>();
        button->AddImage(*StockMaster::Get(StockMaster::CoinId));
        button->SetText("Pay with coins");
        button->SetDisableText("Not enough");
        button->SetInteractable(isUsable);
    }
    co_await popup->AddCloseButtonAsync();
    co_await popup->ShowAsync();
}

/// The home screen of a player whose only favourite is the sample's navigation card.
/// Home, with a card whose premium scene serves as a display.
static Task<> ShowNavigationCardAsync(int cardId) {
    UserResponse& account = PretendAccount();
    UserProfile& profile = *account.Profile;
    // Assigned from right to left: the new card replaces whatever the account held under this id,
    // and then becomes the profile card too.
    profile.ProfileCard = account.Cards()[cardId] = Card::CreatePerfectCard(cardId);
    profile.FavoriteCards.clear();
    profile.FavoriteCardConfig.IsIncludeMainDeck = false;
    profile.FavoriteCardConfig.EnableNavigationCard = true;
    // A fixed charge of 60 percent, so that the picture does not depend on the device.
    DeviceStatus::Current().batteryLevel = 0.6f;
    co_await SceneManager::LoadSceneAsync<HomePresenter>();
}

PREVIEW(NavigationCard) { return ShowNavigationCardAsync(10004); }
PREVIEW(MoonClockCard) { return ShowNavigationCardAsync(70001); }
PREVIEW(SignalClockCard) { return ShowNavigationCardAsync(60002); }

} // namespace Zav
