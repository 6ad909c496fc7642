#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/live/SoloLive.h"
#include "localserver/game/Feature.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/QuestBlockMaster.h"
#include "shared/masters/QuestMapMaster.h"
#include "shared/masters/Term.h"
#include "shared/services/IQuestService.h"

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

/// A player's progress on a tour. It lasts until the tour is reset, and the plays until the day ends, except for those
/// that were bought.
struct TourProgress {
    DateTime periodStart;
    int cleared = 0;             ///< the order of the last cleared block
    OrderedMap<int, int> charts; ///< drawn for each block
    DateTime day;                ///< on which the plays were counted
    int playCount = 0;
    int boughtCount = 0; ///< of today, and those that were left before

    FIELDS(periodStart, cleared, charts, day, playCount, boughtCount)
};

struct TourLog {
    static constexpr std::string_view Key = "Tours";

    int64_t playId = 0;    ///< the number of the latest live, from 1
    int blockId = 0;       ///< of the live that is played; 0 without one
    bool isFirst = false;  ///< whether that live began on a block that was not cleared
    bool isBought = false; ///< whether that live takes a play that was bought
    DateTime startedAt;
    OrderedMap<int, TourProgress> tours;

    FIELDS(playId, blockId, isFirst, isBought, startedAt, tours)
};

std::vector<QuestMapMaster::Row> FindOpenTours(const Player& player) {
    return QuestMapMaster::Where([&](auto& map) { return IsValidTerm(*map, player.now); }).ToList();
}

/// Those that were bought follow when the day's own are used up, because the game derives from this how many were
/// played.
int CountPlays(const TourProgress& progress, const QuestMapMaster& map) {
    const int own = map.MaxPlayableCount - progress.playCount;
    return own > 0 ? own : std::max(0, own + progress.boughtCount);
}

/// A tour that has ended is not reset any more.
TourProgress& GetProgress(Player& player, const QuestMapMaster& map) {
    TourProgress& progress = player.State<TourLog>().tours[map.Id];
    const DateTime now = std::min(player.now, map.EndDate);
    const DateTime start = GetResetPeriod(map.ResetType, map.ResetValue, map.StartDate, now).Start;
    if (std::exchange(progress.periodStart, start) != start) {
        progress.cleared = 0;
        progress.charts.clear();
    }
    if (std::exchange(progress.day, player.Today()) != player.Today()) {
        const int used = std::max(0, progress.playCount - map.MaxPlayableCount);
        progress.boughtCount = std::max(0, progress.boughtCount - used);
        progress.playCount = 0;
    }
    return progress;
}

std::vector<QuestMapStatus> GetStatus(Player& player, const std::vector<QuestMapMaster::Row>& maps) {
    std::vector<QuestMapStatus> all;
    for (const auto& map : maps) {
        const TourProgress& progress = GetProgress(player, *map);
        all.push_back({map->Id, CountPlays(progress, *map), progress.cleared});
    }
    return all;
}

std::vector<QuestMapStatus> GetOpenStatus(Player& player) { return GetStatus(player, FindOpenTours(player)); }

/// Lists what has ended, too, because a player may still be on its road. Also tells the client's record which tours
/// need no reminder before they end.
std::vector<QuestMapStatus> ShowStatus(Player& player) {
    auto statuses =
        GetStatus(player, QuestMapMaster::Where([&](auto& map) { return map->StartDate <= player.now; }).ToList());
    player.data.ClearedQuestIds.clear();
    for (const auto& status : statuses)
        if (status.IsAllClear())
            player.data.ClearedQuestIds.push_back(status.Id);
    return statuses;
}

/// The tours' bubble has a category for each kind of reset.
UnclearedQuestCategoryResponse GetUnclearedCategories(Player& player) {
    std::set<int> categories;
    for (const auto& status : GetOpenStatus(player))
        if (status.IsNew())
            categories.insert(1 + int(QuestMapMaster::Get(status.Id)->ResetType));
    return {{categories.begin(), categories.end()}};
}

int CountNew(Player& player) { return int(std::ranges::count_if(GetOpenStatus(player), &QuestMapStatus::IsNew)); }

// ---- songs

bool IsDrawn(const QuestMapMaster& map) {
    return !map.EnableMusicSelect && map.MusicFilterType != QuestMusicFilterType::None;
}

RandomMusicQuestResponse DrawMusic(Player& player) {
    RandomMusicQuestResponse response;
    for (const auto& map : FindOpenTours(player)) {
        if (!IsDrawn(*map))
            continue;
        std::vector<int> musicIds;
        for (const auto& music : MusicMaster::GetList())
            if (IsValidTerm(*music, player.now) && music->IsRegularValid() && map->Admits(*music))
                musicIds.push_back(music->Id);
        auto& charts = GetProgress(player, *map).charts;
        for (const auto& block : QuestBlockMaster::GetList()) {
            if (block->MapId != map->Id)
                continue;
            const auto chart = ChartMaster::GetOrDefault(GetOrDefault(charts, block->Id));
            if (chart && IsValidTerm(*chart->Music(), player.now))
                continue;
            response.MusicResetFlag |= chart != nullptr;
            Require(!musicIds.empty());
            charts[block->Id] = ChartMaster::Get(player.world.dice.Pick(musicIds), ChartDifficulty::Normal)->Id;
        }
        response.RandomMusicQuestData[map->Id] = charts;
    }
    return response;
}

// ---- plays

