#pragma once
#include "client/data/options/LiveSEModels.h"
#include "client/ui/controls/NeedManualModeButton.h"
#include "client/ui/controls/SingleTouchButton.h"
#include "client/ui/controls/ZavInputField.h"
#include "client/ui/lists/FavoriteGridView.h"
#include "engine/sound/CuePlayer.h"

namespace Zav {

/// Plays the sounds of the `LiveSEButton`s below it. Repeated taps on a button cycle through the judgements and show
/// each of them.
class LiveSESettingEvaluationView : public Component {
  public:
    // `showTransform` is the button that is playing.
    void Prepare(const LiveSEMaster::Row& master, Ptr<RectTransform> showTransform);
    void Play(const LiveSEMaster::Row& master, Ptr<RectTransform> showTransform);
    void BeginLongLoop(const LiveSEMaster::Row& master, Ptr<RectTransform> showTransform);
    /// If a button is given, the loop's end sound is played.
    void EndLongLoop(Ptr<RectTransform> showTransform);
    /// Skips the next `Play`.
    void Pause() { _isPaused = true; }

    FIELDS(_evaluateImage, _evaluations, _evaluateSprites)

  private:
    void ShowEvaluation();

    Ptr<Image> _evaluateImage;
    std::vector<Evaluation> _evaluations = {Evaluation::Perfect};
    std::vector<std::shared_ptr<Sprite>> _evaluateSprites; ///< by entry of `_evaluations`

    CuePlayer _sePlayer;
    std::shared_ptr<const CueSheet> _sheet; ///< the cue sheet of `_master`
    LiveSEMaster::Row _master;
    Ptr<RectTransform> _showTransform;
    Playback _playback; ///< the looping sound
    Tween _fade;
    size_t _index = 0;
    bool _isPaused = false;
};

/// Plays its sound on a click; a looping sound plays while the button is held.
class LiveSEButton : public SingleTouchButton {
  public:
    /// Null shows an empty button.
    void SetData(LiveSEMaster::Row master);
    /// Null when there is none; the button is then silent.
    Ptr<LiveSESettingEvaluationView> EvaluationView() const {
        return GetComponentInParent<LiveSESettingEvaluationView>();
    }

    MORE_FIELDS(SingleTouchButton, _buttonImage, _buttonImages, _buttonText)

  protected:
    void PointerDown(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;
    void PointerExit(const PointerEvent& event) override;
    void PointerClick(const PointerEvent& event) override;

  private:
    Task<> PlayNextFrameAsync();

    Ptr<Image> _buttonImage;
    std::vector<std::shared_ptr<Sprite>> _buttonImages; ///< by `LiveSECategory`
    Ptr<Label> _buttonText;
    LiveSEMaster::Row _master;
};

/// A slot of a sound preset.
class LiveSEFavoriteCell : public FavoriteGridCell<LiveSEModel> {
  public:
    void SetData(const LiveSEModel& seModel) override;
    /// Enables the button if `target` is null or fits the slot.
    void SetButtonInteractable(const LiveSEMaster::Row& target);

    void Awake() override;

    MORE_FIELDS(FavoriteGridCell<LiveSEModel>, own(_seButton), _packImage, _categoryName, _lock)

  private:
    Ptr<LiveSEButton> _seButton;
    Ptr<RawImage> _packImage;
    Ptr<Label> _categoryName;
    Ptr<NeedManualModeButton> _lock;
};

class LiveSEFavoriteListView : public FavoriteGridView<LiveSEFavoriteCell, LiveSEModel> {
  public:
    void RenderSettable(const LiveSEMaster::Row& target);
};

/// The preset being edited: its name, its slots, and the buttons that fill and save it.
class LiveSEFavoriteView : public Component {
  public:
    void Initialize(const LiveSE& preset);
    void ResetName() { _nameInputField->SetText(_savedName); }
    const std::string& PresetName() const { return _nameInputField->Text(); }
    LiveSEFavoriteListView& List() const { return *_listView; }

    const Event<>& OnRecommend() const { return _recommendButton->OnClick(); }
    const Event<>& OnSave() const { return _saveButton->OnClick(); }
    void SetInteractableRecommendButton(bool isActive) { _recommendButton->SetInteractable(isActive); }
    void SetInteractableSaveButton(bool isActive) { _saveButton->SetInteractable(isActive); }

    FIELDS(_listView, _nameInputField, _recommendButton, _saveButton)

  private:
    Ptr<LiveSEFavoriteListView> _listView;
    Ptr<ZavInputField> _nameInputField;
    Ptr<Button> _recommendButton, _saveButton;
    std::string _savedName;
};

/// Awaits a call of the sound service. Returns false after showing why the server refused it.
Task<bool> TryLiveSECallAsync(Task<> call);

} // namespace Zav
