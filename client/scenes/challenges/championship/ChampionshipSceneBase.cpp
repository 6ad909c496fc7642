#include "client/scenes/challenges/championship/ChampionshipSceneBase.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/EventRenewal.h"
#include "client/app/sound/ScreenMusic.h"

COMPONENT(Zav::ChampionshipBackgroundModule)

namespace Zav {

void ChampionshipBackgroundModule::Show(Mode mode) {
    for (size_t i = 0; i < _objects.size(); ++i)
        _objects[i]->SetActive(int(i) == int(mode));
}

Task<> ChampionshipSceneBase::InitializeAsync(ChampionshipMaster::Row master) {
    _master = std::move(master);
    return FadeModuleBase::InitializeAsync();
}

Task<> ChampionshipSceneBase::OpenAsync() {
    _backgroundModule->Show(BackgroundMode());
    return FadeModuleBase::OpenAsync();
}

Task<> ChampionshipSceneBase::FinishOpenAsync() {
    _overrideBGMFilePath = GetMusicPath(_master->BGMPath);
    return FadeModuleBase::FinishOpenAsync();
}

void RenewWithChampionship(Component& screen, ChampionshipMaster::Row master) {
    RenewWithPhase(screen, [master] {
        const DateTime now = DateTimeHelper::Now();
        return int(master->StartDate <= now) + int(master->EndDate < now) + int(master->RankFixStartDate <= now) +
               int(master->ResultAnnouncementDate <= now);
    });
}

} // namespace Zav
