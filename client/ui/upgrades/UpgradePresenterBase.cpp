#include "client/ui/upgrades/UpgradePresenterBase.h"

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
    ShowItems();

    AddSE(_resetButton->OnClick()).Subscribe([this] { _selectModel->Reset(); });
    AddSE(_recommendButton->OnClick()).Subscribe([this] { _selectModel->SetRecommendedSelections(); });
    AddSE(_confirmButton->OnClick()).Subscribe([this] { ConfirmAsync().Forget(); });
    AddSE(_backButtonModule->OnClickInScene(), OutgameSE::PrevButton).Subscribe([this] { GoBack(); }).AddTo(*this);
    Player::OnChange().Subscribe([this] { FollowStocks(); }).AddTo(*this);
}

void UpgradePresenterBase::ShowItems() {
    _shownStocks = Player::Data()->Stocks();
    const bool hasItems = !_selectModel->ItemModels().empty();
    _resetButton->SetInteractable(hasItems);
    _recommendButton->SetInteractable(hasItems);
    _upgradeItemSelectView->Show(_selectModel);
    _selectModel->OnRecalculated()
        .Subscribe([this](int value) {
            UpdateView(value);
            if (_isSpent)
                _confirmButton->SetInteractable(false);
            BeginnerMissionNavigationDisplayManager::ShowNaviTrial(); // the button may have become active
        })
        .AddTo(*this);
}

void UpgradePresenterBase::FollowStocks() {
    if (_isExecuting || _isSpent || Player::Data()->Stocks() == _shownStocks)
        return;
    const auto earlier = std::exchange(_selectModel, CreateModel(GetUsableItems()));
    _selectModel->Continue(*earlier);
    ShowItems();
}

Task<> UpgradePresenterBase::ConfirmAsync() {
    if (_isSpent || std::exchange(_isExecuting, true))
        co_return;
    const Disposing end = Disposable([this] {
        _isExecuting = false;
        if (IsAlive())
            FollowStocks();
    });
    co_await ExecuteAsync();
}

void UpgradePresenterBase::MarkAsSpent() {
    _isSpent = true;
    for (const auto& button : {_resetButton, _recommendButton, _confirmButton})
        button->SetInteractable(false);
}

} // namespace Zav
