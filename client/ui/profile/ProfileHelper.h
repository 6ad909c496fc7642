#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/HonorMaster.h"
#include "shared/player/CardResponses.h"
#include "shared/player/UserProfile.h"

namespace Zav {

/// Changes the player's profile on the server, then in `Player`. Errors are shown to the player.
struct ProfileHelper {
    // These return false if the server refuses the change.
    static Task<bool> EditNicknameAsync(std::string newName);
    static Task<bool> EditCommentAsync(std::string newComment);

    // These rethrow the error if the server refuses the change.
    static Task<bool> ChangeHonorAsync(std::vector<HonorMaster::Row> honors);
    static Task<bool> ChangeMultiHonorAsync(std::vector<HonorMaster::Row> honors);
    /// Without `display`, the default is the profile card's character in the café.
    static Task<bool> ChangeCharacterDisplayAsync(CharacterDisplayScene scene, CharacterDisplayMode mode,
                                                  std::optional<UserDisplayLive2D> display, bool applyToOthers);

    // These only update `Player` with data that the server has already saved.
    /// Replaces the card everywhere in the profile.
    static void UpdatePlayerFavoriteCard(const std::shared_ptr<Card>& card);
    static void UpdatePlayerFavoriteCardsSettings(const UpdateFavoriteCardResponse& response);
};

} // namespace Zav
