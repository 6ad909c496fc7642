#pragma once
#include "engine/core/Enum.h"
#include "framework/Namespace.h"

namespace Zarodor::Sound {

/// The sounds of the sheet "OutgameSE": a value is the cue's id. 201 to 210 are the jingles of the units and have no
/// names.
ENUM(OutgameSEZav, Cancel, NG, OK, Select, LiveStart, HomeEXPAppear, HomeEXPGet, DifficultChange, ToggleOff, ToggleOn,
     MusicSelect, NewRecord = 12, Start, AchievePopup, Scroll, SideWindowScrollIn, SideWindowScrollOut, Crowd1, Crowd2,
     Crowd3, Crowd4, CutinIn, CutinOut, FullCombo, GreatFullCombo, PerfectFullCombo, RatingChange, TabButton,
     NextButton, PrevButton, CardLevelUp, LimitBreakCardChange, LimitBreakDefault, LimitBreakPremium, CardUpgrade,
     ClubItemRemove, ClubItemAdd, ClubItemUpgrade, Area, LiveResultItemOpen, LiveResultAchieved, RankUp, ValueChange,
     DownloadFinished, Pay, UnlockPopup, GachaCardGet2, GachaCardGet3, GachaCardGet4, GachaNew, GachaNextMember,
     GachaNextMemberUpper = 54, GachaNextMemberWhiteFadeOut = 56, GachaBirthday, GachaCountdownUpper = 66,
     GachaMessageFadein, GachaCharacterName, GachaShutdown, GachaRarity, CountdownAlart, NewMemberCardDisplay,
     NewMemberCutin, NewMemberEventLogo, NewMemberNotice, NewMemberUnitLogo, MultiMatched, NewReleaseNotice,
     NewReleaseSlideIn, BingoOpenBall, BingoBingoLine, BingoReachSquare, BingoReachLine, PokerCardOpen, PokerCoinDrop,
     PokerShowdown1, PokerShowdown2, PokerShowdown3, PokerShowdown4, RaidLiveClear, RaidLiveStart, RaidResultPoint,
     RaidResultAttack, CardOverDrive, CardOverDriveParameterUp, Clear, MissionSuccess = 98, Dead = 100, MissionFailed,
     SlotBigWin, SlotWin, SlotLose, SlotVanticBonusEnd, SlotVanticBonusStart, SlotReach, SlotStamp, SlotShutdown,
     RouletteBonusConfirm1, RouletteBonusConfirm2, RouletteConfirm1, RouletteConfirm2, RouletteSpin, RouletteSpinStart,
     AnniversaryGacha1, AnniversaryGacha2, AnniversaryGachaNoise, ExtraTraining, MusicUnlockLoop, MusicUnlockTap1,
     MusicUnlockTap2, GrowthStatusBuff, GrowthStatusDebuff, GrowthLiveStartCutin, GrowthBlockChange, GrowthDecideCard,
     GrowthSelectCard, GrowthDealCard, GrowthMoveBlock, GrowthCollaboResultWin, GrowthCollaboResultLose,
     GachaNVcard_noise, GachaNVcard_clock_L, GachaNVcard_clock_R, RaveStartIn, RaveStartOut, RaveCharacterIN,
     RaveCountUpScratch, RaveCrowd2_Short, RaveLose, RaveWin, GrowthNormalResultWin, GrowthNormalResultLose,
     RaveClubDetailTrendOpen, RaveClubDetailTrendClose, ChampionshipExhibitionTop, StampCardGet, GachaLogoCommon = 200,
     Growth_Little = 311, Growth_Middle, Growth_Big, Growth_Smoke, Growth2_Move, Growth2_Win2, Growth2_Lose2,
     Growth2_TreasureBox, Growth2_Tobble_car, New_class_clear, se_Gacha_NewEffect, se_Slot_VanticBonusChange,
     Growth3_Win = 324, Growth3_Goal, Growth3_TreasureBox)
using OutgameSE = OutgameSEZav;

} // namespace Zarodor::Sound
