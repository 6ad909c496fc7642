#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/data/live/PassiveSkillData.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class LoopText;

/// Shows the name, level and description of a passive skill.
class PassiveSkillListPopUpSkillCell : public Component {
  public:
    /// Adds a visible copy for a card as a sibling.
    void CloneInstance(const Card& card) const;
    void SetData(const Card* card);

    FIELDS(_skillName, _skillDescription, _skillLevel, _parameterColor)

  private:
    Ptr<LoopText> _skillName;
    Ptr<Label> _skillDescription, _skillLevel;
    /// The colour of the value in the description; clear for the text's own colour.
    Color _parameterColor = Color::Clear;
    Zarodor::AutoCancellationTokenSource _skillNameLoopTextCanceller{*this};
};

/// Lists the effective passive skills of a deck: for each type only the best one.
class PassiveSkillListPopUp : public ZavPopupContentBase {
  public:
    // Each creates the popup, and completes when it is open.
    static Task<> ShowAsync(GameText title, PassiveSkillCards cards);
    static Task<> ShowAsync(GameText title, std::vector<int> cardIds, std::vector<int> mainCardIds,
                            bool isDisablePassiveSkill);

    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(PassiveSkillCards cards);
    /// `cardIds` selects the player's cards. With `isDisablePassiveSkill` the popup explains that no skill is active.
    Task<> ShowAsync(std::vector<int> cardIds, std::vector<int> mainCardIds, bool isDisablePassiveSkill);

    /// The cards whose skills are listed, in the order of the skill types.
    static std::vector<std::shared_ptr<Card>> GetListedCards(const PassiveSkillCards& cards);

    MORE_FIELDS(ZavPopupContentBase, _passiveSkillBase, _emptyMesssage)

  private:
    Ptr<PassiveSkillListPopUpSkillCell> _passiveSkillBase;
    Ptr<GameObject> _emptyMesssage;
};

} // namespace Zav
