/*
 * Answers what a player may see and own of a song, how it is unlocked, and which names and
 * pictures represent it. Most answers depend on the time passed in, which is compared with the
 * terms of the song, its overwrite rows and the episode or quest map that unlocks it. Overwrites
 * are applied on request to a copy, so a plain row keeps its original texts.
 */
#include "shared/masters/MusicMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/masters/MusicMixMaster.h"
#include "shared/masters/QuestMapMaster.h"
#include "shared/masters/RatingMaster.h"
#include "shared/masters/RewardMaster.h"
#include "shared/masters/StockMaster.h"
#include "shared/masters/Term.h"
#include "shared/masters/UnitMaster.h"
#include "shared/player/UserResponse.h"

using namespace Shared;

MASTER(MusicMaster)
MASTER(MusicOverwriteMaster)
MASTER(MusicCellExchangeMaster)

namespace Shared {

bool MusicMaster::MatchesKeyOf(const MusicMaster& other) const {
    // atoi reads the leading number and ignores the letter after it. An empty or unreadable key
    // gives 0 and matches nothing, which also keeps back() below from being called on an empty
    // string.
    const int position = std::atoi(OpenKey.c_str()), otherPlace = std::atoi(other.OpenKey.c_str());
    if (position == 0 || otherPlace == 0)
        return false;
    const int distance = std::abs(position - otherPlace);
    if (OpenKey.back() != other.OpenKey.back()) // major and minor
        return distance == 0;
    // The twelve positions form a circle, so 12 and 1 are neighbours although their distance is
    // 11.
    return distance <= 1 || distance == 11;
}

int GetPurchaseStockId(MusicCategory category) {
    switch (category) {
    case MusicCategory::Cover:
        return StockMaster::CoverOwnMusicMedalId;
    case MusicCategory::Game:
    case MusicCategory::Instrumental:
        return StockMaster::InstOwnMusicMedalId;
    case MusicCategory::Collabo:
        return StockMaster::CollaboOwnMusicMedalId;
    default:
        return 0;
    }
}

int GetPresentStockId(MusicCategory category) {
    switch (category) {
    case MusicCategory::Cover:
        return StockMaster::CoverMusicMedalId;
    case MusicCategory::Game:
    case MusicCategory::Instrumental:
        return StockMaster::InstMusicMedalId;
    // Unlike GetPurchaseStockId(), collaboration songs have no stock here and also give 0.
    default:
        return 0;
    }
}

bool MusicMaster::CanShow(const UserResponse& player, DateTime now) const {
    // Before the unlock date, only players who already have the song see it.
    return IsValidTerm(*this, now) && !IsHidden && (UnlockDate <= now || player.Inventory.Musics.contains(Id));
}

bool MusicMaster::IsOwnedBy(const UserResponse& player, DateTime now) const {
    // Several songs count as owned without being in the inventory. An original song does so only
    // while it is neither limited nor tied to an unlock that is valid now.
    return player.Inventory.Musics.contains(Id) || IsFreeTerm(now) || IsHidden || IsLesson() || IsVanticLesson() ||
           (Category == MusicCategory::Original && !IsLimitedUnlock && !HasUnlockInfo(now));
}

std::optional<MusicUnlockInfo> MusicMaster::GetUnlockInfo(DateTime now) const {
    // The episode takes precedence over the quest map. One outside its term is passed over, so the
    // result can change with time and is empty when neither applies.
    if (auto episode = EpisodeMaster::GetOrDefault({UnlockEpisodeCategory, UnlockEpisodeId});
        episode && IsValidTerm(*episode, now))
        return MusicUnlockInfo{.Text = Format(DefinedGameTextType::MusicUnlockedByEpisode, episode->Title),
                               .Episode = {UnlockEpisodeCategory, UnlockEpisodeId}};
    if (auto map = QuestMapMaster::GetOrDefault(UnlockQuestMapId); map && IsValidTerm(*map, now))
        return MusicUnlockInfo{.Text = Format(DefinedGameTextType::MusicUnlockedByQuest, map->Name),
                               .QuestMapId = UnlockQuestMapId};
    return {};
}

bool MusicMaster::IsValidTermForceShow(bool forceShow, DateTime now) const {
    // Forcing lifts only the start date; a song past its end stays invalid.
    return forceShow ? now <= EndDate : IsValidTerm(*this, now);
}

bool MusicMaster::IsRegularValid() const {
    return !IsHidden && !IsLesson() && !IsVanticLesson() && IsValid(ChartSectionType::Middle);
}

bool MusicMaster::IsCurrentMonthlyRating(DateTime now) const {
    // Only the first open single season is considered, and the song must be listed under that
    // season's id.
    auto season = RatingMaster::FirstOrDefault([=](auto& row) { return row->IsSingle() && row->IsOpen(now); });
    return season && RatingMusicMaster::GetOrDefault({season->Id, Id});
}

RowOf<UnitMaster> MusicMaster::Unit() const { return UnitMaster::GetOrDefault(UnitId); }

std::string MusicMaster::UnitName() const {
    auto unit = Unit();
    return !SpecialUnitName.empty() ? SpecialUnitName : unit ? unit->Name : "";
}

std::string MusicMaster::SortUnitName() const {
    // Sorting prefers a reading to a display name: the special one, then the unit's, then the
    // unit's plain name.
    if (!SpecialUnitReadName.empty())
        return SpecialUnitReadName;
    auto unit = Unit();
    return !unit ? "" : unit->ReadName.empty() ? unit->Name : unit->ReadName;
}

std::vector<RowOf<RewardMaster>> MusicMaster::PurchaseBonuses() const {
    return GetRows<RewardMaster>(PurchaseBonusIds);
}

std::string MusicMaster::GetAuthors(std::string_view separator) const {
    std::vector<std::string> authors;
    for (auto& [text, name] :
         {std::pair(DefinedGameTextType::MusicLyrist, Lyrist), std::pair(DefinedGameTextType::MusicComposer, Composer),
          std::pair(DefinedGameTextType::MusicArranger, Arranger)})
        if (!name.empty())
            authors.push_back(Format(text, name));
    return Join(authors, separator);
}

std::string MusicMaster::GetNameOrHiddenString(DateTime now) const {
    return IsValidTerm(*this, now) ? Name : ToText(DefinedGameTextType::HiddenMusicName);
}

MusicMaster::Row MusicMaster::GetOverwriteData(DateTime now) const {
    // The caller gets a copy even when nothing is overwritten, and the shared row stays as it is.
    auto music = std::make_shared<MusicMaster>(*this);
    if (auto other = MusicOverwriteMaster::GetLatestValidById(Id, now)) {
        // All of these columns are taken over, even empty ones, so an overwrite row must be
        // complete. The jacket is left to GetTexturePath().
        music->Name = other->Name;
        music->ReadName = other->ReadName;
        music->Category = other->Category;
        music->UnitId = other->UnitId;
        music->SpecialUnitName = other->SpecialUnitName;
        music->Lyrist = other->Lyrist;
        music->Composer = other->Composer;
        music->Arranger = other->Arranger;
    }
    return music;
}

std::string MusicMaster::GetTexturePath(DateTime now, bool forceShow, bool useOverwrite) const {
    // An overwritten jacket is used before the song's own term is checked. An overwrite with an
    // empty path falls through to the normal choice.
    if (auto other = useOverwrite ? MusicOverwriteMaster::GetLatestValidById(Id, now) : nullptr;
        other && !other->JacketPath.empty())
        return "music_jacket/" + other->JacketPath;
    if (IsValidTerm(*this, now))
        return JacketPathTermUnchecked();
    // Outside the term, a forced song that has not ended gets the hidden picture, and everything
    // else the expired one.
    return forceShow && now <= EndDate ? "music_jacket/music_jacket_hidden.jpg"
                                       : "music_jacket/music_jacket_expired.jpg";
}
std::string MusicMaster::JacketPathTermUnchecked() const {
    return Format("music_jacket/music_jacket_{0:0000000}.jpg", Id);
}
std::string MusicMaster::MusicFileName() const { return Format("music/music_{0:D7}", Id); }
std::string MusicMaster::MoviePath() const { return Format("plain/movie/ondemand/music_{0:0000000}.usm", Id); }

MusicOverwriteMaster::Row MusicOverwriteMaster::GetLatestValidById(int musicId, DateTime now) {
    Row latest;
    // The last valid row in the order of Where() wins; start dates are not compared. Null if there
    // is none.
    for (const Row& row : Where([=](auto& row) { return row->MusicId == musicId && IsValidTerm(*row, now); }))
        latest = row;
    return latest;
}

bool MusicMaster::IsVanticLesson() const {
    // The lesson is configured by chart, so its song is found through that chart. A missing chart
    // makes this false for every song.
    auto chart = ChartMaster::GetOrDefault(GetValue(CommonValueType::VanticLessonChartId));
    return chart && chart->MusicPrimaryKey == Id;
}

bool MusicMaster::IsValid(ChartSectionType mixSection) const {
    // Every song needs a chart, and normally a mix for the section as well. Both kinds of lessons
    // do without the mix.
    return !ChartMaster::GetAll(Id).empty() &&
           (IsLesson() || MusicMixMaster::GetOrDefault({Id, mixSection}) || IsVanticLesson());
}

} // namespace Shared
