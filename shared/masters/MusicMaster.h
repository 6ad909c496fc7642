#pragma once
#include "shared/live/Enums.h"
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

struct RewardMaster;
struct UnitMaster;
struct UserResponse;

ENUM(MusicCategory, None, Original, Cover, Game, Instrumental, Collabo NAMED("Base Song"))

// The medals that songs of a category are bought with, and those that can be spent on songs for others too; 0 where
// there are none.
int GetPurchaseStockId(MusicCategory category);
int GetPresentStockId(MusicCategory category);
inline bool CanPurchase(MusicCategory category) { return GetPurchaseStockId(category) != 0; }
inline bool CanPresent(MusicCategory category) { return GetPresentStockId(category) != 0; }

/// How a player obtains a song: through a story, or else a tour.
struct MusicUnlockInfo {
    std::string Text;
    std::pair<EpisodeCategory, int> Episode{};
    int QuestMapId = 0;
};

struct MusicMaster : MasterBase<int, MusicMaster> {
    int Id = 0;
    std::string Name;
    std::string ReadName; ///< how it is read, for sorting
    MusicCategory Category = MusicCategory::None;
    int UnitId = 0;
    std::string SpecialUnitName; ///< in place of the unit's name
    std::string SpecialUnitReadName;
    std::string Lyrist;
    std::string Composer;
    std::string Arranger;
    std::vector<int> Characters;
    float MusicBpm = 0;
    std::string OpenKey; ///< "8d" or "3m"; those of neighbours on the wheel of keys sound well together
    int DefaultOrder = 0;
    bool CanFairUse = false; ///< may be shown in streams
    bool HasMovie = false;
    bool IsHidden = false;
    bool IsLimitedUnlock = false;
    bool ExcludeChallenge = false;
    std::vector<int> PurchaseBonusIds;
    DateTime UnlockDate;
    DateTime StartDate;
    DateTime EndDate;
    DateTime FreeStartDate; ///< between these dates, every player can play it
    DateTime FreeEndDate;
    EpisodeCategory UnlockEpisodeCategory{}; ///< the story that unlocks it, or else ...
    int UnlockEpisodeId = 0;
    int UnlockQuestMapId = 0; ///< ... the tour that does

    /// Whether the two songs' keys harmonize, so that they can be mixed.
    bool MatchesKeyOf(const MusicMaster& other) const;

    bool IsLesson() const { return Id == 1; }
    bool IsVanticLesson() const;
    /// Whether players find it in lists.
    bool CanShow(const UserResponse& player, DateTime now) const;
    bool IsFreeTerm(DateTime now) const { return FreeStartDate <= now && now <= FreeEndDate; }
    /// Whether a player may play it.
    bool IsOwnedBy(const UserResponse& player, DateTime now) const;
    /// Empty if the song needs no unlocking, or can no longer be unlocked.
    std::optional<MusicUnlockInfo> GetUnlockInfo(DateTime now) const;
    bool HasUnlockInfo(DateTime now) const { return GetUnlockInfo(now).has_value(); }
    /// Whether the song is in its term or, with `forceShow`, not past it yet.
    bool IsValidTermForceShow(bool forceShow, DateTime now) const;
    /// Whether it is a regular song, which can also be in the middle of a medley.
    bool IsRegularValid() const;
    bool IsCurrentMonthlyRating(DateTime now) const;

    /// Null for a song without one.
    RowOf<UnitMaster> Unit() const;
    std::string UnitName() const;
    std::string SortUnitName() const;
    std::vector<RowOf<RewardMaster>> PurchaseBonuses() const;
    /// Who wrote it.
    std::string GetAuthors(std::string_view separator) const;
    std::string GetNameOrHiddenString(DateTime now) const;
    /// A copy of the song with its temporary name overrides applied.
    Row GetOverwriteData(DateTime now) const;

    /// The jacket. Songs out of term hide theirs unless `forceShow` or `useOverwrite` applies, as above.
    std::string GetTexturePath(DateTime now, bool forceShow = false, bool useOverwrite = false) const;
    std::string JacketPathTermUnchecked() const;
    std::string MusicFileName() const;
    std::string MoviePath() const;

    /// Whether it has charts, and can be played in this section of a medley.
    bool IsValid(ChartSectionType mixSection) const;

    FIELDS(Id, Name, ReadName, Category, UnitId, SpecialUnitName, SpecialUnitReadName, Lyrist, Composer, Arranger,
           Characters, MusicBpm, DefaultOrder, CanFairUse, HasMovie, IsHidden, IsLimitedUnlock, ExcludeChallenge,
           PurchaseBonusIds, UnlockDate, StartDate, EndDate, FreeStartDate, FreeEndDate, UnlockEpisodeCategory,
           UnlockEpisodeId, UnlockQuestMapId, OpenKey)
};

/// A temporary override of a song's names. Later rows win.
struct MusicOverwriteMaster : MasterBase<int, MusicOverwriteMaster> {
    int Id = 0;
    int MusicId = 0;
    std::string Name;
    std::string ReadName;
    MusicCategory Category = MusicCategory::None;
    int UnitId = 0;
    std::string SpecialUnitName;
    std::string Lyrist;
    std::string Composer;
    std::string Arranger;
    std::string JacketPath; ///< empty for the usual one
    bool MutePreview = false;
    DateTime StartDate;
    DateTime EndDate;

    /// Null when no override applies.
    static Row GetLatestValidById(int musicId, DateTime now);

    FIELDS(Id, MusicId, Name, ReadName, Category, UnitId, SpecialUnitName, Lyrist, Composer, Arranger, JacketPath,
           MutePreview, StartDate, EndDate)
};

/// The price of a song that is sold for its own kind of medal. Keyed by song.
struct MusicCellExchangeMaster : MasterBase<int, MusicCellExchangeMaster> {
    int MusicID = 0;
    int StockID = 0;
    int Value = 0;

    /// The price: stocks and amounts.
    std::vector<std::pair<int, int>> GetRequiredStock() const { return {{StockID, Value}}; }

    FIELDS(MusicID, StockID, Value)
};

} // namespace Shared
