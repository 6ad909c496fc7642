#pragma once
#include <string>

namespace Zav {

/// The web page for the link id "terms_of_service", "privacy_policy" or "personal_information"; empty for any other.
std::string GetLegalPageUrl(std::string_view linkId);

} // namespace Zav
