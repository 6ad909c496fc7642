#pragma once
#include "engine/core/Enum.h"
#include "shared/Namespace.h"

// The enumerations of notes, judgements, charts and ranks. Their values are used on the wire and in tables.

namespace Shared {

ENUM(Evaluation, JustPerfect, Perfect, Great, Good, Bad, Miss, None)
ENUM(NoteType, Tap1, Tap2, ScratchLeft, ScratchRight, StopStart, StopEnd, LongStart, LongMiddle, LongEnd, Slide)
ENUM(NoteGroup, Tap = 1, Disc, Slider = 4, All = 7)
ENUM(ChartSectionType, Full, Begin, Middle, End, DJSimulator)
ENUM(ChartDifficulty, None, Easy, Normal, Hard, Expert, Vantic)
ENUM(ClearRank, NotClear NAMED("Not Cleared"), Normal NAMED("Cleared"), AssistFullCombo NAMED("Assisted\nFull Combo"),
     FullCombo NAMED("Full Combo"), GreatFullCombo NAMED("Great\nFull Combo"),
     PerfectFullCombo NAMED("Perfect\nFull Combo"))
ENUM(ComboRank, D, C, B, A, S, SS)
ENUM(ScoreRank, D, C, B, A, S, SS)
ENUM(ScoreViewType, Score, TechnicalScore)
/// The type of a multiplayer room; `Single` for every other live.
ENUM(LiveType, Single, Medley, SingleBattle)
ENUM(LiveDropRewardPlayType, Solo, Multi, Event, Sugoroku)
ENUM(LiveSECategory, None, Tap1, Tap2, SliderFlick NAMED("Flick"), Scratch, TapEmpty NAMED("Empty Tap"),
     ScratchEmpty NAMED("Empty Scratch"), LongLoop NAMED("Long Loop"))
ENUM(DJSimulatorInputPhase, Pressed, Released)
ENUM(DJButtonType, SE, FixedEffect, FlexibleEffect)
ENUM(DJSimulatorSE, None, Perfect, Sweep_Down, Sweep_Up, Laser, Airhorn, Siren)

constexpr bool IsComboContinuable(Evaluation evaluation) { return evaluation < Evaluation::Bad; }
constexpr bool IsFullCombo(ClearRank rank) { return rank > ClearRank::Normal; }
constexpr bool IsPerfectFullCombo(ClearRank rank) { return rank == ClearRank::PerfectFullCombo; }

} // namespace Shared
