#include "client/ui/popups/TipsPopUp.h"

#include "framework/assetmanagement/RevisionManager.h"

COMPONENT(Zav::TipsPopUp)

namespace Zav {
namespace {

template <class... Group> void AddPages(std::vector<std::string>& pages, const std::string& basePath, Group... group) {
    const auto& files = Zarodor::AssetManagement::RevisionManager::Instance().ServerItems();
    for (int number = 0; files.contains(Format(basePath, group..., number)); ++number)
        pages.push_back(Format(basePath, group..., number));
}

Task<> ShowPagesAsync(const std::vector<std::string>& pages) {
    if (!pages.empty())
        NotBuilt("the popup with tips");
    return Done();
}

} // namespace

std::vector<std::string> TipsPopUp::FindPages(const std::string& basePath) {
    std::vector<std::string> pages;
    AddPages(pages, basePath);
    return pages;
}

Task<> TipsPopUp::ShowAsync(GameText /*title*/, std::string basePath, bool /*forceRead*/,
                            std::function<void(std::vector<std::string>&)> pathModifier) {
    auto pages = FindPages(basePath);
    if (pathModifier)
        pathModifier(pages);
    return ShowPagesAsync(pages);
}

Task<> TipsPopUp::ShowMultiGroupAsync(GameText /*title*/, std::string basePath,
                                      SceneGroupTipsCategory groupTipsCategory, bool /*forceRead*/) {
    std::vector<std::string> pages;
    for (auto& tips : SceneGroupTipsMaster::GetList())
        if (tips->SceneName == ToText(groupTipsCategory)) {
            for (int group : tips->GroupIds)
                AddPages(pages, basePath, group);
            break;
        }
    return ShowPagesAsync(pages);
}

} // namespace Zav
