/*
 * Runs the screen for choosing a medley's songs and decides where the choice leads. The window
 * edits the songs, the song list module supplies them, and this class connects the two. After a
 * decision the server is asked whether the songs reveal a hidden one: usually the difficulty
 * screen follows, otherwise a voice line, a message and the hidden song in the single song list.
 */
#include "client/scenes/medley/MedleyMusicSelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/OrGoWithout.h"
#include "client/app/popups/Popup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/music/MusicSelectSaveData.h"
#include "client/scenes/medley/MedleyDifficultySelectPresenter.h"
#include "client/scenes/medley/MedleyMusicSelectWindowView.h"
#include "client/scenes/musicselect/MusicSelectModule.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "framework/Config.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/input/InputBlockController.h"
#include "framework/sound/SingleAcbPlayer.h"
#include "shared/live/LiveConsts.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/services/IMusicService.h"

COMPONENT(Zav::MedleyMusicSelectPresenter)

namespace Zav {
namespace {

/// Plays a voice line of a café employee who recognises the songs.
Task<> PlayDiscoveryVoiceAsync() {
    constexpr const char* Cue = "vo_uichat_002001_811";
    const auto staff = CharacterMaster::CafeStaff();
    if (!staff)
        co_return;
    // Held until the function ends, so input stays blocked through both the download and the voice
    // line.
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    const std::string sheet = staff->VoiceFilePath();
    co_await Zarodor::AssetManagement::RevisionManager::Instance().DownloadAsync(
        Zarodor::Config::Instance().SoundFilePath + "/" + sheet + ".acb");
    Zarodor::Sound::SingleAcbPlayer<> player(sheet, 0);
    // Releases the player on every way out, including an exception during playback.
    const Disposing done(Disposable([&player] { player.Dispose(); }));
    co_await Zarodor::Sound::CriUtility::WaitFinishedAsync(player.Play(Cue));
}

} // namespace

std::vector<Zarodor::Scene::ModuleField> MedleyMusicSelectPresenter::GetModuleFields() {
    using namespace Zarodor::Scene; // not MODULES, which would need the module's class in the header
    // This override replaces the base class's list, so that list has to be joined in again.
    return JoinModuleFields({ForceUnload(_musicSelectModule)}, StandardSceneBase::GetModuleFields());
}

Task<> MedleyMusicSelectPresenter::InitializeAsync(std::shared_ptr<Musics> musics) {
    _titleHeaderModule->UpdateData(DefinedGameTextType::MedleyLive, DefinedGameTextType::MusicSelect);
    _musicSelectWindow->Initialize(std::move(musics), _musicSelectModule);
    _musicSelectWindow->OnDecide()
        .Subscribe([this](const std::vector<int>& musicIds) { DecideAsync(musicIds).Forget(); })
        .AddTo(*this);
    // SetFilterOpening redraws the window from its songs, so the window must be initialized before
    // the module can announce anything.
    _musicSelectModule->OnOpeningFilter()
        .Subscribe([this](bool isOpening) { _musicSelectWindow->SetFilterOpening(isOpening); })
        .AddTo(*this);
    return _musicSelectModule->InitializeAsync(_musicSelectWindow);
}

Task<> MedleyMusicSelectPresenter::LoadEmptyAsync() {
    // Creates one null row for each position, which is how an empty place is represented.
    const auto musics = std::make_shared<Musics>(LiveConsts::MedleyMusicCount);
    return OpenScreenAsync<MedleyMusicSelectPresenter>(musics);
}

Task<> MedleyMusicSelectPresenter::DecideAsync(std::vector<int> musicIds) {
    // A second decision is ignored while the first is still waiting for the server or a popup.
    if (std::exchange(_isDeciding, true))
        co_return;
    // Clears the flag on every exit, also after a failed request. It must come after the check
    // above, or an ignored call would clear the flag of the running one.
    const Disposing end = Disposable([this] { _isDeciding = false; });
    const auto hidden = co_await ApiClient::Create<IMusicService>().GetHiddenMusicAsync(musicIds);
    // No hidden song is the normal case and not an error.
    if (!hidden) {
        const auto live = std::make_shared<LiveStartInfo>();
        live->WayBack = {&ClassOf<MedleyMusicSelectPresenter>()};
        co_return MedleyDifficultySelectPresenter::Load(musicIds, live);
    }
    co_await OrGoWithoutAsync(PlayDiscoveryVoiceAsync(), "the voice for a hidden song");
    co_await Popup(DefinedGameTextType::InputSucceed).ShowOkPopupAsync(hidden->Message);
    // The hidden song opens outside the medley, so the difficulty saved for single songs applies.
    const ChartDifficulty difficulty = MusicSelectSaveData::Load().SingleDifficulty;
    SingleMusicSelectPresenter::LoadSongsAsync({hidden->Id}, difficulty).Forget();
}

} // namespace Zav
