/*
 * Fixes the numbers behind the choices that the outgame code exchanges. An entry without a number
 * is one more than the entry before it, so inserting or reordering entries shifts the later
 * values. ToLoginBonusType computes LoginBonusType by offset, so the Vip and Event runs must keep
 * the order of the ranks and event types they mirror. AlarmNotificationDayOfWeek and
 * GachaSelectMaxValueUpdateReason use powers of two that can be combined, as All = 7 is 1 + 2 + 4.
 * In UserScoreAchievementsType None comes last, as 3, so a zero there means HighScoreAverage.
 */
#pragma once
#include "engine/core/Enum.h"
#include "shared/Namespace.h"

// The enumerations of information, missions, comments and gachas. Their values are used on the wire and in tables.

namespace Shared {

// Counting starts at 0, so Information is 0 and Birthday 8; a new category belongs at the end.
// NAMED gives an entry a text that differs from its identifier.
ENUM(InformationCategory, Information NAMED("Notification"), Campaign, Gacha, Bug NAMED("Technical Issue"), Maintenance,
     Important, Contents NAMED("Content"), Event, Birthday)
ENUM(InformationContentType, Text, Image)
ENUM(LoginBonusType, Common, Campaign, VipBronze = 3, VipSilver, VipGold, VipPlatinum, VipBlack, EventBingo = 101,
     EventMedley, EventPoker, EventRaid, EventSlot, EventGrowth, EventRave)
ENUM(InviteCodeInputStatus, InputUnavailable = 1, InputAvailable, InputFinished)
ENUM(GeolocationResponseStatus, Success, AlreadyCheckin, NoReward)
ENUM(WeatherResponseStatus, Success, InvalidKey, Unknown)
ENUM(WeatherConditionType, Unknown, Sunny, Cloudy, Rain, Snow)
ENUM(UserScoreAchievementsType, HighScoreAverage, HighScoreTotal, HighScoreSong, None)
ENUM(AlarmNotificationDayOfWeek, None, Sunday, Monday, Tuesday = 4, Wednesday = 8, Thursday = 16, Friday = 32,
     Saturday = 64)
ENUM(RemoteNotificationCategory, Alarm1 = 1001, Alarm2, Alarm3, Alarm4, Alarm5)
ENUM(EpisodeCommentCategory, UnitEpisode = 1, EventEpisode, CharacterEpisode, CardEpisode)
ENUM(EpisodeCommentSortType, DateTime = 1 NAMED("Sort by date"), LikeCount NAMED("Sort by Like"),
     Rating NAMED("Sort by evaluation"))
ENUM(EpisodeCommentReportCategory, Inappropriate = 1 NAMED("Inappropriate content"), Violent NAMED("Violent content"),
     NeedIsSpoiler NAMED("Contains spoilers but is not spoiler-tagged"), Other = 100)
ENUM(GachaCardStatus, NewCard, AddDuplicate, RoyalStock, DuplicateNone)
ENUM(GachaSelectMaxValueUpdateReason, None, TermStart, TermEnd, Mileage = 4, All = 7)
ENUM(MissionCategory, Achievement, Tutorial, Chart, TimeLimited, Daily, Weekly, Event, CheckIn, Monthly, Invitee,
     Inviter, FESTIVAL = 101, FESTIVAL2, FESTIVAL3)
ENUM(EventForcePopupType, None, HoldOrChangeUnfixed = 300)
ENUM(SurveyCategory, Character = 1, Unit)
ENUM(SurveyQuestionCategory, Select = 1)
ENUM(MusicTagReportCategory, Inappropriate = 1 NAMED("Inappropriate content"), Violent NAMED("Violent content"),
     Other = 100)
ENUM(DJBoothCommentReportCategory, Inappropriate = 1 NAMED("Inappropriate content"), Violent NAMED("Violent content"),
     Other = 100)
ENUM(GenericPopupDataCategory, Normal, GachaShared)

/// Empty for `None`.
std::string ToTargetScoreTypeText(UserScoreAchievementsType type);

} // namespace Shared
