#include "client/scenes/challenges/championship/popups/ChampionshipLeagueSelectPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/FailedCalls.h"
#include "client/app/screens/ZavModuleBase.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/popups/RecordPopups.h"
#include "shared/services/IChampionshipService.h"

COMPONENT(Zav::ChampionshipLeagueSelectPopup)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

Task<> SelectLeagueAsync(int leagueId) {
    if (co_await OrShowErrorAsync(ApiClient::Create<IChampionshipService>().SelectLeagueAsync(leagueId)))
        SceneManager::BackAsync().Forget();
}

} // namespace

Task<> ChampionshipLeagueSelectPopup::ShowAsync(ChampionshipLeagueMaster::Row master) {
    SetTitle(Text::Confirm);
    _confirmText->SetText(Format(Text::ConfirmSelectLeague, master->Name));
    AddSE(_leagueSummaryButton->OnClick()).Subscribe([championship = master->Championship()] {
        ShowLeagueSummaryPopupAsync(*championship).Forget();
    });
    co_await AddCloseButtonAsync();
    const auto ok = co_await AddCloseButtonAsync(Text::Decide, true);
    ok->Button().OnClick().Subscribe([id = master->Id] { SelectLeagueAsync(id).Forget(); });
    co_await ShowAsync();
    co_await WaitHideAsync();
}

} // namespace Zav
