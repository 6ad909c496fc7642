/*
 * Runs the screen on which items are selected for one or more limit breaks of a card.
 * InitializeAsync computes the costs before it calls the base class, because CanUseItem and
 * CreateModel depend on them. UpdateView turns the selected amount into a target step and brings
 * the icons, the required items, the gauge and the buttons in line with it. Confirming takes
 * exactly the amount for that step and enough of the other items. If the player's items can't
 * cover the step, a button to the exchange shop replaces the confirm button.
 */
#include "client/scenes/cards/upgrade/LimitBreakPresenter.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/cards/upgrade/LimitBreakItemModel.h"
#include "client/scenes/cards/upgrade/LimitBreakResultPopup.h"
#include "client/scenes/shops/ExchangeShopListPresenter.h"
#include "client/ui/cards/LimitBreakIcon.h"
#include "client/ui/stocks/RequiredStockList.h"
#include "client/ui/stocks/UsingNumberGauge.h"
#include "shared/masters/CardItemMasters.h"
#include "shared/player/CardGrowth.h"

COMPONENT(Zav::LimitBreakPresenter)

namespace Zav {

const LimitBreakItemSelectModel& LimitBreakPresenter::SelectModel() const {
    // The cast is valid because CreateModel creates only this type.
    return static_cast<const LimitBreakItemSelectModel&>(*_selectModel);
}

int LimitBreakPresenter::GetCrystalValue(int lastStep) const {
    // The total from the next step through `lastStep`, capped because the selection counts in int.
    const auto cost = GetLimitBreakCost(*_card->Master(), _card->LimitBreakCount + 1, lastStep);
    return int(std::min<int64_t>(cost.CrystalValue, INT_MAX));
}

Task<> LimitBreakPresenter::InitializeAsync(std::shared_ptr<Card> card) {
    _card = card;
    const int next = card->LimitBreakCount + 1;
    UpdateRequireStockData(*card, next);
    // If several items match, the last one sets the effect that the gauge receives.
    for (const auto& row : card->Master()->GetLimitBreakItemMasters(next))
        if (const auto stock = StockMaster::GetOrDefault(row->StockId);
            stock && stock->Category == StockCategory::LimitBreak)
            _baseLimitBreakItemEffect = stock->Exp;
    _neededNextLimitBreakItemNum = GetCrystalValue(next);
    _neededMaxLimitBreakItemNum = GetCrystalValue(card->Master()->MaxLimitBreakCount());

    co_await UpgradePresenterForCard::InitializeAsync(card);
    // A cost of 0 means that no step is left to pay for, so the gauge and the selection buttons
    // give way to a message.
    if (_neededMaxLimitBreakItemNum == 0) {
        const auto item =
            StockMaster::FirstOrDefault([](auto& row) { return row->Category == StockCategory::LimitBreak; });
        _upgradeItemSelectView->SetNotFoundMessage(Format(DefinedGameTextType::NoUseOf, item ? item->Name : ""));
        for (Component* part : std::initializer_list<Component*>{_limitBreakItemUsageIndicator.Get(),
                                                                 _resetButton.Get(), _recommendButton.Get()})
            part->gameObject().SetActive(false);
    }
    AddSE(_exchangeShopButton->OnClick()).Subscribe([this] { OpenExchangeShop(); });
    AddSE(_inBulkToggle->OnChanged()).Subscribe([this](bool isInBulk) {
        _selectModel->SelectInBulk(isInBulk ? _neededMaxLimitBreakItemNum : _neededNextLimitBreakItemNum);
    });
}

bool LimitBreakPresenter::CanUseItem(const StockMaster& stockMaster) const {
    // Without a remaining cost no item is usable, even one that suits the card.
    return _neededMaxLimitBreakItemNum > 0 && CanBreakLimitWith(stockMaster, *_card->Master());
}

std::shared_ptr<UseItemSelectModel> LimitBreakPresenter::CreateModel(const OrderedMap<int, int>& items) {
    OrderedMap<int, int> all;
    // Lists this item with a count of 0 when the player has none, as long as the card can still
    // use it.
    if (_neededMaxLimitBreakItemNum > 0 && !items.contains(LimitBreakItemId) &&
        StockMaster::GetOrDefault(LimitBreakItemId))
        all[LimitBreakItemId] = 0;
    for (const auto& [id, count] : items)
        all[id] = count;
    return std::make_shared<LimitBreakItemSelectModel>(_card, _neededMaxLimitBreakItemNum, all);
}

const UpgradePresenterForCard::ConnectMethod& LimitBreakPresenter::GetConnectMethod(const ICardService& client) const {
    return client.LimitBreakAsync;
}

void LimitBreakPresenter::UpdateView(int usingNum) {
    // Finds the first step that costs at least the selected value, or else the last step.
    const int last = _card->Master()->MaxLimitBreakCount();
    int target = _card->LimitBreakCount + 1, before = 0, needed = GetCrystalValue(target);
    // Costs are running totals. With totals of 10, 30 and 60 and 25 selected, the loop stops at 30
    // with `before` = 10, and the gauge gets 15 of 20.
    while (needed < usingNum && target < last) {
        before = needed;
        needed = GetCrystalValue(++target);
    }
    // A single large item may pay for more steps than requested. The server then performs all of them.
    const int paid = usingNum == needed
                         ? CountLimitBreaks(*_card->Master(), _card->LimitBreakCount, SelectModel().GetUsingValue())
                         : 0;
    // The target can only move up here. If 10 is selected with an item worth 40, the totals 10 and
    // 30 are both covered, so the icons show two steps instead of one.
    target = std::max(target, _card->LimitBreakCount + paid);
    _cardIcons->SetIcon(_card, target);
    UpdateRequireStockData(*_card, target);
    // `needed` still belongs to the step found by the loop, even if the target has moved past it.
    LeadExchangeShop(needed);
    _limitBreakItemUsageIndicator->SetData(usingNum - before, needed - before, false, _baseLimitBreakItemEffect);
    // `_enoughItems` was updated by UpdateRequireStockData above, so that call must come first.
    _confirmButton->SetInteractable(usingNum == needed && _enoughItems);
    RenderNavigationUI();
}

void LimitBreakPresenter::UpdateRequireStockData(const Card& card, int nextLevel) {
    constexpr int CellCount = 4;
    _requiredStockList->Clear();
    const auto cost = GetLimitBreakCost(*card.Master(), card.LimitBreakCount + 1, nextLevel);
    _enoughItems = true;
    auto item = cost.OtherStocks.begin();
    // The list has four cells whatever the cost; those without an item are only reset and don't
    // affect `_enoughItems`.
    for (int i = 0; i < CellCount; ++i) {
        RequiredStockCell& cell = _requiredStockList->Add();
        cell.ResetData();
        if (item == cost.OtherStocks.end())
            continue;
        cell.SetData(item->first, item->second);
        _enoughItems &= cell.IsEnough();
        ++item;
    }
}

// ---- missing items

void LimitBreakPresenter::LeadExchangeShop(int64_t itemNum) {
    // Exactly one of the two buttons is visible. Owning just the needed value is enough.
    const bool isShort = SelectModel().GetOwnedValue() < itemNum;
    _exchangeShopButton->gameObject().SetActive(isShort);
    _confirmButton->gameObject().SetActive(!isShort);
}

void LimitBreakPresenter::OpenExchangeShop() {
    const DateTime now = DateTimeHelper::Now();
    // Looks for a current offer of an item that this card can use. Without one, the shop list
    // opens instead of a particular shop.
    const auto offer = ExchangeItemMaster::FirstOrDefault([&](auto& row) {
        const auto stock =
            row->RewardCategory == RewardCategory::Stock ? StockMaster::GetOrDefault(row->RewardId) : nullptr;
        return stock && CanUseItem(*stock) && row->IsExchangeableTerm(now);
    });
    (offer ? ExchangeShopListPresenter::LoadShopAsync(offer->Exchange()) : ExchangeShopListPresenter::LoadAsync())
        .Forget();
}

// ---- the result

Task<> LimitBreakPresenter::OnExecuteAsync(std::shared_ptr<Card> cardBefore) {
    // The popup's callback can run after this screen is gone, so it holds a Ptr and checks it
    // first.
    co_await ShowPopupAsync<LimitBreakResultPopup>(cardBefore, _card, [self = Ptr<LimitBreakPresenter>(*this)] {
        if (self)
            self->ExitUpgradeScenes();
    });
}

} // namespace Zav
