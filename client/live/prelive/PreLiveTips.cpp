/*
 * Opens the tips popup reduced to one page and remembers, separately for each page's save data
 * type, that it was shown.
 */
#include "client/live/prelive/PreLiveTips.h"

#include "client/ui/popups/TipsPopUp.h"

TYPE_NAME(Zav::AutoLoopTipsSaveData)
TYPE_NAME(Zav::AutoRecoveryTipsSaveData)

namespace Zav {
namespace {

// The number is padded to two digits, so page 5 becomes LiveDeckSelect_05.jpg.
constexpr const char* TipsPathBase = "ondemand/tips/LiveDeckSelect_{0:00}.jpg";
constexpr int AutoRecoveryPage = 4, AutoLoopPage = 5;

template <class Seen> Task<> ShowPageAsync(int page, bool isOnce) {
    if (isOnce && Seen::Load().ShowedTips())
        co_return;
    co_await TipsPopUp::ShowAsync(DefinedGameTextType::Help, TipsPathBase, false,
                                  [path = Format(TipsPathBase, page)](std::vector<std::string>& pages) {
                                      // If the wanted page is not among those found, the list
                                      // stays as it is and the popup keeps all pages.
                                      if (std::ranges::count(pages, path))
                                          pages = {path};
                                  });
    // Also recorded without isOnce, so a page opened on request does not come up by itself later.
    Seen::Load().UpdateShowedTips(true);
}

} // namespace

bool PreLiveTips::Exist() { return !TipsPopUp::FindPages(TipsPathBase).empty(); }

Task<> PreLiveTips::ShowAutoLoopTipsAsync(bool isOnce) {
    return ShowPageAsync<AutoLoopTipsSaveData>(AutoLoopPage, isOnce);
}

Task<> PreLiveTips::ShowAutoRecoveryTipsAsync(bool isOnce) {
    return ShowPageAsync<AutoRecoveryTipsSaveData>(AutoRecoveryPage, isOnce);
}

} // namespace Zav
