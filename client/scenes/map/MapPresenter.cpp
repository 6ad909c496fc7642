/*
 * Runs the town screen: it builds the normal map or the area map, swaps them behind a cover, and
 * plays the conversation of a pushed character. The current map id lives in the shared MapModel,
 * so a choice on the area map changes the model first and the map is then built from it. Opening
 * the screen builds first and connects the controls last. Around a conversation, unit levels are
 * copied beforehand and compared afterwards to show the gains. The context remembers an opened
 * birthday hall, and FinishOpenAsync reads it to offer the choice of halls again.
 */
#include "client/scenes/map/MapPresenter.h"

#include "client/app/ZavDebugStarter.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/map/MapModel.h"
#include "client/data/map/MapSaveData.h"
#include "client/data/player/FavoriteCardHelper.h"
#include "client/data/player/Player.h"
#include "client/live/results/exp/RankupPopup.h"
#include "client/scenes/map/MapPanels.h"
#include "client/scenes/map/MapViews.h"
#include "client/scenes/map/birthday/BirthdayHallHelper.h"
#include "client/scenes/map/birthday/BirthdayHallPresenter.h"
#include "client/scenes/story/AdvPlayer.h"
#include "client/ui/characters/CharacterUnitsPopup.h"
#include "client/ui/effects/CanvasHider.h"
#include "client/ui/menu/HomeAndMenuButtons.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/skeletal/SpineInitializer.h"
#include "shared/masters/UnitMaster.h"

namespace Zav {

class MapDebugStarter : public ZavDebugStarter<MapPresenter> {
  protected:
    Task<> InitializeAsync(MapPresenter& screen) override { return screen.InitializeAsync(_context); }

  private:
    std::shared_ptr<MapPresenter::Context> _context = std::make_shared<MapPresenter::Context>();
};

} // namespace Zav

COMPONENT(Zav::MapPresenter)
COMPONENT(Zav::MapDebugStarter)

// "scene:Map", or "scene:Map,2" for a certain map.
HREF_TARGET(Scene, "Map", [](const Zav::HrefValue& value) {
    // Updates the model first, which would otherwise discard the new map id.
    if (Zav::MapModel::Instance().NeedsUpdateMap())
        Zav::MapModel::DeleteInstance();
    // Plain "scene:Map" has no number here and keeps the model's map. The hall's id is left out
    // because it is never stored as the current map: in OnPushSymbol too, it only opens the popup.
    if (const auto mapId = value.Number(1); mapId && *mapId != Zav::MapModel::BirthdayHallMapId)
        Zav::MapModel::Instance().ChangeMapId(*mapId);
    // From one place of the town to another, the way back stays the same.
    const bool isInTown = dynamic_cast<Zav::MapPresenter*>(Zav::SceneManager::CurrentScene().Get());
    return isInTown ? Zav::SceneManager::BackToAsync<Zav::MapPresenter>() : Zav::MapPresenter::LoadAsync();
})

