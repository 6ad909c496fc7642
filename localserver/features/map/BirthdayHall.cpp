/*
 * Shows the birthday halls: a player's personal flower stands, the public stand of each character,
 * and who has climbed a birthday tower. Made-up players from the roster fill the public views,
 * joined by other accounts and by the player. Comments are kept per player in `FlowerComments`,
 * and `ShareWish` copies those on public stands to `PublicWishes`, where other accounts read them.
 * Deleting an account takes its wishes out again.
 */
#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/friends/Friends.h"
#include "localserver/features/home/Home.h"
#include "localserver/features/map/BirthdayFlowers.h"
#include "localserver/features/tower/Towers.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/BirthdayMasters.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/Term.h"
#include "shared/services/IBirthdayService.h"

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

constexpr std::array Wishes{"Happy birthday! Play the loud one tonight.", "Another year, and still in tune.",
                            "I took the last ferry just to bring these.", "Cake first, soundcheck after.",
                            "Many happy returns, and many encores!",      "From all of us on the north pier."};

constexpr std::string_view FirstWish = "Happy Birthday!"; ///< until the player writes one

/// The wishes that accounts of this server have left on the public stands. Shared by all players.
struct PublicWishes {
    static constexpr std::string_view Key = "PublicWishes";

    OrderedMap<int, OrderedMap<int64_t, std::string>> byFlower; ///< by flower and user

    FIELDS(byFlower)
};

/// A character's first flower is the public stand; the others are personal.
bool IsPublic(const MapBirthdayFlowerMaster& flower) {
    // The order of the table decides: if a character has the flowers 11, 12 and 13 in this order,
    // only 11 is public. A row of the table finds at least itself, so there is a match to read the
    // id from.
    return MapBirthdayFlowerMaster::FirstOrDefault([&](auto& row) {
               return row->CharacterId == flower.CharacterId;
           })->Id == flower.Id;
}

/// The player's flowers in a hall, which must be open.
std::vector<PrivateBirthdayFlowerProfile> GetOwned(Player& player, int characterId, bool isPublic) {
    // Halls are looked up by character id, and a hall outside its term refuses the whole request.
    Require(IsValidTerm(*MapBirthdayHallMaster::Get(characterId), player.now), ApiStatusCode::TermsNotValid);
    const auto& comments = player.State<FlowerComments>().byFlower;
    std::vector<PrivateBirthdayFlowerProfile> owned;
    // Flowers that the table does not know are skipped, and a stand without a comment shows
    // `FirstWish`.
    for (const int id : player.data.Inventory.BirthdayFlowers)
        if (const auto flower = MapBirthdayFlowerMaster::GetOrDefault(id);
            flower && flower->CharacterId == characterId && IsPublic(*flower) == isPublic)
            owned.push_back({id, GetOrDefault(comments, id, std::string(FirstWish))});
    return owned;
}

BirthdayHallInfo GetHall(Player& player, int characterId) { return {GetOwned(player, characterId, false)}; }

/// Every `step`th made-up player, starting at a position that depends on `seed`.
std::vector<std::shared_ptr<UserProfile>> GetGuests(Player& player, int seed, size_t step) {
    const auto roster = GetRoster(player.world);
    std::vector<std::shared_ptr<UserProfile>> guests;
    // With a seed of 10 and a step of 4 the positions are 2, 6, 10 and so on. There is no chance
    // in it, so the same roster gives the same guests at each visit.
    for (size_t i = size_t(seed) % step; i < roster.size(); i += step)
        guests.push_back(GetProfile(player, roster[i]));
    return guests;
}

