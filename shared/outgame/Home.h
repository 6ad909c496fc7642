#pragma once
#include "shared/events/EventResponse.h"
#include "shared/live/AutoLoopLive.h"
#include "shared/outgame/Presents.h"
#include "shared/outgame/Survey.h"
#include "shared/outgame/Vadozader.h"
#include "shared/player/Episode.h"

namespace Shared {

/// The state of a login bonus today.
struct LoginBonus {
    int TodaySequence = 0; ///< 0 when it is locked today
    int BeforeSequence = 0;

    bool IsNotGetYet() const { return TodaySequence != BeforeSequence; }
    bool IsLock() const { return TodaySequence == 0; }
    bool isGetNow() const { return !IsLock() && IsNotGetYet(); }

    FIELDS(TodaySequence, BeforeSequence)
};

/// The type for an event; throws for other values.
LoginBonusType ToLoginBonusType(EventType type);
/// Empty for the lowest rank.
std::optional<LoginBonusType> ToLoginBonusType(MileageRank rank);

struct LoginBonusProgress {
    int Sequence = 0;
    bool AllReceived = false;

    FIELDS(Sequence, AllReceived)
};

struct HomeMissionData {
    int ChallengeMusicId = 0;

    FIELDS(ChallengeMusicId)
};

struct BeginnerMissionData {
    bool BeginnerMissionAvailable = false;
    int UnrewardedBeginnerMissionCount = 0;

    FIELDS(BeginnerMissionAvailable, UnrewardedBeginnerMissionCount)
};

struct VadozaderHomeData {
    std::optional<VadozaderCurrentTopSupporterData> OverallTopSupporterUser;
    std::optional<VadozaderCurrentTopSupporterData> SelfTopCharacterSupporterUser;
    std::vector<int> FirstPlaceNoticeCharacters;      ///< the characters for which the player now leads the ranking
    std::vector<int> FirstPlaceTakenNoticeCharacters; ///< the characters for which the player has lost the lead

    FIELDS(OverallTopSupporterUser, SelfTopCharacterSupporterUser, FirstPlaceNoticeCharacters,
           FirstPlaceTakenNoticeCharacters)
};

struct AutoLoopLiveHomeData {
    bool HasUnprocessedLoop = false;
    AutoLoopLiveBreakResponse BreakResponse;

    FIELDS(HasUnprocessedLoop, BreakResponse)
};

/// The notices and bonuses that the home screen shows.
struct HomeDataResponse {
    OrderedMap<int, LoginBonus> LoginBonuses;
    std::vector<MusicPresent> MusicPresents;
    std::optional<Shared::MileageRank> MileageRank;
    OrderedMap<int, DateTime> GachaOverrideEndDate;
    std::vector<Information> ForceShowInformation;
    Shared::Inventory Inventory;
    /// Titles, numbers of effects and rewards.
    std::vector<std::tuple<std::string, int, std::vector<Reward>>> DeliveryPresents;
    std::vector<Episode> ForcePlayEpisodes;
    std::optional<HomeMissionData> DisplayMission;
    std::optional<SurveyData> DisplaySurvey;
    std::vector<EventNoticeData> Events;
    std::vector<int64_t> InformationIds;
    std::optional<BeginnerMissionData> HomeBeginnerMissionInfo;
    Shared::EventForcePopupType EventForcePopupType = EventForcePopupType::None;
    std::optional<Shared::VadozaderHomeData> VadozaderHomeData;
    std::optional<Shared::AutoLoopLiveHomeData> AutoLoopLiveHomeData;

    // The position of DisplaySurvey is fixed by the protocol.
    FIELDS(LoginBonuses, MusicPresents, MileageRank, GachaOverrideEndDate, ForceShowInformation, Inventory,
           DeliveryPresents, ForcePlayEpisodes, DisplayMission, at(11, DisplaySurvey), Events, InformationIds,
           HomeBeginnerMissionInfo, EventForcePopupType, VadozaderHomeData, AutoLoopLiveHomeData)
};

} // namespace Shared
