#pragma once
#include "client/app/extensions/ToggleExtensions.h"
#include "client/data/options/Option.h"
#include "client/live/options/OptionSpinnerItem.h"
#include "engine/sound/CuePlayer.h"
#include "engine/ui/controls/Slider.h"

namespace Zav {

// The controls of option panels, besides `OptionSpinnerItem`.

/// A radio group with a toggle for each label. A toggle's value is its position, unless `_values` lists others.
class OptionChoice : public Component {
  public:
    int Value() const;
    /// Selects the first toggle for a value that has none.
    void SetValue(int value, bool notify = false);
    /// Publishes the current value, then each new selection.
    Stream<int> OnSelected();

    FIELDS(_labels, _values, _cellBase)

  private:
    /// Creates the toggles on first use, which may be before `Awake`.
    const Toggles& GetToggles();
    int ValueAt(int index) const { return size_t(index) < _values.size() ? _values[size_t(index)] : index; }

    std::vector<std::string> _labels;
    std::vector<int> _values;
    Ptr<Toggle> _cellBase;
    Toggles _toggles;
};

/// Steps through the values from 0 to a count, and wraps around at both ends.
class OptionLoopSpinnerItem : public Component {
  public:
    /// With fewer than two values the buttons are disabled.
    void Initialize(int currentValue, int maxValue);
    /// For an enumeration whose values start at 0.
    template <NamedEnum T> void Initialize(T currentValue) { Initialize(int(currentValue), int(ValuesOf<T>().size())); }

    int Value() const { return _property.Value(); }
    /// A value out of range becomes 0.
    void SetValue(int value) { _property.SetValue(value >= 0 && value < _count ? value : 0); }
    /// Publishes the current value, then each change.
    const Stream<int>& OnValueChanged() const { return _property; }

    FIELDS(_label, _decrementButton, _incrementButton, _names)

  private:
    Ptr<Label> _label;
    Ptr<Button> _decrementButton, _incrementButton;
    ReactiveProperty<int> _property{-1};
    int _count = 0;
    std::vector<std::string> _names; ///< by value; without names the label counts from 1
};

/// Shows a volume slider's value in percent, and lets the button restore the default. Either may be null.
void BindVolumeSlider(Slider& slider, Ptr<Label> text, Ptr<Button> resetButton);

/// The volume of one sound category. A change is heard at once, and releasing the slider plays a sample.
class OptionVolumeItem : public Component {
  public:
    void UpdateCue(std::string cueSheetName) { _cueSheetName = std::move(cueSheetName); }
    /// Shows the record's volume.
    void UpdateData() { _slider->SetValue(Volume()); }

    void Awake() override;

    FIELDS(_index, _slider, optional(_text), optional(_resetButton), _cueSheetName, _cueName, _isDJSimulator)

  private:
    float& Volume() const;
    void PlaySample();

    SoundVolumeCategory _index = SoundVolumeCategory::SystemBgm;
    Ptr<Slider> _slider;
    Ptr<Label> _text;
    Ptr<Button> _resetButton;
    std::string _cueSheetName, _cueName;
    bool _isDJSimulator = false; ///< controls the DJ simulator's volumes instead
    CuePlayer _soundPlayer;
};

class ScratchDirectionOptionView : public Component {
  public:
    static constexpr int AllDirectionIndex = 0, VerticalRestrictionIndex = 1;

    void SetFromOption(const Option& option, bool withNotify = false) {
        _selections->SetValue(option.RestrictionVerticalScratch ? VerticalRestrictionIndex : AllDirectionIndex,
                              withNotify);
    }
    bool IsSelectedRestrictVertical() const { return _selections->Value() == VerticalRestrictionIndex; }

    FIELDS(own(_selections))

  private:
    Ptr<OptionChoice> _selections;
};

/// The colour and thickness of the line between simultaneous notes.
class DoubleLineOption : public Component {
  public:
    void SetFromOptionData(const Option& option, bool notify);
    const OptionChoice& LineColorToggles() const { return *_lineColorToggles; }
    const OptionChoice& LineSizeToggles() const { return *_lineSizeToggles; }

    FIELDS(_lineColorToggles, _lineSizeToggles)

  private:
    Ptr<OptionChoice> _lineColorToggles, _lineSizeToggles;
};

/// The background of a live, and a brightness for each background.
class LiveBackgroundFixedDisplayOption : public Component {
  public:
    void Initialize();
    void SetFromOptionData(const Option& option, bool notify);
    const OptionChoice& FixedDisplayToggles() const { return *_fixedDisplayToggles; }
    const std::array<float, 3>& BackgroundBrightnesses() const { return _backgroundBrightnesses; }

    FIELDS(_fixedDisplayToggles, _backgroundBrightness)

  private:
    size_t Selected() const { return size_t(_fixedDisplayToggles->Value()); }
    void ShowBrightness();

    Ptr<OptionChoice> _fixedDisplayToggles;
    Ptr<OptionSpinnerItem> _backgroundBrightness;
    std::array<float, 3> _backgroundBrightnesses = Option::DefaultLiveBackgroundBrightnesses;
};

ENUM(TutorialMovieCategory, None, Lane = 10, Notes = 20, Evaluation = 30, Screen = 40)

/// Plays the how-to movie of a group of options. The button is hidden when there is no such movie.
class LiveOptionTutorialMovieButton : public Component {
  public:
    static constexpr const char* TutorialMoviePath = "plain/movie/ondemand/option_{0:0000}.usm";

    static Task<> ShowTutorialMovieAsync(TutorialMovieCategory category);

    void Awake() override;

    FIELDS(optional(_button), _category)

  private:
    Ptr<Button> _button;
    TutorialMovieCategory _category = TutorialMovieCategory::None;
};

} // namespace Zav
