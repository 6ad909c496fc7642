#pragma once
#include "client/scenes/map/MapBase.h"
#include "client/scenes/map/objects/MapObject.h"
#include "engine/core/Tween.h"
#include "engine/ui/RawImage.h"
#include "shared/events/EventRave.h"
#include "shared/masters/EventRaveMasters.h"

namespace Zav {

class RaveTierIcon;

ENUM(RaveMapClubStatus,
     Open,  ///< the player's tier opens it
     Next,  ///< the next tier does
     Lock,  ///< a later tier does
     Close) ///< no shift is current

/// A club on the map. Screens share it, so that its past trends are fetched once.
struct RaveMapClubData : IMapObjectData {
    /// `shiftId` is 0 when no shift is current.
    RaveMapClubData(const EventRaveClubMaster& club, int shiftId, RaveMapClubStatus status,
                    std::optional<EventRaveShiftClub> shiftData, Vector2 position);

    std::optional<EventRaveShiftClub> ClubShiftData;
    std::string ClubName;
    int ClubId;
    int ShiftId;
    RaveMapClubStatus Status;
    int PartyCount;
    std::optional<EventRavePastShiftClub> PastShiftTrendData; ///< once it was fetched

    bool IsEnabled() const { return Status == RaveMapClubStatus::Open; }
};
using RaveMapClubs = std::vector<std::shared_ptr<RaveMapClubData>>;

/// A club on the water: what it pays, or what it takes to get in.
class RaveMapClubObject : public MapObject<RaveMapClubData> {
  public:
    MORE_FIELDS(MapObject<RaveMapClubData>, _clubIcon, _openInfo, _clubLogo, _lockInfo, _needTierIcon,
                _needAudienceText, _rewardRateView, copied(_rewardRateNumBase), _numSprites, _decimalSprite,
                _rewardRateUnit)

  protected:
    Task<> CreateAsync() override;

  private:
    void ShowRequirement(const EventRaveClubMaster& club);
    void ShowRewardRate(float rate);
    Task<> ShowLogoAsync();

    Ptr<Image> _clubIcon;
    Ptr<GameObject> _openInfo;
    Ptr<RawImage> _clubLogo;
    Ptr<GameObject> _lockInfo;
    Ptr<RaveTierIcon> _needTierIcon;
    Ptr<Label> _needAudienceText;
    Ptr<GameObject> _rewardRateView;
    Ptr<Image> _rewardRateNumBase;                    ///< one character of the rate
    std::vector<std::shared_ptr<Sprite>> _numSprites; ///< by digit
    std::shared_ptr<Sprite> _decimalSprite;
    Ptr<GameObject> _rewardRateUnit;
};

/// The harbour with the clubs of a rave.
class RaveMap : public MapBase<RaveMapClubObject, RaveMapClubData> {
  public:
    using MapBase::ShowAsync;
    Task<> ShowAsync(RaveMapClubs clubs) { return ShowAsync(std::move(clubs), {}, 0); }
    /// The harbour by night, or dark after the event.
    Task<> LoadGroundAsync(bool isOpen);
    /// Fires when an open club is tapped.
    Stream<std::shared_ptr<RaveMapClubData>> OnPush() const;
    /// The button of the open club with the lowest id. No other club takes taps afterwards. Null if none is open.
    Ptr<Button> LimitToFirstClub();
    /// Fades the screen out or in.
    void MaskFadeTo(float toAlpha, float durationSeconds);

    Vector2 Size() const { return _objectRect->Size(); }

    MORE_FIELDS(MapBase, _mask)

  protected:
    Task<> DrawMapAssetAsync(int) override { return Done(); } // the ground is loaded separately

  private:
    Ptr<Image> _mask;
    Tween _maskFade;
};

} // namespace Zav
