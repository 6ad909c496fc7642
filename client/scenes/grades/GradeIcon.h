#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// The lettering of a grade's step.
class GradeIcon : public Component {
  public:
    static constexpr std::string_view MadeFrom = "scenes/grades/GradeIcon";

    /// Stays hidden for a step without a picture. Completes when the picture is there.
    Task<> SetIconAsync(int gradeStep);
    void SetIconColor(bool isArrivalGrade);

    FIELDS(_gradeIcon)

  private:
    Ptr<Image> _gradeIcon;
};

/// The highest grade that the player has passed this season.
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
