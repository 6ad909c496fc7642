/*
 * Runs the club screen for both the player's own club and a visited one. The load functions wrap a
 * Context in an initializer; InitializeAsync then fetches the club of its owner, activates one of
 * the two views, sets up the navigation and hands over to the part for that kind of club. The room
 * itself belongs to a background module shared with other screens, so it is furnished at the end
 * of loading, and transitions that would show it changing are covered. Which view is active later
 * tells the two kinds apart.
 */
#include "client/scenes/club/ClubPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/player/AutoTraining.h"
#include "client/data/player/FavoriteCardHelper.h"
#include "client/data/player/Player.h"
#include "client/data/tutorial/FirstTutorial.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/cards/autotraining/AutoTrainingPresentationLogic.h"
#include "client/scenes/club/MyClubView.h"
#include "client/scenes/club/OtherClubView.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/title/tutorial/TutorialFlows.h"
#include "client/ui/menu/HomeAndMenuButtons.h"
#include "client/ui/modules/BackButtonModule.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "client/ui/modules/FooterMenuModule.h"
#include "client/ui/modules/MenuButtonModule.h"
#include "client/ui/modules/StatusHeaderModule.h"
#include "client/ui/modules/TitleHeaderModule.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/JukeboxMaster.h"
#include "shared/services/IDJBoothService.h"
#include "shared/services/IJukeboxService.h"

