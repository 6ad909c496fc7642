#pragma once
#include "client/ui/music/ViewTypeToggles.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/MusicMaster.h"

// Small parts shared by song lists and their detail windows.
namespace Zav {

class ChartModel;

/// Base of the windows that show the selected chart of a song list.
class MusicSelectWindowBase : public Component {
  public:
    virtual void OnSelectChart(std::shared_ptr<ChartModel> model) = 0;
    /// If true, the list uses the medley difficulty.
    virtual bool IsMedley() const { return false; }
};

/// An icon button with several states and an optional text in a balloon.
class MusicSelectToggleButton : public Component {
  public:
    const Event<>& OnClick() const { return _button->OnClick(); }
    /// An empty text hides the balloon.
    void Render(int iconIndex, const std::string& balloonText = {});

    FIELDS(own(_button), optional(_icon), _iconSprites, _iconColors, optional(_balloonText))

  private:
    Ptr<Button> _button;
    Ptr<Image> _icon;
    // By state. Either list may be empty:
    std::vector<std::shared_ptr<Sprite>> _iconSprites;
    std::vector<Color> _iconColors;
    Ptr<Label> _balloonText; ///< shown and hidden through its parent
};

/// A button that cycles through the score types.
class ScoreToggleButton : public ScoreViewTypeContainer {
  public:
    /// Hidden unless `enabled`. If `saveData` is null, the stored record is loaded.
    void Initialize(bool enabled, std::shared_ptr<MusicSelectSaveData> saveData = nullptr);
    Task<> InitializeAsync(std::shared_ptr<MusicSelectSaveData> saveData = nullptr);
    /// Sets a fixed type without saving it, and hides the button.
    void SetForce(ScoreViewType type);

    ScoreViewType CurrentType() const override { return _currentType.Value(); }
    const Stream<ScoreViewType>& OnChange() const { return _currentType; }

    FIELDS(own(_button))

  private:
    void Render();

    Ptr<MusicSelectToggleButton> _button;
    ReactiveProperty<ScoreViewType> _currentType;
    std::shared_ptr<MusicSelectSaveData> _saveData;
};

/// The category of a song, on a coloured label.
class MusicCategoryLabel : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/music/MusicCategoryLabel";

    void Show(MusicCategory category);

    FIELDS(own(_frame), _frameColors, _text)

  private:
    Ptr<Image> _frame;
    std::vector<Color> _frameColors; ///< by category
    Ptr<Label> _text;
};

/// Bars that move like a level meter. Marks the song whose preview is playing.
class PlayingAnimationIcon : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/music/PlayingAnimationIcon";

    void Update() override;

    FIELDS(_lines, _frequencyRate)

  private:
    std::vector<Ptr<RectTransform>> _lines;
    float _frequencyRate = 10;
};

} // namespace Zav
