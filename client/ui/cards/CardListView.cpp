/*
 * Shows the cards of a `CardListModel` in a grid and connects the controls that narrow or reorder
 * them. A change of a control leads to `UpdateCardList`, which fetches the cards through
 * `GetShownCards`, fills the grid and refreshes the buttons. The list context is shared with the
 * cells and carries the scroll position, the icon settings and the screen's own filter.
 * `Initialize` has to come first, because it creates the model and the context that the other
 * methods use.
 */
#include "client/ui/cards/CardListView.h"

#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/tutorial/FirstTutorial.h"
#include "client/ui/sortfilter/CardSortFilterPopUp.h"
#include "client/ui/sortfilter/CharacterFilterModel.h"
#include "client/ui/sortfilter/CharacterFilterPopup.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/UnitMaster.h"

COMPONENT(Zav::CardListView)

namespace Zav {
namespace {

/// The first tutorial only shows the cards of the first unit, until its gacha has been drawn.
bool IsLimitedByTutorial() {
    return IsInFirstTutorial() && Player::Data()->TutorialPhase != TutorialPhase::FinishGacha;
}

std::vector<CardPtr> GetTutorialCards(std::vector<CardPtr> cards) {
    std::erase_if(cards, [](auto& card) { return card->Master()->Character()->LatestUnit()->Id != 1; });
    // This list does not pass through the model's sorting, so it gets a fixed order here.
    std::ranges::stable_sort(cards, {}, &Card::Id);
    return cards;
}

} // namespace

void CardListView::Initialize(std::vector<CardPtr> cards, std::shared_ptr<CardListContext> context,
                              RowOf<EventSpecificBonusMaster> bonusMaster) {
    // The caller's object itself is kept, so the caller can read the scroll position and toggle
    // state that this view writes into it.
    _listContext = context ? std::move(context) : std::make_shared<CardListContext>();
    _model = std::make_shared<CardListModel>(std::move(cards), bonusMaster);
    _model->OnUpdateSetting()
        .Subscribe([this] {
            // The old position means nothing in a reordered list. It is reset before the update,
            // which passes it on to the grid.
            _listContext->ScrollPosition = 0;
            UpdateCardList();
        })
        .AddTo(*this);
    ShowSpecificToggle();
    if (_specificToggle)
        AddSE(_specificToggle->OnChanged()).Subscribe([this] { UpdateCardList(); });
    // These calls choose `_sortFilterButton` and create `_charaModel`, which the first
    // `UpdateCardList` below already reads.
    ConnectSortButtons(bonusMaster != nullptr);
    ConnectCharacterFilter();
    ConnectEventBonusFilter();
    Layout::Rebuild(gameObject().rect()); // so that the grid knows the space left by the buttons
    CardGrid::Initialize(_listContext);
    UpdateCardList();
}

void CardListView::SetContext(CardListContext context) {
    *_listContext = std::move(context); // the cells share this object
    // The toggle must take its state from the new context before the list is updated.
    // `GetShownCards` copies the toggle back into the context, so in the other order the old state
    // would overwrite the new one.
    ShowSpecificToggle();
    UpdateCardList();
}

void CardListView::ShowSpecificToggle() {
    if (!_specificToggle)
        return;
    _specificToggle->gameObject().SetActive(_listContext->SpecificFilter != nullptr);
    // Set silently, so that this does not start another list update through `OnChanged`.
    _specificToggle->SetOnSilently(_listContext->SpecificToggle);
}

Stream<SortFilterSetting> CardListView::OnUpdateSetting() const {
    // The stream holds the model and not the view, so it does not depend on the view's lifetime.
    // The model is taken when this method is called, which must therefore be after `Initialize`.
    return Stream<SortFilterSetting>([model = _model](Observer<SortFilterSetting> observer) {
        observer.next(model->CurrentSetting());
        return model->OnUpdateSetting().Subscribe(std::move(observer));
    });
}

void CardListView::ConnectSortButtons(bool hasEventBonus) {
    // A template without the event layout falls back to the normal button, even during an event.
    _sortFilterButton =
        hasEventBonus && _sortFilterButtonViewWithEvent ? _sortFilterButtonViewWithEvent : _sortFilterButtonView;
    for (const auto& buttons : {_sortFilterButtonView, _sortFilterButtonViewWithEvent})
        if (buttons)
            buttons->gameObject().SetActive(buttons == _sortFilterButton);
    if (!_sortFilterButton)
        return;
    AddSE(_sortFilterButton->OnClickSortDirectionButton()).Subscribe([model = _model] {
        model->ToggleSortDirection();
    });
    SetShowPopup<CardSortFilterPopUp>(AddSE(_sortFilterButton->OnClickSortTypeButton()),
                                      [model = _model](CardSortFilterPopUp& popup) { return popup.EditAsync(model); });
}

// Without the button no `_charaModel` is created. `GetShownCards` therefore checks the model for
// null, while `UpdateCardList` may use it wherever the button exists.
void CardListView::ConnectCharacterFilter() {
    if (!_characterFilterButton)
        return;
    _charaModel = std::make_shared<CharacterFilterModel>(false);
    _charaModel->OnUpdateSetting().Subscribe([this] { UpdateCardList(); }).AddTo(*this);
    SetShowPopup<CharacterFilterPopup>(
        AddSE(_characterFilterButton->OnClickSortTypeButton()),
        [model = _charaModel](CharacterFilterPopup& popup) { return popup.ShowAsync(model, false); });
}

void CardListView::ConnectEventBonusFilter() {
    if (!_eventBonusFilter)
        return;
    _eventBonusFilter->gameObject().SetActive(!_model->EventBonusFilters().empty());
    if (_model->EventBonusFilters().empty())
        return;
    _eventBonusFilter->Show(EventSpecificBonusFilter::EventSpecificBonus, _model->EventBonusFilters(), true, false);
    // Restores the saved selection before the subscription below and without a notification, so
    // that it is not saved again.
    _eventBonusFilter->SetValueWithoutNotify(_model->EventBonusMatchTypeFilter());
    AddSE(_eventBonusFilter->OnValueChanged())
        .Subscribe([this] {
            // The selection must be stored before the update, because the model reads the indexes
            // from its save data when it filters.
            _model->UpdateEventBonusFilter(_eventBonusFilter->GetOnValues());
            UpdateCardList();
        })
        .AddTo(*this);
}

// Starts from the tutorial's cards or from the model's filtered list, then narrows them by
// `IsListed`, the screen's filter and the chosen characters. These later steps only remove cards,
// so the order is kept, and they apply in the tutorial too.
std::vector<CardPtr> CardListView::GetShownCards() const {
    auto cards = IsLimitedByTutorial() ? GetTutorialCards(_model->AllData()) : _model->CurrentFilteredData();
    std::erase_if(cards, [this](const CardPtr& card) { return !IsListed(card); });
    if (_listContext->SpecificFilter) {
        // The filter runs whether the toggle is on or off. The state is stored first, so a filter
        // that depends on it can find the current value in the context; without a toggle it is
        // false.
        _listContext->SpecificToggle = _specificToggle && _specificToggle->IsOn();
        std::erase_if(cards, std::not_fn(_listContext->SpecificFilter));
    }
    if (_charaModel && _charaModel->IsFilterEnable()) {
        const std::vector<int> ids = CharacterFilterSaveData::LoadShared()->GetFilteredCharacterIds();
        std::erase_if(cards, [&](auto& card) { return !card->Master()->Character()->IsAnyOf(ids); });
    }
    return cards;
}

void CardListView::UpdateCardList() {
    const SortFilterSetting& setting = _model->CurrentSetting();
    const auto sortType = CardParameterType(setting.SortType());
    // Set before the grid is filled, so that the cells find the current sort type in the shared
    // context.
    _listContext->IconSettings.ParameterType = sortType;
    SetList(GetShownCards(), _listContext->ScrollPosition);
    if (_sortFilterButton)
        _sortFilterButton->SetButtonTexts(sortType, setting.SortDirection(), _model->IsFilterEnable());
    if (_characterFilterButton)
        _characterFilterButton->SetEnabeDisplay(_charaModel->IsFilterEnable());
}

Ptr<TutorialNavigator> CardListView::ShowTutorialNavigator() {
    _scrollRect->SetEnabled(false);
    const auto button = Content().GetComponentInChildren<Button>();
    // Null if the list has no cell with a button, so callers must expect that.
    return button ? TutorialNavigator::Show(button, "", 10, true, "") : nullptr;
}

void CardListView::LateUpdate() {
    // Keeps the position current, which lets `UpdateCardList` restore it after refilling the grid.
    // The context is null until `Initialize` has run.
    if (_listContext)
        _listContext->ScrollPosition = GetContentPosition();
}

} // namespace Zav
