/*
 * Lets the player take one of several offers, sends the choice to the server and then shows what
 * was taken. The offers are shared objects, so the list, the choice and the confirm popup work on
 * the same one. A tap in the list stores the offer and enables the button. The button sends the
 * offer's index, keeps the answer or the error in the shared choice and closes the popup. Only
 * then does ShowAsync read the result and return the changed member, if there is one.
 */
#include "client/scenes/events/growth/map/EventGrowthTreasurePopups.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/cards/CardOverwriteComparator.h"
#include "client/ui/cards/CardParameterView.h"
#include "client/ui/lists/FittedList.h"
#include "client/ui/rewards/RewardIcon.h"
#include "client/ui/stocks/StockElements.h"
#include "shared/masters/CardMaster.h"
#include "shared/services/IEventGrowthService.h"

COMPONENT(Zav::EventGrowthTreasureRewardSelectElement)
COMPONENT(Zav::EventGrowthTreasureRewardSelectListView)
COMPONENT(Zav::EventGrowthTreasureRewardSelectPopup)
COMPONENT(Zav::EventGrowthTreasureRewardConfirmPopup)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

// Called once, when the offer is built. The confirm popup therefore still has the number from
// before the reward, although the inventory has been updated by then.
int CountOwned(const TreasureSelection& selection) {
    return selection.IsReward ? StockMaster::Get(selection.Reward.Id)->GetStockNumOnConsume(Player::Data()->Inventory)
                              : 0;
}

/// The skill that a member has: a changed one, or that of the card.
int GetSkillId(const GrowthMember& member) {
    return member.SkillId ? member.SkillId : CardMaster::Get(member.CardId)->SkillId;
}

} // namespace

// ---- an offer

EventGrowthTreasureRewardSelectCellData::EventGrowthTreasureRewardSelectCellData(GrowthMember target,
                                                                                 TreasureSelection selection, int index)
    : TargetMember(std::move(target)), Selection(std::move(selection)), Index(index),
      OwnedStockNum(CountOwned(Selection)) {}

// Tells four cases apart: a reward, the same skill at another level, another skill at another
// level, and another skill at the same level. For a member with a skill at level 2, that skill at
// level 3 is a level up, while a different skill at level 2 is a changed effect.
std::string EventGrowthTreasureRewardSelectCellData::GetDescription(bool isDone) const {
    if (Selection.IsReward)
        return Format(isDone ? Text::EventGrowthGetRewardDone : Text::EventGrowthGetReward,
                      StockMaster::Get(Selection.Reward.Id)->Name);
    const std::string name = CardMaster::Get(TargetMember.CardId)->GetCardAndCharacterName();
    if (Selection.SkillId == GetSkillId(TargetMember)) {
        const Text direction = Selection.SkillLevel > TargetMember.SkillLevel ? Text::EventGrowthChangeSkillLevelUp
                                                                              : Text::EventGrowthChangeSkillLevelDown;
        return isDone ? Format(Text::EventGrowthChangeSkillLevelDone, direction)
                      : Format(Text::EventGrowthChangeSkillLevel, name, direction);
    }
    if (Selection.SkillLevel != TargetMember.SkillLevel)
        return isDone ? ToText(Text::EventGrowthChangeSkillDone) : Format(Text::EventGrowthChangeSkill, name);
    return isDone ? ToText(Text::EventGrowthChangeSkillEffectDone) : Format(Text::EventGrowthChangeSkillEffect, name);
}

void EventGrowthTreasureRewardSelectElement::UpdateData(const EventGrowthTreasureOffer& data) {
    const TreasureSelection& selection = data->Selection;
    const GrowthMember& member = data->TargetMember;
    _description->SetText(data->GetDescription(false));
    _selectedObj->SetActive(data->IsSelect());
    _stockElement->gameObject().SetActive(selection.IsReward);
    _comoparator->gameObject().SetActive(!selection.IsReward);
    // The new level is hidden together with its parent, as a reward changes no skill.
    SetActiveFromParent(*_skillLvAfter, !selection.IsReward);
    if (selection.IsReward) {
        _icon->SetIconAsync(selection.Reward).Forget();
        _stockElement->Render(*StockMaster::Get(selection.Reward.Id), -selection.Reward.Num, data->OwnedStockNum);
        // The rest compares skills, and a reward has none to compare.
        return;
    }
    _icon->SetIconAsync({.Category = RewardCategory::Card, .Id = member.CardId, .Num = 1}).Forget();
    SetInt(*_skillLvBefore, member.SkillLevel);
    SetInt(*_skillLvAfter, selection.SkillLevel);
    _skillLvAfter->SetColor(GetComparisonColor(selection.SkillLevel, member.SkillLevel));
    _comoparator->CompareOverwriteSkill(member.ToCard().get(), selection.SkillId, selection.SkillLevel);
}

