/*
 * Chooses the sprites and colours for the small marks of a card and puts them on their images. The
 * overloads that take a card reduce it to ids, counts or master rows and pass these to the
 * overload that draws. Most sprite lists are read through `AtOrLast`, so a value beyond the list
 * still shows something, while `AttributeIcon` leaves its image alone in that case.
 */
#include "client/ui/cards/CardMarks.h"

#include "engine/scene/Look.h"
#include "shared/masters/AttributeMaster.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/UnitMaster.h"
#include "shared/player/Card.h"

COMPONENT(Zav::RarityFrame)
COMPONENT(Zav::RarityStarIcon)
COMPONENT(Zav::AttributeIcon)
COMPONENT(Zav::UnitLogo)
COMPONENT(Zav::CardStackCountIcon)

namespace Zav {
namespace {

/// Returns the last entry for a larger index, because the tables may be newer than the program.
template <class T> T AtOrLast(const std::vector<T>& list, int index) {
    // With four entries, index 6 gives the entry at 3, and a negative index gives the first. An
    // empty list gives a default value, which is null for sprites.
    return list.empty() ? T() : list[size_t(std::clamp(index, 0, int(list.size()) - 1))];
}

/// The theme has either one colour for a rarity, or one for each of its stars.
Color GetStarColor(int starCount, int star) {
    const std::string rarity = Format("rarity.{0}", std::clamp(starCount, 1, 4));
    // Colour names count from 1. With three colours, stars 0, 1 and 2 use 1, 2 and 3; with one
    // colour all stars use 1. The remainder also keeps hidden stars beyond the count within the
    // list.
    return Look::GetColor(Format("{0}.{1}", rarity, star % int(Look::Find(rarity)->items.size()) + 1));
}

} // namespace

void RarityFrame::Show(const Card& card) { Show(card.Master()->RarityId, card.Master()->AttributeId); }

void RarityFrame::Show(int rarity, int attribute) {
    _frame->SetSprite(rarity == 1 ? AtOrLast(_frameSpritesByAttribute, attribute)
                                  : AtOrLast(_frameSpritesByRarity, rarity));
}

void RarityStarIcon::Show(const Card& card) { Show(*card.Master()->Rarity(), card.LimitBreakCount); }

void RarityStarIcon::Show(const RarityMaster& master, int limitBreakCount) {
    // A navigation card counts as such even if it also has only the upgraded picture.
    const int kind = master.IsNavigationCard() ? 2 : master.HasOnlyUpgradedIllust() ? 1 : 0;
    const Sprites sprites = AtOrLast(_rarityStarSprites, kind).StarSprites;
    for (int i = 0; const Ptr<Image>& star : _rarityStars) {
        star->gameObject().SetActive(i < master.StarCount);
        // With a limit break count of 2, the stars at 0 and 1 are marked.
        star->SetSprite(AtOrLast(sprites, i < limitBreakCount ? 1 : 0));
        star->SetColor(GetStarColor(master.StarCount, i));
        ++i;
    }
    gameObject().SetActive(true);
}

void AttributeIcon::Show(const Card& card) { Show(card.Master()->AttributeId); }

void AttributeIcon::Show(const std::string& attributeName) {
    if (auto attribute = AttributeMaster::FirstOrDefault([&](auto& row) { return row->Name == attributeName; }))
        Show(attribute->Id);
}

void AttributeIcon::Show(int attributeId) {
    // Ids are used directly as positions, so the entry at 0 is never shown.
    if (attributeId <= 0 || attributeId >= int(_attributeIconSprites.size()))
        return;
    gameObject().SetActive(true);
    _attributeIcon->SetSprite(_attributeIconSprites[size_t(attributeId)]);
}

void UnitLogo::Show(const Card& card) { Show(*card.Master()->Character()->LatestUnit()); }

void UnitLogo::Show(const UnitMaster& unit) {
    gameObject().SetActive(true);
    const int index = unit.ImageIndex();
    // Unlike the other lists, an index past the end selects the first sprite and not the last:
    // with ten sprites, index 12 becomes 0.
    _unitLogo->SetSprite(AtOrLast(_unitLogoSprites, index < int(_unitLogoSprites.size()) ? index : 0));
}

void UnitLogo::Show(int unitId) {
    if (auto unit = UnitMaster::GetOrDefault(unitId))
        Show(*unit);
}

void CardStackCountIcon::Render(int stackCount) {
    _stackCount->SetSprite(AtOrLast(_stackCountSprites, stackCount));
    // Read after the sprite is set: a null entry or an empty list leaves no sprite, and the icon
    // is hidden.
    gameObject().SetActive(_stackCount->Sprite() != nullptr);
}

void CardStackCountIcon::Render(const Card& card) { Render(card.StackCount); }

} // namespace Zav