std::vector<PublicBirthdayFlowerProfile> GetPublicFlowers(Player& player, int characterId) {
    std::vector<PublicBirthdayFlowerProfile> flowers;
    const auto& relations = player.State<Friends>().byUser;
    const auto add = [&](std::shared_ptr<UserProfile> guest, const std::string& wish) {
        // Counts every status from `Friend` upwards, so it depends on the order of the enum
        // values.
        const bool isFriend = relations.contains(guest->Id) && relations.at(guest->Id) >= FriendStatus::Friend;
        flowers.push_back({std::move(guest), wish, isFriend});
    };
    for (const auto& [flowerId, wishes] : player.SharedState<PublicWishes>().byFlower)
        if (const auto flower = MapBirthdayFlowerMaster::GetOrDefault(flowerId);
            flower && flower->CharacterId == characterId)
            for (const auto& [userId, wish] : wishes)
                if (userId != player.id)
                    add(GetProfile(player, userId), wish);
    for (const auto& guest : GetGuests(player, characterId, 4))
        add(guest, Wishes[flowers.size() % Wishes.size()]);
    // Here the term of the hall is checked, so a closed hall refuses the request although the
    // other flowers are already collected.
    for (const auto& own : GetOwned(player, characterId, true))
        flowers.push_back({GetProfile(player, player.id), own.Comment});
    return flowers;
}

std::vector<BirthdayTowerUserInfo> GetTowerClears(Player& player, int towerId) {
    std::vector<BirthdayTowerUserInfo> clears;
    // A tower id of zero or below gets no made-up climbers.
    if (towerId > 0)
        for (const auto& guest : GetGuests(player, towerId, 7))
            clears.push_back({guest});
    for (const int64_t userId : GetOtherClimbers(player, towerId))
        clears.push_back({GetProfile(player, userId)});
    if (HasClimbed(player, towerId))
        clears.push_back({GetProfile(player, player.id)});
    return clears;
}

/// Lets the other accounts read a wish on a public stand.
void ShareWish(Player& player, int flowerId) {
    const auto flower = MapBirthdayFlowerMaster::GetOrDefault(flowerId);
    // Personal and unknown flowers are not shared. A public one has one wish per player, so a new
    // wish replaces the old.
    if (flower && IsPublic(*flower))
        player.SharedState<PublicWishes>().byFlower[flowerId][player.id] =
            GetOrDefault(player.State<FlowerComments>().byFlower, flowerId, std::string(FirstWish));
}

void EditComment(Player& player, int flowerId, const std::string& comment) {
    // `Write` does not check who owns the flower, so this has to happen before the call.
    Require(player.data.Inventory.BirthdayFlowers.contains(flowerId));
    FlowerComments::Write(player, flowerId, comment);
}

} // namespace

void FlowerComments::Write(Player& player, int flowerId, std::string_view comment) {
    // Writes into the stored entry, which is created if it is missing. `ShareWish` reads the
    // comment back from there, so it has to come afterwards.
    const auto written = Player::Write(player.State<FlowerComments>().byFlower[flowerId], comment,
                                       CommonValueType::BirthdayFlowerCommentMaxLength);
    // Refuses before `ShareWish` runs, so a comment that is too long never reaches the public
    // stand.
    Require(!written.IsExceededLength, ApiStatusCode::StringLengthNotCorrect);
    ShareWish(player, flowerId);
}

FEATURE(BirthdayHall) {
    feature.Answer(&IBirthdayService::GetBirthdayHallInfoAsync, GetHall);
    feature.Answer(&IBirthdayService::GetPublicBirthdayFlowerInfoAsync, GetPublicFlowers);
    feature.Answer(&IBirthdayService::GetBirthdayTowerInfoAsync, GetTowerClears);
    feature.Answer(&IBirthdayService::EditBirthdayFlowerCommentAsync, EditComment);
    feature.On<HomeVisited>([](Player& player, auto&) { // for stands that came without a wish
        // Runs at each home visit; repeating it only writes the same wish under the same flower
        // and player.
        for (const int id : player.data.Inventory.BirthdayFlowers)
            ShareWish(player, id);
    });
    feature.On<AccountDeleted>([](Player& player, auto&) {
        // Looks through all flowers, since the wishes are sorted by flower first and by player
        // second.
        for (auto& [flowerId, wishes] : player.SharedState<PublicWishes>().byFlower)
            wishes.erase(player.id);
    });
    feature.On<VeteranPrepared>([](Player& player, auto&) {
        std::map<int, int> owned; // by character: a place on the public stand, and a stand of the player's own
        // Counts up before it compares, so the first two flowers of a character are added and the
        // third, with a count of 3, is not.
        for (const auto& flower : MapBirthdayFlowerMaster::GetList())
            if (++owned[flower->CharacterId] <= 2)
                player.data.Inventory.BirthdayFlowers.insert(flower->Id);
    });
}

} // namespace LocalServer
