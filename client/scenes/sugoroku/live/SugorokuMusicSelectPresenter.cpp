#include "client/scenes/sugoroku/live/SugorokuMusicSelectPresenter.h"

#include "client/app/popups/Popup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/music/MusicSelectSaveData.h"
#include "client/data/options/AssistOption.h"
#include "client/scenes/musicselect/MusicDetailWindowView.h"
#include "client/scenes/musicselect/MusicSelectModule.h"
#include "client/scenes/sugoroku/board/SugorokuMapViewPresenter.h"
#include "client/scenes/sugoroku/live/SugorokuDeckSelectPresenter.h"

COMPONENT(Zav::SugorokuMusicSelectPresenter)

namespace Zav {

using Text = DefinedGameTextType;

Task<> SugorokuMusicSelectPresenter::LoadAsync(SugorokuLive live, Map map) {
    return OpenScreenAsync<SugorokuMusicSelectPresenter>(live, map, std::make_shared<int>());
}

Task<> SugorokuMusicSelectPresenter::InitializeAsync(SugorokuLive live, Map map, std::shared_ptr<int> chosenChartId) {
    const auto type = map->EffectiveBlockType();
    const bool isVersus = SugorokuHelper::IsVSLive(type);
    _titleHeaderModule->UpdateData(
        Text::Sugoroku, Format(Text::SugorokuLiveMusicSelect, SugorokuBlockInfoMaster::Get(type)->BlockName));
    _backButtonModule->SetInteractable(isVersus);
    if (!isVersus) // only the end of the song is played
        _detailWindow->SetMovieModeButtonActive(false);
    _detailWindow->IsForceTemporarilyOwn = true; // it was the player's when the block offered it
    for (const auto& decisions : {_detailWindow->OnDecide(), _detailWindow->OnClickTimeLimitedDecideButton()})
        decisions.Subscribe([=, this](const std::shared_ptr<ChartModel>& chart) { Decide(chart, live, *map); });
    const auto difficulty = std::min(MusicSelectSaveData::Load().GetDifficulty(false), ChartDifficulty::Expert);
    co_await _musicSelectModule->InitializeAsFilteredAsync(_detailWindow, {live.MusicId}, difficulty, chosenChartId);
    co_await StandardSceneBase::InitializeAsync();
}

void SugorokuMusicSelectPresenter::Decide(const std::shared_ptr<ChartModel>& chart, const SugorokuLive& live,
                                          const SugorokuMapLayoutModel& map) {
    if (!chart->IsUnlockedChart()) // tickets are spent in the usual song selection
        return Popup().ShowOkPopupAsync(chart->ChartUnlockConditionText()).Forget();
    _musicSelectModule->StopScroll();
    const bool isVersus = SugorokuHelper::IsVSLive(map.EffectiveBlockType());
    const auto start = std::make_shared<LiveStartInfo>();
    start->Charts = {chart};
    start->SugorokuInfo =
        std::make_shared<LiveStartSugorokuInfo>(map.Cards, isVersus, map.MapMaster, map.CurrentBlock().Block(), live,
                                                isVersus ? std::optional(live.EnemyId) : std::nullopt);
    start->WayBack = {&ClassOf<SugorokuMapViewPresenter>()};
    start->IsSimpleMode = AssistOption::Current().IsSimpleMode;
    OpenScreenAsync<SugorokuDeckSelectPresenter>(start).Forget();
}

} // namespace Zav
