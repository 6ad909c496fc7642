/*
 * Declares a pair of card icons for comparing a card before and after a limit break, and a popup
 * element that owns such a pair.
 */
#pragma once
#include "client/ui/cards/CardIcon.h"
#include "framework/popup/PopupContentBase.h"

namespace Zav {

/// Shows a card before and after a limit break.
class LimitBreakIcon : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/cards/LimitBreakIcon";

    // The card must not be null, because it is copied for the second icon.
    void SetIcon(const std::shared_ptr<Card>& data, int limitBreakCount);

    FIELDS(_beforeIcon, _afterIcon)

  private:
    Ptr<CardIcon> _beforeIcon, _afterIcon;
};

class LimitBreakiconElement : public Zarodor::Popup::BaseElement {
  public:
    LimitBreakIcon& Icon() const { return *_limitBreakIcon; }

    FIELDS(own(_limitBreakIcon))

  private:
    Ptr<LimitBreakIcon> _limitBreakIcon;
};

} // namespace Zav
