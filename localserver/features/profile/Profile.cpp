/*
 * Answers requests to view, find and edit profiles. What a user hides is decided in
 * `GetHiddenFromOthers` alone, and the detail view, the search by player id and the access check
 * all ask it. Choices of honors and stamps pass `CheckChoice` before they are assigned, so a
 * refused choice leaves the old one untouched.
 */
#include "engine/core/Text.h"
#include "localserver/features/cards/Display.h"
#include "localserver/features/profile/Privacy.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/services/IFriendService.h"
#include "shared/services/IUserService.h"

#include <charconv>

namespace LocalServer {
namespace {

struct ProfileSettings {
    static constexpr std::string_view Key = "Profile";

    int FirstHonorId = 0; ///< new players wear it in both sets, since neither may be saved empty

    FIELDS(FirstHonorId)
};

void GiveFirstHonor(Player& player, const AccountCreated&) {
    // With 0 in the settings, nothing is given or worn.
    if (const int id = player.world.Settings<ProfileSettings>().FirstHonorId) {
        // Owned as well as worn, because `CheckChoice` would otherwise refuse the honor when the
        // player saves the set again.
        player.data.Honors().insert(id);
        player.data.Profile->Honors = player.data.Profile->MultiHonors = {id};
    }
}

struct Privacy {
    static constexpr std::string_view Key = "Privacy";

    std::vector<ProfileAccessType> hidden;

    FIELDS(hidden)
};

UserDetailProfile GetDetailProfile(Player& player, int64_t userId) {
    UserResponse user = GetUser(player, userId);
    // Must happen before the conversion below, since the detail is made from `user`.
    if (userId != player.id && user.Profile->ProfileLive2D)
        DressFigure(user); // it was stored when the card was chosen
    UserDetailProfile detail = user.ToUserDetailProfile();
    // Filled for the player's own profile, too, but there the values themselves stay visible.
    detail.ProfileDisables = GetHiddenFromOthers(player, userId);
    if (userId != player.id) {
        // Only the player id and the rating are blanked here. Other hidden parts are merely named
        // in `ProfileDisables`.
        if (std::ranges::count(detail.ProfileDisables, ProfileAccessType::PlayerId))
            detail.Profile->PlayerId.clear();
        if (std::ranges::count(detail.ProfileDisables, ProfileAccessType::HighscoreRating))
            detail.Profile->HighScoreRating.reset();
    }
    player.Emit(ProfileViewed{detail});
    return detail;
}

/// A player id is the user id with leading zeros, which may be left out.
int64_t FindUser(Player& player, const std::string& playerId) {
    int64_t id = 0;
    const char* end = playerId.data() + playerId.size();
    // "000123" gives 123, while "12a" fails because parsing stops before the end. Empty text
    // leaves the id at 0, which then has to pass `UserExists`. That check must precede the privacy
    // one, which makes its own demand that the user exists. A user who hides from search gets the
    // same status as one who does not exist.
    Require(std::from_chars(playerId.data(), end, id).ptr == end && id != player.id && UserExists(player, id) &&
                !IsHiddenFromOthers(player, id, ProfileAccessType::IdSearchAvailable),
            ApiStatusCode::PlayerDataNotFound);
    return id;
}

/// Returns the ids if they fit the slots and each is owned and chosen once. 0 is an empty slot.
std::vector<int> CheckChoice(std::vector<int> ids, const std::set<int>& owned, CommonValueType slotCount) {
    // Empty slots count towards the limit, too.
    Require(std::ssize(ids) <= GetValue(slotCount), ApiStatusCode::LimitExceed);
    // {5, 0, 0} passes if 5 is owned, as 0 may repeat, but {5, 0, 5} fails because 5 is counted
    // twice.
    for (int id : ids)
        Require(id == 0 || (owned.contains(id) && std::ranges::count(ids, id) == 1));
    return ids;
}

} // namespace

std::vector<ProfileAccessType> GetHiddenFromOthers(Player& player, int64_t userId) {
    using enum ProfileAccessType;
    if (userId == player.id)
        return player.State<Privacy>().hidden;
    // An unknown user is an error rather than someone who hides nothing, and this holds for
    // `IsHiddenFromOthers` as well.
    Require(UserExists(player, userId), ApiStatusCode::PlayerDataNotFound);
    if (!IsMadeUp(userId))
        return States(player.world.players, userId).Get<Privacy>().hidden;
    constexpr int OneShyPlayerIn = 12;
    // Derived from the id, so a made-up player hides the same parts each time: 24 is shy, 25 is
    // not.
    if (userId % OneShyPlayerIn == 0)
        return {MainUnitPower, HighscoreRating, PlayerId, FriendRequestAvailable, MusicPresent};
    return {};
}

bool IsHiddenFromOthers(Player& player, int64_t userId, ProfileAccessType type) {
    return std::ranges::count(GetHiddenFromOthers(player, userId), type) > 0;
}

FEATURE(Profile) {
    feature.Answer(&IFriendService::GetUserDetailProfileAsync, GetDetailProfile);
    feature.Answer(&IFriendService::GetUserIdFromPlayerIdAsync, FindUser);
    feature.Answer(&IFriendService::IsDisabledProfileAccessAsync, IsHiddenFromOthers);
    feature.Answer(&IUserService::GetProfileConfigsAsync,
                   [](Player& player) { return player.State<Privacy>().hidden; });
    feature.Answer(&IUserService::SetProfileConfigsAsync,
                   [](Player& player, const std::vector<ProfileAccessType>& hidden) {
                       // The set removes duplicates and puts the types in a fixed order.
                       const std::set<ProfileAccessType> types(hidden.begin(), hidden.end());
                       player.State<Privacy>().hidden.assign(types.begin(), types.end());
                   });

    feature.Answer(&IUserService::EditNicknameAsync, [](Player& player, const std::string& nickname) {
        // Trimmed first, so that a name of nothing but blanks is refused as empty.
        const std::string name = Trim(nickname);
        Require(!name.empty(), ApiStatusCode::StringLengthNotCorrect);
        const auto written = player.Write(player.data.Profile->Nickname, name, CommonValueType::NicknameMaxLength);
        // Follows the write, so handlers find the new name in the profile.
        player.Emit(NicknameChosen{});
        return written;
    });
    // Unlike the nickname, the comment is handed on untrimmed and without a check for empty text.
    feature.Answer(&IUserService::EditCommentAsync, [](Player& player, const std::string& comment) {
        return player.Write(player.data.Profile->Comment, comment, CommonValueType::CommentMaxLength);
    });
    feature.On<AccountCreated>(GiveFirstHonor);
    feature.Answer(&IUserService::ChangeHonorAsync, [](Player& player, const std::vector<int>& ids) {
        return player.data.Profile->Honors = CheckChoice(ids, player.data.Honors(), CommonValueType::HonorMaxCount);
    });
    feature.Answer(&IUserService::ChangeMultiHonorAsync, [](Player& player, const std::vector<int>& ids) {
        return player.data.Profile->MultiHonors =
                   CheckChoice(ids, player.data.Honors(), CommonValueType::MultiHonorMaxCount);
    });
    feature.Answer(&IUserService::ChangeShowMultiHonorAsync,
                   [](Player& player, bool show) { player.data.Profile->ShowMultiHonorInProfileSetting = show; });
    feature.Answer(&IUserService::EditFavoriteStampsAsync, [](Player& player, const std::vector<int>& ids) {
        player.data.FavoriteStamps =
            CheckChoice(ids, player.data.Inventory.Stamps, CommonValueType::FavoriteStampMaxCount);
    });
}

} // namespace LocalServer
