#include "client/scenes/club/djbooth/DJBoothMedleyEditPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/player/Player.h"
#include "client/data/tutorial/FirstTutorial.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/club/ClubPresenter.h"
#include "client/scenes/medley/MedleyMusicSelectWindowView.h"
#include "client/scenes/musicselect/MusicSelectModule.h"
#include "shared/services/IDJBoothService.h"

COMPONENT(Zav::DJBoothMedleyEditPresenter)

namespace Zav {

std::vector<Zarodor::Scene::ModuleField> DJBoothMedleyEditPresenter::GetModuleFields() {
    using namespace Zarodor::Scene; // not MODULES, which would need the module's class in the header
    return JoinModuleFields({ForceUnload(_musicSelectModule)}, StandardSceneBase::GetModuleFields());
}

Task<> DJBoothMedleyEditPresenter::InitializeAsync(int setlistId) {
    const UserClubResponse club =
        co_await ApiClient::Create<IDJBoothService>().GetUserClubAsync(Player::Data()->Profile->Id);
    const auto medley = std::ranges::find(club.Medleys, setlistId, &DJBoothMedley::SetlistId);
    if (medley == club.Medleys.end())
        throw Error("the club has no set list " + std::to_string(setlistId));
    _titleHeaderModule->UpdateData(DefinedGameTextType::Club, DefinedGameTextType::MusicSelect);
    _musicSelectWindow->Initialize(std::make_shared<std::vector<MusicMaster::Row>>(medley->GetMusics()),
                                   _musicSelectModule);
    _musicSelectWindow->SetAlwaysInteractableDecideButton(!medley->IsActive && !IsInFirstTutorial());
    _musicSelectModule->OnOpeningFilter()
        .Subscribe([this](bool isOpening) { _musicSelectWindow->SetFilterOpening(isOpening); })
        .AddTo(*this);
    _musicSelectWindow->OnDecide()
        .Subscribe([this, setlistId](const std::vector<int>& musicIds) { DecideAsync(setlistId, musicIds).Forget(); })
        .AddTo(*this);
    co_await _musicSelectModule->InitializeAsync(_musicSelectWindow);
}

Task<> DJBoothMedleyEditPresenter::FinishOpenAsync() {
    if (IsInFirstTutorial())
        _tutorialNavigator =
            TutorialNavigator::Show(nullptr, ToText(DefinedGameTextType::PleaseChooseMedleyMusic), 10, true, "");
    return StandardSceneBase::FinishOpenAsync();
}

Task<> DJBoothMedleyEditPresenter::DecideAsync(int setlistId, std::vector<int> musicIds) {
    co_await ApiClient::Create<IDJBoothService>().SetMedleyMusicAsync(setlistId, musicIds);
    TutorialManager::UpdatePhase(TutorialPhase::FinishSetlist);
    if (_tutorialNavigator)
        _tutorialNavigator->gameObject().Destroy();
    ClubPresenter::BackToAsync().Forget();
}

} // namespace Zav
