/*
 * Rolls the final totals of a made-up player's song once and derives the whole play from them, so
 * that its progress and its result agree. Make does the rolling, After scales the stored totals by
 * the share of the song that has passed, and Result is After at the full share with a clear rank
 * added. The two draws at the end choose songs and charts from the master tables with the world's
 * dice.
 */
#include "localserver/features/multi/MadeUpPlay.h"

#include "localserver/game/Refusal.h"
#include "shared/masters/ChartMaster.h"

namespace LocalServer {
namespace {

std::vector<PlayedChart> GetPlayed(const std::vector<int>& chartIds) {
    std::vector<ChartMaster::Row> charts;
    for (int id : chartIds)
        charts.push_back(ChartMaster::Get(id));
    return GetPlayedCharts(charts);
}

} // namespace

MadeUpPlay MadeUpPlay::Make(const std::vector<int>& chartIds, float roomMultiplier, Dice& dice) {
    const auto played = GetPlayed(chartIds);
    const int notes = LiveCalculator::GetTotalNoteCount(played, false);
    const float rate = float(dice.Between(100, 145)) / 100 * roomMultiplier;
    // Multiplying before dividing keeps the percentages in whole numbers: 500 notes and a roll of
    // 7 give 35 greats.
    return {.score = int(float(LiveCalculator::GetTargetScore(played)) * rate),
            .notes = notes,
            .greats = notes * dice.Between(2, 12) / 100,
            .goods = notes * dice.Between(0, 3) / 100,
            .misses = notes * dice.Between(0, 3) / 100};
}

ScoreData MadeUpPlay::After(float share) const {
    const auto part = [share](int whole) { return int(float(whole) * std::clamp(share, 0.0f, 1.0f)); };
    // Perfects are the remainder, so the counts always add up to the judged notes despite
    // rounding. With 500 notes, 35 greats, 10 goods and 5 misses, half the song gives 250 - 17 - 5
    // - 2 = 226 perfects.
    const int judged = part(notes), perfects = judged - part(greats) - part(goods) - part(misses);
    return {.Hp = 1000,
            .Score = part(score),
            .MaxCombo = misses > 0 ? judged / 2 + part(greats) : judged, // not the same for everybody
            .JustPerfectCount = perfects / 2,
            .PerfectCount = perfects - perfects / 2,
            .GreatCount = part(greats),
            .GoodCount = part(goods),
            .MissCount = part(misses)};
}

MultiLiveResult MadeUpPlay::Result() const {
    const ScoreData play = After(1);
    return {{.ScoreData = play},
            LiveCalculator::CalculateClearRank(play.Hp, play.MaxCombo, notes, play.GetEvaluationCounts(), false)};
}

int DrawSong(Player& player, bool isFairUse) {
    std::vector<int> songs;
    for (const auto& song : MusicMaster::GetList())
        if (song->CanShow(player.data, player.now) && song->IsRegularValid() &&
            song->IsOwnedBy(player.data, player.now) && (!isFairUse || song->CanFairUse))
            songs.push_back(song->Id);
    Require(!songs.empty());
    return player.world.dice.Pick(songs);
}

std::vector<int> DrawCharts(const std::vector<int>& musicIds, Dice& dice) {
    std::vector<int> chartIds;
    for (int musicId : musicIds) {
        std::vector<int> charts;
        for (const auto& chart : ChartMaster::GetList())
            if (chart->MusicPrimaryKey == musicId && chart->Difficulty != ChartDifficulty::Vantic)
                charts.push_back(chart->Id);
        // A song that has no chart besides Vantic is left out, so the result can be shorter than
        // musicIds.
        if (!charts.empty())
            chartIds.push_back(dice.Pick(charts));
    }
    return chartIds;
}

} // namespace LocalServer
