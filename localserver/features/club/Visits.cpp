/*
 * Shows the clubs of other players, picks a random one to visit and selects which layout is on
 * display. A visit gathers the owner's profile, deck, club and set lists, then adds what depends
 * on the visitor: whether a like is still possible and whether gifts are. For veterans it also
 * hands out the missing club items and furnishes the layouts in two passes.
 */
#include "localserver/features/club/DJBooth.h"
#include "localserver/features/club/Likes.h"
#include "localserver/features/profile/Privacy.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/ClubItemMaster.h"
#include "shared/services/IClubService.h"
#include "shared/services/IDJBoothService.h"

namespace LocalServer {
namespace {

// The layouts 1 to 3 have their gaps filled.
constexpr int LastSeries = 3;

UserClubResponse GetUserClub(Player& player, int64_t userId) {
    const UserResponse owner = GetUser(player, userId);
    // In the player's own club, liking gives None and gifting is off.
    return {.Profile = owner.Profile,
            .MainDeck = owner.MainDeck(),
            .Club = owner.GetClub(),
            .LikeAvailable = player.State<SentLikes>().GetAvailable(player, LikeCategory::DjBooth, userId),
            .Medleys = GetMedleys(player, userId),
            .GiftingEnabled =
                userId != player.id && !IsHiddenFromOthers(player, userId, ProfileAccessType::MusicPresent)};
}

int64_t GetRandomUserId(Player& player) {
    const auto roster = GetRoster(player.world);
    // There must be somebody to pick from.
    Require(!roster.empty(), ApiStatusCode::PlayerDataNotFound);
    return player.world.dice.Pick(roster);
}

/// A veteran owns every club item, and has a layout for each series of them.
void FurnishLayouts(Player& player, const VeteranPrepared&) {
    // Has to come first, since place never replaces an item that already stands on a spot.
    for (auto& [id, deck] : player.data.ClubDecks)
        deck.ItemIds.clear();
    // The first item for a spot wins, and a deck that the player does not have is skipped.
    const auto place = [&](const ClubItemMaster& item, int deckId) {
        const auto deck = player.data.ClubDecks.find(deckId);
        if (deck != player.data.ClubDecks.end() && !deck->second.ItemIds.contains(item.SpotId))
            deck->second.ItemIds[item.SpotId] = item.Id;
    };
    for (const auto& item : ClubItemMaster::GetList()) {
        // Items that are already owned keep their level.
        if (!player.data.ClubItems().contains(item->Id))
            player.data.ClubItems()[item->Id] = std::make_shared<ClubItem>(ClubItem{.Id = item->Id, .Level = 1});
        // The group doubles as the deck id: an item of group 2 goes to layout 2.
        place(*item, item->GroupId);
    }
    // Must follow the first pass, or items of another series would take spots that the layout's
    // own series can fill.
    for (const auto& item : ClubItemMaster::GetList()) // a spot that the series leaves empty
        for (int deckId = 1; deckId <= LastSeries; ++deckId)
            place(*item, deckId);
}

} // namespace

FEATURE(ClubVisits) {
    feature.On<VeteranPrepared>(FurnishLayouts);
    feature.Answer(&IDJBoothService::GetUserClubAsync, GetUserClub);
    feature.Answer(&IDJBoothService::GetRandomUserIdAsync, GetRandomUserId);
    feature.Answer(&IClubService::SetVisualDeckIdAsync, [](Player& player, int deckId) {
        Require(player.data.ClubDecks.contains(deckId));
        player.data.ClubVisualDeckId = deckId;
    });
}

} // namespace LocalServer
