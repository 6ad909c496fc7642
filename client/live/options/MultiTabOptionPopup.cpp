/*
 * Runs an editing session over the two shared option records, which ends by either storing or
 * dropping the edits. `_isEditing` is set when the set-up begins and cleared by both buttons, so
 * `OnDestroy` drops the edits only if neither was used.
 */
#include "client/live/options/MultiTabOptionPopup.h"

#include "client/app/tutorial/PopupTutorialButton.h"
#include "client/data/options/AssistOption.h"
#include "client/live/options/OptionPanelBase.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/lists/ScrollPositionMemory.h"
#include "engine/wire/Json.h"
#include "framework/popup/PopupSizeAdjuster.h"

COMPONENT(Zav::MultiTabOptionPopup)

namespace Zav {

Task<> MultiTabOptionPopup::ShowAsync(int firstSightTab) {
    co_await Setup(firstSightTab);
    co_await ZavPopupContentBase::ShowAsync();
}

Task<> MultiTabOptionPopup::Setup(int initTab) {
    _isEditing = true;
    // The content has a fixed height and scrolls below its tabs.
    _popup->GetComponentInChildren<Zarodor::Popup::PopupSizeAdjuster>(true)->SetEnabled(false);
    // The default of -1 opens the first tab.
    const Toggles tabs = _tab->Create(std::max(initTab, 0), _tabNames);
    SetTabContent(tabs, true, _tabContents);
    ScrollToggleExtensions::Bind(tabs, _scrollContent, _scrollRect, true);

    std::vector<Task<>> initializations;
    for (const auto& panel : _panels)
        initializations.push_back(panel->InitializeAsync());
    co_await WhenAll(std::move(initializations));
    // The buttons come after the panels, so Apply cannot save a panel that is still loading.
    co_await AddButtonsAsync();
    // Taken after the panels are initialized, so changes they make to the records while loading do
    // not count as edits.
    _initOption = ToJson(Option::Current());
    _initAssistOption = ToJson(AssistOption::Current());
}

Task<> MultiTabOptionPopup::AddButtonsAsync() {
    (co_await AddCancelButtonAsync())->Button().OnClick().Subscribe([this] { Discard(); });

    const auto apply = co_await AddBottomTutorialButtonAsync(true);
    MakeCloseButton(*apply, DefinedGameTextType::Apply, true);
    apply->Button().OnClick().Subscribe([this] {
        Apply();
        StoreAsync().Forget();
    });
    JoinTutorial(*apply, TutorialButtonType::MenuLiveSetting_Set, *this);
}

void MultiTabOptionPopup::Apply() {
    for (const auto& panel : _panels)
        panel->Save();
}

Task<> MultiTabOptionPopup::StoreAsync() {
    // Editing ends before the wait, so destroying the popup during the save does not drop the
    // applied edits.
    EndEditing();
    Option::Current().ApplyVolumes();
    // The popup may be gone after the wait, so the callback is copied and no member is used from
    // there on.
    const auto onApply = OnApplyOption;
    co_await Option::ValidateAndSaveAsync();
    if (onApply)
        onApply(Option::Current());
}

void MultiTabOptionPopup::Discard() {
    EndEditing();
    DropEdits();
}

void MultiTabOptionPopup::OnDestroy() {
    if (_isEditing)
        DropEdits();
}

void MultiTabOptionPopup::DropEdits() const {
    // The records must be reloaded first, because the volumes and the callback use the current
    // options.
    Option::Discard();
    AssistOption::Discard();
    Option::Current().ApplyVolumes();
    Option::ApplyOutGameDisplaySetting();
    if (OnDiscardOption)
        OnDiscardOption(Option::Current());
}

void MultiTabOptionPopup::EndEditing() {
    _isEditing = false;
    for (const auto& panel : _panels)
        panel->EndEditing();
}

// Compares the records, not the controls, so an edit counts only once its panel has written it.
bool MultiTabOptionPopup::IsChangeSettingValue() const {
    return ToJson(Option::Current()) != _initOption || ToJson(AssistOption::Current()) != _initAssistOption;
}

} // namespace Zav
