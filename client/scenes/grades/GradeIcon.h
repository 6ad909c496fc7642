#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// The image with the name of a grade.
class GradeIcon : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/grades/GradeIcon";

    /// Hidden for a step without an image. Completes when the image is loaded.
    Task<> SetIconAsync(int gradeStep);
    void SetIconColor(bool isArrivalGrade);

    FIELDS(_gradeIcon)

  private:
    Ptr<Image> _gradeIcon;
};

/// Shows the highest grade that the player has passed this season.
class ReachedHighestGradeView : public Component {
  public:
    void SetData(int maxGradeStep, int successCount);
    Stream<> OnClickedReachedHighestGradeButton() const;

    FIELDS(_gradeIcon, _notParticipatedText, _reachedHighestGradeCount, _reachedHighestGradeButton,
           _reachedHighestGradeInfoButton)

  private:
    Ptr<GradeIcon> _gradeIcon;
    Ptr<Label> _notParticipatedText, _reachedHighestGradeCount;
    Ptr<Button> _reachedHighestGradeButton, _reachedHighestGradeInfoButton;
};

} // namespace Zav
