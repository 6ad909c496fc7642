#pragma once
#include "client/Namespace.h"
#include "engine/core/Enum.h"
#include "shared/DefinedGameTextType.h"
#include "shared/live/Enums.h"

namespace Zav {

/// How a live uses the skills of its cards: some of them, all of them once in the order of the deck, or none.
ENUM(LiveSkillUse, Some, All, None)
/// What the score is measured by: ranks, a score to reach, or accuracy alone.
ENUM(LiveGoal, Rank, Target, Accuracy)
ENUM(LiveCutins, Usual, AllStar, Versus)
/// The stage either moves, or is a picture that is taken while the live loads.
ENUM(LiveStageState, Moving, BecomesPicture, Picture)

/// How a live ended. Each names the template of an animation.
ENUM(LiveFinishType, Clear, ClearRaid, MissionSuccess, LiveFinish, Dead, DeadRaid, MissionFailed)
/// The result screen that follows the score; the exits if there is none.
ENUM(LiveResultStep, Exits, Experience, EventResult, NextLive)
/// What the results may offer at their end. `Return` is the only exit of its mode: Next leads back.
ENUM(LiveResultExit, Recommendations, Return, Map, Back, Home, Story, Event, Again)

/// The HP of a live, and what judgements do to it.
struct LiveHP {
    static constexpr int Unlimited = (1 << 30) - 1;

    int Begin = 2000;
    int Full = 1000;          ///< fills the gauge
    int Danger = 400;         ///< the live is in danger at this HP or below
    std::vector<int> Changes; ///< for the best two judgements, and for each other one; empty for the usual damage
    bool IsFatal = false;     ///< without HP the live stops
    bool IsShown = true;
};

/// The rules that a mode may change, with those of the ordinary live.
struct LiveRules {
    LiveSkillUse Skills = LiveSkillUse::Some;
    LiveGoal Goal = LiveGoal::Rank;
    LiveHP HP;
    LiveCutins Cutins = LiveCutins::Usual;
    bool CostsVoltage = true;
    bool AllowsAssists = true;
    bool AllowsLaneShuffle = true;
    bool UsesOverwriteData = false; ///< songs have the names and pictures of `MusicMaster::GetOverwriteData`

    // Rooms
    bool ComparesPlayers = true; ///< the players' scores are shown side by side
    bool SharesSkills = true;    ///< all use the skills of all
    int EntryVoltage = 0;        ///< taken before the song, beside what the player chooses

    // The pause
    std::optional<DefinedGameTextType> RetireQuestion = DefinedGameTextType::LiveRetireConfirm; ///< empty for none
    bool AllowsOptions = true;
    bool AllowsSkip = false; ///< the song may be skipped

    // The results
    bool BorrowsCards = false;         ///< so they gain nothing
    bool ShowsConvertedRewards = true; ///< otherwise the mode's own screen does
    bool ShowsEventBoost = true;
    bool HasEventBonus = true;    ///< cards and bonus times raise an event's points
    bool HasBattleResult = false; ///< who has won is shown in place of an event's points
    bool HasScoreRank = true;
    bool CountsForFanActivity = true;
    bool CountsFullCombo = true;
    bool HasTechnicalScore = true; ///< shown beside the score, if the player wants it
    bool HasHighScore = true;
    ScoreRank TopRank = ScoreRank::SS; ///< marked on the gauge
};

} // namespace Zav
