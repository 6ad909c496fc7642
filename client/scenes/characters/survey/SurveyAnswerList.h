#pragma once
#include "client/ui/lists/ReusableList.h"
#include "engine/core/Stream.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

class SurveyCharacterAnimator;

/// An answer to a survey question.
class SurveyAnswerCellView : public Component {
  public:
    using Answer = std::pair<int, std::string>; ///< id and text

    const Stream<int>& OnAnswer() const { return _onAnswer; }

    void SetData(const Answer& answer);
    Task<> ShowAsync(float duration);
    Task<> HideAsync(float duration);

    void Awake() override;

    FIELDS(own(_canvasGroup), own(_button), _text)

  private:
    Task<> FadeAsync(float alpha, float duration);

    Ptr<CanvasGroup> _canvasGroup;
    Ptr<Button> _button;
    Ptr<Label> _text;
    int _answerId = 0;
    Subject<int> _onAnswer;
};

/// The answers to a question. Their positions depend on their number.
class SurveyAnswerListView : public ReusableList<SurveyAnswerCellView> {
  public:
    /// The positions for a given number of answers.
    struct Group {
        std::vector<Ptr<Transform>> Positions;
        FIELDS(Positions)
    };

    const Stream<int>& OnAnswer() const { return _onAnswer; }

    void Initialize(Ptr<SurveyCharacterAnimator> animator);
    /// Shuffles the answers. They stay hidden until `ShowCells`.
    void SetData(std::vector<SurveyAnswerCellView::Answer>& answers);
    Task<> ShowAsync();
    Task<> HideAsync();

    /// Called by the animator.
    void ShowCells();
    void PlayEffects();

    MORE_FIELDS(ReusableList, _groups, _answeredEffectParent, _answeredEffects)

  protected:
    void InitializeCell(SurveyAnswerCellView& cell) override;

  private:
    static constexpr float FadeSeconds = 0.2f;

    std::vector<Group> _groups; ///< by the number of answers
    Ptr<Transform> _answeredEffectParent;
    std::vector<Ptr<ParticleSystem>> _answeredEffects;
    size_t _dataLength = 0;
    Ptr<SurveyCharacterAnimator> _animator;
    Subject<int> _onAnswer;
};

} // namespace Zav
