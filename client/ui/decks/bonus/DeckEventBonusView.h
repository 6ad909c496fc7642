#pragma once
#include "client/ui/cards/CardIcon.h"
#include "shared/masters/EventMaster.h"

namespace Shared {
struct EventMedleySetlistMaster;
}

namespace Zav {

/// The characters, the style, the parameter and the cards that an event favours, with a button that explains it.
class DeckEventBonusView : public Component {
  public:
    /// Of characters, and of cards. More give way to a note.
    static constexpr size_t MaxDisplayBonusCharacterNum = 6;

    /// Without a bonus, and in a raid, it goes by the running event.
    void SetData(const EventSpecificBonusMaster::Row& master);
    void SetData(const EventMedleySetlistMaster& setlistMaster);

    void SetInfoButton(EventMaster::Row master);
    /// What the first boss of a raid favours, with the characters of the event.
    void SetSpecificBonusForRaidBossCard(const EventMaster& eventMaster);
    /// Shows the note, and says so, when they are too many.
    bool SetSpecificView(EventType eventType, const std::vector<int>& bonusCharacterIds,
                         const std::vector<int>& bonusCardIds);
    void SetCharacters(const std::vector<int>& characterIds);

    FIELDS(optional(_allMatchObjects), copied<RawImage>(_characterBase), _characterArea, optional(_allCharacters),
           _attributeIcon, _attributeSprites, _attributeName, _paramObject, many(3, _paramIcons), _infoButton,
           copied(_cardIconBase), _cautionText)

  private:
    void SetAttribute(int attributeId);

    std::vector<Ptr<GameObject>> _allMatchObjects; ///< say that matching in everything brings even more
    Ptr<GameObject> _characterBase;                ///< with a picture in it
    Ptr<Transform> _characterArea;                 ///< holds its copies and nothing else
    Ptr<GameObject> _allCharacters;
    Ptr<Image> _attributeIcon; ///< shown with its parent
    Sprites _attributeSprites; ///< by id
    Ptr<Label> _attributeName;
    Ptr<GameObject> _paramObject;
    std::vector<Ptr<Image>> _paramIcons;
    Ptr<Button> _infoButton;
    Ptr<CardIcon> _cardIconBase;
    Ptr<Label> _cautionText;

    std::vector<Ptr<CardIcon>> _cardIcons;
};

} // namespace Zav
