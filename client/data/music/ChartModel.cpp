/*
 * Answers questions about one chart from its master data and the player's data: whether it can be
 * played, whether its song is owned and which diamonds it can still earn. The clear record and the
 * access limit are fetched on creation, and `RenewRecord` renews only the former. Unlocking by
 * results and ownership are checked against the player's data at each call.
 */
#include "client/data/music/ChartModel.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/music/MovieModeSaveData.h"
#include "client/data/player/Player.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/StockMaster.h"
#include "shared/player/TutorialPhaseExtensions.h"

namespace Zav {
namespace {

// `accepts` is asked last, so it sees only achievements in state `None` that reward diamonds.
template <class F> std::vector<AchieveInfo> FindObtainableDiamonds(const ChartModel& chart, F accepts) {
    std::vector<AchieveInfo> found;
    for (AchieveInfo& info : chart.Master->GetAchieves(chart.ClearInfo.get(), nullptr))
        if (info.State == AchieveState::None && info.Master->RewardStock()->Category == StockCategory::Diamond &&
            accepts(info))
            found.push_back(std::move(info));
    return found;
}

} // namespace

std::shared_ptr<ChartModel> ChartModel::Create(ChartMaster::Row chartMaster) {
    const UserResponse& player = *Player::Data();
    const int id = chartMaster->Id;
    return std::make_shared<ChartModel>(
        std::move(chartMaster), Zarodor::Extensions::GetOrDefault(player.ChartClearInfos, id),
        Zarodor::Extensions::GetNullable(player.VanticDifficultyUnlockLimitDateTimes, id));
}

// Without a record the present `ClearInfo` stays, so it does not become null.
void ChartModel::RenewRecord() {
    if (auto record = Zarodor::Extensions::GetOrDefault(Player::Data()->ChartClearInfos, Master->Id))
        ClearInfo = std::move(record);
}

// An expert chart of level 25 opens once any chart of level 25 or more is cleared, or the hard
// chart of the same song at whatever level. A record alone is not enough, since it may say
// `NotClear`.
bool ChartModel::IsUnlocked() const {
    if (Master->Difficulty != ChartDifficulty::Expert || Master->Music()->IsLesson())
        return true;
    return std::ranges::any_of(Player::Data()->ChartClearInfos, [&](const auto& entry) {
        auto& [id, record] = entry;
        if (!record || record->ClearRank == ClearRank::NotClear)
            return false;
        const auto cleared = ChartMaster::GetOrDefault(id); // the song may have been removed
        return cleared && (cleared->Level >= Master->Level || (cleared->Difficulty == ChartDifficulty::Hard &&
                                                               cleared->MusicPrimaryKey == Master->MusicPrimaryKey));
    });
}

bool ChartModel::IsUnlockedChart() const {
    if (!IsUnlocked())
        return false;
    if (Master->Difficulty != ChartDifficulty::Vantic || Master->IsVanticLesson())
        return true;
    // The limit itself still counts as playable, and no limit means no access. The limit is fixed
    // at creation, so access gained later needs a new model.
    return PlayableLimitDateTime && DateTimeHelper::Now() <= *PlayableLimitDateTime;
}

// Call it only for expert and vantic charts; any other difficulty throws.
std::string ChartModel::ChartUnlockConditionText() const {
    if (Master->Difficulty == ChartDifficulty::Vantic)
        return ToText(DefinedGameTextType::VanticUnlockCondition);
    if (Master->Difficulty == ChartDifficulty::Expert)
        return Master->LockedText();
    throw Error("charts of this difficulty are never locked: " + std::to_string(Master->Id));
}

bool ChartModel::IsMovieMode() const {
    // The setting is kept by song, so it applies to all charts of that song.
    return MovieModeSaveData::Instance().OnMusicIds.contains(Master->MusicPrimaryKey) &&
           Player::HasMovie(*Master->Music());
}

bool ChartModel::IsMusicOwned() const {
    const UserResponse& player = *Player::Data();
    // Until the main tutorial has ended, every song counts as owned.
    return !IsMainTutorialEnded(player.TutorialPhase) || Master->Music()->IsOwnedBy(player, DateTimeHelper::Now());
}

std::optional<MusicUnlockInfo> ChartModel::GetMusicUnlockInfo() const {
    return Master->Music()->GetUnlockInfo(DateTimeHelper::Now());
}

// True only if there is a condition with a text to show; an empty text counts as no condition.
bool ChartModel::IsAvailableMusic() const {
    const auto info = GetMusicUnlockInfo();
    return info && !info->Text.empty();
}

std::vector<AchieveInfo> ChartModel::GetClearCountObtainableDiamondAchieveInfos() const {
    return FindObtainableDiamonds(
        *this, [](const AchieveInfo& info) { return info.Master->Type == ChartAchieveType::ClearCount; });
}

std::vector<AchieveInfo> ChartModel::GetScoreRankObtainableDiamondAchieveInfos(Shared::ScoreRank scoreRank) const {
    return FindObtainableDiamonds(*this,
                                  [&](const AchieveInfo& info) { return IsRankRewardInfo(info, scoreRank, {}); });
}

std::vector<AchieveInfo> ChartModel::GetComboRankObtainableDiamondAchieveInfos(Shared::ComboRank comboRank) const {
    return FindObtainableDiamonds(*this,
                                  [&](const AchieveInfo& info) { return IsRankRewardInfo(info, {}, comboRank); });
}

// The rank must match exactly: an achievement with value 3 is not matched by a rank of 4. An empty
// rank matches nothing, which is how the callers above leave out the other type.
bool ChartModel::IsRankRewardInfo(const AchieveInfo& data, std::optional<Shared::ScoreRank> scoreRank,
                                  std::optional<Shared::ComboRank> comboRank) {
    if (data.Master->Type == ChartAchieveType::Score)
        return scoreRank && int(*scoreRank) == data.Master->Value;
    return data.Master->Type == ChartAchieveType::Combo && comboRank && int(*comboRank) == data.Master->Value;
}

} // namespace Zav
