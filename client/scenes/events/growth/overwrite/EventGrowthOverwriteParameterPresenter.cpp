/*
 * Lets the player pick a card, preview it with its SD card applied, and have the server make the
 * change. The SD cards fetched at the start decide which list entries can be chosen. Selecting one
 * builds a preview copy, which both the comparison views and the confirmation popup use. After a
 * successful update the player data, the held SD cards and the selection are brought up to date
 * together.
 */
#include "client/scenes/events/growth/overwrite/EventGrowthOverwriteParameterPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/app/EventRenewal.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/EventPieces.h"
#include "client/scenes/events/growth/deck/EventGrowthCardListView.h"
#include "client/scenes/events/growth/deck/EventGrowthDeckEditDebugStarter.h"
#include "client/scenes/events/growth/overwrite/EventGrowthOverwriteParameterConfirmPopup.h"
#include "client/ui/cards/CardIconAndParametersView.h"
#include "client/ui/cards/CardOverwriteComparator.h"
#include "client/ui/popups/ConditionDetailPopup.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/GrowthMasters.h"
#include "shared/services/IEventGrowthService.h"

namespace Zav {

using Text = DefinedGameTextType;

class EventGrowthOverwriteParameterDebugStarter : public ZavDebugStarter<EventGrowthOverwriteParameterPresenter> {
  protected:
    Task<> InitializeAsync(EventGrowthOverwriteParameterPresenter& scene) override {
        return scene.InitializeAsync(GetGrowthEventForDebug());
    }
};

Task<> EventGrowthOverwriteParameterPresenter::InitializeAsync(EventMaster::Row eventMaster) {
    _eventMaster = std::move(eventMaster);
    _titleHeaderModule->UpdateData(Text::EventGrowthTitle, Text::CardParameterOverwriteTitle);
    // This must be filled before the list is built, since the list's callbacks look up cards in
    // it.
    _held = co_await OrLeaveEventAsync(
        ApiClient::Create<IEventGrowthService>().GetCardOverwriteParametersAsync(_eventMaster->Id));
    InitializeList();
    // Starting with no selection empties the views and disables the button until a card is chosen.
    Select(nullptr);
    AddSE(_overwriteButton->OnClick()).Subscribe([this] { UpdateAsync().Forget(); });
    co_await StandardSceneBase::InitializeAsync();
}

Task<> EventGrowthOverwriteParameterPresenter::OpenAsync() {
    RenewWithEvent(*this, _eventMaster);
    return StandardSceneBase::OpenAsync();
}

Task<> EventGrowthOverwriteParameterPresenter::FinishOpenAsync() {
    _overrideBGMFilePath = GetMusicPath(_eventMaster->BGMPath);
    return StandardSceneBase::FinishOpenAsync();
}

// ---- the members

bool EventGrowthOverwriteParameterPresenter::CanUpdate(const Card& card) const {
    // The last two tests differ: the SD card may be held while the player's card is not yet fit to
    // take it. The test on _held also protects Select, whose lookup with at() throws for a missing
    // id.
    return Player::Data()->Cards().contains(card.Id) && _held.contains(card.Id) && CanTakeSDCard(card);
}

void EventGrowthOverwriteParameterPresenter::InitializeList() {
    std::vector<CardPtr> cards;
    for (const auto& offer : GetGrowthOffers(_eventMaster->Id)) {
        const int id = offer->LockMemberCardId;
        const auto own = Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), id);
        cards.push_back(own ? own : Card::CreateMinimumCard(id, CardIllustType::Normal));
    }
    const auto context = std::make_shared<EventGrowthCardListContext>();
    context->IconSettings.ShowDetailOnHold = false;
    // Selectable and locked are exact opposites, so a tapped card leads either to Select or to the
    // list of requirements. Both ask CanUpdate at the time of the call and so follow later changes
    // to _held.
    context->IsSelectable = [this](const CardPtr& card) { return CanUpdate(*card); };
    context->IsLock = [this](const CardPtr& card) { return !CanUpdate(*card); };
    _listView->Initialize(std::move(cards), context);
    AddSE(_listView->OnSelected()).Subscribe([this](const CardPtr& card) { Select(card); }).AddTo(*this);
    AddSE(_listView->OnSelectedLock())
        .Subscribe([this](const CardPtr& card) { ShowRequirementsAsync(card).Forget(); })
        .AddTo(*this);
}

