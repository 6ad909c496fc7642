/*
 * Turns the card masters of one character into album illustrations with an unlock status, and
 * defines how a tab of them is sorted and filtered. Collect picks the masters, CreateItem joins
 * each one with the player's own card, and GetStatus judges the result. The two lists it returns
 * each feed a CharacterAlbumListModel, which starts from the shared save data.
 */
#include "client/scenes/characters/album/CharacterAlbumModel.h"

#include "client/app/extensions/EnumerableExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"

TYPE_NAME(Zav::CharacterAlbumListSaveData)
COMPONENT(Zav::CharacterAlbumSortFilterView)
COMPONENT(Zav::CharacterAlbumSortFilterPopup)

namespace Zav {
namespace {

using enum CharacterAlbumCardStatus;

// Expects a card that the player owns; CreateItem deals with the others before calling this. One
// limit break opens the LimitBreak illustration, but MaxLimitBreak needs the full count: with a
// maximum of 4, a count of 1 unlocks the first and not the second.
CharacterAlbumCardStatus GetStatus(const CardMaster& master, CardIllustType type, const Card& owned) {
    switch (type) {
    case CardIllustType::LimitBreak:
        // Rarities with only an upgraded illustration get no Normal item in Collect, so owning the
        // card is enough here.
        return owned.LimitBreakCount != 0 || master.Rarity()->HasOnlyUpgradedIllust() ? Unlocked : LimitBreakNeeded;
    case CardIllustType::MaxLimitBreak:
        return owned.LimitBreakCount >= master.MaxLimitBreakCount() ? Unlocked : LimitBreakNeeded;
    default:
        return Unlocked;
    }
}

CharacterAlbumCardData CreateItem(const CardMaster& master, CardIllustType type) {
    // A new Card is filled instead of sharing the player's, because its limit break count must
    // describe the illustration and not the player's progress.
    auto card = std::make_shared<Card>();
    card->Id = master.Id;
    card->IllustType = type;
    card->LimitBreakCount = type == CardIllustType::Normal ? 0 : master.MaxLimitBreakCount();
    const auto owned = Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), master.Id);
    if (!owned)
        return {card, NotOwned};
    card->AcquisitionDate = owned->AcquisitionDate;
    card->StackCount = owned->StackCount;
    return {card, GetStatus(master, type, *owned)};
}

} // namespace

CharacterAlbumCards CharacterAlbumCards::Collect(int characterId) {
    std::vector<CardMaster::Row> cards;
    for (const auto& row : CardMaster::GetList())
        if (IsValidTerm(*row) && row->Character()->CharacterId() == characterId)
            cards.push_back(row);

    CharacterAlbumCards album;
    // Separate passes keep the illustrations before limit break ahead of those after it in Normal.
    for (const auto& row : cards)
        if (!row->Rarity()->HasOnlyUpgradedIllust())
            album.Normal.push_back(CreateItem(*row, CardIllustType::Normal));
    for (const auto& row : cards)
        if (row->MaxLimitBreakCount() > 0)
            album.Normal.push_back(CreateItem(*row, CardIllustType::LimitBreak));
    for (const auto& row : cards)
        if (row->Rarity()->Value >= Card::SpecialIllustMinimumRareValue)
            album.Premium.push_back(CreateItem(*row, CardIllustType::MaxLimitBreak));
    return album;
}

int CharacterAlbumCards::GetUnlockedCount() const {
    return int(std::ranges::count(Normal, Unlocked, &CharacterAlbumCardData::Status) +
               std::ranges::count(Premium, Unlocked, &CharacterAlbumCardData::Status));
}

CharacterAlbumListModel::CharacterAlbumListModel(std::vector<CharacterAlbumCardData> items) {
    using Data = CharacterAlbumCardData;
    using Sort = SortItem<Data>;
    using Text = DefinedGameTextType;
    const auto isUnlocked = [](const Data& item) { return item.Status == Unlocked; };
    const auto isNormal = [](const Data& item) { return item.Card->IllustType == CardIllustType::Normal; };
    // The Rarity sort captures this, so in a copied model it would still use the setting of the
    // original. LimitBreak and MaxLimitBreak both count as after limit break.
    Initialize(std::move(items), CharacterAlbumListSaveData::LoadShared(),
               {Sort::CreateItem(CharacterAlbumCardSortType::DebutOrder,
                                 [](const Data& item) { return SortKey(item.Card->Master()->DebutOrder); }),
                Sort::CreateItem(CharacterAlbumCardSortType::AcquisitionDate,
                                 [](const Data& item) { return SortKey(item.Card->AcquisitionDate); }),
                Sort::CreateItem(CharacterAlbumCardSortType::Rarity,
                                 [this](std::vector<Data> all) { return SortByRarity(std::move(all)); })},
               {{{ToText(Text::Unlocked), isUnlocked}, {ToText(Text::Locked), std::not_fn(isUnlocked)}},
                {{ToText(Text::BeforeLimitBreak), isNormal}, {ToText(Text::AfterLimitBreak), std::not_fn(isNormal)}}});
}

std::vector<CharacterAlbumCardData>
CharacterAlbumListModel::SortByRarity(std::vector<CharacterAlbumCardData> items) const {
    // Illustrations of one card have equal keys below, so this earlier sort by type sets their
    // order wherever OrderBy leaves ties as they are.
    std::ranges::stable_sort(items, {}, [](const CharacterAlbumCardData& item) { return item.Card->IllustType; });
    const auto key = [](const CharacterAlbumCardData& item) {
        const auto master = item.Card->Master();
        return std::tuple(master->Rarity()->Value, master->DebutOrder, master->Id);
    };
    return OrderBy(std::move(items), key, CurrentSetting().SortDirection());
}

} // namespace Zav
