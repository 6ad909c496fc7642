#pragma once
#include "engine/core/Enum.h"
#include "shared/Namespace.h"

// The enumerations of cards, characters, stocks, profiles, the tutorial. Their numbers travel between client and server
// and stand in tables.

namespace Shared {

ENUM(ApiStatusCode, TemporaryUnavailable = 108, ApiNeedsClientUpdate, ConditionNotSatisfied = 121, ValueNotEnough,
     LimitExceed, TermsNotValid, DailyLimitExceed = 128, RewardLimitExceed, StringLengthNotCorrect = 202,
     StringNGWordIncluded, DateHasChanged = 207, LiveAlreadyEnded = 212, VanticDifficultyNotUnlocked,
     TransferCodeNotFound = 401, TransferUserNotFound, TransferTokenNotFound, TransferTransactionFailed,
     TransferAuthorizeFailed, TransferSameAccountDenied, CommentRightRevoked = 601, PrivateRoomCannotJoin = 1001,
     PrivateRoomPasswordIncorrect, PrivateRoomCannotOpen)
ENUM(CardIllustType, Normal, LimitBreak, MaxLimitBreak)
ENUM(CardIconTextureSize, Normal, Big)
ENUM(CardParameterType, AcquisitionDate, Rarity, CardLevel, Affection, TotalValue, Param0, Param1, Param2, SkillLevel,
     SkillName, CharacterId, StackCount)
ENUM(RemasterCardParameterType, TotalValue, ReleaseDate, Character)
ENUM(CharacterDisplayMode, Live2D, Card)
ENUM(CharacterDisplayScene, Profile, MultiLive, Home)
ENUM(StaminaCategory, Voltage = 1, RavePoint, SugorokuPoint)
ENUM(RewardCategory, Stock = 1, Card, ClubItem, Music, Stamp, Honor, Episode, Movie, DuplicateCard, EventPoint,
     LiveSEPack, Cloth, CardParameterOverwriter, BirthdayFlower, DigRankLevel, Bgm, AudioDrama)
ENUM(FriendStatus, None, Sent, Pending, Friend, FavoriteFriend)
ENUM(BlockStatus, None, MatchMaking, Communication, Complete = 15)
ENUM(ProfileAccessType, MainUnitPower, ClearMusicCount, FullComboMusicCount, HighscoreRating, PlayerId,
     IdSearchAvailable, FriendRequestAvailable, DJBoothComment, FriendRanking, MusicPresent)
ENUM(EpisodeCategory, Unit = 1, Event, Card, LiveResult, Map, Character, Growth, Tutorial = 9, Sugoroku)
ENUM(EpisodeStatus, Locked, Unlocked, ReadCompleted, HasNoEpisode)
ENUM(SortDirection, Ascending, Descending)
ENUM(AchieveState, None, JustComplete, Completed)
ENUM(LikeCategory, DjBooth = 1, HighScore, Multi)
ENUM(LikeAvailable, None, Available, IsAlreadyLike)
ENUM(JukeboxPlaceType, None, Home, Club, Profile, ExchangeShop, Mission, Unit, Story)
ENUM(MileageRank, Normal, Bronze, Silver, Gold, Platinum, Black)
ENUM(NotificationType, Present, Like, Mission, FriendRequest, GuestBook, FreeGacha = 6, FreeVoltage, Event, Quest,
     DJSimulatorMulti = 99)
ENUM(MissionTarget, ChangeNoteDesign, ChangeLiveSettings, Assist, ShareSetList, ShareClub)
ENUM(ActionLogType, Information, MapMoviePlay = 2, MapMoviePopup, MapMovieNavigate, EnterNormalMap = 6,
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
ENUM(NavigationCardUnlockFunctionCategory, OutgameUI = 1, Voice, DJTime = 4, Gadget = 8, BirthdayFrame = 16)
ENUM(TransferType, Code, Apple, Twitter, EnglishCode)
ENUM(PushNotificationType, Midnight, Liked, GuestBookPost, FriendRequest, MusicPresent, VoltageMax, Retention24h,
     NavigationCard, AutoTrainingComplete, AutoTrainingCompleteAfter1Day, AutoTrainingCompleteAfter2Day,
     AutoTrainingCompleteAfter3Day, AutoTrainingCompleteAfter4Day, AutoTrainingCompleteAfter5Day,
     AutoTrainingCompleteAfter6Day, AutoTrainingCompleteAfter7Day, AutoTrainingCompleteAfter21Day,
     AutoTrainingCompleteAfter12h, SugorokuStaminaMax, QuestBeforeEnd, ExactDateAlarm = 101, AtHourAlarm, AtDayAlarm,
     AtWeekdayAlarm, AtMonthAndDayAlarm, NavigationBirthdaySelf = 201, NavigationBirthdayOther)

} // namespace Shared
