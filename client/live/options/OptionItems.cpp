/*
 * Implements the small controls that option panels are built from: radio groups, a wrapping
 * spinner, volume sliders and a movie button. Most of them only hold a selection that a panel
 * reads back, but the volume item writes straight into its record and the mixer. Several streams
 * publish their current value on subscription, so the initial value has to be set before a handler
 * is attached that would store it.
 */
#include "client/live/options/OptionItems.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/data/saves/DJSimulatorSaveData.h"
#include "client/ui/movies/MovieFiles.h"
#include "client/ui/movies/MoviePlayerPopup.h"
#include "engine/storage/Folders.h"
#include "framework/sound/CriUtility.h"

COMPONENT(Zav::OptionChoice)
COMPONENT(Zav::OptionLoopSpinnerItem)
COMPONENT(Zav::OptionVolumeItem)
COMPONENT(Zav::ScratchDirectionOptionView)
COMPONENT(Zav::DoubleLineOption)
COMPONENT(Zav::LiveBackgroundFixedDisplayOption)
COMPONENT(Zav::LiveOptionTutorialMovieButton)

namespace Zav {

const Toggles& OptionChoice::GetToggles() {
    if (!_toggles.empty())
        return _toggles;
    // Each label gets a copy of the template cell beside it. The copy is activated only after its
    // texts are set, so the label search includes inactive objects.
    for (const std::string& text : _labels) {
        GameObject& cell = _cellBase->gameObject().Copy(_cellBase->transform().Parent());
        cell.SetName(text);
        for (const Ptr<Label>& label : cell.GetComponentsInChildren<Label>(true))
            label->SetText(text);
        cell.SetActive(true);
        _toggles.push_back(cell.GetComponent<Toggle>());
    }
    ResetTogglesWithoutNotify(_toggles);
    OnSelectChanged(_toggles).Subscribe([] {}); // subscribes only for the toggles' sound
    return _toggles;
}

// If no toggle is on, a negative index is raised to 0 and the first value is returned.
int OptionChoice::Value() const { return ValueAt(std::max(GetOnIndex(_toggles), 0)); }

void OptionChoice::SetValue(int value, bool notify) {
    const Toggles& toggles = GetToggles();
    // Searches from the end and stops at 0 without comparing it, which makes the first toggle the
    // fallback. With values {0, 2, 5}, 2 selects index 1 and 7 selects index 0. Among duplicates
    // the last one wins.
    int index = int(toggles.size()) - 1;
    while (index > 0 && ValueAt(index) != value)
        --index;
    Zav::SetValue(*toggles[size_t(index)], true, notify);
}

Stream<int> OptionChoice::OnSelected() {
    return OnSelectChanged(GetToggles(), false).Select([this](int index) { return ValueAt(index); });
}

// Meant to be called once, since each call adds further click handlers.
void OptionLoopSpinnerItem::Initialize(int currentValue, int maxValue) {
    _count = std::max(maxValue, 1);
    // Stepping back is done by adding `_count - 1`, so the remainder never sees a negative number.
    // With four values, 0 goes to (0 + 3) % 4 = 3 and 2 goes to 5 % 4 = 1. A count of at least 1
    // prevents a division by zero.
    for (const auto& [button, step] : {std::pair(_decrementButton, _count - 1), std::pair(_incrementButton, 1)}) {
        button->SetInteractable(_count > 1);
        AddSE(button->OnClick()).Subscribe([this, step] { SetValue((Value() + step) % _count); });
    }
    // Set before the subscription, so the label never shows the initial -1.
    SetValue(currentValue);
    _property.Subscribe([this](int value) {
        _label->SetText(size_t(value) < _names.size() ? _names[size_t(value)] : std::to_string(value + 1));
    });
}

void BindVolumeSlider(Slider& slider, Ptr<Label> text, Ptr<Button> resetButton) {
    if (text)
        slider.OnChanged().StartWith(slider.Value()).Subscribe([text](float value) {
            text->SetText(std::to_string(Truncate(value * 100)));
        });
    if (resetButton)
        AddSE(resetButton->OnClick()).Subscribe([slider = Ptr<Slider>(slider)] {
            slider->SetValue(Option::DefaultVolume);
        });
}

float& OptionVolumeItem::Volume() const {
    return _isDJSimulator ? DJSimulatorSaveData::Current().Volumes.at(size_t(_index))
                          : Option::Current().Volumes.at(size_t(_index));
}

void OptionVolumeItem::Awake() {
    // The slider must hold the record's volume first. The subscription below starts with the
    // slider's value and would otherwise overwrite the record with it.
    UpdateData();
    BindVolumeSlider(*_slider, _text, _resetButton);
    _slider->OnChanged().StartWith(_slider->Value()).Subscribe([this](float value) {
        Volume() = value;
        Mixer::Main().SetCategoryVolume(int(_index), value);
    });
    _slider->OnRelease().Subscribe([this] { PlaySample(); });
}

void OptionVolumeItem::PlaySample() {
    // Stops the previous sample, so quick releases of the slider do not overlap.
    _soundPlayer.Stop();
    if (_cueSheetName.empty() ||
        !_soundPlayer.SetCue(Zarodor::Sound::CriUtility::GetOrAddAcb(_cueSheetName, 0), _cueName))
        return;
    // The Bluetooth panel tests its own volume on one of these categories.
    Mixer::Main().SetCategoryVolume(int(_index), Volume());
    _soundPlayer.SetCategory(int(_index));
    _soundPlayer.Start();
}

void DoubleLineOption::SetFromOptionData(const Option& option, bool notify) {
    _lineColorToggles->SetValue(option.DoubleLineColorIndex, notify);
    _lineSizeToggles->SetValue(option.DoubleLineSizeIndex, notify);
}

// The handler that stores a brightness is attached last, after the record's values are in place.
// Edits stay in `_backgroundBrightnesses`; the record is not written here.
void LiveBackgroundFixedDisplayOption::Initialize() {
    _backgroundBrightness->Initialize();
    _fixedDisplayToggles->OnSelected().Subscribe([this] { ShowBrightness(); });
    SetFromOptionData(Option::Current(), false);
    _backgroundBrightness->OnChanged().Subscribe(
        [this](float value) { _backgroundBrightnesses.at(Selected()) = value; });
}

void LiveBackgroundFixedDisplayOption::SetFromOptionData(const Option& option, bool notify) {
    // Copied before the toggle changes, because a notification from it calls ShowBrightness, which
    // reads this array. The call at the end covers a silent or unchanged selection.
    _backgroundBrightnesses = option.LiveBackgroundBrightnesses;
    _fixedDisplayToggles->SetValue(option.LiveBackgroundFixedDisplayIndex, notify);
    ShowBrightness();
}

void LiveBackgroundFixedDisplayOption::ShowBrightness() {
    _backgroundBrightness->ResetSpinner(Option::DefaultLiveBackgroundBrightnesses.at(Selected()));
    _backgroundBrightness->SetValue(_backgroundBrightnesses.at(Selected()));
}

void LiveOptionTutorialMovieButton::Awake() {
    if (!_button)
        return;
    // The category is padded to four digits, so Notes = 20 gives "option_0020.usm".
    const std::string path = Format(TutorialMoviePath, int(_category));
    // A movie counts as available if its file is already stored or if a size is known for its
    // download.
    _button->gameObject().SetActive(_category != TutorialMovieCategory::None &&
                                    (exists(Folders::PersistentData() / path) || GetMissingMovieSize(path)));
    AddSE(_button->OnClick()).Subscribe([this] { ShowTutorialMovieAsync(_category).Forget(); }).AddTo(*this);
}

Task<> LiveOptionTutorialMovieButton::ShowTutorialMovieAsync(TutorialMovieCategory category) {
    if (category == TutorialMovieCategory::None)
        return Done();
    return MoviePlayerPopup::ShowAsync(Format(TutorialMoviePath, int(category)), LoadingTipsTimingCategory::Option,
                                       ToText(DefinedGameTextType::HowToSetUpOption));
}

} // namespace Zav
