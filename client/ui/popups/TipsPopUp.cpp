/*
 * Finds the image pages of a tip by probing the server's file list with a path pattern, and shows
 * them in a carousel popup. The static functions collect the pages of one pattern or of several
 * groups and pass them to ShowPagesAsync, which creates the popup, fills it through the member
 * ShowAsync and waits until it is hidden. The member function decides when closing is allowed,
 * reports page changes to the tutorial and connects the help button.
 */
#include "client/ui/popups/TipsPopUp.h"

#include "client/api/ActionLog.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/ui/support/HelpPopup.h"
#include "framework/assetmanagement/RevisionManager.h"

COMPONENT(Zav::TipsCarouselCell)
COMPONENT(Zav::TipsCarousel)
COMPONENT(Zav::TipsPopUp)

namespace Zav {
namespace {

// Numbers are tried from 0 and the first gap ends the search: with pages 0, 1 and 3 on the server,
// only 0 and 1 are added. The number is the last format argument, after any groups.
template <class... Group> void AddPages(TipsPopUp::Pages& pages, const std::string& basePath, Group... group) {
    const auto& files = Zarodor::AssetManagement::RevisionManager::Instance().ServerItems();
    std::string previous;
    for (int number = 0;; ++number) {
        std::string path = Format(basePath, group..., number);
        // Without a number in the pattern each pass gives the same path. The first pass adds it
        // and the second finds it equal to the previous one, which ends a loop that has no other
        // limit.
        if (!files.contains(path) || path == previous) // a pattern without a number refers to a single page
            return;
        pages.push_back(previous = std::move(path));
    }
}

Task<> ShowPagesAsync(GameText title, TipsPopUp::Pages pages, bool forceRead, TipsPopUp::PathModifier pathModifier,
                      std::function<void(bool)> onToggle = nullptr,
                      TutorialActionType tutorialAction = TutorialActionType::None) {
    // Runs before the check for emptiness, so a modifier can supply pages where none were found,
    // or remove them all and so prevent the popup.
    if (pathModifier)
        pathModifier(pages);
    if (pages.empty())
        co_return;
    const auto popup = co_await PopupCreator::CreateAsync<TipsPopUp>();
    popup->SetTitle(title);
    co_await popup->ShowAsync(std::move(pages), forceRead, std::move(onToggle), tutorialAction);
    // The popup may be gone after the await, so the pointer is tested again.
    if (popup)
        co_await popup->WaitHideAsync();
}

Task<> ShowHelpAsync(HelpMaster::Row help) {
    const auto popup = co_await FullScreenPopupCreator::CreateAsync<HelpPopup>();
    co_await popup->ShowAsync(true, false);
    popup->JumpToSpecificHelp(help);
}

void ReportToTutorial(TutorialActionType action, int property) {
    if (action != TutorialActionType::None && TutorialManager::IsTutorialV2())
        TutorialActionId::SendTutorialActionAsync(action, property).Forget();
}

} // namespace

TipsPopUp::Pages TipsPopUp::FindPages(const std::string& basePath) {
    Pages pages;
    AddPages(pages, basePath);
    return pages;
}

Task<> TipsPopUp::ShowAsync(GameText title, std::string basePath, bool forceRead, PathModifier pathModifier,
                            std::function<void(bool)> onToggle, TutorialActionType tutorialAction) {
    return ShowPagesAsync(std::move(title), FindPages(basePath), forceRead, std::move(pathModifier),
                          std::move(onToggle), tutorialAction);
}

Task<> TipsPopUp::ShowMultiGroupAsync(GameText title, std::string basePath, std::vector<int> groupIds, bool forceRead,
                                      PathModifier pathModifier) {
    Pages pages;
    // Numbering restarts at 0 in each group, and a group without a page 0 adds nothing.
    for (int group : groupIds)
        AddPages(pages, basePath, group);
    return ShowPagesAsync(std::move(title), std::move(pages), forceRead, std::move(pathModifier));
}

Task<> TipsPopUp::ShowMultiGroupAsync(GameText title, std::string basePath, SceneGroupTipsCategory groupTipsCategory,
                                      bool forceRead, PathModifier pathModifier) {
    const auto tips =
        SceneGroupTipsMaster::FirstOrDefault([&](auto& row) { return row->SceneName == ToText(groupTipsCategory); });
    if (!tips)
        return Done();
    return ShowMultiGroupAsync(std::move(title), std::move(basePath), tips->GroupIds, forceRead,
                               std::move(pathModifier));
}

Task<> TipsPopUp::ShowAsync(Pages imagePaths, bool forceRead, std::function<void(bool)> onToggle,
                            TutorialActionType tutorialAction) {
    // Taken before the paths are moved into the carousel, as is the help link below. Three pages
    // give 2.
    const int lastPage = int(imagePaths.size()) - 1;
    LinkHelp(imagePaths);
    _carousel->SetData(std::move(imagePaths));

    _doNotDisplayAgainToggle->gameObject().SetActive(onToggle != nullptr);
    // Reset before the callback is subscribed, so that the callback only hears of later changes.
    _doNotDisplayAgainToggle->SetOnSilently(false);
    if (onToggle)
        AddSE(_doNotDisplayAgainToggle->OnChanged()).Subscribe(onToggle);

    const Ptr<Button> close = (co_await AddCloseButtonAsync())->Button();
    // With forced reading the button stays disabled until the last page is selected. Paging back
    // afterwards does not disable it again.
    close->SetInteractable(!forceRead);
    if (tutorialAction == TutorialActionType::ReadPostLiveTipsV2)
        close->OnClick().Subscribe([] { ReportToTutorial(TutorialActionType::ReadPostLiveTipsOverV2, 0); });
    _carousel->OnSelectedChanged()
        .Subscribe([=](int page) {
            ReportToTutorial(tutorialAction, page);
            if (page >= lastPage)
                close->SetInteractable(true);
        })
        .AddTo(*this);
    co_await ShowAsync();
}

// Uses the first table row whose prefix occurs in one of the page paths, and hides the button when
// there is none. The underscore that ends the prefix keeps a name such as "Live" from matching the
// pages of "LiveResult".
void TipsPopUp::LinkHelp(const Pages& pages) {
    const auto link = TipsHelpMaster::FirstOrDefault([&](auto& row) {
        const std::string prefix = Format(TipsPartialPathFormat, row->SceneName);
        return std::ranges::any_of(pages, [&](auto& page) { return page.find(prefix) != std::string::npos; });
    });
    _helpButton->gameObject().SetActive(link != nullptr);
    if (link)
        AddSE(_helpButton->OnClick()).Subscribe([link] { ShowHelpAsync(link->Help()).Forget(); });
}

} // namespace Zav
