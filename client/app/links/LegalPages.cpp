/*
 * Joins the web site's address from a built-in setting with the path that belongs to a link id.
 */
#include "client/app/links/LegalPages.h"

#include "client/api/ApiClient.h"
#include "engine/core/Text.h"
#include "engine/scene/AssetStore.h"

namespace Zav {
namespace {

struct WebSiteConfig : Asset {
    std::string Address; ///< "[ResourceUrl]" stands for where the server keeps its downloads

    FIELDS(Address)
};

constexpr std::pair<std::string_view, const char*> Pages[] = {
    {"terms_of_service", "/terms-of-use/"},
    {"privacy_policy", "/privacy-policy/"},
    {"personal_information", "/consent-to-submit-personal-information/"}};

} // namespace

std::string GetWebSite() {
    std::string address = Replace(AssetStore::BuiltIn()->Load<WebSiteConfig>("settings/WebSite")->Address,
                                  "[ResourceUrl]", ApiClient::InitializeResponse().ResourceUrl);
    // Comes after the replacement, because the server's address may bring a slash of its own. The
    // paths in Pages begin with one, so "site/" would otherwise give "site//privacy-policy/".
    while (address.ends_with('/'))
        address.pop_back();
    return address;
}

std::string GetLegalPageUrl(std::string_view linkId) {
    for (const auto& [id, path] : Pages)
        if (id == linkId)
            return GetWebSite() + path;
    return {};
}

} // namespace Zav
