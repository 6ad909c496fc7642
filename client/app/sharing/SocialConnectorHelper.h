#pragma once
#include "client/data/GameText.h"
#include "engine/core/Task.h"

#include <filesystem>

namespace Zav {

/// Shares texts and images through another app of the player's choice.
///
/// Placeholder {0} becomes a link to the game, followed by the player's id unless that is private; the arguments fill
/// {1} onward. A `DeepLinkManager` query makes the link open a target.
struct SocialConnectorHelper {
    static Task<> ShareAsync(GameText text, std::string query = {}, std::vector<std::string> arguments = {});
    /// Without an image it shares a screenshot.
    static Task<> ShareWithScreenshotAsync(GameText text, std::string query = {}, std::filesystem::path imagePath = {},
                                           std::vector<std::string> arguments = {});
};

} // namespace Zav
