/*
 * Groups the requests and responses of the activity with the smaller records they share. The
 * status response gathers play counts, the boost, the player's points and the top supporters,
 * while purchase, boost and vote responses return stock amounts and, for the first two, the
 * changed part of the status. Supporter and theme rankings build on the same character ranking
 * record, and the archives keep a shorter form. Optionals and profile pointers can be empty, so
 * test them before use.
 */
#pragma once
#include "shared/player/UserProfile.h"

// The fan activity: players earn points for characters, buy boosts and vote on themes.

namespace Shared {

struct VadozaderPlayCountData {
    int RemainingFreePlayCount = 0;
    int RemainingPaidPlayCount = 0;
    bool IsAutoUsePlayCount = false;

    FIELDS(RemainingFreePlayCount, RemainingPaidPlayCount, IsAutoUsePlayCount)
};

struct VadozaderBoostData {
    int BoostItemId = 0;
    DateTime ExpirationDateTime;

    FIELDS(BoostItemId, ExpirationDateTime)
};

struct VadozaderSelfPointData {
    int64_t Points = 0;
    int Rank = 0;

    FIELDS(Points, Rank)
};

struct VadozaderPlayerPointData {
    // Keyed by character; the points record itself does not say whose points it holds.
    OrderedMap<int, VadozaderSelfPointData> CharacterPoints;

    FIELDS(CharacterPoints)
};

struct VadozaderCurrentTopSupporterData {
    std::shared_ptr<UserProfile> Profile;
    int CharacterId = 0;

    FIELDS(Profile, CharacterId)
};

struct VadozaderSelfGlobalStatusResponse {
    VadozaderPlayCountData PlayCountData;
    // Empty when there is no boost, so that a default record with item id 0 is not mistaken for
    // one.
    std::optional<VadozaderBoostData> BoostData;
    VadozaderPlayerPointData PlayerPointData;
    std::optional<VadozaderCurrentTopSupporterData> TopSupporterData;
    std::optional<VadozaderCurrentTopSupporterData> MostVotedCharacterTopSupporterData;
    OrderedMap<int, int64_t> YesterdayTopSupporterUserIdxs; ///< by character

    FIELDS(PlayCountData, BoostData, PlayerPointData, TopSupporterData, MostVotedCharacterTopSupporterData,
           YesterdayTopSupporterUserIdxs)
};

// Plays and boosts.

struct VadozaderPurchasePlayCountRequest {
    int PurchaseCount = 0;

    FIELDS(PurchaseCount)
};

struct VadozaderPurchasePlayCountResponse {
    VadozaderPlayCountData PlayCountData;
    // Has the same form as AfterStocks in the boost and vote responses, so one routine can apply
    // all of them.
    OrderedMap<int, int> AfterStocks;

    FIELDS(PlayCountData, AfterStocks)
};

struct VadozaderApplyBoostRequest {
    int BoostItemId = 0;

    FIELDS(BoostItemId)
};

struct VadozaderApplyBoostResponse {
    VadozaderBoostData BoostData;
    OrderedMap<int, int> AfterStocks;

    FIELDS(BoostData, AfterStocks)
};

// Votes.

struct VadozaderSupporterVoteRequest {
    int CharacterId = 0;
    // A map from stock to amount, so a single vote can spend several stocks at once.
    OrderedMap<int, int> UsedStocks;

    FIELDS(CharacterId, UsedStocks)
};

struct VadozaderThemeVoteRequest {
    int ThemeId = 0;
    int CharacterId = 0;
    OrderedMap<int, int> UsedStocks;

    FIELDS(ThemeId, CharacterId, UsedStocks)
};

struct VadozaderVoteResponse {
    OrderedMap<int, int> AfterStocks;

    FIELDS(AfterStocks)
};

// Rankings.

struct VadozaderUserRankingData {
    std::shared_ptr<UserProfile> Profile;
    int64_t Points = 0;
    int Rank = 0;

    FIELDS(Profile, Points, Rank)
};

struct VadozaderCharacterRankingData {
    // Each entry carries its own rank, so readers need not derive it from the position in the
    // list.
    std::vector<VadozaderUserRankingData> RankingUsers;
    int64_t TotalPoints = 0;
    int Rank = 0;

    FIELDS(RankingUsers, TotalPoints, Rank)
};

struct VadozaderLastMonthSupporterRankingResponse {
    std::optional<VadozaderCharacterRankingData> RankingData; ///< missing until it has been counted
    std::optional<VadozaderSelfPointData> SelfPointData;      ///< missing for a player without points

    FIELDS(RankingData, SelfPointData)
};

// Extends last month's response, so code that reads RankingData and SelfPointData through the base
// works for both months.
struct VadozaderCurrentSupporterRankingResponse : VadozaderLastMonthSupporterRankingResponse {
    std::shared_ptr<UserProfile> LastMonthTopPlayer;

    // The base is named here so that its fields are included; listing only LastMonthTopPlayer
    // would leave them out.
    MORE_FIELDS(VadozaderLastMonthSupporterRankingResponse, LastMonthTopPlayer)
};

/// How a theme is shown.
struct VadozaderGimmickValue {
    std::string ImagePath;
    bool IsHideVote = false;

    FIELDS(ImagePath, IsHideVote)
};

struct VadozaderThemeRankingData {
    // Keyed by character, and the key is the only place where the character is named.
    OrderedMap<int, VadozaderCharacterRankingData> CharacterRankings;
    std::optional<VadozaderGimmickValue> GimmickValue;

    FIELDS(CharacterRankings, GimmickValue)
};

/// Keyed by theme.
struct VadozaderThemeRankingsResponse {
    // The phase of a theme is told by the map that holds it; the theme record has no state of its
    // own.
    OrderedMap<int, VadozaderThemeRankingData> RunningThemeRankings;
    OrderedMap<int, VadozaderThemeRankingData> CalculatingThemeRankings;
    OrderedMap<int, VadozaderThemeRankingData> FixedThemeRankings;

    FIELDS(RunningThemeRankings, CalculatingThemeRankings, FixedThemeRankings)
};

// Archives.

struct VadozaderTopSupporterUserArchiveData {
    std::shared_ptr<UserProfile> Profile;
    DateTime SeasonDateTime; ///< in the month
    int64_t Points = 0;

    FIELDS(Profile, SeasonDateTime, Points)
};

struct VadozaderTopSupporterArchiveResponse {
    std::vector<VadozaderTopSupporterUserArchiveData> TopSupporterUsers;

    FIELDS(TopSupporterUsers)
};

struct VadozaderThemeCharacterDataArchive {
    // Points and users are not archived for a theme, only the place that the character reached.
    int Rank = 0;

    FIELDS(Rank)
};

struct VadozaderThemeDataArchive {
    OrderedMap<int, VadozaderThemeCharacterDataArchive> CharacterTopRankings;

    FIELDS(CharacterTopRankings)
};

struct VadozaderThemeRankingsArchiveResponse {
    OrderedMap<int, VadozaderThemeDataArchive> ThemeTopRankings;

    FIELDS(ThemeTopRankings)
};

} // namespace Shared
