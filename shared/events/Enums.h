/*
 * Defines the enumerations that the event code shares, from event kinds and poker hands to the
 * blocks and states of event maps. Order matters in places: the poker hands run from best to
 * worst, and the code that judges a hand takes the smaller value as the better one. An enumerator
 * without a number follows the one before it, so `BlockChange` comes right after `LevelChange =
 * 10`, and inserting one in the middle shifts those behind it.
 */
#pragma once
#include "engine/core/Enum.h"
#include "shared/Namespace.h"

// The enumerations of events and their maps. Their values are used on the wire and in tables.

namespace Shared {

// The data structs of the event kinds carry one of these values as their `UnionTag`.
ENUM(EventType, None, Bingo, Medley, Poker, Raid, Slot, Growth, Rave NAMED("RAVE"))
ENUM(PokerHandCategory, RoyalStraightFlush NAMED("Royal Straight Flush"), StraightFlush NAMED("Straight Flush"),
     FourOfAKind NAMED("Four of a Kind"), FullHouse NAMED("Full House"), Flush, Straight,
     ThreeOfAKind NAMED("Three of a Kind"), TwoPair NAMED("Two Pair"), OnePair NAMED("One Pair"),
     HighCard NAMED("No Pair"))
ENUM(BingoCardType, Normal NAMED("Regular Bingo"), Special NAMED("Special Bingo"))
ENUM(GrowthBlockCategory, None, Red, Green, Character, White, Condition, Reward, VS)
ENUM(GrowthBlockEffectType, None, TrainingBonus NAMED("Training"), HeartExp NAMED("Heart"),
     TechniqueExp NAMED("Technical"), PhysicalExp NAMED("Physical"), AllExp = 8 NAMED("All Parameters"),
     LevelChange = 10 NAMED("Level"), BlockChange, CharacterEffect, TreasureEffect, LiveBattle, OtherEffectSet)
ENUM(GrowthEffectTargetType, None, Pick, All, Random)
ENUM(GrowthEffectTypeOperator, None, Rate, Step)
ENUM(GrowthCheckFlag, None, TreasureCheck, LiveBeforeCheck, LiveCleared, PlayDone = 99)
ENUM(RaveTutorialPhase, Completed, Start = 1000, IsRecording = 1010)
ENUM(RAVEClubTierType, Rookie = 1, Newcomer, Guest, Resident, Challenger, Dominator)
ENUM(SugorokuHandicapType, RestrictUnit = 1, RestrictStyle, RestrictRarity, NeedTotal, RestrictSkill, RestrictPassive,
     RestrictClubItem, ArrangeTotal)
ENUM(SugorokuStatusFlag, None, Move, BeforeQuestionLots, BeforeStartLive, Live, EndLive, SkillSelect, PlayDone = 99)
ENUM(SugorokuLiveResultFlag, None, Success, Failure)
ENUM(SugorokuBonusTimeType, Infinite, MoveCount, Time, Once)
ENUM(SugorokuTreasureBoxType, Default = 1, Luxury)
ENUM(SugorokuBlockType, None, Start, Warp, Question, Bonus, Training, ShortLive, Versus, Treasure, Goal, StrongVersus,
     LuxuryTreasure)

} // namespace Shared
