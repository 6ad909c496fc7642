#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class CardGetAnimator;
class CharacterSceneContext;
class GachaAnimationModel;
class SurveyCharacterAnimator;

/// The card to which the answers of a character survey lead, with its character.
class SurveyCharacterResultView : public Component {
  public:
    static constexpr const char* ImagePath = "ondemand/survey/character";

    /// The card that is shown.
    const Stream<int>& OnDecideResult() const { return _onDecideResult; }
    const Event<>& OnReset() const { return _buttonReset->OnClick(); }
    const Event<>& OnChangeCharacter() const { return _buttonChangeCharacter->OnClick(); }

    void Initialize(Ptr<SurveyCharacterAnimator> animator);
    /// Downloads and loads everything for a card, without showing it.
    Task<> RenderAsync(int resultId);
    Task<> ShowAsync();
    /// The character leaves; with `isRestartQuestion` the stage is ready for the first question again.
    Task<> HideAsync(bool isRestartQuestion);
    /// Reveals the card as a draw does.
    Task<> PlayCardGetAnimationAsync(bool isNew);
    /// Lets the player choose among the characters of these cards. None when the popup is closed without a choice.
    Task<std::optional<int>> ShowCharacterSelectPopupAsync(std::vector<int> resultIds);

    FIELDS(_characterIllust, _textMessage, _cardIllust, _buttonProfile, _buttonIntroduction, _buttonDecide,
           _buttonChangeCharacter, _buttonReset, _cardAnimator, _characterName, _unitName, _unitBackgroundNames)

  private:
    void PlayIntroduction();

    Ptr<RawImage> _characterIllust;
    Ptr<Label> _textMessage;
    Ptr<RawImage> _cardIllust;
    Ptr<Button> _buttonProfile, _buttonIntroduction, _buttonDecide, _buttonChangeCharacter, _buttonReset;
    Ptr<CardGetAnimator> _cardAnimator;
    Ptr<RawImage> _characterName, _unitName;
    std::vector<Ptr<RawImage>> _unitBackgroundNames;

    int _resultId = 0;
    std::shared_ptr<CharacterSceneContext> _profileContext;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
    Ptr<SurveyCharacterAnimator> _animator;
    std::shared_ptr<GachaAnimationModel> _model;
    Subject<int> _onDecideResult;
};

} // namespace Zav
