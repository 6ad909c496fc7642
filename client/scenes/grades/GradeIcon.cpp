#include "client/scenes/grades/GradeIcon.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/grades/GradeSelectListCellModel.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::GradeIcon)
COMPONENT(Zav::ReachedHighestGradeView)

namespace Zav {

Task<> GradeIcon::SetIconAsync(int gradeStep) {
    const std::string path = Format(GradeSelectConstVariable::GradeTextPath, gradeStep);
    co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_gradeIcon, DestroyToken(), true);
    _gradeIcon->gameObject().SetActive(_gradeIcon->Sprite() != nullptr);
}

void GradeIcon::SetIconColor(bool isArrivalGrade) {
    _gradeIcon->SetColor(isArrivalGrade ? Color::White : Color(0.5f, 0.5f, 0.5f));
}

void ReachedHighestGradeView::SetData(int maxGradeStep, int successCount) {
    const bool isNew = maxGradeStep < 1 || successCount < 1;
    _gradeIcon->gameObject().SetActive(!isNew);
    _notParticipatedText->gameObject().SetActive(isNew);
    _reachedHighestGradeCount->gameObject().SetActive(!isNew &&
                                                      maxGradeStep >= GradeSelectConstVariable::TopGradeStepValue);
    if (isNew)
        return;
    _gradeIcon->SetIconAsync(maxGradeStep).Forget();
    _reachedHighestGradeCount->SetText(Format(DefinedGameTextType::MaxGradeSuccessCount, successCount));
}

Stream<> ReachedHighestGradeView::OnClickedReachedHighestGradeButton() const {
    return Merge<Unit>({_reachedHighestGradeButton->OnClick(), _reachedHighestGradeInfoButton->OnClick()});
}

} // namespace Zav
