#pragma once
#include "client/ui/cards/CardIcon.h"

// The rows of lists that show who gets how many percent, in the tower and in events.

namespace Zav {

class TowerCardBonus : public Component {
  public:
    void SetBonusData(int cardId, CardIcon::Settings iconSettings, int bonusValue, int stackCount = 0);

    FIELDS(_cardIcon, _bonusParam)

  private:
    Ptr<CardIcon> _cardIcon;
    Ptr<Label> _bonusParam;
};

class TowerCharacterBonus : public Component {
  public:
    void SetBonusData(int characterId, int bonusValue);

    FIELDS(_characterFaceIcon, _characterName, _bonusParam)

  private:
    Ptr<RawImage> _characterFaceIcon;
    Ptr<Label> _characterName, _bonusParam;
};

} // namespace Zav
