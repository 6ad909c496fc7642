/*
 * Listens to events of the game, such as a finished live, a gained card or spent items, and emits
 * a PlayerAction for each thing that missions can count. It keeps no progress itself; the mission
 * features pick up the actions and match them by condition, subject and characters. Actions with
 * isRecord carry a total or a best value reached so far, and the others an amount to add.
 */
#include "localserver/features/live/SoloLive.h"
#include "localserver/features/missions/Missions.h"
#include "localserver/features/story/Episodes.h"
#include "localserver/game/Feature.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/services/IMissionService.h"

// Converts events of the game to the progress that missions count.

namespace LocalServer {
namespace {

using enum MissionCondition;

// The set drops duplicates, so a character with two cards in the live is named once.
std::vector<int> GetCharacterIds(const LiveResult& result) {
    std::set<int> ids;
    for (const auto& card : result.Cards)
        ids.insert(card->Master()->Character()->CharacterId());
    return {ids.begin(), ids.end()};
}

/// The number of the character's cards, and the highest bond of one.
void CountCards(Player& player, int characterId) {
    // Cards with bonds of 2, 7 and 4 give a count of 3 and a bond of 7. Both are sent as records,
    // because they describe the present state and not an increase.
    int cards = 0, bond = 0;
    for (const auto& [id, card] : player.data.Cards())
        if (card->Master()->Character()->CharacterId() == characterId) {
            ++cards;
            bond = std::max(bond, card->Affection);
        }
    for (const auto& [condition, amount] : {std::pair(OwnCardsOfCharacter, cards), std::pair(ReachBond, bond)})
        player.Emit(
            PlayerAction{.condition = condition, .amount = amount, .characterIds = {characterId}, .isRecord = true});
}

void CountLive(Player& player, const LiveFinished& live) {
    if (!live.isCleared)
        return;
    const ScoreData& score = live.finish.ScoreData;
    // A live with several charts counts each of its songs, while combo and score below are counted
    // once for the whole live.
    for (int chartId : live.start.ChartIds) {
        const auto chart = ChartMaster::Get(chartId);
        const int musicId = chart->MusicPrimaryKey;
        player.Emit(
            PlayerAction{.condition = PlaySongs, .subject = musicId, .characterIds = GetCharacterIds(live.result)});
        // The conditions for the difficulties lie at equal distances in the enum. A chart two
        // values above Easy counts for PlayChartEasy + 2 * PerDifficulty, so both enums must keep
        // the same order.
        constexpr int PerDifficulty = int(PlayChartNormal) - int(PlayChartEasy);
        const int harder = int(chart->Difficulty) - int(ChartDifficulty::Easy);
        player.Emit(PlayerAction{.condition = MissionCondition(int(PlayChartEasy) + harder * PerDifficulty),
                                 .subject = musicId});
    }
    for (const int characterId : GetCharacterIds(live.result))
        CountCards(player, characterId);
    if (IsFullCombo(live.start, live.finish))
        player.Emit(PlayerAction{MakeFullCombos});
    player.Emit(PlayerAction{.condition = ReachCombo, .amount = score.MaxCombo, .isRecord = true});
    player.Emit(PlayerAction{.condition = ReachScore, .amount = score.Score, .isRecord = true});
    player.Emit(
        PlayerAction{.condition = ReachPlayerLevel, .amount = player.data.Profile->Level.Value, .isRecord = true});
}

void CountDay(Player& player, const DayBegan&) {
    // Emitted before the news is cleared, since counting the login can itself add news.
    player.Emit(PlayerAction{LogIn});
    player.State<MissionNews>() = {}; // logging in must not show a banner
}

} // namespace

FEATURE(MissionsCounting) {
    feature.On<DayBegan>(CountDay);
    feature.On<LiveFinished>(CountLive);
    feature.On<StockSpent>([](Player& player, const StockSpent& spent) {
        player.Emit(PlayerAction{.condition = SpendItems, .amount = spent.amount, .subject = spent.stockId});
    });
    feature.On<StaminaSpent>([](Player& player, const StaminaSpent& spent) {
        if (spent.category == StaminaCategory::Voltage)
            player.Emit(PlayerAction{SpendVoltage, spent.amount});
    });
    feature.On<CardGained>([](Player& player, const CardGained& gained) {
        // The number of cards owned now, so it is a record; adding it at each gain would count
        // earlier cards again.
        player.Emit(PlayerAction{.condition = OwnCards, .amount = int(player.data.Cards().size()), .isRecord = true});
        CountCards(player, CardMaster::Get(gained.cardId)->Character()->CharacterId());
    });
    feature.On<EpisodeRead>([](Player& player, const EpisodeRead& episode) {
        if (episode.isFirstTime)
            player.Emit(
                PlayerAction{.condition = ReadStories,
                             .characterIds = EpisodeMaster::Get({episode.category, episode.id})->EpisodeCharacters});
    });
    feature.Answer(&IMissionService::ProcessMissionAsync,
                   [](Player& player, const std::vector<MissionTarget>& targets) {
                       for (MissionTarget target : targets) {
                           // An enum from a request can hold any number. Only known targets may go
                           // on, because the next line adds the value to a condition and another
                           // number would land on an unrelated one.
                           Require(std::ranges::count(ValuesOf<MissionTarget>(), target) > 0);
                           player.Emit(PlayerAction{MissionCondition(int(ChangeNoteDesign) + int(target))});
                       }
                   });
}

} // namespace LocalServer
