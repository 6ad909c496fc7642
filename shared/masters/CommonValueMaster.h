/*
 * Gives typed access to tuning values, each stored as a row under a CommonValueType. Callers use
 * the free functions, which pick the integer, list or text field of the row; ToRate builds on
 * GetValue, so a value of 50 with a divider of 100 becomes 1.5. Enumerators without a number
 * follow the previous one, which makes LiveTapEffectCount 103. Inserting one in the middle of a
 * run therefore shifts the keys after it, and they would no longer match the rows.
 */
#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// The tuning values that the server provides.
ENUM(CommonValueType, LiveNoteDesignCount = 102, LiveTapEffectCount, LiveSliderLineCount, LiveSliderArrowCount,
     UnlockVanticDefaultStockId = 108, VanticLessonChartId, GameLogicHours = 201, LikeEachTakeCount = 301,
     FavoriteStampMaxCount = 305, HonorMaxCount, PublicSetlistMaxCount = 311, DeckEditGaugeMaxValue = 313,
     AvailableLatestNormalUnitId, MultiHonorMaxCount = 316, SympathyCardMaxCount, NicknameMaxLength = 401,
     CommentMaxLength, CardDeckNameMaxLength, ClubDeckNameMaxLength, DJBoothSetlistTitleMaxLength,
     MusicFavoriteDeckNameMaxLength, DJBoothCommentMaxLength, LiveSEPresetNameMaxLength, EpisodeCommentMaxLength,
     BirthdayFlowerCommentMaxLength, EpisodeCommentShareMaxLength, AlarmTitleMaxLength, VoltageMaxAllowCount = 501,
     ConvertedRewardHelpId = 601, PrivateRoomCommentMaxLength = 701, RaidEventHpMode = 801, RaidEventSpecialBossHpMode,
     MusicTagNameMaxLenght = 1002, MusicTagNeedLevel, MusicRecommendCount, ChartDifficultyList,
     EventSlotExtendableBonusTimeSeconds = 1100, EventGrowthActionCardMaxMoveCount = 1202, EventGrowthMaxHandCount,
     EventGrowthExactDeckCount, EventGrowthExactGrowthMemberCount, EventGrowthActionCardMaxLevel,
     EventGrowthActionCardMaxSameCharacter, EventGrowthMaximumRedrawCount, EventGrowthConsumeVoltageForRedraw,
     EventGrowthConsumeVoltageForPlayStart, EpisodeCommentTakeCount = 1301, EpisodeCommentRatingLimit = 1304,
     EventRaveFlyerBonusRate = 1401, EventRaveRewardRateMin = 1403, EventRaveRewardRateMax, EventRaveMusicTrendGaugeMax,
     EventRaveMemberTrendGaugeMax, EventRavePerformanceGaugeMax, EventRavePerformanceGaugeLogarithmExponentiation,
     EventRaveMemberTrendGaugeLogarithmExponentiation, GachaTopRandomPickupMemberMaxCount = 1501,
     GachaTopRemasterGachaRandomPickupMemberMaxCount, MainStoryTopEspiodeType = 1601, SugorokuUpRateMax = 1701,
     SugorokuPointMaxCount, SugorokuUpParameterMax, SugorokuFreeTrialLapCount, SugorokuFreeTrialMoveCount,
     SugorokuPointRecoverySeconds = 1707, SugorokuSkillMemoryStockCount, QuestPushNotificationBeforeHours = 1801,
     VadozaderAvailableCharacterIds = 1901, VadozaderThemeRankingVisibleTopPlayerCount,
     VadozaderPlayCountRecoveryCost = 1905, LoadingWaitMustSecond = 2101, StaffCreditScrollSpeed = 2201,
     StaffCreditEffectOffset, AutoLoopLiveMaxCountNormal = 2301, AutoLoopLiveMaxCountPass, AutoLoopLiveRecoveryItemIds,
     AutoLoopLiveLimitExtensionPrice, AutoLoopLiveLimitExtensionDurationDays, MatchingBlockMaxCount = 4001,
     CommunicationBlockMaxCount, CommunicationBlockUserNamePlaceHolder)

struct CommonValueMaster : MasterBase<CommonValueType, CommonValueMaster> {
    // The key by which the accessors find the row.
    CommonValueType Type{};
    // Read by GetValue and ToRate. Nothing checks which field a type uses, so a row that fills
    // only another field yields 0 here.
    int Value = 0;
    std::vector<int> IntValues;
    std::string StringValue;

    FIELDS(Type, Value, IntValues, StringValue)
};

/// Throws when the value is missing.
int GetValue(CommonValueType type);
/// Converts a value to a factor: 1 plus the value divided by `divider`.
inline float ToRate(CommonValueType type, float divider) { return float(GetValue(type)) / divider + 1; }
// Returns a vector by value: callers may change it without affecting the row, but should keep it
// rather than call again inside a loop. A row without a list gives an empty vector.
std::vector<int> GetIntValues(CommonValueType type);
// Also returns by value; a row without text gives an empty string.
std::string GetStringValue(CommonValueType type);

} // namespace Shared
