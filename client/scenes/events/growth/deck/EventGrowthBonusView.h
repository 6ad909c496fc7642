#pragma once
#include "client/ui/cards/CardIcon.h"
#include "shared/events/GrowthMap.h"

namespace Zav {

/// A character whose action cards train a member better.
class EventGrowthMemberBonusView : public Component {
  public:
    void SetBonusData(const Card& card);

    FIELDS(_characterFaceIcon, _unitLogo)

  private:
    Ptr<RawImage> _characterFaceIcon;
    Ptr<UnitLogo> _unitLogo;
};

/// A card that the event favours.
class EventGrowthCardBonusView : public Component {
  public:
    void SetBonusData(int cardId, CardIcon::Settings iconSettings);

    FIELDS(_cardIcon)

  private:
    Ptr<CardIcon> _cardIcon;
};

/// Which action cards train more: those of the members' characters, and those that the event favours.
class EventGrowthBonusView : public Component {
  public:
    /// Call once. Without a row only the characters are shown.
    void SetData(std::span<const GrowthMember> members, const GrowthSpecificBonusMaster* bonusMaster);

    FIELDS(_content, copied(_bonusTitle), copied(_memberBonus), copied(_cardBonus))

  private:
    void CreateTitle(DefinedGameTextType title);

    Ptr<Transform> _content;
    // Prototypes. The last two are in a row of their own.
    Ptr<Label> _bonusTitle;
    Ptr<EventGrowthMemberBonusView> _memberBonus;
    Ptr<EventGrowthCardBonusView> _cardBonus;
};

} // namespace Zav