namespace Zav {
namespace {

int64_t GetOwnId() { return Player::Data()->Profile->Id; }

SceneManager::Initializer<ClubPresenter> WithContext(int64_t ownerId, bool isSharedSetList = false) {
    // Created once and captured by the initializer, so that running the same initializer again
    // gives the screen the same Context, with whatever state was kept in it.
    const auto context = std::make_shared<ClubPresenter::Context>(ownerId);
    context->IsSharedSetList = isSharedSetList;
    return [context](ClubPresenter& screen) { return screen.InitializeAsync(context); };
}

} // namespace

// For example, 0 from a menu link becomes the player's own id, so the rest of the screen can
// compare owners without a special case. The player data must be loaded by then.
ClubPresenter::Context::Context(int64_t ownerId) : OwnerId(ownerId < 1 ? GetOwnId() : ownerId) {}

Task<> ClubPresenter::LoadAsync(int64_t ownerId, bool isSharedSetList) {
    return SceneManager::LoadSceneAsync<ClubPresenter>(WithContext(ownerId, isSharedSetList));
}

Task<> ClubPresenter::BackToAsync() { return SceneManager::BackToAsync<ClubPresenter>(WithContext(0)); }

LiveWayBack ClubPresenter::WayBack() {
    return {&ClassOf<ClubPresenter>(), DefinedGameTextType::ToClub, ClubPresenter::BackToAsync};
}

std::vector<Zarodor::Scene::ModuleField> ClubPresenter::GetModuleFields() {
    return {_backButtonModule, _titleHeaderModule, _statusHeaderModule, _menuButtonModule, _footerMenuModule};
}

// Reads the state that InitializeAsync gives the view, so the answer holds only after that point.
bool ClubPresenter::IsMineClub() const { return _myClubView->gameObject().IsActive(); }

bool ClubPresenter::IsCoveredFrom(const Zarodor::Scene::IModule* left, bool isMineClub) {
    const auto* club = dynamic_cast<const ClubPresenter*>(left);
    // The own club is covered only when coming from a visited one. A visited club is covered when
    // coming from any club, including another visited one, or from the home screen.
    return isMineClub ? club && !club->IsMineClub() : club || dynamic_cast<const HomePresenter*>(left);
}

// ---- loading

Task<> ClubPresenter::InitializeAsync(std::shared_ptr<Context> context) {
    const bool isMineClub = context->OwnerId == GetOwnId();
    _data = std::make_shared<UserClubResponse>(
        co_await ApiClient::Create<IDJBoothService>().GetUserClubAsync(context->OwnerId));
    _myClubView->gameObject().SetActive(isMineClub);
    _otherClubView->gameObject().SetActive(!isMineClub);
    // Fetched before the parts below, because the click handlers use it and the own club's view
    // receives it.
    _background = co_await ClubBackgroundModule::GetInstanceAsync();

    RenderNavigationUI(FavoriteCardHelper::GetUiNavigationCardOrDefault().get());
    AddSE(_hideUIButton->OnClick()).Subscribe([this] { _background->CheckClubAsync(nullptr).Forget(); });
    AddSE(_liveViewButton->OnClick()).Subscribe([this] {
        _background->CheckClubAsync(_clubCamera->transform()).Forget();
    });
    _campaignButtonBase->Create(CampaignButtonDisplayLocation::Club);
    _titleHeaderModule->UpdateData(isMineClub ? DefinedGameTextType::Club : DefinedGameTextType::ClubVisit,
                                   Format(DefinedGameTextType::ClubOf, _data->Profile->Nickname));
    _footerMenuModule->UpdateDataAsync(/*hideLiveButton*/ !isMineClub).Forget();
    co_await (isMineClub ? InitializeOwnAsync(context) : InitializeOtherAsync(context));

    // Last, because the room is shared with the previous screen, which stays open if this one fails to load.
    if (const auto left = SceneManager::CurrentScene(); IsCoveredFrom(left.Get(), isMineClub))
        co_await TransitAsync(true);
    co_await FurnishAsync();
}

Task<> ClubPresenter::FurnishAsync() {
    const bool isMineClub = IsMineClub();
    // In a visited club every item shows its effect; in the player's own only the items that
    // always animate do.
    const auto showsEffect = [isMineClub](const ClubItemObject& item) { return !isMineClub || item.IsAlwaysAnimate; };
    if (isMineClub) // not from `_data`, because the player may have chosen another layout since
        co_await _background->SetAsync({}, nullptr, Card::SDPose::Normal, showsEffect);
    else
        co_await _background->SetAsync(_data->MainDeck->GetClothCardIds({}), std::make_shared<Club>(_data->Club),
                                       Card::SDPose::Normal, showsEffect);
    _background->ToggleEffectAll(showsEffect);
}

Task<> ClubPresenter::InitializeOwnAsync(std::shared_ptr<Context> context) {
    _myClubView->Initialize(_background, _data, context,
                            [] { AutoTrainingPresentationLogic::OnInputAutoTraining().Forget(); });
    // Subscribed before the logic is initialized below, so that a status published during that
    // step already reaches the balloon. AddTo ends the subscription with the screen.
    AutoTrainingRepository::OnAutoTrainingStatusChanged()
        .Subscribe([this](const AutoTrainingStatusPtr& status) {
            // A null status means there is no training to report, and is shown as a default model.
            const AutoTrainingStatusModel model = status ? *status : AutoTrainingStatusModel();
            _myClubView->SetBalloonAutoTrainingStatus(model.IsAutoTrainingCompleted(), model.IsAutoTrainingRunning(),
                                                      model.TrainingCompleteDateTime);
        })
        .AddTo(*this);
    co_await AutoTrainingPresentationLogic::InitializeAsync();
    // Moves the tutorial on only from this exact phase, so later visits to the club leave it
    // unchanged.
    if (Player::Data()->TutorialPhase == TutorialPhase::FinishBeginning)
        co_await TutorialManager::UpdateServerPhaseAsync(TutorialPhase::StartClub);
}

Task<> ClubPresenter::InitializeOtherAsync(std::shared_ptr<Context> context) {
    _otherClubView->Initialize(_data, context->IsSharedSetList);
    const int trackId =
        co_await ApiClient::Create<IJukeboxService>().GetJukeboxIdAsync(JukeboxPlaceType::Club, context->OwnerId);
    // An id without a master row leaves the music path as it is, so the screen's usual club music
    // remains.
    if (const auto track = JukeboxMaster::GetOrDefault(trackId))
        _overrideBGMFilePath = track->MusicFilePath();
    // Leaving a visited club goes through LeaveAsync, which covers the room before the back action
    // runs. The button belongs to a separate module, hence the subscription is tied to this
    // screen.
    AddSE(_backButtonModule->OnClickInScene(), OutgameSE::PrevButton)
        .Subscribe([this] { LeaveAsync().Forget(); })
        .AddTo(*this);
}

Task<> ClubPresenter::LeaveAsync() {
    // Held until this coroutine ends, so no second tap can start another transition while the
    // screen is being left.
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    co_await TransitAsync(true);
    BackButtonModule::CheckAndBack();
    // Whether the back action led anywhere is known only when no scene is loading any more. The
    // screen may be gone by then, so IsAlive is checked first; if it is still the current one, the
    // cover is taken away again.
    co_await While([] { return SceneManager::IsLoading(); });
    if (IsAlive() && SceneManager::CurrentScene().Get() == this) // so this screen stays open
        co_await TransitAsync(false);
}

// ---- after the opening

Task<> ClubPresenter::FinishOpenAsync() {
    if (IsInFirstTutorial()) {
        // Played before the base class finishes the opening, so the story and the navigator come
        // ahead of whatever the base does there.
        co_await TutorialFlows::PlayAdvVersion1Async(TutorialAdvSubId::Default, false);
        _myClubView->ShowTutorialNavigator();
    }
    co_await TransitionFadeModuleBase::FinishOpenAsync();
    if (Player::Data()->TutorialPhase != TutorialPhase::FinishSetlist)
        co_return;
    // The phase is cleared first, so that the header, menu and footer refresh below with the
    // tutorial already over. They are awaited one after another.
    co_await TutorialManager::UpdateServerPhaseAsync(TutorialPhase::None);
    co_await _statusHeaderModule->OnChangeSceneAsync();
    co_await _menuButtonModule->OnChangeSceneAsync();
    co_await _footerMenuModule->OnChangeSceneAsync();
}

void ClubPresenter::RenderNavigationUI(const Card* card) {
    _backButtonModule->RenderNavigationUI(card);
    _statusHeaderModule->RenderNavigationUI(card);
    _menuButtonModule->RenderNavigationUI(card);
    _footerMenuModule->RenderNavigationUI(card);
    _navigationUiData.SetSpriteAsync(card).Forget();
}

class ClubDebugStarter : public ZavDebugStarter<ClubPresenter> {
  protected:
    Task<> InitializeAsync(ClubPresenter& screen) override {
        // Kept after the first call, so that each later start gets the same Context instead of a
        // fresh one.
        if (!_initializer)
            _initializer = WithContext(0);
        return _initializer(screen);
    }

  private:
    SceneManager::Initializer<ClubPresenter> _initializer; ///< recreates the screen with its `Context`
};

} // namespace Zav

COMPONENT(Zav::ClubPresenter)
COMPONENT(Zav::ClubDebugStarter)

DEEP_LINK_TARGET(Club, [](const Zav::DeepLinkData& link) { return Zav::ClubPresenter::LoadAsync(link.Id, true); })
HREF_TARGET(Scene, "Club", [](const Zav::HrefValue&) { return Zav::ClubPresenter::LoadAsync(); })
