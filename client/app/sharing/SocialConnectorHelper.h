#pragma once
#include "client/data/GameText.h"
#include "engine/core/Task.h"

#include <filesystem>

namespace Zav {

/// Texts and pictures for other people, through whatever program the player chooses.
///
/// The place {0} of a text becomes a link to the game, with the player's id below it unless the player keeps that
/// private; the arguments take the places from {1} on. A query of `DeepLinkManager` makes the link lead further.
struct SocialConnectorHelper {
    static Task<> ShareAsync(GameText text, std::string query = {}, std::vector<std::string> arguments = {});
    /// Without an image, what is on the screen now.
    static Task<> ShareWithScreenshotAsync(GameText text, std::string query = {}, std::filesystem::path imagePath = {},
                                           std::vector<std::string> arguments = {});
};

} // namespace Zav
