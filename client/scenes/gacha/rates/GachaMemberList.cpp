/*
 * Builds the rows of the odds list from cards or plain texts and shows each row in a cell.
 */
#include "client/scenes/gacha/rates/GachaMemberList.h"

#include "client/ui/controls/Marquee.h"
#include "shared/masters/AttributeMaster.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterMaster.h"

COMPONENT(Zav::GachaMemberCell)
COMPONENT(Zav::GachaMemberListManager)

namespace Zav {

// The character and rarity are dereferenced unchecked, so both must exist for the card. The id is
// set afterwards because the other constructor leaves it 0.
GachaMemberData::GachaMemberData(const CardMaster& card, std::string rate)
    : GachaMemberData(card.Character()->FullName, card.CardName, std::move(rate), card.Rarity()->RarityName,
                      card.Attribute()) {
    _cardId = card.Id;
}

GachaMemberData::GachaMemberData(std::string name, std::string cardTitle, std::string rate, std::string rarityName,
                                 RowOf<AttributeMaster> attribute)
    : _name(std::move(name)), _cardTitle(std::move(cardTitle)), _rate(std::move(rate)),
      _rarityName(std::move(rarityName)), _cardAttribute(std::move(attribute)) {}

void GachaMemberCell::UpdateData(const GachaMemberData& data) {
    // Set in both directions, so a cell that gets new data does not keep the icon state of its
    // previous row.
    _attributeIcon->gameObject().SetActive(data.CardAttribute() != nullptr);
    if (data.CardAttribute())
        _attributeIcon->Show(data.CardAttribute()->Id);
    // The title "Debut" is shown as "[Debut]", while an empty one gets no brackets.
    PlayMarquee(*_title, data.CardTitle().empty() ? "" : "[" + data.CardTitle() + "]", _titleLoopTextCanceller.Token());
    _name->SetText(data.Name());
    _rarity->SetText(data.RarityName());
    _rate->SetText(data.Rate());
}

} // namespace Zav
