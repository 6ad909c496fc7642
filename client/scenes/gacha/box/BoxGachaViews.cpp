#include "client/scenes/gacha/box/BoxGachaViews.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/input/InputBlockController.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/RewardMaster.h"

COMPONENT(Zav::BoxGachaInformationView)
COMPONENT(Zav::BoxGachaResultDrawListCellView)
COMPONENT(Zav::BoxGachaResultDrawList)
COMPONENT(Zav::BoxGachaResultView)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

int GetPrice(const BoxGachaMaster& master, int drawCount) {
    return int(std::min<int64_t>(int64_t(master.StockAmount) * drawCount, INT_MAX));
}

int GetUsableStock(const BoxGachaMaster& master) {
    return master.Stock()->GetStockNumOnConsume(Player::Data()->Inventory);
}

} // namespace

Task<> BoxGachaPanelViewBase::SetActiveAsync(bool isActive, float duration) {
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    const CancellationToken token = _fadeCanceller.Token();
    if (isActive)
        gameObject().SetActive(true);
    co_await FadeTo(*_canvasGroup, isActive ? 1 : 0, duration).Wait(token, WhenCanceled::Complete);
    if (!isActive && !token.IsCanceled())
        gameObject().SetActive(false);
}

// ---- the box panel

void BoxGachaInformationView::Initialize(BoxGachaMaster::Row master) {
    BoxGachaPanelViewBase::Initialize(std::move(master));
    _drawCounts.assign(_drawButtons.size(), 1);
    for (size_t i = 0; i < _drawButtons.size(); ++i)
        AddSE(_drawButtons[i]->OnClick()).Subscribe([this, i] { _onDraw.Publish(_drawCounts[i]); });
}

void BoxGachaInformationView::Awake() {
    for (const auto& button : {_selectJackpotButton, _rewardCheckButton, _nextBoxButton})
        AddSE(button->OnClick());
}

const Event<>& BoxGachaInformationView::OnSetJackpot() const { return _selectJackpotButton->OnClick(); }
const Event<>& BoxGachaInformationView::OnShowRewardList() const { return _rewardCheckButton->OnClick(); }
const Event<>& BoxGachaInformationView::OnShiftNextBox() const { return _nextBoxButton->OnClick(); }

void BoxGachaInformationView::UpdateView(const BoxGachaStatus& status) {
    const bool hasJackpot = status.SelectedJackpotId >= 1, gotJackpot = status.GotJackpot();
    _jackpotIcon->gameObject().SetActive(hasJackpot);
    _jackpotGlowEffect->SetActive(hasJackpot);
    _emptyIcon->SetActive(!hasJackpot);
    _selectJackpotButton->gameObject().SetActive(!hasJackpot);
    const CancellationToken token = _loadCanceller.Token();
    if (const auto jackpot = BoxGachaTableMaster::GetOrDefault(status.SelectedJackpotId))
        _jackpotIcon->SetIconAsync(ToReward(*jackpot), false, token).Forget();

    const int usableStock = GetUsableStock(*_boxGachaMaster);
    _ownStockView->Render({_boxGachaMaster->StockId, usableStock});
    _ownStockName->SetText(Format(Text::BoxGachaOwnedStock, _boxGachaMaster->Stock()->Name));
    UpdateDrawButtons(status, usableStock);

    for (const auto& mark : _jackpotGetImages)
        mark->SetActive(gotJackpot);
    const bool isLastStep = status.StepNumber >= int(_boxGachaMaster->TableIds.size());
    _nextBoxButton->SetInteractable(isLastStep ? status.IsEmpty() : gotJackpot);
    _rewardCheckButton->SetInteractable(hasJackpot);

    // The total includes the featured reward even before it is chosen.
    int64_t total = 1;
    for (const auto& row : _boxGachaMaster->GetBox(status.StepNumber))
        total += row->MaxCount;
    _textLeftBoxCount->SetText(Format("{0}/{1}", status.LeftCount() + (hasJackpot ? 0 : 1), total));
    _currentStep->SetText(Format(Text::BoxGachaCurrentStep, status.StepNumber));
}

void BoxGachaInformationView::UpdateDrawButtons(const BoxGachaStatus& status, int usableStock) {
    const bool hasJackpot = status.SelectedJackpotId >= 1;
    int lower = 1, upper = 1;
    for (size_t i = 0; i < _drawButtons.size(); ++i) {
        const int left = int(std::clamp<int64_t>(status.LeftCount(), lower, upper));
        const int count = _drawCounts[i] = status.CanDraw(lower) ? left : upper;
        const int price = GetPrice(*_boxGachaMaster, count);
        _drawButtons[i]->gameObject().SetActive(hasJackpot);
        _drawButtons[i]->SetInteractable(hasJackpot && usableStock >= price && status.CanDraw(count));
        _drawButtonTexts[i]->SetText(Format(Text::BoxGachaDraw, count));
        _requireStockViews[i]->Render({_boxGachaMaster->StockId, price});
        lower = count + 1;
        upper *= 10;
    }
}

// ---- the result panel

void BoxGachaResultDrawListCellView::UpdateData(const BoxGachaResultDrawListModel& data) {
    _rewardIcon->SetIconAsync(data.Reward, false, _loadCanceller.Token()).Forget();
    _jackpotEffect->SetActive(data.IsJackpot);
}

void BoxGachaResultView::Initialize(BoxGachaMaster::Row master) {
    BoxGachaPanelViewBase::Initialize(std::move(master));
    _list->Initialize();
}

void BoxGachaResultView::Awake() {
    for (const auto& button : {_backButton, _drawButton})
        AddSE(button->OnClick());
}

const Event<>& BoxGachaResultView::OnBack() const { return _backButton->OnClick(); }
Stream<int> BoxGachaResultView::OnDrawOnceMore() const {
    return _drawButton->OnClick().Select([this](Unit) { return _drawCount; });
}

void BoxGachaResultView::UpdateView(const BoxGachaResponse& response, const BoxGachaStatus& status, int drawCount) {
    AndroidBackKey::RegisterClickCallbackWhileShown(_backButton);
    std::vector<BoxGachaResultDrawListModel> rewards;
    for (int id : response.GotRewardIds)
        if (const auto row = BoxGachaTableMaster::GetOrDefault(id))
            rewards.push_back({row, ToReward(*row), id == status.SelectedJackpotId});
    _list->SetList(std::move(rewards));
    UpdateDrawButton(status, drawCount);
}

void BoxGachaResultView::UpdateDrawButton(const BoxGachaStatus& status, int drawCount) {
    _drawCount = int(std::clamp<int64_t>(status.LeftCount(), 1, std::max(drawCount, 1)));
    const int price = GetPrice(*_boxGachaMaster, _drawCount), stockId = _boxGachaMaster->StockId;
    _drawStockView->Render({stockId, price});
    _drawButtonText->SetText(Format(Text::BoxGachaDraw, _drawCount));
    _drawButton->SetInteractable(GetUsableStock(*_boxGachaMaster) >= price && !status.IsEmpty());
    _ownStockView->Render({stockId, Player::GetStockNum(stockId, true)});
}

} // namespace Zav
