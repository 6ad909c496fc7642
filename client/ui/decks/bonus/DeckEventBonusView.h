#pragma once
#include "client/ui/cards/CardIcon.h"
#include "shared/masters/EventMaster.h"

namespace Shared {
struct EventMedleySetlistMaster;
struct RaidBossMaster;
} // namespace Shared

namespace Zav {

/// Shows the characters, style, parameter and cards with a bonus in an event, and a button that explains the bonus.
class DeckEventBonusView : public Component {
  public:
    /// The maximum for characters, and also for cards. If there are more, a note is shown instead.
    static constexpr size_t MaxDisplayBonusCharacterNum = 6;

    /// Without a bonus, and for a raid, the data comes from the running event.
    void SetData(const EventSpecificBonusMaster::Row& master);
    void SetData(const EventMedleySetlistMaster& setlistMaster);

    void SetInfoButton(EventMaster::Row master);
    /// Shows whom a raid boss favours, with the event's characters.
    void SetSpecificBonusForRaidBossCard(const RaidBossMaster& boss);
    /// Shows a note and returns true when there are too many.
    bool SetSpecificView(EventType eventType, const std::vector<int>& bonusCharacterIds,
                         const std::vector<int>& bonusCardIds);
    void SetCharacters(const std::vector<int>& characterIds);

    FIELDS(optional(_allMatchObjects), copied<RawImage>(_characterBase), _characterArea, optional(_allCharacters),
           _attributeIcon, _attributeSprites, _attributeName, _paramObject, many(3, _paramIcons), _infoButton,
           copied(_cardIconBase), _cautionText, _titleText)

  private:
    void SetAttribute(int attributeId);

    /// Explain that a card that matches in everything gets a higher bonus.
    std::vector<Ptr<GameObject>> _allMatchObjects;
    Ptr<GameObject> _characterBase; ///< the prototype, which contains an image
    Ptr<Transform> _characterArea;  ///< contains only the copies of `_characterBase`
    Ptr<GameObject> _allCharacters;
    Ptr<Image> _attributeIcon; ///< shown with its parent
    Sprites _attributeSprites; ///< by id
    Ptr<Label> _attributeName;
    Ptr<GameObject> _paramObject;
    std::vector<Ptr<Image>> _paramIcons;
    Ptr<Button> _infoButton;
    Ptr<CardIcon> _cardIconBase;
    Ptr<Label> _cautionText;
    Ptr<Label> _titleText; ///< where the event favours nobody here

    std::vector<Ptr<CardIcon>> _cardIcons;
};

} // namespace Zav
