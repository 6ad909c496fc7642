#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "shared/events/RavePlay.h"
#include "shared/events/RaveRules.h"

namespace Zav {

/// What the song lists of a rave know of a club: its trends, and the songs that the player has recorded.
struct RaveClubSongs {
    EventRaveShiftClub Trends;
    EventRaveMusicInfo Music;
};

/// The shift, the club and the opponents that all screens of a rave share, and the pictures of the clubs.
struct EventRaveClubHelper {
    /// The current shift, or null. It is read anew each time, so a flow that needs one shift keeps the row.
    static EventRaveShiftMaster::Row NowShiftMaster();
    /// The shift after the current one, or null.
    static EventRaveShiftMaster::Row NextShiftMaster();
    /// The current shift. Without one the player is led home, and the task is cancelled.
    static Task<EventRaveShiftMaster::Row> RequireShiftAsync(EventMaster::Row event);
    /// The shift's term, as "12/28 0:00 – 12/29 0:00"; empty without a shift.
    static std::string GetTermText(const EventRaveShiftMaster::Row& shift, std::string_view format = "M/d H:mm");

    /// The general tier that the player's audience and rank have reached.
    static RAVEClubTierType GetTier(const EventRaveData& eventRaveData);
    /// The club that the player plays for. Stores another one if the chosen club is not open.
    static int GetSelectClubId(const EventRaveData& eventRaveData);
    static void SetSelectClubId(int selectClubId);

    // The opponents that were fetched last, and the shift and club that they belong to. 0 before that.
    static const std::vector<EventRavePlayTarget>& TargetData();
    static int TargetShiftId();
    static int TargetClubId();
    /// Fetches the opponents. After a failure, the former ones stay.
    static Task<> UpdateTargetAsync(int eventId, int shiftId, int clubId);

    // If the shift is over, the player is led to where they can go on.

    static Task<EventRaveShiftClub> FetchTrendsAsync(EventMaster::Row event, EventRaveShiftMaster::Row shift,
                                                     int clubId);
    static Task<RaveClubSongs> FetchSongsAsync(EventMaster::Row event, int clubId);

    static std::string GetBackgroundPath(int clubId);
    static Task<std::shared_ptr<Texture>> GetTrendDisplayAsync(int clubId);
    static Task<std::shared_ptr<Texture>> GetClubLogoAsync(int clubId);
    static Task<std::shared_ptr<Texture>> GetClubMapLogoAsync(int clubId);
    /// Shows the two halves of the club's stage.
    static Task<> SetBackgroundAsync(int clubId, Ptr<RawImage> playerBackground, Ptr<RawImage> enemyBackground);
    // The image is hidden until its picture is loaded, and takes its size.
    static Task<> SetClubMapIconAsync(int clubId, Ptr<Image> clubIcon, bool isOpen);
    static Task<> SetClubMapSmallIconAsync(int clubId, Ptr<Image> clubIcon);
};

} // namespace Zav
