#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/controls/Toggle.h"
#include "shared/events/SugorokuDeckPower.h"

namespace Zav {

/// Lets the player make a live harder, which earns more growth for a win.
class SugorokuVSLiveHandicapSelectPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Returns the handicaps with the player's choice; unchanged after Cancel.
    Task<SugorokuHandicaps> ShowAsync(SugorokuHandicaps handicaps);

    MORE_FIELDS(ZavPopupContentBase, _skillToggle, _passiveToggle, _clubItemToggle, _arrangeTotalToggle, _skillCover,
                _passiveCover, _clubItemCover, _arrangeCover, _arrangeTotalAnnotationText, _bonusText)

  private:
    struct Choice {
        SugorokuHandicapType Type;
        Ptr<Toggle> Switch;
        Ptr<GameObject> Cover;
    };
    std::array<Choice, 4> Choices() const;
    /// Whether the passive skills or the club's items are restricted.
    bool IsSelectedActivationOrEffect() const;
    bool CanSelect(SugorokuHandicapType type) const;
    /// Adopts the switches, and locks those that the others exclude.
    void Update();
    void UpdateTotalBonusText();

    Ptr<Toggle> _skillToggle, _passiveToggle, _clubItemToggle, _arrangeTotalToggle;
    Ptr<GameObject> _skillCover, _passiveCover, _clubItemCover, _arrangeCover; ///< say that a switch cannot be used
    Ptr<Label> _arrangeTotalAnnotationText, _bonusText;

    SugorokuHandicaps _handicaps; ///< with the choice so far
};

/// Shows what a strong opponent demands.
class SugorokuVSLiveHandicapConfirmPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(SugorokuHandicaps handicaps);

    MORE_FIELDS(ZavPopupContentBase, _unitRestrictText, _styleRestrictText, _activationRestrictText,
                _effectRestrictText, _needTotalPowerText)

  private:
    Ptr<Label> _unitRestrictText, _styleRestrictText, _activationRestrictText, _effectRestrictText, _needTotalPowerText;
};

} // namespace Zav
