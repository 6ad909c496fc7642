#pragma once
#include <string>

namespace Zav {

/// The address of the game's web site, without a trailing slash. The links in tables and settings begin with
/// "[WebSite]" in its place.
std::string GetWebSite();

/// The web page for the link id "terms_of_service", "privacy_policy" or "personal_information"; empty for any other.
std::string GetLegalPageUrl(std::string_view linkId);

} // namespace Zav
