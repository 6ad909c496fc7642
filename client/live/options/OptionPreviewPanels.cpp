/*
 * Runs the assist panel and the skin panel, which meet through the current `AssistOption` and
 * `Option` records instead of calling each other. Assist controls write their record at once, and
 * a watcher on it refreshes the controls and the preview. The skin spinners write the three
 * designs at once too, which a second watcher of the assist panel picks up. The tap effect and the
 * two view types reach the record in `Save`.
 */
#include "client/live/options/OptionPreviewPanels.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/data/options/AssistOption.h"
#include "shared/masters/CommonValueMaster.h"

COMPONENT(Zav::OptionLiveAssistPanel)
COMPONENT(Zav::OptionLiveSkinPanel)

namespace Zav {
namespace {

/// The status code alone does not distinguish full auto from all three assists.
std::tuple<int, bool, bool> GetAssistState() {
    const AssistOption& assist = AssistOption::Current();
    return {assist.StatusCode(), assist.IsSimpleMode, assist.IsFullAuto};
}

// Uses the clamped accessors, whereas the skin panel shows its own preview with the values of its
// spinners. Returning the three together lets one watcher cover them.
std::array<int, 3> GetDesigns() {
    const Option& option = Option::Current();
    return {option.NotesDesignTypeClamped(), option.SliderLineTypeClamped(), option.SliderArrowTypeClamped()};
}

} // namespace

Task<> OptionLiveAssistPanel::InitializeAsync() {
    _lock->Initialize(false);
    // The controls take the stored values before their listeners are attached, so a value
    // published on subscription is the stored one and not the widget's initial state.
    UpdateData(false);
    BindControls();
    // Pairs by position and stops at the shorter list: with four buttons and three texts, the
    // fourth button gets no popup.
    for (size_t i = 0; i < std::min(_infoButtons.size(), _infoTexts.size()); ++i)
        SetInfoButton(*_infoButtons[i], _infoTexts[i], "OK");

    UpdatePreview();
    // `Skip(1)` drops the state published on subscription, which is already on screen. Without it
    // the sound would play as the panel opens.
    Watch(GetAssistState).Skip(1).Subscribe([this] {
        SoundPlayer::SE().Play(OutgameSE::OK);
        UpdateData(false);
        UpdatePreview();
    });
    Watch(GetDesigns).Skip(1).Subscribe([this] { UpdatePreview(); });
    return Done();
}

void OptionLiveAssistPanel::BindControls() {
    _tap->OnChanged().Subscribe([](bool isOn) { AssistOption::Current().Tap = isOn; });
    _scratch->OnChanged().Subscribe([](bool isOn) { AssistOption::Current().Scratch = isOn; });
    _slider->OnChanged().Subscribe([](bool isOn) { AssistOption::Current().Slider = isOn; });
    _disableSoflanToggles->OnSelected().Subscribe([](int isOff) { AssistOption::Current().DisableSoflan = isOff; });
    _simpleMode->OnClick().Subscribe([] { AssistOption::Current().IsSimpleMode = true; });
    _manualMode->OnClick().Subscribe([] { AssistOption::Current().IsSimpleMode = false; });
    _fullAutoToggle->OnChanged().Subscribe([this](bool isOn) {
        AssistOption::Current().IsFullAuto = isOn;
        // The reset happens before `UpdateData`, so the assist toggles are redrawn from the
        // cleared state.
        if (isOn && _fullAutoClearsAssists)
            AssistOption::Current().SetStatusCode(0);
        UpdateData(false);
    });
}

void OptionLiveAssistPanel::UpdateData(bool doNotify) {
    // A copy, because the setters below may notify listeners that write to the current record
    // while this method is still reading it.
    const AssistOption assist = AssistOption::Current();
    _lock->ChangeValue(assist.IsSimpleMode);
    SetValue(*_tap, assist.Tap, doNotify);
    SetValue(*_scratch, assist.Scratch, doNotify);
    SetValue(*_slider, assist.Slider, doNotify);
    SetValue(*_fullAutoToggle, assist.IsFullAuto, doNotify);
    _disableSoflanToggles->SetValue(assist.DisableSoflan, doNotify);
    // The button of the mode in force is disabled, so a click can only ask for the other one.
    _simpleMode->SetInteractable(!assist.IsSimpleMode);
    _manualMode->SetInteractable(assist.IsSimpleMode);
}

void OptionLiveAssistPanel::UpdatePreview() {
    const auto [notes, line, arrow] = GetDesigns();
    if (_preview)
        _preview->Show(notes, line, arrow);
}

void OptionLiveAssistPanel::Save() { AssistOption::Current().SaveAndProcessMissionAsync().Forget(); }

Task<> OptionLiveSkinPanel::InitializeAsync() {
    const Option& option = Option::Current();
    _lock->Initialize(true, DefinedGameTextType::ManualModeOptionRequiredText);
    _noteType->Initialize(option.NotesDesignType, GetValue(CommonValueType::LiveNoteDesignCount));
    _sliderLineType->Initialize(option.SliderLineType, GetValue(CommonValueType::LiveSliderLineCount));
    _sliderArrowType->Initialize(option.SliderArrowType, GetValue(CommonValueType::LiveSliderArrowCount));
    _tapEffectType->Initialize(option.TapEffectType, GetValue(CommonValueType::LiveTapEffectCount));
    _comboViewType->Initialize(option.ComboViewType);
    _evaluationViewType->Initialize(option.EvaluationViewType);

    // The value published on subscription is skipped, since the watcher below makes the first
    // `UpdateDesigns` call itself.
    for (const auto& item : {_noteType, _sliderLineType, _sliderArrowType})
        item->OnValueChanged().Skip(1).Subscribe([this] { UpdateDesigns(); });
    // No `Skip` here, unlike in the assist panel: the first publication draws the preview and sets
    // the lock.
    Watch(GetAssistState).Subscribe([this] {
        UpdateDesigns();
        _lock->ChangeValue(AssistOption::Current().IsSimpleMode);
    });
    _tapEffectType->OnValueChanged().Subscribe(
        [this](int design) { _notePreview->UpdateEffectAsync(design, _isInitialized).Forget(); });
    // Set last, so that the effect published on subscription passes false and later changes pass
    // true.
    _isInitialized = true;
    return Done();
}

/// Writes the designs at once, because the assist panel's preview follows the record.
void OptionLiveSkinPanel::UpdateDesigns() {
    Option& option = Option::Current();
    option.NotesDesignType = _noteType->Value();
    option.SliderLineType = _sliderLineType->Value();
    option.SliderArrowType = _sliderArrowType->Value();
    _notePreview->Show(option.NotesDesignType, option.SliderLineType, option.SliderArrowType);
}

void OptionLiveSkinPanel::UpdateData(bool) {
    const Option option = Option::Current(); // a copy, because each item's listener writes all three designs back
    // With the spinners at 1, 1, 1 and a record of 3, 2, 1, this line makes the listener write 3,
    // 1, 1 to the record. The copy still supplies the 2 for the next line.
    _noteType->SetValue(option.NotesDesignType);
    _sliderLineType->SetValue(option.SliderLineType);
    _sliderArrowType->SetValue(option.SliderArrowType);
    _tapEffectType->SetValue(option.TapEffectType);
    _comboViewType->SetValue(int(option.ComboViewType));
    _evaluationViewType->SetValue(int(option.EvaluationViewType));
    UpdateDesigns();
}

// The three designs are missing here because `UpdateDesigns` has already written them.
void OptionLiveSkinPanel::Save() {
    Option& option = Option::Current();
    option.TapEffectType = _tapEffectType->Value();
    option.ComboViewType = ComboViewType(_comboViewType->Value());
    option.EvaluationViewType = EvaluationViewType(_evaluationViewType->Value());
}

} // namespace Zav
