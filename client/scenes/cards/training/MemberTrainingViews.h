#pragma once
#include "client/app/tutorial/TutorialButton.h"
#include "client/ui/cards/CardListView.h"
#include "client/ui/controls/Carousel.h"

namespace Zav {

ENUM(TrainingType, MemberList NAMED("Member List"), Training, SkillUp NAMED("Skill Up"),
     LimitBreak NAMED("Limit Break"), SpecialTraining NAMED("Extra Training"))

/// A training type, by its display name.
class MemberTrainingCarouselCell : public CarouselCell<std::string> {
  public:
    void UpdateContent(const std::string& categoryName) override;

    MORE_FIELDS(CarouselCell<std::string>, _activeObject, _inactiveObject, _texts, _tutorialButton)

  private:
    Ptr<GameObject> _activeObject, _inactiveObject;
    std::vector<Ptr<Label>> _texts;
    Ptr<TutorialButton> _tutorialButton;
};

/// The training types in the order of `TrainingType`.
class MemberTrainingCarousel : public Carousel<std::string> {
  public:
    TrainingType CurrentSelectedType() const { return TrainingType(SelectedIndex()); }
    /// Whether the carousel is moving. Each type that passes is selected for a moment.
    bool IsSliding() const { return std::abs(std::remainder(Position(), 1.f)) > 0.01f; }
    /// Publishes the selected type, then each change.
    Stream<TrainingType> OnChangeType() const {
        return OnSelectedChanged().Select([](int index) { return TrainingType(index); });
    }
};

/// The cards that can be trained in the chosen way.
class MemberTrainingListView : public CardListView {
  public:
    using Filter = std::function<bool(const CardPtr&)>;

    /// Shows the cards that match the filter, with the marks and the scroll position from the context.
    void UpdateFilterAndContext(Filter baseFilter, CardListContext context);

    /// The toggle of a tab with an additional filter. Other tabs hide it and keep its state.
    bool GetCheckedMemory() const { return _specificToggle->IsOn(); }
    void SetCheckedMemory(bool isOn);

  protected:
    bool IsListed(const CardPtr& card) const override { return !_baseFilter || _baseFilter(card); }

  private:
    Filter _baseFilter;
};

} // namespace Zav
