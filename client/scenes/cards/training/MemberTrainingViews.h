#pragma once
#include "client/app/tutorial/TutorialButton.h"
#include "client/ui/cards/CardListView.h"
#include "client/ui/controls/Carousel.h"

namespace Zav {

ENUM(TrainingType, MemberList NAMED("Member List"), Training, SkillUp NAMED("Skill Up"),
     LimitBreak NAMED("Limit Break"), SpecialTraining NAMED("Extra Training"))

/// A kind of growth, by its display name.
class MemberTrainingCarouselCell : public CarouselCell<std::string> {
  public:
    void UpdateContent(const std::string& categoryName) override;

    MORE_FIELDS(CarouselCell<std::string>, _activeObject, _inactiveObject, _texts, _tutorialButton)

  private:
    Ptr<GameObject> _activeObject, _inactiveObject;
    std::vector<Ptr<Label>> _texts;
    Ptr<TutorialButton> _tutorialButton;
};

/// The kinds of growth in the order of `TrainingType`.
class MemberTrainingCarousel : public Carousel<std::string> {
  public:
    TrainingType CurrentSelectedType() const { return TrainingType(SelectedIndex()); }
    /// Whether the kinds are on their way. Each that passes is selected for a moment.
    bool IsSliding() const { return std::abs(std::remainder(Position(), 1.f)) > 0.01f; }
    /// The selected kind at once, then each change.
    Stream<TrainingType> OnChangeType() const {
        return OnSelectedChanged().Select([](int index) { return TrainingType(index); });
    }
};

/// The cards that can take the chosen kind of growth.
class MemberTrainingListView : public CardListView {
  public:
    using Filter = std::function<bool(const CardPtr&)>;

    /// Shows other cards, with the marks and at the place that the context says.
    void UpdateFilterAndContext(Filter baseFilter, CardListContext context);

    /// The toggle of a tab with a filter of its own. Other tabs hide it, and keep its state.
    bool GetCheckedMemory() const { return _specificToggle->IsOn(); }
    void SetCheckedMemory(bool isOn);

  protected:
    bool IsListed(const CardPtr& card) const override { return !_baseFilter || _baseFilter(card); }

  private:
    Filter _baseFilter;
};

} // namespace Zav
