#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/HonorMaster.h"
#include "shared/player/CardResponses.h"
#include "shared/player/UserProfile.h"

namespace Zav {

/// Changes the player's profile on the server, and then in `Player`. A refusal is shown to the player.
struct ProfileHelper {
    // These return false after a refusal.
    static Task<bool> EditNicknameAsync(std::string newName);
    static Task<bool> EditCommentAsync(std::string newComment);

    // These rethrow a refusal.
    static Task<bool> ChangeHonorAsync(std::vector<HonorMaster::Row> honors);
    static Task<bool> ChangeMultiHonorAsync(std::vector<HonorMaster::Row> honors);
    /// Without a display, the profile card's character stands in the café.
    static Task<bool> ChangeCharacterDisplayAsync(CharacterDisplayScene scene, CharacterDisplayMode mode,
                                                  std::optional<UserDisplayLive2D> display, bool applyToOthers);

    // These only patch `Player`, with what the server has already stored.
    /// Replaces the card wherever the profile shows it.
    static void UpdatePlayerFavoriteCard(const std::shared_ptr<Card>& card);
    static void UpdatePlayerFavoriteCardsSettings(const UpdateFavoriteCardResponse& response);
};

} // namespace Zav
