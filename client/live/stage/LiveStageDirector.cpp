/*
 * Puts together the scene around the lanes: it loads the cut-ins, the club and the background side
 * by side, then passes events of the song on to the managers that show them. `InitializeAsync` has
 * to finish before `BeginAsync`, which uses the club it loaded. With club motion switched off, the
 * club is turned into a picture during loading, and its content is remembered so that `End` can
 * bring the real one back. The triggers of the club items are stored here, so they may arrive
 * before or after the object that plays them exists.
 */
#include "client/live/stage/LiveStageDirector.h"

#include "client/app/tutorial/TutorialUtilities.h"
#include "client/data/live/LiveMode.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/live/flow/LiveMainPresenter.h"
#include "client/live/notes/Designs.h"
#include "client/live/play/SoundManager.h"
#include "client/live/score/SkillManager.h"
#include "client/live/stage/audience/AudienceManager.h"
#include "client/live/stage/background/LiveBackgroundManager.h"
#include "client/live/stage/characters/LiveCharacterManager.h"
#include "client/live/stage/cutin/CutinManagerSwitcher.h"
#include "client/live/stage/views/ScoreView.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/ClubItemMaster.h"
#include "shared/masters/UnitMaster.h"
#include "shared/player/Deck.h"

COMPONENT(Zav::LiveStageDirector)