void EventGrowthTreasureRewardSelectListView::Select(const EventGrowthTreasureOffer& data) {
    // Compares pointers, not contents, so exactly the tapped offer is marked even if two offers
    // are alike. The mark of the one chosen before goes away in the same pass.
    for (const EventGrowthTreasureOffer& offer : DataList())
        offer->UpdateSelect(offer == data);
    UpdateViews();
}

// ---- the choice

Task<std::optional<GrowthMember>> EventGrowthTreasureRewardSelectPopup::ShowAsync(EventMaster::Row eventMaster,
                                                                                  GrowthTreasureCandidate data) {
    std::vector<EventGrowthTreasureOffer> offers;
    // The index is the place in the server's list, read before the offer is added, so it counts 0,
    // 1, 2. It is what the server gets back as the choice.
    for (const TreasureSelection& selection : data.TreasureSelections)
        offers.push_back(std::make_shared<EventGrowthTreasureRewardSelectCellData>(data.TargetMember, selection,
                                                                                   int(offers.size())));
    // Shared, because the tap handlers and DecideAsync, which nobody waits for, use it as well as
    // this coroutine.
    const auto choice = std::make_shared<Choice>();
    SetTitle("A treasure! Take one thing");
    // The size has to be read before the list is moved into the view below.
    _listFrame->Fit(int(offers.size()));
    _listView->Initialize();
    _listView->SetList(std::move(offers));
    // Stays disabled until an offer is tapped, so DecideAsync can rely on the choice having one.
    _decideButton->SetInteractable(false);
    AddSE(_listView->OnSelected())
        .Subscribe([=, this](const EventGrowthTreasureOffer& offer) {
            choice->Offer = offer;
            _listView->Select(offer);
            _decideButton->SetInteractable(true);
        })
        .AddTo(*this);
    AddSE(_decideButton->OnClick()).Subscribe([=, this] { DecideAsync(eventMaster->Id, choice).Forget(); });
    // Returns once the popup has closed. DecideAsync sets the result or the error before it closes
    // the popup, so a result that is not set means that nothing was decided.
    co_await AskAsync({});
    if (!choice->Result.IsSet()) // the player has returned to the title
        throw OperationCanceled();
    // Throws the error that DecideAsync has kept, if there was one. The confirm popup is then not
    // shown.
    const TreasureSelectResult result = co_await choice->Result;
    co_await ShowPopupAndWaitAsync<EventGrowthTreasureRewardConfirmPopup>(choice->Offer);
    co_return result.AffectedMember;
}

Task<> EventGrowthTreasureRewardSelectPopup::DecideAsync(int eventId, std::shared_ptr<Choice> choice) {
    // Held until the method ends, so no second tap can send another choice while the call is
    // running or the popup is closing.
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    try {
        choice->Result.Set(co_await SelectRewardAsync(eventId, choice->Offer->Index));
    } catch (const RpcException&) {
        // Nobody waits for this task, so the error is handed over to ShowAsync, and the popup
        // still closes.
        choice->Result.SetError(std::current_exception());
    }
    co_await HideAsync();
}

Task<TreasureSelectResult> EventGrowthTreasureRewardSelectPopup::SelectRewardAsync(int eventId, int selectIndex) {
    auto result =
        co_await OrLeaveEventAsync(ApiClient::Create<IEventGrowthService>().SelectTreasure(eventId, selectIndex));
    // Reached only if the call has succeeded. The inventory is then up to date before the confirm
    // popup opens.
    Player::UpdateInventory(result.Inventory);
    co_return result;
}

Task<> EventGrowthTreasureRewardConfirmPopup::ShowAsync(EventGrowthTreasureOffer data) {
    SetTitle(Text::EventGrowthTreasureSelectDone);
    _description->SetText(data->GetDescription(true));
    // The offer is the same object as in the list and is still marked as selected. The mark has to
    // go before the cell is drawn.
    data->UpdateSelect(false);
    _cell->UpdateData(data);
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

} // namespace Zav
