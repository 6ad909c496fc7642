/*
 * Lets the player choose by how many steps to extend a slot event's bonus time, previews the cost
 * and the gain, and buys the extension after a confirmation. The spinner's limit, the preview and
 * the confirmation all get their figures from GetExtension, so they follow the same rules. A
 * purchase runs from ConfirmAsync to RequestExtendAsync, which stores the server's answer before
 * the new bonus time is published. The function at the end makes the offer unasked and opens this
 * popup if the player accepts.
 */
#include "client/ui/events/slot/SlotBonusExtendPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/ui/controls/SpinnerInput.h"
#include "shared/masters/SlotBonusTimeMaster.h"
#include "shared/services/IEventSlotService.h"

COMPONENT(Zav::SlotBonusExtendPopup)

namespace Zav {
namespace {

using Text = DefinedGameTextType;
using Extension = SlotBonusTimeMaster::Extension;

constexpr std::string_view DateFormat = "{0:MM/dd HH:mm}";

// Takes the player's cards and the clock as they are at the call, so the same steps can give
// another result when asked again later.
Extension GetExtension(const EventMaster& event, int steps, int extendedCount) {
    return SlotBonusTimeMaster::GetExtendDate(event, steps, extendedCount, Player::Data()->Cards(),
                                              DateTimeHelper::Now());
}

// Rounded up and never negative: 90 seconds give 2, and an end that has passed gives 0.
int CountMinutes(DateTime end) { return int(std::ceil(std::max(0.0, (end - DateTimeHelper::Now()).TotalMinutes()))); }

bool CanPay(const Extension& extension) {
    // With no costs at all this is true, so Render also demands at least one step before it
    // enables the button.
    return std::ranges::all_of(extension.Stocks, [](const auto& cost) {
        return StockMaster::Get(cost.first)->GetStockNumOnConsume(Player::Data()->Inventory) >= cost.second;
    });
}

} // namespace

Task<> SlotBonusExtendPopup::ShowAsync(EventMaster::Row event) {
    _event = std::move(event);
    const Disposable block = SlotAutoSaveData::BlockExtensionOffer();
    // Tied to the popup, the block lasts as long as the popup does and not just for this call.
    block.AddTo(*this);
    const auto record = SlotAutoSaveData::Load();
    const bool isInTime = DateTimeHelper::Now() <= SlotAutoSaveData::GetExtensionCloseDate(record.BonusTimeEndDate());
    // Earlier extensions count only while the extension period is open; once it has closed, the
    // count starts from 0 again.
    _extendedCount = isInTime ? record.BonusTimeExtendCount : 0;

    SetTitle(Text::SlotBonusExtendTitle);
    _currentExtendCount->SetText(Format(Text::SlotBonusCurrentExtendCount, _extendedCount));
    AddCostLines();
    co_await AddCancelButtonAsync();
    const auto extend = co_await AddCloseButtonAsync(Text::Extend, true);
    MarkAsCommitting(*extend);
    // This button closes the popup, so the purchase gets the event, the steps, the count and the
    // publisher as arguments and does not depend on the popup's fields.
    extend->Button().OnClick().Subscribe(
        [this] { ConfirmAsync(_event, _spinner->IntValue(), _extendedCount, _onExtend).Forget(); });
    // The request is as large as possible, and the limit is the number of steps in the result. If
    // that is 0, the spinner still offers 1, and Render leaves the button disabled for a result
    // without steps.
    const int most = GetExtension(*_event, std::numeric_limits<int>::max(), _extendedCount).Steps;
    _spinner->SetMax(float(std::max(1, most)));
    _spinner->SetMin(1);
    _spinner->SetValue(1);
    BindSpinnerInput(_spinner, _inputField, 1);
    AddSE(_spinner->OnValueChanged(), OutgameSE::Select, 1).Subscribe([this, extend] { Render(*extend); }).AddTo(*this);
    co_await ShowAsync();
}

void SlotBonusExtendPopup::AddCostLines() {
    std::set<int> stockIds;
    // Several steps may cost the same stock, and the set gives each stock one line: steps that
    // cost the stocks 5, 5 and 8 make two lines.
    for (const auto& step : SlotBonusTimeMaster::GetList())
        if (step->EventId == _event->Id && stockIds.insert(step->StockId).second)
            _stockElements.emplace_back(Copy(*_consumeElementBase, _consumeElementBase->transform().Parent()));
    _consumeElementBase->gameObject().SetActive(false);
}

void SlotBonusExtendPopup::Render(ButtonElement& extend) {
    const Extension extension = GetExtension(*_event, _spinner->IntValue(), _extendedCount);
    _eventPointRate->SetText(Format(Text::SlotBonusEventPointRate, extension.PointPercent));
    _extendEndDate->SetText(
        Format(Text::SlotBonusEndDate, Format(DateFormat, extension.EndDate), CountMinutes(extension.EndDate)));
    extend.Button().SetInteractable(extension.Steps > 0 && CanPay(extension));
    auto cost = extension.Stocks.begin();
    // Lines are not bound to a stock. The costs fill them from the first one on, and the rest are
    // hidden: with two lines and one cost, the second line disappears.
    for (const auto& line : _stockElements) {
        const bool isUsed = cost != extension.Stocks.end();
        line->gameObject().SetActive(isUsed);
        if (!isUsed)
            continue;
        line->Render(*StockMaster::Get(cost->first), cost->second);
        ++cost;
    }
}

Task<> SlotBonusExtendPopup::ConfirmAsync(EventMaster::Row event, int steps, int extendedCount, Extended onExtend) {
    // The confirmation can outlast the popup and the block tied to it, so it holds one of its own.
    const Disposing block = SlotAutoSaveData::BlockExtensionOffer();
    // Worked out afresh, so that price and minutes fit the moment of the question and not the last
    // move of the spinner.
    const Extension extension = GetExtension(*event, steps, extendedCount);
    std::string price;
    // The map lists the costs by ascending stock id, whatever their order in the extension. A
    // comma goes before each entry but the first.
    for (const auto& [id, amount] : std::map<int, int>(extension.Stocks.begin(), extension.Stocks.end()))
        price += (price.empty() ? "" : ToText(Text::CommaSymbol)) +
                 Format(Text::AmountAndName, amount, StockMaster::Get(id)->Name);
    if (!co_await Popup().ShowOkCancelPopupAsync(
            Format(Text::SlotBonusConfirmExtend, price, CountMinutes(extension.EndDate))))
        co_return;
    if (const auto bonusTime = co_await RequestExtendAsync(event, steps))
        onExtend->Publish(*bonusTime);
}

Task<std::optional<SlotBonusTime>> SlotBonusExtendPopup::RequestExtendAsync(EventMaster::Row event, int extendCount) {
    // A catch handler cannot contain co_await, so the status code is carried out of it and the
    // popups follow below. Success returns from within the try block, and exceptions of other
    // types pass to the caller.
    int refusal = 0;
    try {
        const auto [inventory, bonusTime] =
            co_await ApiClient::Create<IEventSlotService>().ExtendBonusTimeAsync(event->Id, extendCount);
        Player::UpdateInventory(inventory);
        SlotAutoSaveData::Load().SetBonusTime(bonusTime);
        co_return bonusTime;
    } catch (const RpcException& error) {
        refusal = error.StatusCode();
    }
    if (refusal == int(ApiStatusCode::TermsNotValid))
        co_await LeaveEndedEventAsync();
    else if (refusal == int(ApiStatusCode::LimitExceed))
        co_await Popup(Text::Error).ShowOkPopupAsync(Text::SlotBonusLimitExceedError, ToText(Text::Close));
    else
        co_await Popup().ShowApiErrorPopupAsync(refusal);
    co_return std::nullopt;
}

// ---- the offer

Task<> ConfirmBonusTimeExtendAndExecuteAsync(EventMaster::Row event) {
    const auto record = SlotAutoSaveData::Load();
    if (!record.IsExtensionOffered(*event))
        co_return;
    bool isExtended = false;
    {
        // The block covers the question only. It ends with this scope, before the extension popup
        // opens and sets its own.
        const Disposing block = SlotAutoSaveData::BlockExtensionOffer();
        const auto close = SlotAutoSaveData::GetExtensionCloseDate(record.BonusTimeEndDate());
        isExtended = co_await Popup().ShowOkCancelPopupAsync(
            Format(Text::SlotBonusNoticeExtend, Format(DateFormat, close)), ToText(Text::Cancel), ToText(Text::Extend));
    }
    // Reached after either answer, so declining closes the offer as well.
    SlotAutoSaveData::Load().CloseExtensionOffer();
    if (isExtended)
        co_await ShowPopupAndWaitAsync<SlotBonusExtendPopup>(event);
}

} // namespace Zav
