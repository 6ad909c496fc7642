#include "localserver/game/Feature.h"
#include "shared/masters/TutorialMasters.h"
#include "shared/player/TutorialPhaseExtensions.h"
#include "shared/services/IUserService.h"

namespace LocalServer {
namespace {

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
}

} // namespace LocalServer
