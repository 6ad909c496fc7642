// The pages to which the game sends players with their browser: the documents that it asks them to confirm, the cup's
// pages, the survey, and the page behind the links that players share.
#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "framework/assetmanagement/AssetDecrypter.h"
#include "framework/assetmanagement/ResourceList.h"
#include "localserver/game/Feature.h"
#include "localserver/game/Pages.h"
#include "shared/services/ISystemService.h"

namespace LocalServer {
namespace {

/// The paths of the pages, and their texts among the downloads.
constexpr std::pair<std::string_view, const char*> Pages[] = {
    {"terms-of-use/", "terms_of_service_android"},
    {"privacy-policy/", "privacy_policy_android"},
    {"consent-to-submit-personal-information/", "personal_information"},
    {"cup/", "cup"},
    {"cup/entry/", "cup_entry"},
    {"survey/", "survey"},
    {"review/", "review"},
    {"play/", "play"},
};

std::string WithoutTags(std::string_view line) {
    std::string text;
    bool isInTag = false;
    for (const char c : line) {
        if (c == '<')
            isInTag = true;
        if (!isInTag)
            text += c == '&' ? "&amp;" : std::string(1, c);
        if (c == '>')
            isInTag = false;
    }
    return text;
}

/// The game's documents have their headings in lines that begin with a tag.
HttpResponse ShowDocument(const std::string& document) {
    std::string title, body;
    for (const std::string& line : Split(document, "\n")) {
        const std::string text = WithoutTags(line);
        if (title.empty())
            title = text;
        if (!text.empty())
            body += (line.starts_with('<') ? "<h2>" : "<p>") + text + (line.starts_with('<') ? "</h2>" : "");
    }
    return MakePage(title, body);
}

HttpResponse AnswerPage(World& world, const HttpRequest& request) {
    const auto page = std::ranges::find(Pages, request.url, &std::pair<std::string_view, const char*>::first);
    if (page == std::end(Pages))
        return MakePage("Not found", "<h1>There is no such page</h1>", 404);
    const auto file = world.settingsFolder.parent_path() / "files" /
                      Zarodor::AssetManagement::ToEncryptedPath(Format("ondemand/documents/{0}.txt", page->second));
    return ShowDocument(Zarodor::AssetManagement::AssetDecrypter::Decrypt(ReadFile(file)));
}

} // namespace

FEATURE(WebSite) {
    for (const auto& [path, document] : Pages)
        AddPages(std::string(path), AnswerPage);
    feature.AnswerVisitor(&ISystemService::GetRedirectUrlAsync, [](Visitor& visitor, const std::string& key) {
        return key == "review-survey" ? visitor.world.filesUrl + "survey/?player={0}" : "";
    });
}

} // namespace LocalServer
