/*
 * Lists the player's club items that can still be upgraded, grouped by the spot they stand on, and
 * shows the chosen spot in the room. The shared model holds the selected spot: a tap on a spot
 * cell writes it, and a subscription of the screen then updates the list, moves the camera and
 * plays the spot's effect. A tap on an item opens its details, which refresh the list afterwards
 * through a callback.
 */
#include "client/scenes/club/ClubUpgradeItemPresenter.h"

#include "client/app/ZavDebugStarter.h"
#include "client/app/popups/Popup.h"
#include "client/app/tutorial/BeginnerMissionNavigationDisplayManager.h"
#include "client/data/player/Player.h"
#include "client/scenes/club/customize/LookAtSpot.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/title/tutorial/TutorialFlows.h"
#include "client/ui/club/ClubItemDetailPopUp.h"
#include "client/ui/club/ClubItemView.h"
#include "client/ui/modules/ClubBackgroundModule.h"

COMPONENT(Zav::ClubUpgradeItemListView)
COMPONENT(Zav::ClubUpgradeItemPresenter)

namespace Zav {

// ---- the list

bool ClubUpgradeItemListView::CanUpgrade(const ClubItemSpotMaster& spot) {
    // Looks only at items the player owns. One without a master row is skipped, and one at its
    // last level does not count, so a spot whose items are all fully upgraded gets no cell.
    return std::ranges::any_of(Player::Data()->ClubItems(), [&](auto& entry) {
        const auto master = ClubItemMaster::GetOrDefault(entry.first);
        return master && master->SpotId == spot.Id && entry.second->HasNextLevel();
    });
}

void ClubUpgradeItemListView::Initialize(std::shared_ptr<ClubCustomizeModel> context) {
    _model = context;
    Base::Initialize(context);
    for (const auto& spot : ClubItemSpotMaster::GetList())
        if (CanUpgrade(*spot))
            _spotCells.emplace_back(
                spot->Id, _spotCellBase->Clone(spot->Name, [context, spot] { context->SelectedSpot.SetValue(spot); }));
    // The template has served its purpose once all cells are cloned from it, and would otherwise
    // remain in the list as an extra cell.
    _spotCellBase->gameObject().Destroy();
}

void ClubUpgradeItemListView::UpdateView() {
    for (const auto& [spotId, cell] : _spotCells)
        cell->SetSelected(spotId == _model->SelectedSpot.Value()->Id);
    _model->SetList();
}

// ---- the screen

Task<> ClubUpgradeItemPresenter::InitializeAsync() {
    TutorialFlows::OnLoadClubTutorialScene();
    _titleHeaderModule->UpdateData(DefinedGameTextType::Club, DefinedGameTextType::ClubItemUpgrade);
    // The first spot with something to upgrade is preselected. It uses the same test as the cells,
    // so a cell exists for it.
    const auto spot =
        ClubItemSpotMaster::FirstOrDefault([](auto& row) { return ClubUpgradeItemListView::CanUpgrade(*row); });
    if (!spot) {
        Popup().ShowOkPopupAsync(DefinedGameTextType::NoUpgradeClubItem).Forget();
        // After the last upgrade the player may come back to this screen, and must get past it to those before.
        if (!SceneManager::ExistsInStack<ClubUpgradeItemPresenter>())
            throw OperationCanceled();
    }
    // The filter limits the model to items with a level left, in line with the test for the spots.
    _model = std::make_shared<ClubCustomizeModel>(*_itemList, [](const ClubItem& item) { return item.HasNextLevel(); });
    if (spot)
        _model->SelectedSpot.SetValue(spot);
    _clubBackground = co_await ClubBackgroundModule::GetInstanceAsync();
    co_await _clubBackground->SetAsync({}, nullptr);

    _itemList->Initialize(_model);
    _itemList->OnSelected().Subscribe([this](const std::shared_ptr<ClubItem>& item) { ShowDetail(item); }).AddTo(*this);
    // Subscribed after the background is loaded and the list has its model, because the handler
    // uses both.
    _model->SelectedSpot
        .Subscribe([this] {
            _itemList->UpdateView();
            PlayEffectSelectedSpotAsync().Forget();
        })
        .AddTo(*this);
    if (HomePresenter::IsShowBeginnersButton())
        BeginnerMissionNavigationDisplayManager::ShowTutorialPopupAsync(
            TutorialButtonType::Popup_Select_ClubItem_Upgrade)
            .Forget();
    co_await FadeModuleBase::InitializeAsync();
}

void ClubUpgradeItemPresenter::ShowDetail(const std::shared_ptr<ClubItem>& item) {
    // Captures the list rather than the screen, since the popup may outlive both. The pointer is
    // tested when the callback runs, and a destroyed list is left alone.
    const auto refresh = [list = _itemList] {
        if (list)
            list->UpdateViews();
    };
    ClubItemDetailPopUp::OpenAsync(item, false, refresh, true).Forget();
}

Task<> ClubUpgradeItemPresenter::PlayEffectSelectedSpotAsync() {
    const auto spot = _model->SelectedSpot.Value();
    LookAtSpot(*_clubCamera, *_ground, *spot);
    co_await (spot->IsDisk() ? _clubBackground->DiscViewOpenAsync(_clubCamera->transform())
                             : _clubBackground->DiscViewCloseAsync(_clubCamera->transform()));
    // The player may pick another spot while the view opens or closes. If A is followed by B
    // during the wait, the call for A ends here and only B plays its effect.
    if (_model->SelectedSpot.Value() == spot)
        _clubBackground->PlayEffectOneSpot(spot->Id);
}

Task<> ClubUpgradeItemPresenter::CloseAsync() {
    // Null until InitializeAsync has fetched it, so a screen that stopped before that has no room
    // to restore.
    if (!_clubBackground)
        return FadeModuleBase::CloseAsync();
    // Undoes what this screen did to the shared room: only the items that always animate keep
    // their effect, and the disc view closes while the screen fades out.
    _clubBackground->ToggleEffectAll(&ClubItemObject::IsAlwaysAnimate);
    return WhenAll(_clubBackground->DiscViewCloseAsync(_clubCamera->transform()), FadeModuleBase::CloseAsync());
}

class ClubUpgradeItemDebugStarter : public ZavDebugStarter<ClubUpgradeItemPresenter> {};

} // namespace Zav

COMPONENT(Zav::ClubUpgradeItemDebugStarter)
