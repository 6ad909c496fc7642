#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/player/Card.h"

namespace Zav {

class CardIcon;
class CardOverwriteComparator;
class CardParameterView;
class RewardIcon;

/// What an SD card changes, before or after it is used.
class EventGrowthOverwriteParameterConfirmPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Returns whether the player agreed to the change.
    Task<bool> ShowAsync(std::shared_ptr<Card> baseCard, std::shared_ptr<Card> overwriteCard, bool isDone);
    bool PressBackKey() override;

    MORE_FIELDS(ZavPopupContentBase, _description, _icon, _paramView, _skillCompareView, _overwriterIcon, _decideButton,
                _cancelButton, _okButton)

  private:
    Ptr<Label> _description;
    Ptr<CardIcon> _icon;
    Ptr<CardParameterView> _paramView;
    Ptr<CardOverwriteComparator> _skillCompareView;
    Ptr<RewardIcon> _overwriterIcon;
    Ptr<Button> _decideButton, _cancelButton, _okButton;
};

} // namespace Zav
