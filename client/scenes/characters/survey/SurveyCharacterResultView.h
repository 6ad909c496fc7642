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

/// The card determined by a character survey, with its character.
class SurveyCharacterResultView : public Component {
  public:
    static constexpr const char* ImagePath = "ondemand/survey/character";

    /// Publishes the id of the displayed card when the player accepts it.
    const Stream<int>& OnDecideResult() const { return _onDecideResult; }
    const Event<>& OnReset() const { return _buttonReset->OnClick(); }
    const Event<>& OnChangeCharacter() const { return _buttonChangeCharacter->OnClick(); }

    void Initialize(Ptr<SurveyCharacterAnimator> animator);
    /// Downloads and loads everything for a card, without showing it.
    Task<> RenderAsync(int resultId);
    Task<> ShowAsync();
    /// Plays the exit of the character. With `isRestartQuestion` the survey is prepared for the first question.
    Task<> HideAsync(bool isRestartQuestion);
    /// Reveals the card with the same animation as a gacha.
    Task<> PlayCardGetAnimationAsync(bool isNew);
    /// Lets the player choose among the characters of these cards. Empty when the popup is closed without a choice.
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
