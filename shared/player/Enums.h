/*
 * Defines the shared enumerations through the ENUM macro, in which NAMED attaches a display text
 * to an entry. An entry without a number takes the value after the one before it, so inserting or
 * removing one in the middle moves its followers up to the next explicit number; new entries
 * belong at the end or need a number of their own. Some lists start at 1, such as RewardCategory,
 * where 0 is no entry. The order of CardParameter also matters as an index, since
 * CardOverwriteParameter stores its values by it. QuestBeforeEnd has a {0} in its text, which has
 * to be filled in before it is shown.
 */
#pragma once
#include "engine/core/Enum.h"
#include "shared/Namespace.h"

// The enumerations of cards, characters, stocks, profiles and the tutorial. Their values are used on the wire and in
// tables.

namespace Shared {

// The numbers come in blocks with gaps, and explicit values mark where counting resumes: after
// ConditionNotSatisfied = 121 follow ValueNotEnough 122, LimitExceed 123 and TermsNotValid 124,
// and then DailyLimitExceed jumps to 128. Dropping ValueNotEnough would thus turn LimitExceed into
// 122, while 128 and later would stay. Entries with NAMED carry a sentence for the player, some
// with a line break inside; others, such as Maintenance, have no such text. Different codes may
// share one text, as both limits of the other player do, so the code and not the text tells the
// cases apart.
ENUM(ApiStatusCode, Maintenance = 106,
     TemporaryUnavailable = 108 NAMED("This function is not available at the moment."),
     ApiNeedsClientUpdate NAMED("Please update the game to its newest version."), LoginTokenNotFound = 111,
     ConditionNotSatisfied = 121, ValueNotEnough, LimitExceed, TermsNotValid, DailyLimitExceed = 128, RewardLimitExceed,
     UserAccessDisabled,
     EventPokerHoldChangePeriodNotValid = 135 NAMED("The event has ended, so BET Coins cannot be earned."),
     SelfReportAttempt = 137, PlayerDataNotFound = 201 NAMED("Player not found."),
     StringLengthNotCorrect NAMED("The entered text is outside the character limit."),
     StringNGWordIncluded NAMED("Some of the entered characters are not supported."), PresentAlreadyExists = 206,
     DateHasChanged, NewDeliveryArrived NAMED("A delivery has arrived for you."), LiveAlreadyEnded = 212,
     VanticDifficultyNotUnlocked, FriendRequestIsNotRegistered = 221 NAMED("The request has been canceled."),
     FriendRequestAlreadySent NAMED("Friend request already sent."),
     MyFriendRequestSentLimitExceed NAMED("Friend limit or request limit reached."),
     TargetFriendPendingLimitExceed NAMED("The other player has already reached\ntheir friend or request limit."),
     MyFriendLimitExceed NAMED("Friend limit or request limit reached."),
     TargetFriendLimitExceed NAMED("The other player has already reached\ntheir friend or request limit."),
     FriendAlreadyAccepted = 228 NAMED("Friend request already accepted."),
     FriendRequestDenied NAMED("This player isn't accepting friend requests."), FriendNotFound NAMED("Not a friend."),
     SugorokuMapTermNotValid = 251, BlockedUser = 261 NAMED("This user is already blocked."),
     BlockListLimitExceeded = 263 NAMED("Cannot block more users, block limit reached."),
     TransferCodeNotFound = 401 NAMED("Account code not found.\nPlease enter the correct account code and password."),
     TransferUserNotFound, TransferTokenNotFound NAMED("Account linkage failed.\nPlease try again from the beginning."),
     // clang-format off
     TransferTransactionFailed NAMED("The current linkage failed because account linkage occurred from another device.\nPlease try again from the beginning."),
     // clang-format on
     TransferAuthorizeFailed NAMED("SNS login authentication failed.\nPlease set up again from the beginning."),
     TransferSameAccountDenied NAMED("The user has already logged in with the account."), CommentRightRevoked = 601,
     PrivateRoomCannotJoin = 1001 NAMED("Cannot enter Private Room."),
     PrivateRoomPasswordIncorrect NAMED("Not find Private Room."), PrivateRoomCannotOpen NAMED("Failed to open."))
ENUM(CardIllustType, Normal, LimitBreak, MaxLimitBreak)
/// Which part of a card's picture stays in view.
ENUM(IllustFocusType, HeadY, CenterX)
ENUM(CardIconTextureSize, Normal, Big)
ENUM(CardParameter, Heart, Technique, Physical)
ENUM(CardLimitedType, Permanent, Limited)
ENUM(CardParameterType, AcquisitionDate NAMED("Date Obtained"), Rarity, CardLevel NAMED("Level"),
     Affection NAMED("Bond"), TotalValue NAMED("Total Power"), Param0 NAMED("Heart"), Param1 NAMED("Technical"),
     Param2 NAMED("Physical"), SkillLevel NAMED("Skill Level"), SkillName NAMED("By Skills"),
     CharacterId NAMED("Characters"), StackCount NAMED("Number of Extra Training"))
ENUM(RemasterCardParameterType, TotalValue NAMED("Total Power"), ReleaseDate NAMED("Release Order"),
     Character NAMED("Characters"))
ENUM(CharacterDisplayMode, Live2D, Card)
ENUM(CharacterDisplayScene, Profile, MultiLive NAMED("Multi Live"), Home)
ENUM(StaminaCategory, Voltage = 1, RavePoint, SugorokuPoint)
ENUM(RewardCategory, Stock = 1, Card, ClubItem, Music, Stamp, Honor, Episode, Movie, DuplicateCard, EventPoint,
     LiveSEPack, Cloth, CardParameterOverwriter, BirthdayFlower, DigRankLevel, Bgm, AudioDrama)
ENUM(FriendStatus, None, Sent, Pending, Friend, FavoriteFriend)
ENUM(BlockStatus, None, MatchMaking, Communication, Complete = 15)
ENUM(ProfileAccessType, MainUnitPower NAMED("Main Unit Total Power"), ClearMusicCount NAMED("Number of Cleared Songs"),
     FullComboMusicCount NAMED("Number of Full Combo Songs"), HighscoreRating NAMED("High Score Rating"),
     PlayerId NAMED("Player ID"), IdSearchAvailable NAMED("Search by ID"),
     FriendRequestAvailable NAMED("Send Friend Request"), DJBoothComment NAMED("DJ Booth Comments"),
     FriendRanking NAMED("Song Score Ranking"), MusicPresent NAMED("Gifted Songs"))
ENUM(EpisodeCategory, Unit = 1, Event, Card NAMED("Card Episode"), LiveResult NAMED("Live Result Chat"),
     Map NAMED("Area Chat"), Character NAMED("Characters"), Growth, Tutorial = 9, Sugoroku NAMED("Growth Live"))
ENUM(EpisodeStatus, Locked, Unlocked NAMED("Unread"), ReadCompleted NAMED("Read"), HasNoEpisode NAMED("No Episodes"))
ENUM(SortDirection, Ascending, Descending)
ENUM(AchieveState, None, JustComplete, Completed)
ENUM(LikeCategory, DjBooth = 1, HighScore, Multi)
ENUM(LikeAvailable, None, Available, IsAlreadyLike)
ENUM(JukeboxPlaceType, None, Home, Club, Profile, ExchangeShop, Mission, Unit, Story)
ENUM(MileageRank, Normal, Bronze, Silver, Gold, Platinum, Black)
ENUM(NotificationType, Present, Like, Mission, FriendRequest, GuestBook, FreeGacha = 6, FreeVoltage, Event, Quest,
     DJSimulatorMulti = 99)
ENUM(MissionTarget, ChangeNoteDesign, ChangeLiveSettings, Assist, ShareSetList, ShareClub)
ENUM(ActionLogType, Information, MapMoviePlay = 2, MapMoviePopup, MapMovieNavigate, TutorialActions, EnterNormalMap,
     EnterRecommendMusic = 8, UseRecommendMusic, GrowthMapSkipADV, ComicAction)
ENUM(TutorialActionType, None, PlayTutorialWithDownload, ReadFirstStory, SelectInitializeAssistMode,
     SelectTutorialMusic, StartTutorialLive, ReadStoryAssistConfig, SelectAssistMode, CloseMissionHelp, ReadUnitTeaser,
     CloseTeaser, ReadUnitStory, PlayTeaserMovie, BackUnitStory, ReadStoryAfterGacha, GoToBeginnersMission,
     StartTutorialV2 = 100, SetUserNameV2 = 102, SetInitialOptionsV2 = 105, PlayTutorialWithDownloadV2 = 110,
     ReadFirstStoryV2 = 120, PlayUnitSurveyV2 = 130, SelectUnitSurveyResultV2 = 135, ReadStoryAfterUnitSurveyV2 = 140,
     PlayTutorialGachaV2 = 150, ConfirmTutorialGachaResultV2 = 160, ReadStoryAfterGachaV2 = 170,
     TutorialPopupDecideV2 = 180, StartTutorialLessonV2 = 182, TutorialLessonResultV2 = 185,
     SelectTutorialMusicV2 = 190, SettingsBeforeLiveV2 = 195, StartTutorialLiveV2 = 200, TutorialLiveResultV2 = 210,
     ReadStoryAfterLiveV2 = 220, ReadPostLiveTipsV2 = 230, ReadPostLiveTipsOverV2 = 235, SelectLiveModeV2 = 240,
     ForceTutorialFinishV2 = 500, BeginnerMissionCompleteV2 = 1010, BeginnerMissionRewardV2 = 1020)
ENUM(TutorialPhase, None, Start = 1010, FinishNameInput = 1020, FinishLive = 1030, FinishAssistOption = 1040,
     FinishCardUpgrade = 1050, FinishGacha = 1060, FinishChangeDeck = 1070, FinishBeginning = 1080, StartClub = 2010,
     FinishCustomize = 2020, FinishSetlist = 2030, StartVersion2 = 3010, FinishNameInputVersion2 = 3020,
     FinishUnitMatchingVersion2 = 3030, FinishGachaVersion2 = 3040, FinishLiveResultVersion2 = 3050,
     FinishBeginningVersion2 = 3060)
ENUM(RecordedTutorialButtonCategory, None, Lock, Navigation, BeginnerMission)
ENUM(NavigationCardUnlockFunctionCategory, None, OutgameUI, Voice, DJTime = 4, Gadget = 8, BirthdayFrame = 16)
ENUM(TransferType, Code NAMED("Transfer Code"), Apple, Twitter NAMED("X"),
     EnglishCode NAMED("Transfer Code for English Version"))
ENUM(PushNotificationType, Midnight NAMED("Late Night Notifications"), Liked NAMED("Likes Earned"),
     GuestBookPost NAMED("Guestbook Comments"), FriendRequest NAMED("Received Friend Requests"),
     MusicPresent NAMED("Received Songs"), VoltageMax NAMED("Full Voltage"),
     Retention24h NAMED("Not logged in for 24 hours"), NavigationCard NAMED("Navigation Card Notifications"),
     AutoTrainingComplete NAMED("自主練習完了"), AutoTrainingCompleteAfter1Day NAMED("自主練習完了１日後"),
     AutoTrainingCompleteAfter2Day NAMED("自主練習完了２日後"),
     AutoTrainingCompleteAfter3Day NAMED("自主練習完了３日後"),
     AutoTrainingCompleteAfter4Day NAMED("自主練習完了４日後"),
     AutoTrainingCompleteAfter5Day NAMED("自主練習完了５日後"),
     AutoTrainingCompleteAfter6Day NAMED("自主練習完了６日後"),
     AutoTrainingCompleteAfter7Day NAMED("自主練習完了７日後"),
     AutoTrainingCompleteAfter21Day NAMED("自主練習完了２１日後"),
     AutoTrainingCompleteAfter12h NAMED("自主練習完了１２時間後"),
     SugorokuStaminaMax NAMED("Growth Live Movement Fully Restored"),
     QuestBeforeEnd NAMED("Notify {0} hours before the Limited-Time Tour ends"),
     ExactDateAlarm = 101 NAMED("特定年月日のアラーム（繰り返し不可）"),
     AtHourAlarm NAMED("特定時間のアラーム（繰り返し周期：毎日）"),
     AtDayAlarm NAMED("特定日のアラーム（繰り返し周期：毎月）"),
     AtWeekdayAlarm NAMED("特定曜日のアラーム（繰り返し周期：毎週）"),
     AtMonthAndDayAlarm NAMED("月の特定日のアラーム（繰り返し周期：毎年）"),
     NavigationBirthdaySelf = 201 NAMED("NV誕生日祝い、キャラクター本人"),
     NavigationBirthdayOther NAMED("NV誕生日祝い、他人"))

} // namespace Shared
