/*
 * Follows a player through the tutorial and remembers which buttons have been unlocked or shown.
 * The phase moves in two ways: requests from the game pass through Update, while a chosen nickname
 * and a finished live move it through Advance. Button records come from requests, from the
 * first-rank unlocks at login and, for a veteran, from a sweep over both tables. All of them go
 * through AddButtons, so the handlers may run repeatedly without piling up records.
 */
#include "localserver/game/Feature.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/TutorialMasters.h"
#include "shared/player/TutorialPhaseExtensions.h"
#include "shared/services/IUserService.h"

namespace LocalServer {
namespace {

// The pair of id and category is what must be unique: the same id may stand once under Lock and
// once under Navigation. An id that is repeated within one call is also added only once, as each
// check sees the records just pushed.
void AddButtons(Player& player, const std::vector<int>& ids, RecordedTutorialButtonCategory category) {
    auto& records = player.data.TutorialButtonRecords;
    for (int id : ids)
        if (std::ranges::none_of(records, [&](auto& old) { return old.Id == id && old.Category == category; }))
            records.push_back({id, category});
}

void FinishTutorial(Player& player, const VeteranPrepared&) {
    player.data.TutorialPhase = TutorialPhase::None;
    for (auto& row : TutorialButtonMaster::GetList())
        AddButtons(player, {row->Id}, RecordedTutorialButtonCategory::Lock);
    for (auto& row : TutorialNavigationMaster::GetList())
        AddButtons(player, {row->Id}, RecordedTutorialButtonCategory::Navigation);
}

/// What the first rank unlocks is open to everybody, without a visit that shows it.
void OpenFirstFeatures(Player& player, const LoggedIn&) {
    for (auto& row : TutorialButtonMaster::GetList())
        if (row->BlockType == TutorialButtonBlockType::Rank && row->Value <= 1)
            AddButtons(player, {row->Id}, RecordedTutorialButtonCategory::Lock);
}

/// The steps that the game does not report by themselves.
void Advance(Player& player, TutorialPhase from, TutorialPhase to) {
    // A player in any other phase is left alone, so a repeated or late event cannot throw the
    // tutorial back.
    if (player.data.TutorialPhase == from)
        player.data.TutorialPhase = to;
}

bool IsLesson(const LiveStartRequest& live) {
    // One lesson among the charts is enough. A chart or music that the tables lack does not count
    // as a lesson.
    return std::ranges::any_of(live.ChartIds, [](int id) {
        const auto chart = ChartMaster::GetOrDefault(id);
        const auto music = chart ? MusicMaster::GetOrDefault(chart->MusicPrimaryKey) : nullptr;
        return music && music->IsLesson();
    });
}

} // namespace

FEATURE(Tutorial) {
    feature.Answer(&IUserService::ProcessTutorialPhaseAsync, [](Player& player, TutorialPhase phase) {
        return player.data.TutorialPhase = Update(player.data.TutorialPhase, phase);
    });
    feature.Answer(&IUserService::GetTutorialButtonRecordsAsync,
                   [](Player& player) { return player.data.TutorialButtonRecords; });
    feature.Answer(&IUserService::RecordUnlockedButtonAsync,
                   [](Player& player, int id, auto category) { AddButtons(player, {id}, category); });
    feature.Answer(&IUserService::BulkRecordUnlockedButtonsAsync, AddButtons);
    feature.On<VeteranPrepared>(FinishTutorial);
    feature.On<LoggedIn>(OpenFirstFeatures);
    feature.On<NicknameChosen>([](Player& player, auto&) {
        Advance(player, TutorialPhase::StartVersion2, TutorialPhase::FinishNameInputVersion2);
    });
    feature.On<LiveFinished>([](Player& player, const LiveFinished& live) {
        if (player.data.TutorialPhase != TutorialPhase::None) // its lives are free and bring no experience to show
            live.result.ModifiedUserLevel.reset();
        // Finishing a lesson leaves the phase as it is; only a live without one completes this
        // step.
        if (!IsLesson(live.start))
            Advance(player, TutorialPhase::FinishGachaVersion2, TutorialPhase::FinishLiveResultVersion2);
    });
}

} // namespace LocalServer
