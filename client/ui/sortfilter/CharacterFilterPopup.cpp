/*
 * Lets the player edit a copy of the model's character selection and writes it back on OK. The
 * copy lives in a context shared with the rows. Changes by a row or by the "all" toggle go into
 * that context, whose stream then brings the "all" toggle up to date.
 */
#include "client/ui/sortfilter/CharacterFilterPopup.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/sound/SoundExtensions.h"

COMPONENT(Zav::CharacterFilterPopup)

namespace Zav {

Task<> CharacterFilterPopup::ShowAsync(std::shared_ptr<SortFilterModel<CharacterMaster::Row>> model, bool isShowOther) {
    SetActiveFromParent(*_otherCheckToggle, isShowOther);
    SetTitle(DefinedGameTextType::CharacterFilter);
    co_await AddCancelButtonAsync();
    const auto ok = co_await AddOKButtonAsync(true);
    // Captures `this`, so `_context` is read on the click and may be created further down. The
    // model is updated before the other toggle is published, so subscribers find the selection
    // already stored.
    ok->Button().OnClick().Subscribe([this, model, isShowOther] {
        model->UpdateSetting({0, model->CurrentSetting().SortDirection(), _context->DraftFilterValues()});
        if (isShowOther)
            _onSaveOther.Publish(_otherCheckToggle->IsOn());
    });

    _context = std::make_shared<CharacterFilterListViewContext>(model->CurrentSetting().FilterValues());
    // Has to come before the subscription below, because it adds the units that the draft lacks
    // without publishing anything.
    _view->Initialize(_context, *model);
    // `StartWith` runs the check once right away, which sets the toggle for the initial draft.
    _context->OnUpdateDraftFilterValues().StartWith({}).Subscribe([this] { ShowAllCheck(); }).AddTo(*this);
    AddSE(_allCheckToggle->OnValueChanged()).Subscribe([this](bool isOn) { SelectAll(isOn); });
    _allCheckText->SetText(ToText(isShowOther ? DefinedGameTextType::CharaFilterPopupAllMemberText
                                              : DefinedGameTextType::CharaFilterPopupAllItemText));
    co_await ZavPopupContentBase::ShowAsync();
}

void CharacterFilterPopup::InitializeOthersToggle(bool toggleValue) {
    _otherCheckToggle->SetIsOnWithoutNotify(toggleValue);
    _allCheckText->SetText(ToText(DefinedGameTextType::CharaFilterPopupAllMemberText));
}

// Sets the toggle silently. With a notification, switching off a single character would run
// `SelectAll(false)` and clear every unit.
void CharacterFilterPopup::ShowAllCheck() {
    _allCheckToggle->SetIsOnWithoutNotify(std::ranges::all_of(_context->DraftFilterValues(), [](const auto& unit) {
        return unit == CharacterFilterModel::AllOnFilterValues;
    }));
}

// Publishes once per unit, so `ShowAllCheck` follows each step. Selecting all of 3 empty units
// sets the toggle to off, off and finally on.
void CharacterFilterPopup::SelectAll(bool isOn) {
    for (int unit = 0; unit < int(_context->DraftFilterValues().size()); ++unit)
        _context->UpdateDraftFilterValues(unit, isOn ? CharacterFilterModel::AllOnFilterValues : FilterSelection());
    // A row takes its toggles from the draft only in `UpdateData`, so changes made here need a
    // refresh to become visible.
    _view->UpdateViews();
}

} // namespace Zav
