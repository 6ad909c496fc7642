/*
 * Shows the selectable cards of a gacha in the shared card grid, without slots or a decision.
 * InitializeAsync looks up the pickup row, hands it to the list through the context, and restores
 * the scroll position.
 */
#include "client/scenes/gacha/remaster/RemasterGachaSelectBonusMemberViewPresenter.h"

#include "client/app/ZavDebugStarter.h"
#include "client/scenes/gacha/remaster/RemasterGachaPickupSelectCardListView.h"
#include "client/scenes/home/HomePresenter.h"

namespace Zav {

Task<> RemasterGachaSelectBonusMemberViewPresenter::InitializeAsync(GachaMaster::Row gachaMaster) {
    _titleHeaderModule->UpdateData(gachaMaster->Name, DefinedGameTextType::SelectablePickupMember);
    const auto pickup = RemasterGachaPickupMaster::GetOrDefault(gachaMaster->Id);
    // Leaves before the list is set up, since the context needs the row.
    if (!pickup) {
        SceneManager::LoadSceneAsync<HomePresenter>().Forget();
        return Done();
    }
    const auto context = std::make_shared<RemasterGachaPickupSelectCardListContext>();
    context->PickupMaster = pickup;
    // Must precede Initialize, which builds the first list at the context's position.
    _listView->KeepPosition(*context, _savedScrollPosition);
    _listView->Initialize(GetSelectableCards(*gachaMaster), context);
    return Done();
}

// Opens the screen with the gacha of the first member row.
class RemasterGachaSelectBonusMemberViewDebugStarter
    : public ZavDebugStarter<RemasterGachaSelectBonusMemberViewPresenter> {
    Task<> InitializeAsync(RemasterGachaSelectBonusMemberViewPresenter& screen) override {
        return screen.InitializeAsync(RemasterGachaMemberMaster::FirstOrDefault()->Gacha());
    }
};

} // namespace Zav

COMPONENT(Zav::RemasterGachaSelectBonusMemberViewPresenter)
COMPONENT(Zav::RemasterGachaSelectBonusMemberViewDebugStarter)