void EventGrowthOverwriteParameterPresenter::Select(CardPtr card) {
    _selectedCard = std::move(card);
    _listView->Select(_selectedCard);
    _overwriteCardData = nullptr;
    if (_selectedCard) {
        // The preview is a copy, so the player's own card keeps its values until the server has
        // confirmed the update.
        _overwriteCardData = std::make_shared<Card>(*_selectedCard);
        _overwriteCardData->OverwriteParameter = _held.at(_selectedCard->Id);
    }
    _beforeCardView->SetDataAsync(_selectedCard).Forget();
    _afterCardView->SetDataAsync(_overwriteCardData, _selectedCard).Forget();
    // Without a selection there is no preview to read a skill from, hence the empty skill id.
    _skillCompareView->CompareOverwriteSkill(
        _selectedCard.get(), _selectedCard ? _overwriteCardData->OverwriteParameter->SkillId : std::nullopt, {});
    _overwriteButton->SetInteractable(_selectedCard != nullptr);
}

Task<> EventGrowthOverwriteParameterPresenter::ShowRequirementsAsync(CardPtr card) const {
    const auto master = card->Master();
    const std::string name = master->GetCardAndCharacterName();
    std::vector<std::string> missing;
    if (!Player::Data()->Cards().contains(card->Id))
        missing.push_back(Format(Text::CardParameterOverwriteConditionOwned, name));
    // These two reasons exclude each other: the hint about Growth Live appears only for a card
    // that has nothing left to level or break. An owned card that can still level up and has no SD
    // card gives two lines, one from here and one from the check below.
    if (card->CanLevelUp() || card->CanLimitBreak())
        missing.push_back(Format(Text::CardParameterOverwriteConditionLevelMax, name));
    else if (!CanTakeSDCard(*card))
        missing.push_back("Growth Live has raised this card. Choose it there again to use its SD card.");
    if (!_held.contains(card->Id))
        missing.push_back(Format(Text::CardParameterOverwriteConditionOwned, master->CardParameterOverwriterName()));
    co_await ShowPopupAsync<ConditionDetailPopup>(Text::CardParameterOverwriteUpdateCondition, missing);
}

// ---- the update

Task<> EventGrowthOverwriteParameterPresenter::UpdateAsync() {
    // The exchange returns the old value, so a second tap during a running update ends here. The
    // reset below is set up only after this test; otherwise the rejected call would clear the flag
    // of the running one.
    if (std::exchange(_isUpdating, true))
        co_return;
    const Disposing end = Disposable([this] { _isUpdating = false; });
    // Both cards are kept locally for the second popup: the copy preserves the old values, and
    // Select(nullptr) clears _overwriteCardData before that popup opens. A card must be selected
    // here, which the disabled button ensures.
    const auto before = std::make_shared<Card>(*_selectedCard);
    const CardPtr after = _overwriteCardData;
    if (!co_await ShowPopupAsync<EventGrowthOverwriteParameterConfirmPopup>(before, after, false))
        co_return;
    const auto updated = co_await OrLeaveEventAsync(
        ApiClient::Create<IEventGrowthService>().OverwriteCardParameterAsync(_eventMaster->Id, before->Id));
    // Local data changes only once the server has returned the updated card. Erasing the entry
    // makes CanUpdate refuse this card from now on.
    Player::UpdateCards({{updated->Id, updated}});
    _held.erase(updated->Id);
    Select(nullptr);
    co_await ShowPopupAsync<EventGrowthOverwriteParameterConfirmPopup>(before, after, true);
}

} // namespace Zav

COMPONENT(Zav::EventGrowthOverwriteParameterPresenter)
COMPONENT(Zav::EventGrowthOverwriteParameterDebugStarter)
