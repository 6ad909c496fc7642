#include "client/app/links/LegalPages.h"

#include "client/Namespace.h"
#include "engine/scene/AssetStore.h"

namespace Zav {
namespace {

struct WebSiteConfig : Asset {
    std::string Address; ///< without a trailing slash

    FIELDS(Address)
};

constexpr std::pair<std::string_view, const char*> Pages[] = {
    {"terms_of_service", "/terms-of-use/"},
    {"privacy_policy", "/privacy-policy/"},
    {"personal_information", "/consent-to-submit-personal-information/"}};

} // namespace

std::string GetLegalPageUrl(std::string_view linkId) {
    for (const auto& [id, path] : Pages)
        if (id == linkId)
            return AssetStore::BuiltIn()->Load<WebSiteConfig>("settings/WebSite")->Address + path;
    return {};
}

} // namespace Zav
