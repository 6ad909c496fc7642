#include "client/ui/upgrades/UpgradePresenterBase.h"

#include "client/app/EventRenewal.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/BeginnerMissionNavigationDisplayManager.h"
#include "client/data/player/Player.h"
#include "client/scenes/home/HomePresenter.h"

namespace Zav {
namespace {

/// The classes of all upgrade screens that were opened, for finding them on the back stack.
PerApplication<std::set<const ComponentClass*>> UpgradeScreens;

} // namespace

void UpgradePresenterBase::ExitUpgradeScenes() { ExitAsync().Forget(); }

Task<> UpgradePresenterBase::ExitAsync() {
    const auto isOther = [](const ComponentClass& screen) { return !UpgradeScreens->contains(&screen); };
    if (!co_await SceneManager::BackToAsync(isOther))
        co_await SceneManager::LoadSceneAsync<HomePresenter>();
}

OrderedMap<int, int> UpgradePresenterBase::GetUsableItems() const {
    OrderedMap<int, int> items;
    for (const auto& [id, count] : Player::Data()->Stocks())
        if (const auto stock = StockMaster::GetOrDefault(id); count > 0 && stock && CanUseItem(*stock))
            items[id] = count;
    return items;
}

void UpgradePresenterBase::Initialize() {
    UpgradeScreens->insert(&Class());
    _selectModel = CreateModel(GetUsableItems());
    _upgradeItemSelectView->Show(_selectModel);
    _selectModel->OnRecalculated()
        .Subscribe([this](int value) {
            UpdateView(value);
            if (_isSpent)
                _confirmButton->SetInteractable(false);
            BeginnerMissionNavigationDisplayManager::ShowNaviTrial(); // the button may have become active
        })
        .AddTo(*this);

    AddSE(_resetButton->OnClick()).Subscribe([this] { _selectModel->Reset(); });
    AddSE(_recommendButton->OnClick()).Subscribe([this] { _selectModel->SetRecommendedSelections(); });
    AddSE(_confirmButton->OnClick()).Subscribe([this] { ConfirmAsync().Forget(); });
    AddSE(_backButtonModule->OnClickInScene(), OutgameSE::PrevButton).Subscribe([this] { GoBack(); }).AddTo(*this);
    const bool hasItems = !_selectModel->ItemModels().empty();
    _resetButton->SetInteractable(hasItems);
    _recommendButton->SetInteractable(hasItems);

    // Gifts that are collected in the menu can be used here.
    Player::OnChange()
        .Subscribe([this, shown = Player::Data()->Stocks()] { _isOutdated = Player::Data()->Stocks() != shown; })
        .AddTo(*this);
    RenewWithPhase(*this, [this] { return int(_isOutdated && !_isExecuting && !_isSpent); });
}

Task<> UpgradePresenterBase::ConfirmAsync() {
    if (_isSpent || std::exchange(_isExecuting, true))
        co_return;
    const Disposing end = Disposable([this] { _isExecuting = false; });
    co_await ExecuteAsync();
}

void UpgradePresenterBase::MarkAsSpent() {
    _isSpent = true;
    for (const auto& button : {_resetButton, _recommendButton, _confirmButton})
        button->SetInteractable(false);
}

} // namespace Zav
