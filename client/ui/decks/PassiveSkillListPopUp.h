#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/data/live/PassiveSkillData.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class LoopText;

/// A passive skill: its name, its level and what it does.
class PassiveSkillListPopUpSkillCell : public Component {
  public:
    /// Adds a visible copy for a card below the template.
    void CloneInstance(const Card& card) const;
    void SetData(const Card* card);

    FIELDS(_skillName, _skillDescription, _skillLevel, _parameterColor)

  private:
    Ptr<LoopText> _skillName;
    Ptr<Label> _skillDescription, _skillLevel;
    Color _parameterColor = Color::Clear; ///< of the value in the description; clear for the text's own colour
    Zarodor::AutoCancellationTokenSource _skillNameLoopTextCanceller{*this};
};

/// Lists the passive skills that work in a deck: of each kind the one that counts.
class PassiveSkillListPopUp : public ZavPopupContentBase {
  public:
    // Each creates the popup, and ends when it is open.
    static Task<> ShowAsync(GameText title, PassiveSkillCards cards);
    static Task<> ShowAsync(GameText title, std::vector<int> cardIds, std::vector<int> mainCardIds,
                            bool isDisablePassiveSkill);

    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(PassiveSkillCards cards);
    /// Of the player's cards, those with these ids. With `isDisablePassiveSkill` no skill works.
    Task<> ShowAsync(std::vector<int> cardIds, std::vector<int> mainCardIds, bool isDisablePassiveSkill);

    /// The cards whose skills are listed, in the order of the kinds.
    static std::vector<std::shared_ptr<Card>> GetListedCards(const PassiveSkillCards& cards);

    MORE_FIELDS(ZavPopupContentBase, _passiveSkillBase, _emptyMesssage)

  private:
    Ptr<PassiveSkillListPopUpSkillCell> _passiveSkillBase;
    Ptr<GameObject> _emptyMesssage;
};

} // namespace Zav
