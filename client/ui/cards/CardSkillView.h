#pragma once
#include "client/ui/controls/LoopText.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/player/Card.h"

namespace Zav {

/// What a card's passive skill does, with its value in `valueColor` unless that is clear. "---" without such a skill.
std::string GetPassiveSkillDescription(const Card& card, Color valueColor = Color::Clear);

/// The name and description of a card's skill or of its passive skill, depending on which description its template has.
class CardSkillView : public Component {
  public:
    /// Without a card it shows dashes.
    void SetData(const Card* card, std::optional<int> overwriteSkillId = {});
    /// Slides to its place beside the upgrade effect. Cancelling finishes the slide at once.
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
