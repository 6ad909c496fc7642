/*
 * Shows the training types in a carousel and feeds the card list with its filter, context and
 * toggle state.
 */
#include "client/scenes/cards/training/MemberTrainingViews.h"

COMPONENT(Zav::MemberTrainingCarouselCell)
COMPONENT(Zav::MemberTrainingCarousel)
COMPONENT(Zav::MemberTrainingListView)

namespace Zav {
namespace {

TutorialButtonType GetTutorialButtonType(TrainingType type) {
    switch (type) {
    case TrainingType::Training:
        return TutorialButtonType::MemberTraining_Training;
    case TrainingType::SkillUp:
        return TutorialButtonType::MemberTraining_SkillUp;
    case TrainingType::LimitBreak:
        return TutorialButtonType::MemberTraining__LimitBreak;
    default:
        return TutorialButtonType::None;
    }
}

} // namespace

void MemberTrainingCarouselCell::UpdateContent(const std::string& categoryName) {
    _activeObject->SetActive(IsSelected());
    _inactiveObject->SetActive(!IsSelected());
    for (const auto& text : _texts)
        text->SetText(categoryName);
    // The index is cast to the enum, so the cells must follow its order: index 1 gives Training
    // and its tutorial button, while index 0 gives None.
    _tutorialButton->SetButtonType(GetTutorialButtonType(TrainingType(Index())));
}

void MemberTrainingListView::UpdateFilterAndContext(Filter baseFilter, CardListContext context) {
    // Stored first, so that any listing started by SetContext already uses the new filter.
    _baseFilter = std::move(baseFilter);
    SetContext(std::move(context));
}

void MemberTrainingListView::SetCheckedMemory(bool isOn) {
    _specificToggle->SetOnSilently(isOn);
    UpdateCardList();
}

} // namespace Zav
