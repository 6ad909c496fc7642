/*
 * Shows the parts that screens share: the download displays, the headers and the footer. A module
 * is either loaded by itself, or seen on the stock list, which serves as a host whose modules are
 * adjusted in the callback of `LoadSceneAsync`. The download previews differ only in the type they
 * hand to one common coroutine.
 */
#include "client/app/extensions/UIEventExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/download/DownloadModule.h"
#include "client/ui/modules/FooterMenuModule.h"
#include "client/ui/modules/StatusHeaderBillingModule.h"
#include "client/ui/screens/StandardSceneBase.h"
#include "client/ui/stocks/StockListPresenter.h"
#include "engine/ui/Canvas.h"
#include "tests/journeys/runner/GameSteps.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

namespace {

/// Fetches some on-demand files that the device does not have yet.
Task<> DownloadSampleAsync(DownloadUIType type) {
    auto& downloads = Zarodor::AssetManagement::RevisionManager::Instance();
    DownloadModule::Files files;
    // The limit is checked before each path, not each file. With 59 files collected, a path that
    // needs three more still brings the list to 62.
    for (const auto& [path, item] : downloads.ServerItems())
        if (path.starts_with("ondemand") && files.size() < 60)
            std::ranges::copy(downloads.GetNeedsDownloadFiles({path}), std::back_inserter(files));
    co_await Delay(2); // until the journey is watching
    co_await DownloadModule::DownloadAsync(files, {.UIType = type, .WorkerCount = 1});
}

} // namespace

// These four are plain functions that pass on the task of `DownloadSampleAsync`, so they need no
// `co_await`.
PREVIEW(DownloadGauge) { return DownloadSampleAsync(DownloadUIType::Default); }
PREVIEW(DownloadUnits) { return DownloadSampleAsync(DownloadUIType::Unit); }
PREVIEW(DownloadCharacters) { return DownloadSampleAsync(DownloadUIType::Character); }
PREVIEW(DownloadTip) { return DownloadSampleAsync(DownloadUIType::Tips); }

PREVIEW(BillingHeader) {
    const auto header = co_await SceneManager::LoadModuleAsync<StatusHeaderBillingModule>();
    Preview::Stage().GetComponentInParent<Canvas>()->SetSortingOrder(0);
    header->ActivateHideButton();
    header->PlayGaugeAnimation(900);
    header->OnHideButtonClick().Subscribe([header] { header->RenderRequiredStockItems({402, 403}); });
}

/// The longest title that fits, beside as much as a player can hold.
PREVIEW(FullHeader) {
    // The amounts are set before the screen is loaded, and the callback then has the header write
    // both numbers anew.
    auto& stocks = PretendAccount().Stocks();
    stocks[StockMaster::CoinId] = StockMaster::Get(StockMaster::CoinId)->MaxAmount;
    stocks[StockMaster::FreeDiamondId] = 99'999;
    co_await SceneManager::LoadSceneAsync<StockListPresenter>([](StockListPresenter& screen) {
        screen.titleHeaderModule()->UpdateData("What everybody holds", "The longest night of the harbour");
        screen.statusHeaderModule()->UpdateCoinText();
        screen.statusHeaderModule()->UpdateDiamondText();
    });
}

/// The shared modules as a hub screen uses them.
PREVIEW(HubModules) {
    co_await SceneManager::LoadSceneAsync<StockListPresenter>([](StockListPresenter& screen) {
        // Hides what belongs to the stock list itself, including its title and back button, so
        // that only the modules of a hub remain.
        screen.ToggleShowUIs(false);
        screen.titleHeaderModule()->ToggleShowUIs(false);
        screen.backButtonModule()->ToggleShowUIs(false);
        screen.menuButtonModule()->ShowInformationButton({1, 2});
        screen.statusHeaderModule()->ShowShopNoticeBadge();
        screen.statusHeaderModule()->ShowPlayerScoreAsync().Forget();
    });
    co_await SceneManager::LoadModuleAsync<FooterMenuModule>();
    // The stage would otherwise cover the screen that this preview has loaded.
    Preview::Stage().GetComponentInParent<Canvas>()->gameObject().SetActive(false);
}

} // namespace Zav
