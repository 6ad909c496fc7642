/*
 * Draws the clubs of a rave on a map and controls which of them react to taps. Each club object
 * picks its look from the status in its data: an open club shows its reward rate and logo, the
 * others are given the tier and audience they need. The map itself loads the ground picture,
 * passes on taps on open clubs, can restrict them to a single club and fades a mask over the
 * screen.
 */
#include "client/scenes/events/rave/map/RaveMap.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/events/rave/RaveWidgets.h"
#include "engine/ui/GraphicTweens.h"

COMPONENT(Zav::RaveMapClubObject)
COMPONENT(Zav::RaveMap)

namespace Zav {

RaveMapClubData::RaveMapClubData(const EventRaveClubMaster& club, int shiftId, RaveMapClubStatus status,
                                 std::optional<EventRaveShiftClub> shiftData, Vector2 position)
    : ClubShiftData(std::move(shiftData)), ClubName(club.Name), ClubId(club.Id), ShiftId(shiftId), Status(status),
      PartyCount(club.PartyCount) {
    // Position belongs to the base struct, so it cannot stand in the initializer list.
    Position = position;
}

// ---- a club

Task<> RaveMapClubObject::CreateAsync() {
    // Next shows its requirement at once, Lock starts with it hidden, and Close shows neither
    // panel. Icon and logo load in the background, so the returned task does not wait for them.
    _openInfo->SetActive(Data->IsEnabled());
    _lockInfo->SetActive(Data->Status == RaveMapClubStatus::Next);
    EventRaveClubHelper::SetClubMapIconAsync(Data->ClubId, _clubIcon, Data->IsEnabled()).Forget();
    const auto club = EventRaveClubMaster::Get(Data->ClubId);
    if (Data->IsEnabled()) {
        ShowRewardRate(club->ToRewardRate());
        ShowLogoAsync().Forget();
    } else
        ShowRequirement(*club);
    return Done();
}

void RaveMapClubObject::ShowRequirement(const EventRaveClubMaster& club) {
    const auto tier = EventRaveClubTierMaster::FirstOrDefault([&](auto& row) { return row->Type == club.TierType; });
    _needTierIcon->SetData(club.TierType);
    _needAudienceText->SetText(std::to_string(tier ? tier->AudienceCount : 0));
    // Only Lock toggles the panel by tap; for Next it is open already.
    if (Data->Status == RaveMapClubStatus::Lock)
        AddSE(_button->OnClick()).Subscribe([this] { _lockInfo->SetActive(!_lockInfo->IsActive()); });
}

void RaveMapClubObject::ShowRewardRate(float rate) {
    // A rate of 1 or less brings no bonus, so the whole view is hidden.
    _rewardRateView->SetActive(rate > 1);
    if (rate <= 1)
        return;
    // Each character becomes its own image, with at most two decimals: 1.5 gives the sprites for
    // 1, the decimal sign and 5, while 2 gives a single digit. Copies are only added, so this runs
    // once per object.
    for (const char character : Format("{0:0.##}", rate)) {
        const bool isDigit = character >= '0' && character <= '9';
        Image& image = Copy(*_rewardRateNumBase, _rewardRateNumBase->transform().Parent());
        image.SetSprite(isDigit ? _numSprites.at(size_t(character - '0')) : _decimalSprite);
        image.SetNativeSize();
        image.gameObject().SetActive(true);
    }
    // The copies were appended after the unit, which has to move behind them to follow the number.
    _rewardRateUnit->transform().SetAsLastSibling();
}

Task<> RaveMapClubObject::ShowLogoAsync() {
    // Hidden until the texture is bound, since SetNativeSize takes its size from that texture.
    _clubLogo->gameObject().SetActive(false);
    co_await BindAsync(EventRaveClubHelper::GetClubMapLogoAsync(Data->ClubId), *_clubLogo, DestroyToken());
    _clubLogo->gameObject().SetActive(true);
    _clubLogo->SetNativeSize();
}

// ---- the map

Task<> RaveMap::LoadGroundAsync(bool isOpen) {
    const std::string path =
        Format("ondemand/event/rave/map/{0}.jpg", isOpen ? "rave_clubground_on" : "rave_clubground_off");
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_mapBackImage, DestroyToken());
}

Stream<std::shared_ptr<RaveMapClubData>> RaveMap::OnPush() const {
    return MapBase::OnPush().Where([](auto& club) { return club->IsEnabled(); });
}

// With clubs 4 and 7 open and 2 locked, club 4 is chosen. If none is open, first stays null and
// every club loses its listeners.
Ptr<Button> RaveMap::LimitToFirstClub() {
    Ptr<RaveMapClubObject> first;
    for (const auto& club : _mapObjects)
        if (club->Data->IsEnabled() && (!first || club->Data->ClubId < first->Data->ClubId))
            first = club;
    for (const auto& club : _mapObjects)
        if (club != first)
            club->OnPush().Clear();
    return first ? first->GetComponentInChildren<Button>() : nullptr;
}

void RaveMap::MaskFadeTo(float toAlpha, float durationSeconds) {
    _mask->gameObject().SetActive(true);
    // A fade still running would go on changing the same alpha, so it is stopped first. A negative
    // duration counts as 0.
    _maskFade.Stop();
    _maskFade = FadeTo(*_mask, toAlpha, std::max(durationSeconds, 0.0f));
}

} // namespace Zav
