/*
 * Shows SD cards with the parameters and the skill that are on them, and settles which of two the
 * player keeps for a card. The static loop opens a select popup for each open choice; its button
 * starts SaveAsync, which asks again in a confirm popup, sends the choice to the server and hides
 * the select popup. The outcome goes back to the loop through a flag that SaveAsync shares with
 * ShowAsync.
 */
#include "client/ui/events/growth/CardParameterOverwriterPopups.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/stocks/StockIcon.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/services/IEventGrowthService.h"

COMPONENT(Zav::CardParameterOverwriterCell)
COMPONENT(Zav::CardParameterOverwriterPopup)
COMPONENT(Zav::CardParameterOverwriterSelectConfirmPopup)
COMPONENT(Zav::CardParameterOverwriterSelectPopup)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

// The id has to be in the card master, as the row is used without a check.
std::string FormatWithName(Text text, int id) {
    return Format(text, CardMaster::Get(id)->CardParameterOverwriterName());
}

} // namespace

Task<> CardParameterOverwriterCell::SetData(int id, CardOverwriteParameter parameter) {
    auto card = Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), id);
    // The skill below is built from a card, so one that the player doesn't hold is replaced by a
    // minimal one.
    if (!card)
        card = Card::CreateMinimumCard(id, CardIllustType::Normal);
    const SkillParameter skill(*card, {}, parameter.SkillId);
    _parametersView->SetEmpty();
    _parametersView->SetData(parameter.Parameters, &skill);
    // The returned task is that of the icon, so callers that await SetData open their popup only
    // after it is done.
    return _stockIcon->SetIconAsync(id, true, RewardCategory::CardParameterOverwriter);
}

Task<> CardParameterOverwriterPopup::ShowAsync(int id, CardOverwriteParameter parameter) {
    SetTitle(Text::RewardReceived);
    _confirmText->SetText(FormatWithName(Text::EventGrowthGetRewardDone, id));
    co_await _cell->SetData(id, std::move(parameter));
    co_await AddOKButtonAsync(true);
    co_await ShowAsync();
}

Task<bool> CardParameterOverwriterSelectConfirmPopup::ShowAsync(int id, CardOverwriteParameter parameter) {
    SetTitle(Text::Confirm);
    _confirmText->SetText(FormatWithName(Text::CardParameterOverwriterConfirmText, id));
    co_await _cell->SetData(id, std::move(parameter));
    co_await AddCancelButtonAsync();
    const auto ok = co_await AddOKButtonAsync(true);
    MarkAsCommitting(*ok);
    // Only the OK button counts as an answer. Closing the popup in another way gives no value, and
    // so false.
    co_return (co_await AskAsync({ok->Button()})).has_value();
}

// ---- the choice

Task<> CardParameterOverwriterSelectPopup::TryToShowCardParameterOverwriterSelectPopupAsync(
    int eventId, std::shared_ptr<Choices> unfixedCards) {
    while (!unfixedCards->empty()) {
        // A copy, since the entry is erased while both values come from it. With choices for cards
        // 3 and 7, card 3 is erased once it is saved and 7 comes next; if that one returns false,
        // the loop ends and 7 stays in the caller's map.
        const auto [id, diff] = *unfixedCards->begin();
        if (!co_await ShowPopupAsync<CardParameterOverwriterSelectPopup>(id, eventId, diff))
            co_return;
        unfixedCards->erase(id);
    }
}

Task<bool> CardParameterOverwriterSelectPopup::ShowAsync(int id, int eventId, CardOverwriteParametersDiff diff) {
    SetTitle(Text::Confirm);
    _selectText->SetText(FormatWithName(Text::CardParameterOverwriterSelectText, id));
    // Cell 0 is the held one and cell 1 the new one. SaveAsync reads the toggles by the same
    // order.
    co_await _overwriterCells[0]->SetData(id, diff.OwnedParameter);
    co_await _overwriterCells[1]->SetData(id, diff.AcquiredParameter);
    const auto keep = co_await AddBottomButtonAsync(true);
    keep->SetText("Keep this one");
    // Shared, because the save runs detached from this coroutine and both need the flag.
    const auto isSaved = std::make_shared<bool>(false);
    AddSE(keep->Button().OnClick()).Subscribe([=, this] { SaveAsync(id, eventId, diff, isSaved).Forget(); });
    // No button is an answer here: a tap on the keep button only starts the save, which hides the
    // popup when it is through.
    co_await AskAsync({});
    co_return *isSaved;
}

Task<> CardParameterOverwriterSelectPopup::SaveAsync(int id, int eventId, CardOverwriteParametersDiff diff,
                                                     std::shared_ptr<bool> isSaved) {
    // Ignores further taps while a save, or its confirm popup, is under way.
    if (std::exchange(_isSaving, true))
        co_return;
    // Resets the flag on each way out, so that the player can choose anew after saying no to the
    // confirm popup.
    const Disposing end = Disposable([this] { _isSaving = false; });
    // Read once before the question, so that what is confirmed is also what is sent: with toggle 1
    // on, the popup shows the acquired parameters and the server gets true.
    const bool isNewOne = _toggleGroup[1]->IsOn();
    if (!co_await ShowPopupAsync<CardParameterOverwriterSelectConfirmPopup>(id, isNewOne ? diff.AcquiredParameter
                                                                                         : diff.OwnedParameter))
        co_return;
    const auto service = ApiClient::Create<IEventGrowthService>();
    co_await OnError<RpcException>(service.UpdateCardOverwriteParameterAsync(eventId, id, isNewOne),
                                   [this](const RpcException& refusal) {
                                       const bool isEnded = refusal.Is(ApiStatusCode::TermsNotValid);
                                       // Or the choice was made on another device, and can never be saved here.
                                       if (isEnded || refusal.Is(ApiStatusCode::ConditionNotSatisfied))
                                           HideAsync().Forget();
                                       return isEnded ? LeaveEndedEventAsync() : Done();
                                   });
    *isSaved = true;
    // The flag must be set before this, as hiding ends the wait in ShowAsync, which then reads it.
    co_await HideAsync();
}

} // namespace Zav
