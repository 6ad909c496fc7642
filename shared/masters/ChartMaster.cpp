/*
 * Finds charts by song, formats their levels and judges the goals and note counts tied to them.
 * Lookups by song go through an index kept per thread, which GetAll rebuilds when the master table
 * is replaced. GetPlayedCharts turns the charts of a live into levels and note counts, choosing
 * the section for each.
 */
#include "shared/masters/ChartMaster.h"

#include "engine/core/Rounding.h"
#include "framework/assetmanagement/MasterTable.h"
#include "shared/DefinedGameTextType.h"
#include "shared/live/ClearInfo.h"
#include "shared/masters/ChartNoteCountMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/StockMaster.h"

#include <unordered_map>

using namespace Shared;

MASTER(ChartMaster)
MASTER(ChartAchieveMaster)
MASTER(ChartDesignerMaster)
MASTER(ChartLessonMaster)

namespace Shared {

RowOf<StockMaster> ChartAchieveMaster::RewardStock() const { return StockMaster::Get(RewardStockId); }

// Null if the song has no chart of this difficulty.
ChartMaster::Row ChartMaster::Get(int musicId, ChartDifficulty difficulty) {
    for (const Row& chart : GetAll(musicId))
        if (chart->Difficulty == difficulty)
            return chart;
    return nullptr;
}

std::vector<ChartMaster::Row> ChartMaster::GetAll(int musicId) {
    // Song lists ask this for every song, so the table is indexed once per version. Servers ask from several threads.
    thread_local std::weak_ptr<const Table> indexed;
    thread_local std::unordered_map<int, std::vector<Row>> chartsBySong;
    // The weak pointer doesn't keep an old table alive. Once that table is gone, lock() gives
    // null, which differs from the new table even if it lies at the same address, so the index is
    // rebuilt.
    if (const auto table = GetDictionary(); indexed.lock() != table) {
        indexed = table;
        chartsBySong.clear();
        for (const auto& [id, chart] : *table)
            chartsBySong[chart->MusicPrimaryKey].push_back(chart);
    }
    const auto found = chartsBySong.find(musicId);
    // Returns a copy, so a later rebuild can't invalidate the caller's list.
    return found == chartsBySong.end() ? std::vector<Row>() : found->second;
}

// One section with a note count row is enough.
bool ChartMaster::IsValid() const {
    using enum ChartSectionType;
    return std::ranges::any_of(std::array{Full, Begin, Middle, End, DJSimulator}, [this](ChartSectionType section) {
        return ChartNoteCountMaster::GetOrDefault({Id, section}) != nullptr;
    });
}

bool ChartMaster::IsVanticLesson() const { return Id == GetValue(CommonValueType::VanticLessonChartId); }

std::string ChartMaster::LevelText() const {
    if (!OverrideLevelText.empty())
        return OverrideLevelText;
    const int whole = Truncate(Level);
    // Any fraction becomes a plus: 12.5 gives "12+" and 12 gives "12".
    return std::to_string(whole) + (Level > float(whole) ? "+" : "");
}

// Keeps one decimal place as an integer: 12.5 gives 125.
int ChartMaster::NormalizedLevel() const { return Truncate(Level * 10); }

std::string ChartMaster::LockedText() const { return Format(DefinedGameTextType::ChartLockedText, LevelText()); }
std::string ChartMaster::LockedTextForPopup() const {
    return Format(DefinedGameTextType::ChartLockedTextForPopup, LevelText());
}

RowOf<ChartDesignerMaster> ChartMaster::Designer() const { return ChartDesignerMaster::GetOrDefault(DesignerId); }

// Either pointer may be null for no result. A null result only reaches goals whose value is 0 or
// less.
std::vector<AchieveInfo> ChartMaster::GetAchieves(const ClearInfo* oldValue, const ClearInfo* newValue) const {
    auto reaches = [](const ClearInfo* info, const ChartAchieveMaster& row) {
        if (!info)
            return 0 >= row.Value;
        switch (row.Type) {
        case ChartAchieveType::Score:
            // A missing rank counts as D, here and for combos.
            return int(info->ScoreRank.value_or(ScoreRank::D)) >= row.Value;
        case ChartAchieveType::Combo:
            return int(info->ComboRank.value_or(ComboRank::D)) >= row.Value;
        case ChartAchieveType::ClearCount:
            return info->ClearCount >= row.Value;
        }
        return false;
    };
    std::vector<AchieveInfo> achieves;
    // The old result is tested first, so a goal counts as just completed only if the old one
    // missed it. For a clear count goal of 10, going from 9 to 10 gives JustComplete, while an old
    // count of 10 gives Completed.
    for (auto& row : ChartAchieveMaster::Where([this](auto& row) { return row->Id == AchieveId; }))
        achieves.push_back({row, reaches(oldValue, *row)   ? AchieveState::Completed
                                 : reaches(newValue, *row) ? AchieveState::JustComplete
                                                           : AchieveState::None});
    return achieves;
}

std::vector<PlayedChart> GetPlayedCharts(std::span<const ChartMaster::Row> charts, ChartSectionType section) {
    std::vector<PlayedChart> played;
    for (auto& chart : charts) {
        // With several charts the position replaces the section passed in. The size of `played` is
        // still the current index here: of three charts, 0 is Begin, 1 is Middle and 2 is End. A
        // single chart keeps the caller's section.
        if (charts.size() > 1)
            section = played.empty()                       ? ChartSectionType::Begin
                      : played.size() + 1 == charts.size() ? ChartSectionType::End
                                                           : ChartSectionType::Middle;
        PlayedChart& part = played.emplace_back();
        part.Level = chart->Level;
        // Without a row the part stays in the list with its default counts, so the result has one
        // entry per chart.
        if (auto count = ChartNoteCountMaster::GetOrDefault({chart->Id, section})) {
            part.ManualNoteCount = count->ManualNoteCount;
            part.SimpleNoteCount = count->SimpleNoteCount;
        }
    }
    return played;
}

} // namespace Shared
