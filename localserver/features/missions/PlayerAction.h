#pragma once
#include "engine/core/Enum.h"
#include "localserver/Namespace.h"

namespace LocalServer {

/// The conditions of missions, as the `ConditionId` of their tables. The first condition value is the required amount;
/// a second one is the target, such as a song or an item.
///
/// The client reads the ten thousands of a condition as the difficulty of the song that its second value names.
ENUM(MissionCondition,
     PlaySongs = 1010001, ///< that were cleared
     ReachCombo, MakeFullCombos, ReachScore,

     TrainCards = 1020001, TrainSkills, BreakLimits, ReachCardLevel, OwnCards,
     // Only for the missions of characters.
     OwnCardsOfCharacter, ReachBond,

     DrawCards = 1030001, ///< counts draws, not cards

     LogIn = 1040001, ///< counts days

     // Require the song that the server has picked.
     PlayChallengeSong = 1050001, FullComboChallengeSong, ReachChallengeScore, ReachChallengeCombo,

     SpendItems = 1060001, SpendVoltage,

     ReadStories = 1070001, EditDeck = 1080001, ReachPlayerLevel,

     PlayChartEasy = 1110001, ///< one song at one difficulty; the other difficulties follow in steps of 10000
     PlayChartNormal = 1120001, PlayChartHard = 1130001, PlayChartExpert = 1140001, PlayChartVantic = 1150001,

     LevelClubItems = 1210001, CheckIn = 1220001, InvitePlayers = 1230001, ExchangeItems = 1240001, PassGrade = 1250001,

     FillBingoLines = 1260001, FillBingoCards, SettlePokerHands = 1270001, SpinSlot = 1280001,

     AttackRaidBoss = 1290001, BeatRaidBosses, AttackSpecialRaidBoss,

     WinGrowthBattles = 1300001, WinGrowthBattlesInARun, EarnSDCards,

     RecordSongs = 1320001, ///< for the battles of a rave
     WinRaveBattles, OpenRaveClubs,

     TapTownObject = 1330001, WatchTownMovies,

     // Reported by the client, in the order of `MissionTarget`.
     ChangeNoteDesign = 1310000, ChangeLiveSettings, Assist, ShareSetList, ShareClub)

/// An event: the player did something that missions may count. Any feature can emit it.
struct PlayerAction {
    MissionCondition condition;
    int64_t amount = 1;
    int subject = 0;                    ///< what it concerns, such as a song
    std::vector<int> characterIds = {}; ///< whom it concerns, for the missions of characters
    bool isRecord = false;              ///< the amount is the best so far, and does not add up
};

} // namespace LocalServer
