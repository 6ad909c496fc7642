#pragma once
#include "client/ui/controls/LoopText.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/player/Card.h"

namespace Zav {

/// Describes a card's passive skill, with the value in `valueColor` unless that is clear. Returns "---" if there is no
/// such skill.
std::string GetPassiveSkillDescription(const Card& card, Color valueColor = Color::Clear);

/// Shows the name and description of a card's skill or passive skill, depending on which labels the template has.
class CardSkillView : public Component {
  public:
    /// Shows dashes for a null card.
    void SetData(const Card* card, std::optional<int> overwriteSkillId = {});
    /// Slides to its position beside the upgrade effect. Cancellation jumps to the end.
    Task<> SlideInToUpgradeEffectAsync(CancellationToken token = {});

    FIELDS(optional(_skillNameText), optional(_skillDescriptionText), optional(_passiveSkillDescriptionText),
           _parameterColor)

  private:
    Ptr<LoopText> _skillNameText;
    Ptr<Label> _skillDescriptionText, _passiveSkillDescriptionText;
    Color _parameterColor = Color::Clear;
    Zarodor::AutoCancellationTokenSource _skillNameLoopTextCanceller{*this};
};

} // namespace Zav