namespace Zav {
namespace {

using namespace Zarodor::Extensions;

std::vector<int> GetClothIds(const ModeDeck::Cards& cards) {
    std::vector<int> ids;
    for (const auto& card : cards)
        ids.push_back(card->Master()->GetClothCardId(Player::Data()->CharacterClothes));
    return ids;
}

/// New players have not set up their club yet, so the tutorial uses default items.
OrderedMap<int, std::shared_ptr<ClubItem>> GetTutorialClubItems() {
    constexpr int FirstGroup = 1;
    const UserResponse& player = *Player::Data();
    // Without a default club for the surveyed unit, or with an empty one, the first group of the
    // player's own items fills the spots. When two of these items share a spot, the later one
    // wins.
    Club club = TutorialUtilities::GetDefaultClubByUnitId(player.UnitSurveyResultId).value_or(Club());
    if (club.Items.empty())
        for (const auto& [id, item] : player.Inventory.ClubItems)
            if (item->Master()->GroupId == FirstGroup)
                club.Items[item->Master()->SpotId] = item;
    return club.Items;
}

/// Brings the band and its items back. The image covers them until all are there, which may be behind the next screen.
Task<> UnfreezeAsync(Ptr<ClubBackgroundModule> club, std::shared_ptr<const Club> content) {
    club->SetActiveCharacters(true);
    std::vector<Task<>> items;
    for (const auto& [spot, item] : content->Items)
        items.push_back(club->AddAsync(spot, item, &ClubItemObject::IsAlwaysAnimate));
    // The club may be destroyed while the items load, hence the check after the wait. `content` is
    // passed by value, so the coroutine itself keeps it alive.
    co_await WhenAll(std::move(items));
    if (club)
        club->DeactivateStaticBackground();
}

} // namespace

// ---- set-up

Task<> LiveStageDirector::InitializeAsync(LiveSkillModel::List members, std::vector<int> backgroundClothIds) {
    _startInfo = _presenter->StartInfo();
    ModeDeck::Cards cards;
    for (const auto& member : members) {
        cards.push_back(member->Card);
        _memberCardIds.push_back(member->Card->Id);
    }
    // Must be decided before the next step fills `backgroundClothIds`, because an empty list means
    // that the live shows its own deck. The given clothes are used for the cut-ins only in a mode
    // that shares skills; otherwise the cut-ins take theirs from the members' cards.
    const bool hasOwnClothes = backgroundClothIds.empty() || !_startInfo->Mode().GetRules(*_startInfo).SharesSkills;
    const std::vector<int> cutinClothIds = hasOwnClothes ? GetClothIds(cards) : backgroundClothIds;
    if (backgroundClothIds.empty())
        backgroundClothIds = _startInfo->Mode().GetClothIds(*_startInfo);

    _cutinManager->Prepare(_startInfo);
    _audienceManager->gameObject().SetActive(IsClubShown() && !_startInfo->IsRehearsal);
    _dim->gameObject().SetActive(IsClubShown());
    _skillManager->OnInvoked()
        .Subscribe([this](const std::shared_ptr<LiveSkillModel>& skill) { OnSkill(*skill); })
        .AddTo(*this);
    co_await WhenAll(
        _cutinManager->InitializeAsync(cards, cutinClothIds, _startInfo->Mode().GetOpponentCardIds(*_startInfo)),
        SetUpClubAsync(std::move(backgroundClothIds)), SetUpBackgroundAsync());
}

bool LiveStageDirector::IsClubShown() const {
    // An index of 1 or more selects an image instead of the club.
    return !_presenter->IsMovieMode() && Option::Current().LiveBackgroundFixedDisplayIndex < 1;
}

Task<> LiveStageDirector::SetUpClubAsync(std::vector<int> clothIds) {
    constexpr Vector3 FramePosition = {0, -1.3f, 0};
    const Option& option = Option::Current();
    _club = co_await ClubBackgroundModule::GetInstanceAsync();
    const auto club = _startInfo->Club();
    if (TutorialManager::IsTutorialInProgress())
        club->Items = GetTutorialClubItems();
    co_await _club->SetAsync(std::move(clothIds), club);
    _club->UpdateScreenFramePosition(FramePosition, 0);

    // The opponent's formation keeps the middle of the stage free for the notes, so it is used in every live.
    _club->ApplyFormation(ClubBackgroundModule::RaidFormationIndex, 0);
    // The turntables show sprites taken from the club, so this has to come after `SetAsync`.
    ZipExecute(_diskRenderers, std::array{ClubItemSpotMaster::LeftDiskId, ClubItemSpotMaster::RightDiskId},
               [this](const Ptr<SpriteRenderer>& disk, int spot) { disk->SetSprite(_club->GetCurrentSprite(spot)); });
    // Items triggered by the chart start switched off even when effects are enabled; `BeginAsync`
    // creates the manager that receives their triggers.
    const bool hasEffects = option.ShowClubEffect && !_startInfo->IsLesson();
    _club->ToggleEffectAll([&](const ClubItemObject& item) { return hasEffects && !item.IsSyncChartTrigger; });
    _characterManager->SetCharacters(_club->Characters());

    // The opponent has to be on the stage before the club is frozen, so that the picture includes
    // it. Freezing removes the items, so their list is kept for `End`.
    if (!option.ShowClubMotion) {
        co_await ShowOpponentAsync(LiveStageState::BecomesPicture);
        Freeze(*_club);
        _frozenClub = club;
    }
    PrepareToAppear(*_club);
    _club->gameObject().SetActive(IsClubShown());
}

/// Replaces the club by a rendered image, which is cheaper to draw.
void LiveStageDirector::Freeze(ClubBackgroundModule& club) {
    // The picture shows the items and characters, so it has to be made before they are removed and
    // hidden.
    club.ActivateStaticBackground(_presenter->GetComponentInChildren<Camera>());
    for (const auto& spot : ClubItemSpotMaster::GetList())
        club.Remove(spot->Id);
    club.Remove([](const ClubItemObject&) { return true; }, true);
    club.SetActiveCharacters(false);
}

Task<> LiveStageDirector::SetUpBackgroundAsync() {
    _backgroundManager->SetActive(!_presenter->IsMovieMode());
    if (_presenter->IsMovieMode())
        return Done();
    const auto mode = LiveBackgroundFixedDisplayMode(Option::Current().LiveBackgroundFixedDisplayIndex);
    // A medley changes its jacket with each song. The handler does not wait for the load; if the
    // songs change faster than the jackets arrive, the background manager drops the overtaken
    // ones.
    if (_startInfo->IsMedley() && mode == LiveBackgroundFixedDisplayMode::MusicJacket)
        _soundManager->OnChangedMusic()
            .Subscribe([this](int song) {
                _backgroundManager->LoadMusicJacketAsync(_startInfo->Charts.at(size_t(song))->Master->Music()).Forget();
            })
            .AddTo(*this);
    return _backgroundManager->InitializeAsync(_startInfo);
}

// ---- the song

Task<> LiveStageDirector::BeginAsync() {
    const Option& option = Option::Current();
    // Without this manager, `SetClubItemTriggers` only stores the times and `UpdateClubItems` does
    // nothing.
    if (IsClubShown() && option.ShowClubEffect)
        _clubItemManager.emplace(*_club, _soundManager, _clubItemTriggers);
    if (const auto scoreView = _presenter->GetComponentInChildren<ScoreView>(true))
        scoreView->OnScoreRankChanged()
            .Subscribe([this](ScoreRank rank) { _characterManager->OnScoreRankChanged(rank); })
            .AddTo(*this);
    // With motion off, the opponent was already shown once during set-up, for the picture, so a
    // different state is passed here.
    co_await ShowOpponentAsync(option.ShowClubMotion ? LiveStageState::Moving : LiveStageState::Picture);
}

Task<> LiveStageDirector::ShowOpponentAsync(LiveStageState state) {
    return _startInfo->Mode().ShowOpponentAsync(*_startInfo, *_characterManager, _memberCardIds, state);
}

void LiveStageDirector::SetClubItemTriggers(std::deque<float> triggers) {
    _clubItemTriggers = std::move(triggers);
    if (_clubItemManager)
        _clubItemManager->Reset(_clubItemTriggers);
}

void LiveStageDirector::UpdateClubItems() {
    if (_clubItemManager)
        _clubItemManager->Update();
}

void LiveStageDirector::Update() {
    // `Update` can run before `InitializeAsync` has set `_startInfo`.
    if (_startInfo && !_startInfo->IsTraining)
        _characterManager->CommonProcessForUpdate();
}

void LiveStageDirector::OnSkill(const LiveSkillModel& skill) {
    if (skill.Parameter.Values.RecoveryValue >= 1)
        _characterManager->OnRecover();
    if (Option::Current().ShowSkillCutin)
        _cutinManager->Current()->Play(skill.Card->Id, skill.IsEnemy);
    // For a card without master data the cut-in still plays, but the audience does not cheer.
    if (const auto card = CardMaster::GetOrDefault(skill.Card->Id))
        _audienceManager->Cheer(card->Character()->LatestUnit()->ImageIndex());
}

void LiveStageDirector::Reset() {
    _characterManager->Reset();
    _cutinManager->Current()->Reset();
}

void LiveStageDirector::End() {
    constexpr float LightsUpSeconds = 0.6f;
    _characterManager->EndRaid();
    _backgroundManager->SetActive(false);
    _cutinManager->Current()->Reset();
    // Not awaited, so that the lights come up at once while the items are still loading.
    if (_frozenClub)
        UnfreezeAsync(_club, _frozenClub).Forget();
    FadeTo(*_dim, 0, LightsUpSeconds);
}

} // namespace Zav
