/*
 * Fills the placeholders of a text, passes it to another program and tells the player where the
 * result was saved. Both public methods build the text in `FillAsync` and finish in `Share`; they
 * differ only in the image.
 */
#include "client/app/sharing/SocialConnectorHelper.h"

#include "client/api/ApiClient.h"
#include "client/app/Toast.h"
#include "client/app/links/LegalPages.h"
#include "client/app/sharing/ScreenShotUtility.h"
#include "client/data/player/Player.h"
#include "engine/core/Text.h"
#include "engine/device/OtherPrograms.h"
#include "engine/scene/AssetStore.h"
#include "shared/services/IUserService.h"

namespace Zav {
namespace {

struct SharingConfig : Asset {
    std::string LinkAddress; ///< of the web page about the game; a query is appended
    FIELDS(LinkAddress)
};

// The parameters are values because the coroutine uses them after it has waited for the profile
// settings, when a caller's temporaries could be gone.
Task<std::string> FillAsync(std::string pattern, std::string query, std::vector<std::string> arguments) {
    std::string link =
        Replace(AssetStore::BuiltIn()->Load<SharingConfig>("settings/Sharing")->LinkAddress, "[WebSite]", GetWebSite());
    // Joined with "&", so `LinkAddress` must already contain a question mark.
    if (!query.empty())
        link += "&" + query;
    const auto hidden = co_await ApiClient::Create<IUserService>().GetProfileConfigsAsync();
    if (std::ranges::find(hidden, ProfileAccessType::PlayerId) == hidden.end())
        link += "\n\U0001F464" + Player::Data()->Profile->PlayerId;

    // The link comes first, so the arguments "A" and "B" fill {1} and {2}.
    std::vector<FormatValue> values{FormatValue(link)};
    for (const std::string& argument : arguments)
        values.emplace_back(argument);
    co_return FormatAll(pattern, values);
}

/// The whole path, in which ~ stands for the user's folder.
std::string ToReadablePath(const std::filesystem::path& path) {
    const char* user = std::getenv("HOME");
    const std::string folder = user ? user : "", whole = path.string();
    // With the home folder /home/user, /home/user/a.png becomes ~/a.png. The added slash keeps
    // /home/user2/a.png whole.
    return !folder.empty() && whole.starts_with(folder + "/") ? "~" + whole.substr(folder.size()) : whole;
}

void Share(const std::string& text, const std::filesystem::path& image = {}) {
    Toast::Show("Saved in " + ToReadablePath(OtherPrograms::Share(text, image)));
}

} // namespace

Task<> SocialConnectorHelper::ShareAsync(GameText text, std::string query, std::vector<std::string> arguments) {
    Share(co_await FillAsync(std::move(text), std::move(query), std::move(arguments)));
}

Task<> SocialConnectorHelper::ShareWithScreenshotAsync(GameText text, std::string query,
                                                       std::filesystem::path imagePath,
                                                       std::vector<std::string> arguments) {
    // Taken before the profile request, so that waiting for the server does not delay the picture.
    if (imagePath.empty())
        imagePath = co_await ScreenShotUtility::CaptureAsync();
    Share(co_await FillAsync(std::move(text), std::move(query), std::move(arguments)), imagePath);
}

} // namespace Zav
