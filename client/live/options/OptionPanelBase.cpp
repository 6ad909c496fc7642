/*
 * Connects the controls of a panel with fields of the current option record. Each binding is a
 * pair of functions, one that shows a field and one that writes it, and UpdateData and Apply run
 * through the same list in opposite directions. Twin panels use this to hand over values when the
 * mode changes.
 */
#include "client/live/options/OptionPanelBase.h"

#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/options/AssistOption.h"
#include "client/live/options/LatencyAdjustPopup.h"

COMPONENT(Zav::OptionPanelBase)
COMPONENT(Zav::TwinOptionPanel)

namespace Zav {
namespace {

Task<> AdjustAsync(Ptr<OptionSpinnerItem> latency) {
    // The panel may be gone by the time the popup closes, so the item is checked again.
    if (const auto value = co_await ShowPopupAsync<LatencyAdjustPopup>(latency->Value()); value && latency)
        latency->SetValue(*value);
}

} // namespace

void OptionPanelBase::SetInfoButton(Button& button, GameText text, GameText closeText) {
    // Removes earlier handlers, so repeated calls do not open several popups.
    button.OnClick().Clear();
    AddSE(button.OnClick()).Subscribe([=] {
        Popup(DefinedGameTextType::Help).ShowOkPopupAsync(text, closeText).Forget();
    });
}

void BoundOptionPanel::UpdateData(bool doNotify) {
    for (const auto& [show, write] : _bindings)
        show(Option::Current(), doNotify);
}

void BoundOptionPanel::Apply() const {
    for (const auto& [show, write] : _bindings)
        write(Option::Current());
}

void BoundOptionPanel::Bind(Ptr<OptionSpinnerItem> item, float Option::* field) {
    // A newly constructed Option supplies the default, independent of the player's current value.
    item->Initialize(Option().*field);
    Bind([=](const Option& option, bool) { item->SetValue(option.*field); },
         [=](Option& option) { option.*field = item->Value(); });
}

void BoundOptionPanel::Bind(Ptr<OptionSpinnerItem> item, int Option::* field) {
    item->Initialize(float(Option().*field));
    Bind([=](const Option& option, bool) { item->SetValue(float(option.*field)); },
         [=](Option& option) { option.*field = item->Spinner().IntValue(); });
}

void BoundOptionPanel::Bind(Ptr<Toggle> toggle, bool Option::* field, bool isInverted) {
    AddSE(toggle->OnChanged());
    // The same comparison works in both directions. For an inverted field, false shows as on, and
    // on is written back as false.
    Bind([=](const Option& option, bool notify) { SetValue(*toggle, option.*field != isInverted, notify); },
         [=](Option& option) { option.*field = toggle->IsOn() != isInverted; });
}

void BoundOptionPanel::BindDelay(Ptr<OptionSpinnerItem> item, int Option::* field) {
    item->Initialize(0);
    Bind([=](const Option& option, bool) { item->SetValue(ToShownDelay(option.*field)); },
         [=](Option& option) { option.*field = ToMilliseconds(item->Value()); });
}

void BoundOptionPanel::BindAdjustButton(Button& button, Ptr<OptionSpinnerItem> latency) {
    AddSE(button.OnClick()).Subscribe([latency] { AdjustAsync(latency).Forget(); });
}

void TwinOptionPanel::Save() {
    // The hidden twin may hold outdated values and must not overwrite those of the visible one.
    if (AssistOption::Current().IsSimpleMode == _isSimplePanel)
        Apply();
}

void TwinOptionPanel::FollowMode() {
    // Skips the value published on subscription, as only real changes of mode matter.
    Watch([] { return AssistOption::Current().IsSimpleMode; }).Skip(1).Subscribe([this](bool isSimpleMode) {
        if (isSimpleMode != _isSimplePanel || !_otherPanel)
            return;
        // The panel for the new mode acts. It first writes the other's unsaved controls into the
        // record, then shows them in its own; the reverse order would lose those edits.
        _otherPanel->Apply();
        UpdateData(true);
    });
}

} // namespace Zav
