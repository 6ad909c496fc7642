#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/scenes/sugoroku/SugorokuHelper.h"
#include "client/ui/cards/CardIcon.h"
#include "client/ui/cards/EventGrowthMemberParametersView.h"

namespace Zav {

/// The effects of a skill, a line each.
class SugorokuSkillView : public Component {
  public:
    void SetSkillData(const SkillParameter& skill);

    FIELDS(_skills, _skillIcons)

  private:
    std::vector<EventGrowthMemberParametersView::SkillLabel> _skills;
    std::vector<std::shared_ptr<Sprite>> _skillIcons; ///< see `GetSkillIconIndex`
};

/// A member who can learn a skill, and the skill that they have.
class SugorokuMemberSkillSelectCell : public Component {
  public:
    using CardPtr = std::shared_ptr<Card>;

    void SetData(CardPtr card);
    /// Marks the cell if it shows this card.
    void SelectCell(const CardPtr& selectedCard) { _cursorObject->SetActive(selectedCard == _card); }
    Stream<CardPtr> OnClick() const;

    FIELDS(_cardIcon, _skillView, _cursorObject, _frameButton)

  private:
    Ptr<CardIcon> _cardIcon;
    Ptr<SugorokuSkillView> _skillView;
    Ptr<GameObject> _cursorObject;
    Ptr<Button> _frameButton;
    CardPtr _card;
};

/// Asks which main member shall learn a skill. The player can also keep it for later, or decline.
class SugorokuExchangeSkillPopUp : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// For a skill that was won. Returns false when the popup is closed without a decision.
    Task<bool> ShowAsync(SugorokuExchangeSkillInfo exchangeSkillInfo);
    /// For a skill that the player keeps. Returns whether a member has learned it.
    Task<bool> ShowAsync(SugorokuExchangeMemorySkillInfo exchangeInfo);

    MORE_FIELDS(ZavPopupContentBase, _cells, _skillView)

  private:
    using CardPtr = std::shared_ptr<Card>;
    using Decide = std::function<Task<bool>()>;

    /// Shows the members' present cards. `getSkill` returns the skill as it would be on a card.
    void ShowMembers(const SugorokuCards& mainCards, std::function<RowOf<SkillMaster>(int cardId)> getSkill);
    void Select(CardPtr card);
    /// Adds a button that closes the popup with this result once `decide` returns true.
    Task<> AddDecisionAsync(GameText label, Decide decide, bool isPrimary, Zarodor::Sound::OutgameSE sound,
                            bool result = true);
    Task<> AddDeclineAsync(bool result);
    Task<> DecideAsync(Decide decide, bool result);
    Task<bool> WaitForDecisionAsync();

    std::vector<Ptr<SugorokuMemberSkillSelectCell>> _cells;
    Ptr<SugorokuSkillView> _skillView; ///< the new skill

    std::function<RowOf<SkillMaster>(int)> _getSkill;
    CardPtr _selectedCard;
    bool _isDeciding = false;
    bool _result = false;
};

} // namespace Zav
