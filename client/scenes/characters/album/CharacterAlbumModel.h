#pragma once
#include "client/ui/sortfilter/SortFilterPopup.h"
#include "shared/player/Card.h"

namespace Zav {

ENUM(CharacterAlbumCardStatus, Unlocked, LimitBreakNeeded, NotOwned)
ENUM(CharacterAlbumCardSortType, DebutOrder NAMED("By Appearance"), AcquisitionDate NAMED("Date Obtained"),
     Rarity NAMED("Rarity"))
ENUM(CharacterAlbumCardFilterType, Lock NAMED("Unlock Status"), LimitBreak NAMED("Progress"))

/// An illustration of a card. The player may not have unlocked it.
struct CharacterAlbumCardData {
    std::shared_ptr<Shared::Card> Card;
    CharacterAlbumCardStatus Status = CharacterAlbumCardStatus::Unlocked;
};

/// The illustrations of a character that are currently obtainable.
struct CharacterAlbumCards {
    std::vector<CharacterAlbumCardData> Normal, Premium;

    static CharacterAlbumCards Collect(int characterId);
    int GetUnlockedCount() const;
    int GetCount() const { return int(Normal.size() + Premium.size()); }
};

/// Both tabs save their settings here. While the album is open, each tab keeps its own settings.
struct CharacterAlbumListSaveData : SortFilterSaveData<CharacterAlbumListSaveData> {
    FIELDS(SortFilterSetting)
};

/// The illustrations of one tab. Must not be copied.
class CharacterAlbumListModel final : public SortFilterModel<CharacterAlbumCardData> {
  public:
    explicit CharacterAlbumListModel(std::vector<CharacterAlbumCardData> items);
    CharacterAlbumListModel(const CharacterAlbumListModel&) = delete;

  private:
    std::vector<CharacterAlbumCardData> SortByRarity(std::vector<CharacterAlbumCardData> items) const;
};

class CharacterAlbumSortFilterView
    : public SortFilterViewBase<CharacterAlbumCardFilterType, CharacterAlbumCardSortType, CharacterAlbumCardData> {};

class CharacterAlbumSortFilterPopup : public SortFilterPopup<CharacterAlbumSortFilterView, CharacterAlbumCardFilterType,
                                                             CharacterAlbumCardSortType, CharacterAlbumCardData> {
  protected:
    GameText PopupTitle() const override { return DefinedGameTextType::AlbumSortFilter; }
};

} // namespace Zav
