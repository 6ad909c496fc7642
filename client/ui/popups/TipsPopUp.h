#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/masters/HelpMasters.h"

namespace Zav {

/// Pictures that explain something, to leaf through.
class TipsPopUp : public ZavPopupContentBase {
  public:
    /// The pages that the server has for a path with the place of their number: from 0 up to the first that is missing.
    static std::vector<std::string> FindPages(const std::string& basePath);

    /// Completes when the player has closed it; at once when there are no pages. With `forceRead` that takes the last
    /// page.
    static Task<> ShowAsync(GameText title, std::string basePath, bool forceRead = false,
                            std::function<void(std::vector<std::string>& pages)> pathModifier = nullptr);
    /// The pages of all groups of a category, one group after the other. The path has places for group and page.
    static Task<> ShowMultiGroupAsync(GameText title, std::string basePath, SceneGroupTipsCategory groupTipsCategory,
                                      bool forceRead = false);
};

} // namespace Zav
