/*
 * Stores and returns the character display of each scene. Profile and home settings live in the
 * user's profile, every other scene shares `RoomDisplay`, and `SetDisplay` and `GetDisplay` must
 * agree on these places. On entering a room, the stored room display is copied to the user that
 * the others see.
 */
#include "localserver/features/multi/RoomEntered.h"
#include "localserver/game/Feature.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ClothMaster.h"
#include "shared/masters/NavigationCardMasters.h"
#include "shared/masters/Term.h"
#include "shared/services/IUserService.h"

// How the player's character is shown on the profile, at home and in rooms.

namespace LocalServer {
namespace {

using enum CharacterDisplayScene;

struct RoomDisplay {
    static constexpr std::string_view Key = "RoomDisplay";

    CharacterDisplayMode mode = CharacterDisplayMode::Live2D;
    std::optional<UserDisplayLive2D> display;

    FIELDS(mode, display)
};

// An id of 0 means none and passes. A background must be available now, but this is checked only
// when it is set, not when it is read.
void Check(const UserDisplayLive2D& display, DateTime now) {
    if (display.BackgroundId != 0)
        Require(IsValidTerm(*Live2DCustomBackgroundMaster::Get(display.BackgroundId), now));
    // A costume is a card's own, or a row of `ClothMaster`.
    Require(display.ClothId == 0 || CardMaster::GetOrDefault(display.ClothId) ||
            ClothMaster::GetOrDefault(display.ClothId));
}

void SetDisplay(Player& player, CharacterDisplayScene scene, CharacterDisplayMode mode,
                const std::optional<UserDisplayLive2D>& display, bool appliesToOthers) {
    UserProfile& profile = *player.data.Profile;
    // Comes before any write, so a refused display leaves the old one in place.
    if (display)
        Check(*display, player.now);
    if (scene == Profile) {
        profile.CharacterDisplayMode = mode;
        profile.ProfileLive2D = display;
    } else if (scene == Home) {
        // Home keeps nothing but the background. The mode and the costume are dropped, and no
        // display resets the background to 0.
        profile.HomeScreenDisplayConfig.Live2dBackgroundId = display ? display->BackgroundId : 0;
    } else {
        player.State<RoomDisplay>() = {mode, display};
        // `appliesToOthers` has an effect in this branch only.
        player.data.ApplyOwnCharacterDisplayModeToOthers = appliesToOthers;
    }
}

std::pair<CharacterDisplayMode, std::optional<UserDisplayLive2D>> GetDisplay(Player& player,
                                                                             CharacterDisplayScene scene) {
    const UserProfile& profile = *player.data.Profile;
    if (scene == Profile)
        return {profile.CharacterDisplayMode, profile.ProfileLive2D};
    // Rebuilt from the background alone, so home reports Live2D whatever mode was sent to
    // `SetDisplay`.
    if (scene == Home)
        return {CharacterDisplayMode::Live2D,
                UserDisplayLive2D{.BackgroundId = profile.HomeScreenDisplayConfig.Live2dBackgroundId}};
    const RoomDisplay& room = player.State<RoomDisplay>();
    return {room.mode, room.display};
}

void SetAutoHide(Player& player, bool isEnabled, int seconds) {
    // Enabling needs a positive time. Disabling also accepts 0, and a negative time is refused
    // either way.
    Require(seconds > 0 || (!isEnabled && seconds == 0));
    HomeScreenDisplayConfig& config = player.data.Profile->HomeScreenDisplayConfig;
    config.EnableAutoHideUi = isEnabled;
    config.AutoHideSeconds = seconds;
}

} // namespace

FEATURE(CharacterDisplay) {
    feature.Answer(&IUserService::SetCharacterDisplayConfigAsync, SetDisplay);
    feature.Answer(&IUserService::GetCharacterDisplayConfigAsync, GetDisplay);
    feature.Answer(&IUserService::SetHomeUiAutoHideConfigAsync, SetAutoHide);
    feature.On<RoomEntered>([](Player& player, const RoomEntered& entered) {
        const RoomDisplay& display = player.State<RoomDisplay>();
        entered.user.CharacterDisplayMode = display.mode;
        entered.user.DisplayLive2D = display.display;
    });
}

} // namespace LocalServer
