/*
 * Builds the card grid and keeps sorting, filtering and scrolling in step. The model holds the
 * cards and the current settings, and UpdateCardList turns its filtered data into cells. The
 * scroll position lives in the shared context: LateUpdate writes it, and UpdateCardList hands it
 * back when the list is set again. A screen that restores a stored position has to call
 * KeepPosition before Initialize, because Initialize already builds the first list.
 */
#include "client/scenes/gacha/remaster/RemasterGachaPickupSelectCardListView.h"

#include "client/app/extensions/AnimationExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/sortfilter/CheckBoxPanel.h"
#include "client/ui/sortfilter/SortFilterButtonView.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::RemasterGachaPickupCardListCell)
COMPONENT(Zav::RemasterGachaPickupSelectCardListView)

namespace Zav {

std::vector<CardPtr> GetSelectableCards(const GachaMaster& gacha) {
    std::vector<CardPtr> cards;
    // Scans the whole member table, so the result is empty if the gacha has no selectable member.
    for (const auto& member : RemasterGachaMemberMaster::GetList())
        if (member->GachaId == gacha.Id && member->Selectable)
            cards.push_back(Card::CreatePerfectCard(member->CardId));
    return cards;
}

void RemasterGachaPickupCardListCell::UpdateData(const CardPtr& card) {
    // Done before the ownership check, so that a cell that gets another card does not go on
    // playing the animation of the previous one.
    RewindAndStop(*_cardAnimation);
    const CancellationToken token = _canceller.Token();
    if (const auto owned = Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), card->Id)) {
        // The stack stock replaces the duplicate icon at the maximum stack. If the card has no
        // such stock, the null leads to the duplicate icon as well.
        const auto stock = owned->IsMaxStack() ? card->Master()->GetCommonCardStackStock() : nullptr;
        if (stock)
            _stockIcon->SetIconAsync(stock->Id, true, RewardCategory::Stock, token).Forget();
        else
            _stockIcon->SetIconAsync(card->Id, true, RewardCategory::DuplicateCard, token).Forget();
        _stockIcon->HideNumText();
        _cardAnimation->Play();
    }
    CardListCellBase::UpdateData(card);
    _cardIcon->SetSelectedNotationActive(!Context()->IsSelectable(card));
}

void RemasterGachaPickupSelectCardListView::Initialize(std::vector<CardPtr> cards, std::shared_ptr<Context> context) {
    _listContext = context ? std::move(context) : std::make_shared<Context>();
    _model = std::make_shared<RemasterGachaPickupSelectCardListModel>(std::move(cards));
    _model->OnUpdateSetting()
        .Subscribe([this] {
            // New settings start at the top. The reset must come first, because UpdateCardList
            // passes this value to SetList.
            _listContext->ScrollPosition = 0;
            UpdateCardList();
        })
        .AddTo(*this);
    AddSE(_sortFilterButtonView->OnClickSortDirectionButton()).Subscribe([model = _model] {
        model->ToggleSortDirection();
    });
    SetShowPopup<RemasterGachaCardSortFilterPopUp>(
        AddSE(_sortFilterButtonView->OnClickSortTypeButton()),
        [model = _model](RemasterGachaCardSortFilterPopUp& popup) { return popup.EditAsync(model); });

    _cardListFilter->Show(RemasterGachaCardListFilter::Filter, _model->CardListFilters(), true, false);
    // Set silently and before the subscription, so that the initial value does not build a list
    // before the grid is initialized below.
    _cardListFilter->SetValueWithoutNotify(_model->CardListFilter());
    AddSE(_cardListFilter->OnValueChanged())
        .Subscribe([this] {
            _model->UpdateCardListFilter(_cardListFilter->GetOnValues());
            UpdateCardList();
        })
        .AddTo(*this);

    Layout::Rebuild(gameObject().rect()); // so that the grid knows the space left by the buttons
    SelectableVerticalGridListManager::Initialize(_listContext);
    UpdateCardList();
}

void RemasterGachaPickupSelectCardListView::UpdateCardList() {
    const SortFilterSetting& setting = _model->CurrentSetting();
    SetList(_model->CurrentFilteredData(), _listContext->ScrollPosition);
    _sortFilterButtonView->SetButtonTexts(RemasterCardParameterType(setting.SortType()), setting.SortDirection(),
                                          _model->IsFilterEnable());
}

void RemasterGachaPickupSelectCardListView::KeepPosition(Context& context, PerLogin<float>& position) {
    // The stored value is used up: with 0.4 stored, the context gets 0.4 and the store goes back
    // to 0, so a later visit starts at the top unless card details were opened.
    context.ScrollPosition = std::exchange(*position, 0.f);
    // The handler keeps a reference to the position, which must therefore outlive the context.
    context.IconSettings.OnBeforeOpenCardDetail = [list = Ptr(this), &position](const CardPtr&) {
        *position = list->GetContentPosition();
    };
}

void RemasterGachaPickupSelectCardListView::LateUpdate() {
    // The context is null until Initialize has run.
    if (_listContext)
        _listContext->ScrollPosition = GetContentPosition();
}

} // namespace Zav
