#pragma once
#include "client/app/extensions/ComponentExtensions.h"
#include "client/ui/cards/CardIcon.h"
#include "client/ui/cards/CardMarks.h"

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

class TowerAttributeBonus : public Component {
  public:
    void SetBonusData(int attributeId, int bonusValue);

    FIELDS(_typeIcon, _styleText, _bonusParam)

  private:
    Ptr<AttributeIcon> _typeIcon;
    Ptr<Label> _styleText, _bonusParam;
};

/// Adds a visible copy of a row below its prototype.
template <class Row> Row& AddBonusRow(const Row& prototype) {
    Row& row = Clone(prototype);
    row.gameObject().SetActive(true);
    return row;
}

} // namespace Zav
