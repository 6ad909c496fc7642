/*
 * Finds the current shift, club tier, club and opponents of a rave, and loads the club pictures.
 * The shift is looked up from the clock on each request, while the chosen club lives in the save
 * data and the opponents in the shared `targets`. A flow first needs a shift: `RequireShiftAsync`
 * either yields one or ends the flow, and its row is then passed on to the requests that need it.
 * Pictures share one folder scheme by club id, built in `GetPath`.
 */
#include "client/ui/events/rave/EventRaveClubHelper.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EndedEvent.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/account/PerLogin.h"
#include "client/data/saves/RaveSaveData.h"
#include "shared/DefinedGameTextType.h"
#include "shared/services/IEventRaveService.h"

namespace Zav {
namespace {

// Keeps the opponents together with the shift and club they were requested for, so that a screen
// can compare the ids and see whether they still fit. All three are replaced together.
struct Targets {
    std::vector<EventRavePlayTarget> data;
    int shiftId = 0;
    int clubId = 0;
};
PerLogin<Targets> targets;

std::string GetPath(int clubId, std::string_view file) {
    return Format("ondemand/event/rave/club_{0}/{1}", clubId, file);
}

// Being a plain function and not a coroutine, this builds the path before it returns.
// `GetClubLogoAsync` relies on that, as it passes a view of a temporary string.
Task<std::shared_ptr<Texture>> LoadAsync(int clubId, std::string_view file) {
    return TextureCache::Instance().GetOrLoadAsync(GetPath(clubId, file));
}

// The native size comes from the picture, so it can only be set after the binding. If loading
// throws, the image stays disabled.
Task<> ShowAtPictureSizeAsync(Task<std::shared_ptr<Texture>> picture, Ptr<Image> image) {
    image->SetEnabled(false);
    co_await BindAsync(std::move(picture), *image, image->DestroyToken());
    image->SetEnabled(true);
    image->SetNativeSize();
}

// Gives 0 if the club table is empty, so callers must not take the result for an existing row.
int GetFirstClubId() {
    const auto first = EventRaveClubMaster::FirstOrDefault();
    return first ? first->Id : 0;
}

} // namespace

EventRaveShiftMaster::Row EventRaveClubHelper::NowShiftMaster() { return FindRaveShift(DateTimeHelper::Now()); }

EventRaveShiftMaster::Row EventRaveClubHelper::NextShiftMaster() {
    const auto now = NowShiftMaster();
    // Relies on shifts having consecutive ids: after shift 7 comes 8. A gap in the ids, or the
    // last shift, gives null just as a missing current shift does.
    return now ? EventRaveShiftMaster::GetOrDefault(now->Id + 1) : nullptr;
}

Task<EventRaveShiftMaster::Row> EventRaveClubHelper::RequireShiftAsync(EventMaster::Row event) {
    auto shift = NowShiftMaster();
    if (!shift) {
        co_await LeaveEndedEventAsync(event);
        // Ends the calling coroutine as well, so code after a `co_await` of this method can use
        // the row without a null check.
        throw OperationCanceled();
    }
    co_return shift;
}

std::string EventRaveClubHelper::GetTermText(const EventRaveShiftMaster::Row& shift, std::string_view format) {
    return shift ? Format(DefinedGameTextType::CommonRange, DateTimeHelper::ToStringJP(shift->StartDate, format),
                          DateTimeHelper::ToStringJP(shift->EndDate, format))
                 : "";
}

// ---- the club

RAVEClubTierType EventRaveClubHelper::GetTier(const EventRaveData& eventRaveData) {
    const auto tier =
        EventRaveClubTierMaster::GetCurrentClubTier(0, eventRaveData.AudienceCount, eventRaveData.TierRank);
    // Falls back to Rookie if no tier row fits, which lets callers compare tiers without handling
    // null.
    return tier ? tier->Type : RAVEClubTierType::Rookie;
}

// Not a pure getter: if the saved club may not be played in this shift, it picks another and saves
// it. With club 2 saved and a shift for club 3, the saved one is refused, and 3 is stored and
// returned if its tier is reached.
int EventRaveClubHelper::GetSelectClubId(const EventRaveData& eventRaveData) {
    const auto shift = NowShiftMaster();
    // Nothing is saved here, so the player's choice outlasts the time without a shift.
    if (!shift)
        return GetFirstClubId();
    const int saved = RaveSelectClubSaveData::Current().SelectClubId();
    const auto tier = GetTier(eventRaveData);
    const auto club = EventRaveClubMaster::GetOrDefault(saved);
    // A shift with club 0 leaves the choice free; any other value admits that club alone. The tier
    // comparison depends on the enum values rising with the tiers.
    if (club && club->TierType <= tier && (shift->ClubId == 0 || shift->ClubId == saved))
        return saved;
    const auto open = EventRaveClubMaster::Where([=](auto& row) { return row->TierType <= tier; }).ToList();
    if (open.empty())
        return GetFirstClubId();
    // Prefers the shift's own club. If that one is above the player's tier, or the shift names
    // none, the first open club in table order is taken.
    const bool isShiftClubOpen = std::ranges::any_of(open, [&](auto& row) { return row->Id == shift->ClubId; });
    SetSelectClubId(isShiftClubOpen ? shift->ClubId : open.front()->Id);
    return RaveSelectClubSaveData::Current().SelectClubId();
}

void EventRaveClubHelper::SetSelectClubId(int selectClubId) {
    RaveSelectClubSaveData::Current().SaveClub(selectClubId);
}

// ---- opponents

const std::vector<EventRavePlayTarget>& EventRaveClubHelper::TargetData() { return targets->data; }
int EventRaveClubHelper::TargetShiftId() { return targets->shiftId; }
int EventRaveClubHelper::TargetClubId() { return targets->clubId; }

Task<> EventRaveClubHelper::UpdateTargetAsync(int eventId, int shiftId, int clubId) {
    // The store is only touched after the reply has arrived, which is why a failed request leaves
    // it whole. Elements or iterators taken from `TargetData` before an update must not be used
    // after it.
    auto fetched = co_await ApiClient::Create<IEventRaveService>().GetPlayTargetAsync(eventId, shiftId, clubId);
    *targets = {std::move(fetched.Opponents), shiftId, clubId};
}

// ---- trends and songs

Task<EventRaveShiftClub> EventRaveClubHelper::FetchTrendsAsync(EventMaster::Row event, EventRaveShiftMaster::Row shift,
                                                               int clubId) {
    return OrLeaveShiftAsync(ApiClient::Create<IEventRaveService>().GetShiftInfoAsync(event->Id, shift->Id, clubId),
                             event);
}

Task<RaveClubSongs> EventRaveClubHelper::FetchSongsAsync(EventMaster::Row event, int clubId) {
    // One row is fetched and kept for the trends request, since a second lookup could fall into
    // the next shift.
    const auto shift = co_await RequireShiftAsync(event);
    RaveClubSongs songs;
    songs.Trends = co_await FetchTrendsAsync(event, shift, clubId);
    songs.Music =
        co_await OrLeaveShiftAsync(ApiClient::Create<IEventRaveService>().GetMusicInfoAsync(event->Id, clubId), event);
    co_return songs;
}

// ---- pictures

std::string EventRaveClubHelper::GetBackgroundPath(int clubId) { return GetPath(clubId, "background.jpg"); }

Task<std::shared_ptr<Texture>> EventRaveClubHelper::GetTrendDisplayAsync(int clubId) {
    return LoadAsync(clubId, "trend_display.png");
}
Task<std::shared_ptr<Texture>> EventRaveClubHelper::GetClubLogoAsync(int clubId) {
    // The number in the file name has two digits, but the folder's has not: club 3 gives
    // `club_3/Rave_ClubLogo_03.png`.
    return LoadAsync(clubId, Format("Rave_ClubLogo_{0:00}.png", clubId));
}
Task<std::shared_ptr<Texture>> EventRaveClubHelper::GetClubMapLogoAsync(int clubId) {
    return LoadAsync(clubId, "map_club_logo.png");
}

Task<> EventRaveClubHelper::SetBackgroundAsync(int clubId, Ptr<RawImage> playerBackground,
                                               Ptr<RawImage> enemyBackground) {
    // The halves load one after the other, so a failure in the player's half means that the
    // enemy's is not requested.
    co_await BindAsync(LoadAsync(clubId, "battlebg_user.jpg"), *playerBackground, playerBackground->DestroyToken());
    co_await BindAsync(LoadAsync(clubId, "battlebg_npc.jpg"), *enemyBackground, enemyBackground->DestroyToken());
}

Task<> EventRaveClubHelper::SetClubMapIconAsync(int clubId, Ptr<Image> clubIcon, bool isOpen) {
    return ShowAtPictureSizeAsync(LoadAsync(clubId, isOpen ? "map_icon_on.png" : "map_icon_off.png"), clubIcon);
}
Task<> EventRaveClubHelper::SetClubMapSmallIconAsync(int clubId, Ptr<Image> clubIcon) {
    return ShowAtPictureSizeAsync(LoadAsync(clubId, "map_icon_on_small.png"), clubIcon);
}

} // namespace Zav
