#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"
#include "framework/sound/SingleAcbPlayer.h"
#include "shared/masters/CharacterMaster.h"

namespace Zav {

class UnitStorySelectUnitInfoView;

/// A member of the displayed unit. A tap plays a voice.
class SurveyCharacterInfoButton : public Component {
  public:
    void Initialize(int characterId);
    Task<> PlaySoundAsync(CharacterMaster::Row character);
    void StopSound();

    FIELDS(own(_selfButton), _voiceButton, _buttonImage)

  private:
    Ptr<Button> _selfButton, _voiceButton;
    Ptr<RawImage> _buttonImage;
    std::unique_ptr<Zarodor::Sound::VoicePlayer> _voicePlayer;
    int _plays = 0; ///< only the latest request may start the voice
};

/// The unit determined by a unit survey. The player may browse the other units and choose one of them.
class SurveyUnitResultView : public Component {
  public:
    static constexpr int LastUnitId = 9, SkippedUnitId = 7;

    struct Decision {
        int surveyId, unitId;
    };

    const Stream<Decision>& OnDecideUnitResult() const { return _onDecideUnitResult; }
    const Event<>& OnReset() const { return _buttonReset->OnClick(); }

    /// Shows a unit without waiting for its images.
    Task<> Initialize(int surveyId, int unitId);
    /// Shows the next or the previous unit, and wraps around.
    void ChangeCurrentUnit(bool isAdd);
    int CurrentUnit() const { return _currentUnit; }
    void RemoveListeners();
    void StopCharacterVoices();

    void Awake() override;
    void OnDisable() override { StopCharacterVoices(); }

    FIELDS(_buttonDecide, _buttonReset, _leftButton, _rightButton, _unitInfoView, _uiGroup, _charaInfoButtonGroup,
           _logoSprites, _logoImage, _charaInfoButtons)

  private:
    Task<> UpdateUnitAsync();
    Task<> DecideAsync(int surveyId);

    Ptr<Button> _buttonDecide, _buttonReset, _leftButton, _rightButton;
    Ptr<UnitStorySelectUnitInfoView> _unitInfoView;
    Ptr<GameObject> _uiGroup, _charaInfoButtonGroup;
    std::vector<std::shared_ptr<Sprite>> _logoSprites; ///< by unit id
    Ptr<Image> _logoImage;
    std::vector<Ptr<SurveyCharacterInfoButton>> _charaInfoButtons;

    Zarodor::AutoCancellationTokenSource _updateUnitInfoViewCanceller{*this};
    int _currentUnit = 0;
    Subject<Decision> _onDecideUnitResult;
};

} // namespace Zav
