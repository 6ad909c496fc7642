#include "client/scenes/challenges/championship/ChampionshipLeagueSelectPresenter.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/challenges/championship/popups/ChampionshipLeagueSelectPopup.h"
#include "client/ui/music/MedleyIconGrid.h"
#include "client/ui/popups/RecordPopups.h"

namespace Zav {

class ChampionshipLeagueSelectDebugStarter : public ZavDebugStarter<ChampionshipLeagueSelectPresenter> {
    Task<> InitializeAsync(ChampionshipLeagueSelectPresenter& screen) override {
        return screen.InitializeAsync(ChampionshipMaster::First());
    }
};

} // namespace Zav

COMPONENT(Zav::ChampionshipLeagueChartsCell)
COMPONENT(Zav::ChampionshipLeagueChartsCellView)
COMPONENT(Zav::LeagueSelectView)
COMPONENT(Zav::ChampionshipLeagueSelectPresenter)
COMPONENT(Zav::ChampionshipLeagueSelectDebugStarter)

namespace Zav {

using Text = DefinedGameTextType;

void ChampionshipLeagueChartsCell::UpdateData(const ChampionshipSetlistMaster::Row& data) {
    const auto musics = data->GetMusics();
    _medleyIconGrid->SetData(musics, false, false);
    _summaryText->SetText(Format(Text::AssignmentSong, ToText(musics.size() < 2 ? Text::Live : Text::Medley)));
}

void LeagueSelectView::SetData(ChampionshipLeagueMaster::Row master) {
    gameObject().SetActive(true);
    BindAsync(TextureCache::Instance().GetOrLoadAsync(master->GetLeagueSelectBannerPath()), *_leagueImage).Forget();
    const auto [frameColor, textColor] = master->GetColor();
    _leagueNameText->SetText(master->Name);
    _leagueNameText->SetColor(textColor);
    _leagueColorImage->SetColor(frameColor);
    _chartsCellView->Initialize();
    _chartsCellView->SetList(ChampionshipSetlistMaster::FindOfLeague(master->Id));
    SetShowPopup<ChampionshipLeagueSelectPopup>(
        AddSE(_leagueSelectButton->OnClick()),
        [master](ChampionshipLeagueSelectPopup& popup) { return popup.ShowAsync(master); });
}

Task<> ChampionshipLeagueSelectPresenter::InitializeAsync(ChampionshipMaster::Row master) {
    const auto leagues =
        ChampionshipLeagueMaster::Where([&](auto& league) {
            return league->ChampionshipId == master->Id && league->LeagueType == ChampionshipLeagueType::Normal;
        }).ToList();
    for (size_t i = 0; i < std::min(_views.size(), leagues.size()); ++i)
        _views[i]->SetData(leagues[i]);
    _leagueSelectLimitTermText->SetText(
        ToText(Text::To) + " " +
        DateTimeHelper::ToStringEN(master->EndDate, ToText(Text::ChampionshipLeagueSelectTermFormat)));
    AddSE(_leagueSummaryButton->OnClick()).Subscribe([master] { ShowLeagueSummaryPopupAsync(*master).Forget(); });
    AddSE(_tournamentSummaryButton->OnClick()).Subscribe([master] { ShowSummaryPopupAsync(*master).Forget(); });
    co_await ChampionshipSceneBase::InitializeAsync(master);
    _titleHeaderModule->UpdateData(master->Name, Text::LeagueSelect);
}

} // namespace Zav
