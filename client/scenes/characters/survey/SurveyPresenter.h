#pragma once
#include "client/app/ZavDebugStarter.h"
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/app/screens/FadeModuleBase.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "shared/outgame/Survey.h"

namespace Zav {

class SurveyAnswerListView;
class SurveyCharacterAnimator;
class SurveyCharacterResultView;
class SurveyUnitResultView;

/// Asks questions that determine a member card or, during the tutorial, the player's first unit. The server provides
/// the questions and evaluates the answers.
class SurveyPresenter : public FadeModuleBase, public ZavPopupContentBase::ProhibitMoveSceneFromPopup {
  public:
    struct Context {
        int ResultId = 0; ///< the resulting card or unit; 0 while questions remain
    };

    using FadeModuleBase::InitializeAsync;
    /// The back stack shares the context, so that a player who returns from the character's profile sees the result
    /// again.
    Task<> InitializeAsync(SurveyData data, std::shared_ptr<Context> context);
    Task<> FinishOpenAsync() override;

    void RenderQuestion(SurveyQuestionData question);
    Task<> AnswerAsync(int answerId);
    Task<> DecideResultAsync(int resultId);
    Task<> DecideUnitResultAsync(int surveyId, int unitId);
    Task<> ChangeCharacterAsync();
    bool IsResult() const { return _context->ResultId > 0; }
    /// Whether the screen is gone or being replaced, for example by the title.
    bool HasLeft() const;

    MORE_FIELDS(FadeModuleBase, _content, _title, _listView, _resultView, _unitResultView, _animator,
                _openingTitleImage, _charaMatchingSprite, _unitMatchingSprite)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute("bgm_gachatop"); }

  private:
    /// Runs a step, unless another one is running.
    void Start(std::function<Task<>()> step);
    Task<> ShowResultAsync();
    Task<> ConfirmDecisionAsync(int resultId);
    Task<> ResetAsync(bool isUnit);
    Task<> AskAgainAsync(SurveyQuestionData question);

    Ptr<GameObject> _content; ///< everything except the reveal of the card
    Ptr<Label> _title;
    Ptr<SurveyAnswerListView> _listView;
    Ptr<SurveyCharacterResultView> _resultView;
    Ptr<SurveyUnitResultView> _unitResultView;
    Ptr<SurveyCharacterAnimator> _animator;
    Ptr<Image> _openingTitleImage;
    std::shared_ptr<Sprite> _charaMatchingSprite, _unitMatchingSprite;

    SurveyData _data;
    SurveyQuestionData _question;
    std::shared_ptr<Context> _context = std::make_shared<Context>();
    bool _isBusy = false;
};

/// Opens a short character survey, for development.
class SurveyDebugStarter : public ZavDebugStarter<SurveyPresenter> {
  protected:
    Task<> InitializeAsync(SurveyPresenter& screen) override;
};

} // namespace Zav
