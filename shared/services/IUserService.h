/*
 * Lets the client read and change what the server keeps for a player: tutorial progress, profile,
 * blocked players, stamina, invite codes and shared fliers. Nothing has a body here; a macro turns
 * a name and a function type into a method, which is called on the object that ApiClient::Create
 * gives for this struct. Such a call returns a task, which ends with the declared result or throws
 * RpcException. Entries that read use METHOD or QUIET_METHOD and entries that change something use
 * COMMAND, a split that new entries should follow.
 */
#pragma once
#include "shared/outgame/Campaigns.h"
#include "shared/outgame/Enums.h"
#include "shared/outgame/Home.h"
#include "shared/player/Enums.h"
#include "shared/player/FriendProfile.h"
#include "shared/player/Stamina.h"
#include "shared/player/UserProfile.h"
#include "shared/player/UserRecords.h"
#include "shared/player/UserResponse.h"
#include "shared/protocol/Method.h"

namespace Shared {

// Settings for the profile and for push notifications travel as lists of what is switched off, in
// both directions. An empty list from either getter therefore means that nothing is hidden or
// silenced, not that nothing is set up.
struct IUserService : Interface {
    // Forms the part of a call's path before the slash. GetAutoStaminaRecoverySettingsAsync, for
    // example, is addressed as "IUserService/GetAutoStaminaRecoverySettingsAsync", the path under
    // which GameFixtureTest answers it. Client and server must agree on this text, so it cannot be
    // changed on one side alone.
    static constexpr std::string_view Name = "IUserService";

    // The second argument is a function type: the result stands before the parentheses and the
    // parameters inside them. Commas between angle brackets do not protect a macro argument, so a
    // result such as std::pair<A, B> or OrderedMap<K, V> reaches the macro in several pieces,
    // which it has to join again.
    METHOD(GetFullUserInfoAsync, UserResponse())
    QUIET_METHOD(PingNV4Async, void())

    METHOD(GetTermsOfServiceAgreementStatus, bool())
    COMMAND(UpdateTermsOfServiceAgreementStatus, void(bool isAgreed))
    /// Returns the phase that the server has stored.
    COMMAND(ProcessTutorialPhaseAsync, TutorialPhase(TutorialPhase phase))
    METHOD(GetTutorialButtonRecordsAsync, std::vector<TutorialButtonRecord>())
    COMMAND(RecordUnlockedButtonAsync, void(int id, RecordedTutorialButtonCategory category))
    COMMAND(BulkRecordUnlockedButtonsAsync, void(std::vector<int> ids, RecordedTutorialButtonCategory category))

    COMMAND(EditNicknameAsync, StringInputResponse(std::string nickname))
    COMMAND(EditCommentAsync, StringInputResponse(std::string comment))
    COMMAND(EditFavoriteStampsAsync, void(std::vector<int> stampIds))
    COMMAND(ChangeHonorAsync, std::vector<int>(std::vector<int> honorIds))
    COMMAND(ChangeMultiHonorAsync, std::vector<int>(std::vector<int> honorIds))
    COMMAND(ChangeShowMultiHonorAsync, void(bool show))
    METHOD(GetCharacterDisplayConfigAsync,
           std::pair<CharacterDisplayMode, std::optional<UserDisplayLive2D>>(CharacterDisplayScene scene))
    COMMAND(SetCharacterDisplayConfigAsync, void(CharacterDisplayScene scene, CharacterDisplayMode mode,
                                                 std::optional<UserDisplayLive2D> display, bool applyToOthers))
    COMMAND(SetHomeUiAutoHideConfigAsync, void(bool isAutoHide, int seconds))
    /// The parts of the profile that the player hides from others.
    METHOD(GetProfileConfigsAsync, std::vector<ProfileAccessType>())
    COMMAND(SetProfileConfigsAsync, void(std::vector<ProfileAccessType> disabled))
    /// The notifications that the player has turned off.
    METHOD(GetPushNotificationConfigAsync, std::vector<PushNotificationType>())
    COMMAND(SetPushNotificationConfigAsync, void(std::vector<PushNotificationType> disabledTypes))
    COMMAND(ProcessStreamingSettingsAsync, void(bool isOnlyFairUse))

    // Each returns the updated list of that kind.
    COMMAND(BlockUserAsync, std::vector<int64_t>(int64_t userId, BlockStatus status))
    COMMAND(UnblockUserAsync, std::vector<int64_t>(int64_t userId, BlockStatus status))
    METHOD(GetBlockedUsersArrayAsync, std::vector<BlockedPlayerProfile>())
    METHOD(GetTodayLikedUsersAsync, std::vector<int64_t>())
    /// The news about other players, by their ids.
    QUIET_METHOD(GetUsersScoreAchievementsData, OrderedMap<int64_t, UserScoreAchievementResponse>(int64_t userId))

    METHOD(CanSatisfyVoltageForLiveStartAsync, bool(int voltageUseCount, bool isAutoLoopLive))
    METHOD(GetStaminaAndUpdatedRecoveryStocksAsync, std::optional<RecoveryStaminaResponse>())
    COMMAND(RecoveryVoltageAsync, RecoveryStaminaResponse(StaminaCategory category, OrderedMap<int, int> usedStocks))
    COMMAND(RepayMultiVoltageAsync, OrderedMap<StaminaCategory, Stamina>(int recoveryAmount))
    /// How often the player has paid for it with diamonds today.
    METHOD(GetTodayVoltageDiamondCountAsync, int(StaminaCategory category))
    METHOD(GetAutoStaminaRecoverySettingsAsync, bool())
    COMMAND(ProcessAutoStaminaRecoverySettingsAsync, void(bool isEnabled))

    METHOD(GetMileageStatusAsync, MileageStatus())
    METHOD(GetLoginBonusProgressesAsync, OrderedMap<int, LoginBonusProgress>(std::vector<int> loginBonusIds))

    METHOD(GetUserInviteCodeAsync, std::string(int64_t userId))
    METHOD(GetInviteCodeStatusAsync, InviteCodeInputStatus(int64_t userId))
    /// Whether the code was accepted.
    COMMAND(ActivateInviteCodeAsync, bool(std::string inviteCode))

    METHOD(GetSharedFlierAndVoteInfoAsync, GetSharedFlierAndVoteInfoResponse(int voteId))
    /// Returns all fliers that the player has shared.
    COMMAND(SharedFilerAsync, std::vector<int>(int flierId))
    COMMAND(VoteForSharedFlierAsync, VoteForSharedFlierResponse(int flierId, int voteId))
};

} // namespace Shared
