#pragma once
#include "client/ui/cards/CardMarks.h"
#include "engine/ui/Label.h"

namespace Zav {

/// Shows a card's title, its character's name and their unit's logo.
class CardTitleView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/cards/CardTitle";

    void SetData(const Card& card);

    FIELDS(_unitLogo, _cardName, _characterName)

  private:
    Ptr<UnitLogo> _unitLogo;
    Ptr<Label> _cardName, _characterName;
};

} // namespace Zav
