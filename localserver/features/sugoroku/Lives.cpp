// The lives of the board game, and who plays against the player.
#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/live/SoloLive.h"
#include "localserver/features/sugoroku/Run.h"
#include "localserver/game/Feature.h"
#include "shared/events/SugorokuDeckPower.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/SugorokuHandicapMaster.h"
#include "shared/masters/Term.h"
#include "shared/masters/UnitMaster.h"
#include "shared/services/ISugorokuService.h"

namespace LocalServer {
namespace {

// Draws songs and opponents for the blocks with a live, and takes such a live from start to
// result. `DrawLives` fills `run.lives` when the pin arrives, `RenewLives` brings them up to date
// when the board is opened again, `StartLive` fixes the choice, and `FinishSong` records the
// outcome. Growth is not given here: the board reads `isLiveWon` and `handicapBonus` from the run
// later. From the start on, the live that is played is the first in `run.lives`.
constexpr size_t MostOpponents = 3;

using Cards = std::vector<std::shared_ptr<Card>>;

/// By slot; null for an empty one.
Cards GetDeckCards(const Player& player, const SugorokuRun& run) {
    Cards cards;
    // Empty slots must stay in the list, because later steps tell main members from support by
    // position alone.
    for (const int id : run.cardIds)
        cards.push_back(Zarodor::Extensions::GetOrDefault(player.data.Cards(), id));
    return cards;
}

int GetPower(const Player& player, const Cards& deck, const SugorokuHandicaps& handicaps = {}) {
    OrderedMap<int, int> clubItems;
    return GetSugorokuDeckPower(player.data, deck, clubItems, handicaps).Total;
}

// ---- songs

bool IsPlayable(const Player& player, const MusicMaster& music) {
    // Used both to draw a song and to decide in `RenewLives` whether a drawn one may stay, so the
    // two cannot disagree.
    return music.IsRegularValid() && music.IsValid(ChartSectionType::End) && IsValidTerm(music, player.now) &&
           music.IsOwnedBy(player.data, player.now);
}

bool IsSungBy(const MusicMaster& music, const CardMaster& card) {
    return std::ranges::find(music.Characters, card.Character()->CharacterId()) != music.Characters.end();
}

/// Whether a block prefers the song.
bool Fits(const MusicMaster& music, SugorokuMusicSelectType type, const Cards& members,
          const std::vector<int>& enemyIds) {
    const auto isOfUnit = [&](const CardMaster& card) { return card.Character()->LatestUnit()->Id == music.UnitId; };
    // Empty slots are null and are passed over.
    const auto isOfMember = [&](auto test) {
        return std::ranges::any_of(members, [&](const auto& card) { return card && test(*card->Master()); });
    };
    const auto isOfCharacter = [&](const CardMaster& card) { return IsSungBy(music, card); };
    switch (type) {
    case SugorokuMusicSelectType::MemberUnit:
        return isOfMember(isOfUnit);
    case SugorokuMusicSelectType::Character:
        return isOfMember(isOfCharacter);
    case SugorokuMusicSelectType::MemberUnitAndCharacter:
        // Either match is enough, in spite of the name: a song of a member's unit fits even if
        // that member does not sing it.
        return isOfMember(isOfUnit) || isOfMember(isOfCharacter);
    case SugorokuMusicSelectType::EnemyUnit:
        // Without an opponent the list is empty and no song fits; `DrawSong` then falls back to
        // all playable ones.
        return std::ranges::any_of(enemyIds, [&](int cardId) { return isOfUnit(*CardMaster::Get(cardId)); });
    default:
        return true;
    }
}

/// A song that the player can play, if possible one that the block prefers; 0 if there is none.
int DrawSong(Player& player, const SugorokuRun& run, int mapId, int enemyId) {
    // Read from the block under the pin. For a live drawn on a question block, the question
    // block's own preference applies.
    const auto type = SugorokuMapLayoutMaster::Get({mapId, run.gridId})->Block()->MusicSelect;
    const auto enemy = SugorokuEnemyMaster::GetOrDefault(enemyId);
    Cards members = GetDeckCards(player, run);
    // Support members have no say in the choice of the song.
    members.resize(SugorokuConsts::MainMemberMustCount);
    std::vector<int> playable, fitting;
    for (const auto& music : MusicMaster::GetList()) {
        if (!IsPlayable(player, *music))
            continue;
        playable.push_back(music->Id);
        if (Fits(*music, type, members, enemy ? enemy->CardIds : std::vector<int>()))
            fitting.push_back(music->Id);
    }
    if (playable.empty())
        return 0;
    // `Fix` takes the first playable song of the list, so it gives the same one while the playable
    // songs stay the same. Otherwise the dice choose among the fitting songs, or among all
    // playable ones if none fits.
    return type == SugorokuMusicSelectType::Fix ? playable.front()
                                                : player.world.dice.Pick(fitting.empty() ? playable : fitting);
}

// ---- opponents

/// Different ones, each as likely as its row says.
std::vector<SugorokuEnemyMaster::Row> DrawOpponents(Player& player, bool isStrong) {
    // Each opponent's id is put in as often as its rate says. With rates of 3 and 1 there are four
    // lots, and the first opponent holds three of them. A rate of 0 or less adds none.
    std::vector<int> lots;
    for (const auto& row : SugorokuEnemyLotsMaster::GetList())
        if (const auto enemy = SugorokuEnemyMaster::GetOrDefault(row->EnemyId);
            enemy && enemy->IsStrongEnemy == isStrong)
            lots.insert(lots.end(), size_t(std::max(row->Rate, 0)), enemy->Id);
    std::vector<SugorokuEnemyMaster::Row> drawn;
    while (!lots.empty() && drawn.size() < MostOpponents) {
        drawn.push_back(SugorokuEnemyMaster::Get(player.world.dice.Pick(lots)));
        // All lots of the drawn opponent go, so it cannot come twice. This also ends the loop when
        // there are fewer opponents than places.
        std::erase(lots, drawn.back()->Id);
    }
    return drawn;
}

/// A strong opponent demands its handicaps; those of the others are the player's choice.
SugorokuHandicaps GetHandicaps(const SugorokuEnemyMaster& enemy) {
    SugorokuHandicaps handicaps;
    // Several rows may share the opponent's handicap id, and each becomes a handicap of its own.
    for (const auto& row : SugorokuHandicapMaster::GetList())
        if (row->Id == enemy.HandicapId)
            handicaps.push_back({row->Id, row->HandicapType, !enemy.IsStrongEnemy, enemy.IsStrongEnemy});
    return handicaps;
}

SugorokuLive MakeVersusLive(Player& player, const SugorokuEnemyMaster& enemy, int deckPower) {
    SugorokuLive live{.EnemyId = enemy.Id, .DropSkillTypeId = enemy.DropSkillId, .DropSkillNumId = 1};
    // For the type `Rate` this is a percentage of the deck's power: a deck of 20000 and a draw of
    // 110 give 22000. Otherwise the drawn number is the total itself. The product is formed in 64
    // bits so that a strong deck cannot overflow it.
    live.EnemyTotalValue = player.world.dice.Between(enemy.TotalStart, enemy.TotalEnd);
    if (enemy.TotalType == SugorokuEnemyTotalType::Rate)
        live.EnemyTotalValue = int(int64_t(deckPower) * live.EnemyTotalValue / 100);
    live.Handicaps = GetHandicaps(enemy);
    return live;
}

/// Whether the deck, as it is now, has what the live demands.
bool CanPlay(const Player& player, const Cards& deck, const SugorokuLive& live) {
    // The handicaps enter twice, first into the deck's own power and then into the comparison with
    // the opponent, so the result changes with what is selected.
    const int power =
        GetSugorokuVersusPower(GetPower(player, deck, live.Handicaps), live.EnemyTotalValue, live.Handicaps);
    return CanSugorokuDeckPlay(deck, power, live.Handicaps);
}

// ---- a live

/// Takes the player's choice over. Returns what a win earns in addition, in percent.
int AcceptHandicaps(SugorokuLive& live, const SugorokuHandicaps& chosen) {
    float bonus = 0;
    for (VersusHandicap& handicap : live.Handicaps) {
        // Every handicap is set anew, so a repeated start does not keep the choice of the one
        // before. The bonus then goes by the handicap's own state and not by the request.
        handicap.SetIsSelected(IsSelected(chosen, handicap.HandicapType));
        if (const auto master = handicap.Master(); handicap.IsSelected)
            bonus += GetSugorokuBonusValue(float(master->SuccessBonus), master->BonusValueDivisor);
    }
    // The sum is cut only at the end: 12.5 and 10 make 22, not 22.5.
    return int(bonus);
}

int64_t StartLive(Player& player, const SugorokuLiveStartRequest& request) {
    Require(IsValidTerm(*SugorokuMapMaster::Get(request.MapId), player.now), ApiStatusCode::TermsNotValid);
    SugorokuRun& run = RequireRun(player, request.MapId);
    // A start can be repeated, because its answer may have been lost. The board ends any live that it finds running.
    Require(run.status == SugorokuStatusFlag::BeforeStartLive || run.status == SugorokuStatusFlag::Live);
    Require(request.ChartIds.size() == 1);
    const int chartId = request.ChartIds.front();
    // A request without an opponent means the short live, whose `EnemyId` is 0.
    const auto live = std::ranges::find(run.lives, request.EnemyId.value_or(0), &SugorokuLive::EnemyId);
    // The chart must belong to the song that was drawn; only the difficulty is the player's
    // choice.
    Require(live != run.lives.end() && ChartMaster::Get(chartId)->MusicPrimaryKey == live->MusicId);
    Require(IsOpen(player, chartId), ApiStatusCode::VanticDifficultyNotUnlocked);
    // Has to come before `CanPlay`, which reckons with the handicaps that are selected at that
    // moment.
    const int bonus = AcceptHandicaps(*live, request.SelectHandicaps);
    Require(CanPlay(player, GetDeckCards(player, run), *live));

    // With A, B and C drawn and C chosen, the order becomes C, A, B. `FinishSong` and
    // `TakeWonSkill` rely on the first place. `live` no longer points to the chosen one
    // afterwards.
    std::rotate(run.lives.begin(), live, live + 1); // its skill is the one that can be won
    run.status = SugorokuStatusFlag::Live;
    run.handicapBonus = bonus;
    run.chartId = chartId;
    run.assistStatus = request.AssistStatus;
    // Each start gets a new number, even a repeated one, so only the latest start can be finished.
    return run.playId = ++player.State<SugorokuState>().lastPlayId;
}

/// A song that was played to its end counts, even if the map has closed meanwhile.
SugorokuRun& RequireRunningLive(Player& player, const SugorokuLiveFinishRequest& request) {
    auto& runs = player.State<SugorokuState>().runs;
    const auto run = runs.find(request.MapId);
    // `FinishSong` leaves the status `Live`, so sending the same result twice is refused here.
    Require(run != runs.end() && run->second.status == SugorokuStatusFlag::Live &&
                run->second.playId == request.PlayIdx,
            ApiStatusCode::LiveAlreadyEnded);
    return run->second;
}

/// Only whole songs count for the records, and a short live is the end of one.
void CountWholeSong(Player& player, const SugorokuRun& run, const LiveFinishRequest& request, LiveResult& result) {
    // The start request is put together again from what `StartLive` stored in the run, because the
    // records need both ends of a live.
    const LiveStartRequest live{.ChartIds = {run.chartId}, .AssistStatus = run.assistStatus};
    result.Inventory.emplace();
    GiveAchievements(player, KeepRecords(player, live, request, true, result), result);
}

SugorokuLiveFinishResponse FinishSong(Player& player, const SugorokuLiveFinishRequest& request) {
    using enum SugorokuLiveResultFlag;
    SugorokuRun& run = RequireRunningLive(player, request);
    // Comes before any change, so a refused result leaves the live running.
    CheckJudgements(request.ScoreData, {run.chartId});
    SugorokuLive& live = run.lives.front();
    const bool isVersus = live.EnemyId != 0;
    live.Cleared = request.ScoreData.Hp > 0;
    // An equal score is not a win against an opponent. A short live only has to be cleared.
    run.isLiveWon = live.Cleared && (!isVersus || request.ScoreData.Score > request.EnemyScore);
    live.VersusResult = isVersus ? run.isLiveWon ? Success : Failure : None;
    // `SkillSelect` opens the way to `TakeWonSkill`. Without an opponent, a win or a skill to
    // give, there is nothing to choose.
    run.status = isVersus && run.isLiveWon && live.DropSkillTypeId != 0 ? SugorokuStatusFlag::SkillSelect
                                                                        : SugorokuStatusFlag::EndLive;

    SugorokuLiveFinishResponse answer;
    answer.Cards = GetDeckCards(player, run);
    // Cut to the main members first and cleared of empty slots second; the other way round,
    // support could move up into their places.
    answer.Cards.resize(SugorokuConsts::MainMemberMustCount);
    std::erase(answer.Cards, nullptr);
    answer.SugorokuLiveResult = {live.Cleared ? Success : Failure, live.VersusResult, {.Score = request.EnemyScore}};
    if (isVersus && live.Cleared)
        CountWholeSong(player, run, request, answer);
    return answer;
}

} // namespace

std::vector<SugorokuLive> DrawLives(Player& player, const SugorokuRun& run, int mapId, SugorokuBlockType type) {
    const Cards deck = GetDeckCards(player, run);
    std::vector<SugorokuLive> lives;
    // A short live is a single entry without an opponent, and its `EnemyId` of 0 marks it as such
    // from here on.
    if (type == SugorokuBlockType::ShortLive)
        lives.emplace_back();
    else
        for (const auto& enemy : DrawOpponents(player, type == SugorokuBlockType::StrongVersus))
            lives.push_back(MakeVersusLive(player, *enemy, GetPower(player, deck)));
    for (SugorokuLive& live : lives) {
        live.MusicId = DrawSong(player, run, mapId, live.EnemyId);
        live.CanChallenge = CanPlay(player, deck, live);
    }
    // A live without a song cannot be played. The list may end up empty, which `EnterBlock` takes
    // as a reason to end the turn.
    std::erase_if(lives, [](const SugorokuLive& live) { return live.MusicId == 0; });
    return lives;
}

bool RenewLives(Player& player, SugorokuRun& run, int mapId) {
    bool hasNewSongs = false;
    // Once a live has started, its song must not change under the player.
    if (run.status != SugorokuStatusFlag::BeforeStartLive)
        return false;
    const Cards deck = GetDeckCards(player, run);
    for (SugorokuLive& live : run.lives) {
        // Stands before the check of the song, because `ModifyDeckWithItem` can change the deck
        // while a live waits, even if the song remains.
        live.CanChallenge = CanPlay(player, deck, live);
        const auto music = MusicMaster::GetOrDefault(live.MusicId);
        if (music && IsPlayable(player, *music))
            continue;
        live.MusicId = DrawSong(player, run, mapId, live.EnemyId);
        hasNewSongs = true;
    }
    return hasNewSongs;
}

FEATURE(SugorokuLives) {
    // Requests reach only these two directly; `DrawLives` and `RenewLives` are called by the
    // board.
    feature.Answer(&ISugorokuService::StartLiveAsync, StartLive);
    feature.Answer(&ISugorokuService::FinishLiveAsync, FinishSong);
}

} // namespace LocalServer
