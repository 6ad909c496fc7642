/*
 * Applies the navigation card before the base initialization, and leaves the appearance alone
 * while there is no player data.
 */
#include "client/ui/modules/NavigationUIModule.h"

#include "client/data/player/FavoriteCardHelper.h"

COMPONENT(Zav::NavigationUIModule)

namespace Zav {

Task<> NavigationUIModule::InitializeAsync() {
    if (Player::Data())
        RenderNavigationUI(FavoriteCardHelper::GetUiNavigationCardOrDefault().get());
    return FadeModuleBase::InitializeAsync();
}

} // namespace Zav
