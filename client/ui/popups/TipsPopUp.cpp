#include "client/ui/popups/TipsPopUp.h"

#include "framework/assetmanagement/RevisionManager.h"

COMPONENT(Zav::TipsPopUp)

namespace Zav {

std::vector<std::string> TipsPopUp::FindPages(const std::string& basePath) {
    const auto& files = Zarodor::AssetManagement::RevisionManager::Instance().ServerItems();
    std::vector<std::string> pages;
    for (std::string page; page = Format(basePath, int(pages.size())), files.contains(page);)
        pages.push_back(page);
    return pages;
}

Task<> TipsPopUp::ShowAsync(GameText /*title*/, std::string basePath, bool /*forceRead*/) {
    if (!FindPages(basePath).empty())
        NotBuilt("the popup with tips");
    return Done();
}

} // namespace Zav