/// Returns the new amount of the stock.
OrderedMap<int, int> Recover(Player& player, int mapId) {
    const auto map = QuestMapMaster::Get(mapId);
    Require(IsValidTerm(*map, player.now), ApiStatusCode::TermsNotValid);
    Require(map->RecoveryStockId > 0);
    TourProgress& progress = GetProgress(player, *map);
    Require(CountPlays(progress, *map) == 0, ApiStatusCode::LimitExceed);
    player.Spend(map->RecoveryStockId, map->RecoveryStockAmount);
    ++progress.boughtCount;
    return {{map->RecoveryStockId, player.data.Stocks()[map->RecoveryStockId]}};
}

/// Whether another play was bought is known here, so the client's word is not needed.
int64_t Start(Player& player, int blockId, bool /*afterRecovery*/, int /*chartId*/) {
    const auto block = QuestBlockMaster::Get(blockId);
    const auto map = block->Map();
    Require(IsValidTerm(*map, player.now), ApiStatusCode::TermsNotValid);
    const TourProgress& progress = GetProgress(player, *map);
    // A new period may have begun since the player saw the tour.
    Require(block->Order <= progress.cleared + 1 && block->Order <= map->GetPlayableOrder(player.now),
            ApiStatusCode::TermsNotValid);
    Require(CountPlays(progress, *map) > 0, ApiStatusCode::LimitExceed);
    auto& log = player.State<TourLog>();
    log.blockId = blockId;
    log.isFirst = progress.cleared < block->Order;
    log.isBought = progress.playCount >= map->MaxPlayableCount;
    log.startedAt = player.now;
    return ++log.playId;
}

void CheckChart(Player& player, const QuestBlockMaster& block, int chartId) {
    const auto map = block.Map();
    if (map->HasFixedChart() && block.ChartId > 0)
        return Require(chartId == 0);
    const auto music = ChartMaster::Get(chartId)->Music();
    if (map->EnableMusicSelect) {
        // Its free days may have ended during the live.
        Require(music->IsOwnedBy(player.data, player.State<TourLog>().startedAt));
        return Require(map->MusicFilterType == QuestMusicFilterType::None || map->Admits(*music));
    }
    const int given = block.ChartId > 0 ? block.ChartId : GetOrDefault(GetProgress(player, *map).charts, block.Id);
    Require(given == 0 || ChartMaster::Get(given)->MusicPrimaryKey == music->Id);
}

/// Chart records, experience and the mission counters are left alone.
LiveResult Finish(Player& player, const LiveFinishRequest& request, int chartId, int deckId) {
    auto& log = player.State<TourLog>();
    Require(log.blockId != 0 && request.PlayIdx == log.playId, ApiStatusCode::LiveAlreadyEnded);
    const auto block = QuestBlockMaster::Get(std::exchange(log.blockId, 0));
    Require(block->IsSuccess(request.ScoreData));
    CheckChart(player, *block, chartId);
    if (const int played = chartId != 0 ? chartId : block->ChartId)
        CheckJudgements(request.ScoreData, {played});
    if (block->DeckId == 0)
        player.GetDeck(deckId);
    else
        Require(deckId == 0);
    TourProgress& progress = GetProgress(player, *block->Map());
    if (GameDayOf(log.startedAt) == player.Today())
        ++progress.playCount;
    else if (log.isBought) // otherwise it was one of yesterday's
        progress.boughtCount = std::max(progress.boughtCount - 1, 0);
    // A tour that was reset during the song begins with its first block. The others pay as announced.
    const bool isCleared = progress.cleared + 1 == block->Order;
    if (isCleared)
        progress.cleared = block->Order;
    const auto& rewardIds = isCleared || log.isFirst ? block->FirstRewardIds : block->LoopRewardIds;
    return {.Inventory = player.GiveOrSend(ToRewards(rewardIds), block->Map()->Name)};
}

/// Most of the first tour, and a daily one without plays.
void PrepareVeteran(Player& player) {
    for (const auto& map : FindOpenTours(player)) {
        const auto blocks = QuestBlockMaster::Where([&](auto& block) { return block->MapId == map->Id; }).ToList();
        TourProgress& progress = GetProgress(player, *map);
        progress.cleared = map->ResetType == DateSelectCategory::Weekly ? 0 : std::max(0, int(blocks.size()) - 2);
        if (map->RecoveryStockId > 0)
            progress.playCount = map->MaxPlayableCount;
    }
}

} // namespace

FEATURE(Tours) {
    feature.Answer(&IQuestService::GetStatusAsync, ShowStatus);
    feature.On<LoggedIn>([](Player& player, auto&) { ShowStatus(player); });
    feature.Answer(&IQuestService::GetUnclearedCategoriesAsync, GetUnclearedCategories);
    feature.Notify(NotificationType::Quest, CountNew);
    feature.Answer(&IQuestService::GetTourRandomMusicAsync, DrawMusic);
    feature.Answer(&IQuestService::RecoveryAsync, Recover);
    feature.Answer(&IQuestService::StartAsync, Start);
    feature.Answer(&IQuestService::FinishAsync, Finish);
    feature.On<CycleBegan>(
        [](Player& player, const CycleBegan& cycle) { cycle.Forget<QuestMapMaster>(player.State<TourLog>().tours); });
    feature.On<VeteranPrepared>([](Player& player, auto&) { PrepareVeteran(player); });
}

} // namespace LocalServer
