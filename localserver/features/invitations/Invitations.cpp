/*
 * Handles invite codes, from handing one out to following the missions of those who came. The
 * codes and the accepted invitations lie in a state that all players share, so inviter and invitee
 * work on the same records. `GetCode` stores a code, `Activate` finds its owner and adds an
 * invitation, and the status, the lists and the mission counts are worked out from these records.
 * Two periods matter: codes can be entered during the campaign's own term, while missions follow
 * separate dates.
 */
#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/friends/Friends.h"
#include "localserver/features/missions/Missions.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/CampaignMasters.h"
#include "shared/masters/MissionMasters.h"
#include "shared/masters/Term.h"
#include "shared/services/IMissionService.h"
#include "shared/services/IUserService.h"

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

/// The code of the first made-up player, so that a single account can try the entry.
constexpr std::string_view SampleCode = "HARBOUR";

struct Invitations {
    static constexpr std::string_view Key = "Invitations";

    struct Invitation {
        int64_t inviterId = 0, inviteeId = 0;
        DateTime date;

        FIELDS(inviterId, inviteeId, date)
    };

    OrderedMap<int64_t, std::string> codes; ///< by user
    std::vector<Invitation> accepted;

    FIELDS(codes, accepted)

    const Invitation* Find(int64_t inviteeId) const {
        // The pointer leads into `accepted` and holds only until that vector is changed.
        const auto found = std::ranges::find(accepted, inviteeId, &Invitation::inviteeId);
        return found == accepted.end() ? nullptr : &*found;
    }
};

UserInviteCampaignMaster::Row GetCampaign(Player& player) {
    return UserInviteCampaignMaster::FirstOrDefault([&](auto& row) { return IsValidTerm(*row, player.now); });
}

/// The campaign whose missions are running. They go on for a while after the campaign.
UserInviteCampaignMaster::Row GetCampaignOfMissions(Player& player) {
    // Both ends are included. The result is null when no missions are running, which callers have
    // to check.
    return UserInviteCampaignMaster::FirstOrDefault(
        [&](auto& row) { return row->CpMissonStartDate <= player.now && player.now <= row->CpMissionEndDate; });
}

/// 0 for an unknown code.
int64_t FindOwner(Player& player, const std::string& code) {
    // The sample code is tested before the stored ones. `GetCode` cannot produce it, as generated
    // codes have eight letters and this has seven.
    if (const auto roster = GetRoster(player.world); code == SampleCode && !roster.empty())
        return roster.front();
    for (const auto& [userId, known] : player.SharedState<Invitations>().codes)
        if (known == code)
            return userId;
    return 0;
}

std::string GetCode(Player& player, int64_t) {
    constexpr std::string_view Letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789"; // none that look alike
    constexpr size_t Length = 8;
    auto& codes = player.SharedState<Invitations>().codes;
    // A code is made once and then kept. The loop rolls again whenever the new code already has an
    // owner, so no two users share one.
    while (!codes.contains(player.id)) {
        std::string code(Length, ' ');
        for (char& letter : code)
            letter = Letters[size_t(player.world.dice.Between(0, int(Letters.size()) - 1))];
        if (FindOwner(player, code) == 0)
            codes[player.id] = code;
    }
    return codes.at(player.id);
}

/// An invitation counts for the missions of its own campaign, and nobody is invited twice.
InviteCodeInputStatus GetStatus(Player& player, int64_t) {
    using enum InviteCodeInputStatus;
    const auto campaign = GetCampaignOfMissions(player);
    // An accepted invitation rules out another entry, so the answer is finished or unavailable,
    // never available. It is finished only if the invitation dates from the start of the campaign
    // whose missions are running, or later; one from an earlier campaign gives unavailable.
    if (const auto* invitation = player.SharedState<Invitations>().Find(player.id))
        return campaign && campaign->StartDate <= invitation->date ? InputFinished : InputUnavailable;
    return GetCampaign(player) ? InputAvailable : InputUnavailable;
}

/// How many players have accepted the inviter's invitation since the campaign began.
int64_t CountAccepted(const Invitations& invitations, const UserInviteCampaignMaster& campaign, int64_t inviterId) {
    // The start is included and no end is tested.
    return std::ranges::count_if(invitations.accepted, [&](auto& invitation) {
        return invitation.inviterId == inviterId && campaign.StartDate <= invitation.date;
    });
}

// An unknown code or the player's own gives false, which the client can tell from the refusals for
// a missing campaign, an earlier invitation or a full inviter.
bool Activate(Player& player, const std::string& code) {
    const auto campaign = GetCampaign(player);
    Require(campaign != nullptr, ApiStatusCode::TermsNotValid);
    auto& invitations = player.SharedState<Invitations>();
    Require(!invitations.Find(player.id));
    const int64_t inviterId = FindOwner(player, code);
    if (inviterId == 0 || inviterId == player.id)
        return false;
    // The new invitation is not yet in the count. With a limit of 10, an inviter with 9 passes and
    // one with 10 is refused.
    Require(CountAccepted(invitations, *campaign, inviterId) < campaign->InvitePlayerLimit, ApiStatusCode::LimitExceed);
    invitations.accepted.push_back({inviterId, player.id, player.now});
    return true;
}

