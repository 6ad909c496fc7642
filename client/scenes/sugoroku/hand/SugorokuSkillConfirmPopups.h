#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/scenes/sugoroku/SugorokuHelper.h"

// The questions before a member learns a skill, or before it is lost.

namespace Zav {

/// Shows a skill and the one that would replace it.
class SugorokuSkillChangePopupBase : public ZavPopupContentBase {
  public:
    MORE_FIELDS(ZavPopupContentBase, _beforeSkillText, _afterSkillText)

  protected:
    /// Returns true for OK.
    Task<bool> AskAsync(GameText title, const std::string& before, const std::string& after);

  private:
    Ptr<Label> _beforeSkillText, _afterSkillText;
};

/// Asks whether a member shall learn a skill in place of the present one, and has it learned.
class SugorokuExchangeSkillConfirmPopUp : public SugorokuSkillChangePopupBase {
  public:
    using CardPtr = std::shared_ptr<Card>;

    using ZavPopupContentBase::ShowAsync;
    // These return whether the member has learned it.
    Task<bool> ShowAsync(SugorokuExchangeSkillInfo exchangeSkillInfo, CardPtr card);
    Task<bool> ShowAsync(SugorokuExchangeMemorySkillInfo exchangeInfo, CardPtr card);

    MORE_FIELDS(SugorokuSkillChangePopupBase, _memorySkillAnnotationText)

  private:
    Task<bool> LearnAsync(CardPtr card, RowOf<SkillMaster> skill, std::string annotation,
                          std::function<Task<CardPtr>()> send);

    Ptr<Label> _memorySkillAnnotationText;
};

/// Asks whether a skill that the player keeps shall make room for another.
class SugorokuMemorySkillOverwriteConfirmPopup : public SugorokuSkillChangePopupBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Returns true without a question for an empty memory.
    static Task<bool> ShowAsync(SugorokuExchangeSkillInfo exchangeSkillInfo, SugorokuSkillMemoryInfo memoryInfo,
                                std::shared_ptr<Card> card);
};

/// Asks whether nobody shall learn the skill.
class SugorokuExchangeSkillCancelPopUp : public ZavPopupContentBase {
  public:
    /// Returns true for OK.
    Task<bool> AskAsync();
};

} // namespace Zav