namespace Zav {

using Zarodor::Input::InputBlockController;

namespace {

constexpr const char* Category = "Area Map";
// Given to the area map as its own map id. The model's current id is passed separately and only
// selects the symbol to highlight.
constexpr int AreaMapId = 100;
constexpr Vector2 MapCenterPosition{2048, 1328};
// MoveTo and ZoomTo get the same delay and duration, so the view travels and zooms as one
// movement.
constexpr float ZoomUpDelaySeconds = 1, ZoomUpDurationSeconds = 0.7f;
constexpr float ZoomUpRate = 0.5f, ZoomUpMonitorRate = 0.9f;
constexpr float CharacterFadeSeconds = 0.3f;

// Empty when the model's id has no row in the table. Without a row, the area map is all that can
// be shown.
MapMaster::Row GetCurrentMap() { return MapMaster::GetOrDefault(MapModel::Instance().CurrentMapId); }

/// Records the town's current movies as played. Returns whether any of them was new.
bool MarkMoviesAsPlayed() {
    // Goes through the whole object table, not just the current map, so one call uses up the news
    // of every valid movie. That is also why the loop does not stop at the first new one.
    auto played = MapMovieSaveData::Load();
    bool hasNew = false;
    for (const auto& row : MapObjectMaster::GetList())
        if (IsValidTerm(*row) && row->FileName.ends_with(".usm") && !played.IsPlayedMovie(row->FileName)) {
            played.SetPlayedMovie(row->FileName);
            hasNew = true;
        }
    return hasNew;
}

/// The player's name and level appear in the corner, in place of the title and the back button.
Task<ExpDiffModel> ShowPlayerExperienceAsync(Ptr<StatusHeaderModule> header, std::vector<Ptr<CanvasGroup>> corner) {
    CanvasHider::Toggle(corner, false);
    // Runs on every way out, even if the gauge update throws, so the title and back button cannot
    // stay hidden.
    const Disposing showCorner = Disposable([corner] { CanvasHider::Toggle(corner, true); });
    co_return co_await header->UpdateExpGaugeAsync();
}

// Compares Exp rather than levels, so a gain without a level-up counts too: 100 before and 130 now
// is listed, 100 and 100 is not. The loop follows the old levels, so a unit that joined in between
// is not listed.
std::vector<UnitExpDiff> GetChangedUnits(const OrderedMap<int, Level>& levelsBefore) {
    std::vector<UnitExpDiff> changed;
    const auto& levels = Player::Data()->UnitLevels;
    for (const auto& [unitId, before] : levelsBefore)
        if (levels.contains(unitId) && levels.at(unitId).Exp != before.Exp)
            changed.emplace_back(unitId, ExpDiffModel(before, levels.at(unitId), UnitExpMaster::LevelToExp));
    return changed;
}

} // namespace

Task<> MapPresenter::LoadAsync() { return OpenScreenAsync<MapPresenter>(std::make_shared<Context>()); }

Task<> MapPresenter::InitializeAsync(std::shared_ptr<Context> context) {
    // Has to come before the first look at the current map, or the screen would be built from
    // outdated data.
    if (MapModel::Instance().NeedsUpdateMap())
        MapModel::DeleteInstance();
    _context = std::move(context);
    _footerMenuModule->UpdateDataAsync().Forget();
    RenderNavigationUI(FavoriteCardHelper::GetUiNavigationCardOrDefault().get());
    _campaignButtonBase->Create(CampaignButtonDisplayLocation::Story);

    // The screen is still transparent, so the build needs no cover.
    if (GetCurrentMap())
        co_await BuildNormalMapAsync();
    else
        _titleHeaderModule->UpdateData(Category);
    // With a valid map and no hall, only the normal map is built. Without a valid map, only the
    // area map is. On the way back from a hall both are, and the area map must be second, because
    // building the normal map closes it.
    if (!GetCurrentMap() || _context->BirthdayHallCharacterId > 0)
        co_await BuildAreaMapAsync();
    BindControls(); // last, because after a failed load the shared back button must still belong to the previous screen
}

void MapPresenter::BindControls() {
    AddSE(_areaMapButton->OnClick()).Subscribe([this] { ShowAreaMapAsync().Forget(); });
    _normalMap->OnPush()
        .Subscribe([this](const std::shared_ptr<MapCharacterData>& character) {
            SoundPlayer::SE().Play(OutgameSE::OK);
            InvokePushCharacterAsync(character).Forget();
        })
        .AddTo(*this);
    _areaMap->OnPush()
        .Subscribe([this](const std::shared_ptr<AreaMapSymbolData>& symbol) { OnPushSymbol(symbol->MapId); })
        .AddTo(*this);
    // The button has two meanings. With the area map open and a valid map behind it, it returns to
    // that map; otherwise it leaves the screen, since there is nothing to return to.
    AddSE(_backButtonModule->OnClickInScene(), OutgameSE::Cancel)
        .Subscribe([this] {
            if (_areaMap->gameObject().IsActive() && GetCurrentMap())
                ReturnToMapAsync().Forget();
            else
                BackButtonModule::CheckAndBack();
        })
        .AddTo(*this);
    AddSE(_hideUIButton->OnClick()).Subscribe([this] { CanvasHider::HideAsync(GetInterface()).Forget(); });
}

std::vector<Ptr<CanvasGroup>> MapPresenter::GetInterface() const {
    return {_uiCanvasGroup,
            _backButtonModule->GetComponent<CanvasGroup>(),
            _titleHeaderModule->GetComponent<CanvasGroup>(),
            _statusHeaderModule->GetComponent<CanvasGroup>(),
            _menuButtonModule->GetComponent<CanvasGroup>(),
            _footerMenuModule->GetComponent<CanvasGroup>()};
}

Task<> MapPresenter::FinishOpenAsync() {
    co_await FadeModuleBase::FinishOpenAsync();
    // The context is null if InitializeAsync was not given one. The popup is not awaited, so the
    // end of the opening does not depend on it.
    if (_context && _context->BirthdayHallCharacterId > 0)
        ShowBirthdayHallSelectPopupAsync().Forget();
}

void MapPresenter::DisableHeaders() {
    _statusHeaderModule->DisableButtons();
    _menuButtonModule->Disable();
}

// ---- changing maps

void MapPresenter::OnPushSymbol(int mapId) {
    MapModel& model = MapModel::Instance();
    // Chosen before the model changes. After ChangeMapId both ids would be equal, and the Cancel
    // sound would play for a new map as well.
    SoundPlayer::SE().Play(mapId == model.CurrentMapId ? OutgameSE::Cancel : OutgameSE::Area);
    // Leaves before ChangeMapId, so the area map stays open behind the popup and the current map
    // is kept.
    if (mapId == MapModel::BirthdayHallMapId)
        return ShowBirthdayHallSelectPopupAsync().Forget();
    if (mapId != model.CurrentMapId)
        model.ChangeMapId(mapId);
    ReturnToMapAsync().Forget();
}

// With map 2 built, choosing 2 just closes the area map without a cover. Choosing 3 no longer
// matches what is showing, so the map is built behind the cover.
Task<> MapPresenter::ReturnToMapAsync() {
    return _normalMap->IsShowing(MapModel::Instance().CurrentMapId) ? CloseAreaMapAsync() : ShowAsync();
}

Task<> MapPresenter::ShowAsync() {
    return BehindCoverAsync([this] { return BuildNormalMapAsync(); });
}

Task<> MapPresenter::ShowAreaMapAsync() {
    return BehindCoverAsync([this] { return BuildAreaMapAsync(); });
}

// The step is taken by value, so it lives in the coroutine's frame after ShowAsync or
// ShowAreaMapAsync has returned.
Task<> MapPresenter::BehindCoverAsync(std::function<Task<>()> step) {
    // Taken before the cover appears, so that no push can start a second build meanwhile. Locals
    // are destroyed in reverse order: the cover starts to hide first, then input is released, also
    // when the step throws.
    const auto block = InputBlockController::BlockWithUsing();
    co_await _loadingScreen->ShowAsync();
    // Holds its own pointer and tests it, because the screen may be destroyed while the step is
    // running.
    const Disposing uncover = Disposable([cover = _loadingScreen] {
        if (cover)
            cover->HideAsync().Forget();
    });
    co_await step();
}

Task<> MapPresenter::BuildNormalMapAsync() {
    const MapModel& model = MapModel::Instance();
    const auto map = MapMaster::Get(model.CurrentMapId);
    // BuildAreaMapAsync switches this object off, so it has to be active again before it is built.
    _normalMap->gameObject().SetActive(true);
    _normalMap->ResetZoom();
    Zarodor::Spine::SpineInitializer::ClearModelDataCache();
    try {
        co_await _normalMap->ShowAsync(model.GetAllCharacterData(), model.GetObjectData(), map->Id);
    } catch (const OperationCanceled&) {
        // A cancelled build says nothing against the map itself, so the model and its chosen id
        // are kept.
        throw;
    } catch (const Error&) {
        MapModel::DeleteInstance(); // otherwise every later visit would start with the map that cannot be built
        throw;
    }

    // Reached only after a successful build. If it fails, the title, the music and the open area
    // map stay as they were.
    _titleHeaderModule->UpdateData(Category, map->Name);
    SoundPlayer::CurrentJukeboxPlace = JukeboxPlaceType::None;
    SoundPlayer::BGM().Play(SoundPlayer::BGMPrefix + map->BGM, 0, 0, 0);
    StartOpeningMove();
    UpdateNewCountBalloon();
    // Both map objects are switched before this call returns; only the button's fade is left
    // running.
    CloseAreaMapAsync().Forget();
}

/// Moves the view to the movie screen if it has a new movie, or else to the characters.
void MapPresenter::StartOpeningMove() {
    const MapModel& model = MapModel::Instance();
    const auto screen = MapObjectSpotMaster::FirstOrDefault(
        [&](auto& spot) { return spot->MapId == model.CurrentMapId && spot->ObjectType == MapObjectType::Movie; });
    // The order of the two conditions matters: movies are marked as played only on a map with a
    // movie screen. Elsewhere they stay new until the player visits such a map.
    const bool showsMovie = screen && MarkMoviesAsPlayed();
    // Nothing to zoom in on, so the view goes to the centre without a delay or a zoom.
    if (!showsMovie && model.GetNormalCharacterData().empty())
        return _normalMap->MoveTo(MapCenterPosition);
    // After one second, the view takes 0.7 seconds to reach the movie screen at rate 0.9, or the
    // model's start point at rate 0.5.
    _normalMap->MoveTo(showsMovie ? screen->Position() : model.StartAxis, ZoomUpDurationSeconds, ZoomUpDelaySeconds);
    _normalMap->ZoomTo(showsMovie ? ZoomUpMonitorRate : ZoomUpRate, ZoomUpDurationSeconds, ZoomUpDelaySeconds);
}

Task<> MapPresenter::BuildAreaMapAsync() {
    const MapModel& model = MapModel::Instance();
    _areaMap->gameObject().SetActive(true);
    try {
        co_await _areaMap->ShowAsync(model.GetSymbolData(), {}, AreaMapId, model.CurrentMapId);
    } catch (...) {
        // The pointer is tested because the screen may be gone after the wait. A partly built area
        // map must not stay in front of the normal map, which is still active at this point.
        if (_areaMap)
            _areaMap->gameObject().SetActive(false);
        throw;
    }
    _areaMap->ResetZoom();
    _areaMap->MoveTo(MapCenterPosition);
    _normalMap->gameObject().SetActive(false); // hidden by the area map, so its characters and movies need no updates
    SetActiveAreaMapButtonAsync(false).Forget();
}

Task<> MapPresenter::CloseAreaMapAsync() {
    _normalMap->gameObject().SetActive(true);
    _areaMap->gameObject().SetActive(false);
    return SetActiveAreaMapButtonAsync(true);
}

Task<> MapPresenter::SetActiveAreaMapButtonAsync(bool isActive) {
    GameObject& button = _areaMapButton->gameObject();
    // Active even when it is about to disappear, so that the fade can be seen. The final state is
    // set when the fade completes.
    button.SetActive(true);
    // Changes at once instead of after the fade, so a button that is fading out can no longer be
    // pushed.
    _areaButtonCanvasGroup->SetBlocksHits(isActive);
    // Two quick changes must not leave two fades on one button, where the older one could finish
    // last and set the wrong state.
    _areaButtonFade.Stop();
    _areaButtonFade = FadeTo(*_areaButtonCanvasGroup, isActive ? 1 : 0, FadeTime).OnComplete([&button, isActive] {
        button.SetActive(isActive);
    });
    return _areaButtonFade.Wait();
}

void MapPresenter::UpdateNewCountBalloon() {
    // Reads the model as it is now, so this must be called after each change of what has been
    // read.
    _newCountBalloon->SetActive(MapModel::Instance().HasNew());
    _newCountText->SetText(std::to_string(MapModel::Instance().NewCount()));
}

// ---- conversations

Task<> MapPresenter::InvokePushCharacterAsync(std::shared_ptr<MapCharacterData> character) {
    // The first push gets the old value false and goes on; a second one during the conversation
    // gets true and ends here. The character is tested first, because setting the flag and then
    // leaving would block all later conversations: nothing resets it before the next line.
    if (!character->IsNormalCharacter() || std::exchange(_isTalking, true))
        co_return;
    const Disposing finish = Disposable([this] { _isTalking = false; });
    // Lasts for the whole coroutine, so links stay suspended during the gains and rank-up popups
    // too.
    const Disposing links = DeepLinkManager::Suspend();
    // A copy, not a reference, because the conversation changes the player's data and the gains
    // are measured against the state before it.
    const auto unitLevels = Player::Data()->UnitLevels;
    const int episodeId = character->Event->Id;

    try {
        // The conversation is played in front of the map. The headers are shared, so they are restored in any case.
        const auto controls = GetInterface();
        CanvasHider::Toggle(controls, false);
        // Ends with the try block, so the headers are back before the experience gauge in them is
        // shown.
        const Disposing showControls = Disposable([controls] { CanvasHider::Toggle(controls, true); });
        co_await FadeCharactersAsync(false);
        co_await AdvPlayer::PlayImmediatelyAsync(Player::GetOrCreateEpisode(EpisodeCategory::Map, episodeId));
    } catch (...) {
        if (IsAlive())
            FadeCharactersAsync(true).Forget();
        throw;
    }
    if (!IsAlive() || SceneManager::IsLoading()) // if the server refuses the report, home is loaded
        co_return;

    // The spot counts as read only if the episode does. The badges and the balloon are refreshed
    // afterwards because they depend on this.
    if (Player::IsEpisodeRead(EpisodeCategory::Map, episodeId))
        MapModel::Instance().SetReadInSpot(character->SpotId);
    _normalMap->UpdateNewBadge();
    _areaMap->UpdateNewBadge();
    UpdateNewCountBalloon();
    co_await FadeCharactersAsync(true);
    co_await ShowExperienceAsync(unitLevels, character->SpotId);
}

Task<> MapPresenter::FadeCharactersAsync(bool isShown) {
    const auto block = InputBlockController::BlockWithUsing();
    // Zooming stays off from the start of the fade-out to the start of the fade-in, which covers
    // the conversation. Input is blocked only during each fade.
    _normalMap->SetActiveZoom(isShown);
    co_await _normalMap->FadeCharactersAsync(isShown ? 0 : 1, isShown ? 1 : 0, CharacterFadeSeconds);
}

Task<> MapPresenter::ShowExperienceAsync(OrderedMap<int, Level> unitLevelsBefore, int spotId) {
    const auto units = GetChangedUnits(unitLevelsBefore);
    if (!units.empty()) {
        _normalMap->PlayEffectInSpot(spotId);
        SoundPlayer::SE().Play(OutgameSE::HomeEXPAppear);
        // Not awaited, so the units' gauges run alongside the player's.
        _expGaugeView->ShowAsync(units).Forget();
    }

    // Not const, because it is released by hand: the popups below need the player's input.
    auto block = InputBlockController::BlockWithUsing();
    const ExpDiffModel player =
        co_await ShowPlayerExperienceAsync(_statusHeaderModule, {_titleHeaderModule->GetComponent<CanvasGroup>(),
                                                                 _backButtonModule->GetComponent<CanvasGroup>()});
    block.Dispose();
    if (player.GetExp() > 0)
        SoundPlayer::SE().Play(OutgameSE::HomeEXPGet);
    if (player.IsLevelUp()) {
        co_await ShowPopupAsync<PlayerRankupPopup>(player);
        co_await MapUnlockByRankUpPopup::ShowAsync(player);
    }
    // Shown one after another. Units that gained Exp without a new level have already appeared in
    // the gauges.
    for (const auto& [unitId, diff] : units)
        if (diff.IsLevelUp())
            co_await ShowPopupAsync<UnitRankupPopup>(unitId, diff.Levels().first, diff.Levels().second);
}

Task<> MapUnlockByRankUpPopup::ShowAsync(const ExpDiffModel& expDiff) {
    const auto lines = GetUnlockedFeatures(expDiff);
    // Shows nothing when no feature was unlocked, so it can be called after any rank-up.
    return lines.empty() ? Done()
                         : Popup(DefinedGameTextType::RankUpUnlockPopupTitle).ShowOkPopupAsync(Join(lines, "\n"));
}

// ---- the birthday hall

Task<> MapPresenter::ShowBirthdayHallSelectPopupAsync() {
    const auto celebrants = BirthdayHallHelper::GetCelebrants();
    if (celebrants.empty())
        co_return;
    const auto popup = co_await FullScreenPopupCreator::CreateAsync<CharacterUnitsPopup>();
    // Both callbacks hold the context instead of the screen, so they stay valid when the screen is
    // replaced by the hall.
    popup->OnClose().Subscribe([context = _context] { context->BirthdayHallCharacterId = 0; });
    const auto enter = [popup, context = _context](const CharacterMaster::Row& character) {
        context->BirthdayHallCharacterId = character->CharacterId();
        popup->HideAsync().Forget();
        CharacterSceneBase::LoadAsync<BirthdayHallPresenter>(std::make_shared<CharacterSceneContext>(character))
            .Forget();
    };
    co_await popup->ShowAsync(celebrants, enter, 0);
}

} // namespace Zav