InviteCampaignUserProfile Describe(Player& player, int64_t userId, DateTime date) {
    return {GetProfile(player, userId), date, GetOrDefault(player.State<Friends>().byUser, userId)};
}

// Works without a running campaign, but refuses a player who has not accepted an invitation.
InviteCampaignUserProfile GetInviter(Player& player, int64_t) {
    const auto* invitation = player.SharedState<Invitations>().Find(player.id);
    Require(invitation != nullptr);
    return Describe(player, invitation->inviterId, invitation->date);
}

std::vector<InviteCampaignUserProfile> GetInvitees(Player& player, int64_t) {
    std::vector<InviteCampaignUserProfile> invitees;
    const auto campaign = GetCampaignOfMissions(player);
    // Invitations outlast the account of the invitee, so those whose user is gone are passed over
    // here. `CountAccepted` still counts them. Without running missions the list stays empty.
    for (const auto& invitation : player.SharedState<Invitations>().accepted)
        if (campaign && campaign->StartDate <= invitation.date && invitation.inviterId == player.id &&
            UserExists(player, invitation.inviteeId))
            invitees.push_back(Describe(player, invitation.inviteeId, invitation.date));
    return invitees;
}

/// Made-up players have progress that never changes.
OrderedMap<int, MissionGroupState> MakeUpProgress(int64_t userId) {
    // The dice are seeded with the user id, so each call gives the same percentage.
    const int percent = Dice(userId).Between(0, 100);
    OrderedMap<int, MissionGroupState> groups;
    for (const auto& detail : MissionDetailMaster::GetList()) {
        const auto panel = detail->Panel();
        if (panel->Group()->Category != MissionCategory::Invitee)
            continue;
        const int goal = detail->ConditionValue();
        // With 55 percent, a goal of 10 gives 649 / 100 = 6 and a goal of 1 gives 154 / 100 = 1.
        // Rounding up leaves the ends exact: 0 percent gives 0, and 100 percent gives the goal
        // itself.
        const int value = (goal * percent + 99) / 100; // rounded up: who has played 6 of 10 songs has played the first
        groups[panel->GroupId].Step = 1;
        groups[panel->GroupId].Panels[panel->Id].Values[detail->Id] = {
            value < goal ? AchieveState::None : AchieveState::Completed, value};
    }
    return groups;
}

OrderedMap<int, MissionGroupState> GetProgress(Player& player, int64_t userId) {
    // Progress is shown only to the one who invited this user.
    Require(std::ranges::any_of(player.SharedState<Invitations>().accepted, [&](auto& invitation) {
        return invitation.inviterId == player.id && invitation.inviteeId == userId;
    }));
    if (IsMadeUp(userId))
        return MakeUpProgress(userId);
    Player invitee(userId, player.world); // not saved
    return GetMissionStates(invitee, MissionCategory::Invitee);
}

void CountInvited(Player& player) {
    const auto campaign = GetCampaignOfMissions(player);
    const auto count = campaign ? CountAccepted(player.SharedState<Invitations>(), *campaign, player.id) : 0;
    // The amount is the whole count since the campaign began, not the increase since the last
    // call. Without a campaign it is 0.
    player.Emit(PlayerAction{.condition = MissionCondition::InvitePlayers, .amount = count, .isRecord = true});
}

void OfferMissions(Player& player, const MissionGroupOffered& offer) {
    if (offer.group.Category != MissionCategory::Invitee)
        return;
    const auto* invitation = player.SharedState<Invitations>().Find(player.id);
    // An invitee's missions need an invitation dated no earlier than the start of the group.
    // Combining with `&=` keeps a refusal by another listener.
    offer.isOffered &= invitation && offer.group.StartDate <= invitation->date;
}

void InviteMadeUpPlayers(Player& player, const VeteranPrepared&) {
    const auto roster = GetRoster(player.world);
    // Place 0, the owner of the sample code, is not among them. A short roster gives fewer: with
    // 30 players only places 1 and 20 are used.
    for (size_t index : {1u, 20u, 40u})
        if (index < roster.size())
            player.SharedState<Invitations>().accepted.push_back({player.id, roster[index], player.now});
}

} // namespace

FEATURE(Invitations) {
    // The user id in these calls is always the caller's own.
    feature.Answer(&IUserService::GetUserInviteCodeAsync, GetCode);
    feature.Answer(&IUserService::GetInviteCodeStatusAsync, GetStatus);
    feature.Answer(&IMissionService::GetInviterUserAsync, GetInviter);
    feature.Answer(&IMissionService::GetInvitedUsersListAsync, GetInvitees);

    feature.Answer(&IUserService::ActivateInviteCodeAsync, Activate);
    feature.Answer(&IMissionService::GetInviteeUserMissionProgressAsync, GetProgress);
    feature.Answer(&IMissionService::CheckAndUpdateInviterMissionProgressAsync, CountInvited);
    feature.On<MissionGroupOffered>(OfferMissions);
    feature.On<VeteranPrepared>(InviteMadeUpPlayers);
    feature.On<AccountDeleted>([](Player& player, auto&) {
        auto& invitations = player.SharedState<Invitations>();
        invitations.codes.erase(player.id);
        // Only invitations sent by the deleted player go. Those the player accepted stay and still
        // count for the inviter.
        std::erase_if(invitations.accepted, [&](auto& invitation) { return invitation.inviterId == player.id; });
    });
}

} // namespace LocalServer
