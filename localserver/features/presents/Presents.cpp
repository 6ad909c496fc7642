/*
 * Keeps a player's presents in two lists: the box, whose entries can be claimed, and the
 * deliveries, which wait for their date. Both are filled through `Add`, which numbers them from
 * one shared counter. A delivery leaves its list through `TakeDeliveries`: a home visit grants
 * what the player can hold and files everything in the box, while `GetAll` moves it into the box
 * unclaimed. `Claim` later marks presents as received and gives their rewards.
 */
#include "localserver/features/home/Home.h"
#include "localserver/features/presents/Deliveries.h"
#include "localserver/game/Feature.h"
#include "shared/services/IPresentService.h"

namespace LocalServer {
namespace {

// `GetAll` drops a received present once this many days have passed since `ReceivedAt`.
constexpr int DaysListedAfterReceipt = 7;

struct PresentSettings {
    static constexpr std::string_view Key = "Presents";

    struct Gift {
        std::vector<Reward> Rewards;
        std::string Message;
        int DeliveredInDays = 0; ///< 0 goes straight into the box

        FIELDS(Rewards, Message, DeliveredInDays)
    };

    int DaysKept = 30;
    std::vector<Gift> NewPlayer, Veteran;

    FIELDS(DaysKept, NewPlayer, Veteran)
};

struct PresentBox {
    static constexpr std::string_view Key = "Presents";

    // Numbers both lists, so a delivery keeps its id when it moves into the box and never meets an
    // equal one there.
    int64_t lastId = 0;
    std::vector<Present> presents;
    std::vector<Present> deliveries; ///< home delivers each after its `CreatedAt`

    FIELDS(lastId, presents, deliveries)
};

// The last moment counts as waiting: at exactly `ExpiredAt` a present can still be claimed.
// `Claim` uses the strict opposite when it counts expired ones, so the two must change together.
bool IsWaiting(const Present& present, DateTime now) { return !present.ReceivedAt && now <= present.ExpiredAt; }

// Makes one present for each reward, all with the same message and dates. With `lastId` at 4,
// three rewards get the ids 5, 6 and 7.
void Add(Player& player, std::vector<Present> PresentBox::* list, const std::vector<Reward>& rewards,
         const std::string& message, DateTime date) {
    auto& box = player.State<PresentBox>();
    // Counted from `date`, not from today. For deliveries this is provisional, since
    // `TakeDeliveries` sets it again.
    const DateTime expiry = date.AddDays(player.world.Settings<PresentSettings>().DaysKept);
    for (const Reward& reward : rewards)
        (box.*list).push_back({++box.lastId, message, reward, date, std::nullopt, expiry});
}

void Send(Player& player, const PresentSettings::Gift& gift) {
    Add(player, gift.DeliveredInDays > 0 ? &PresentBox::deliveries : &PresentBox::presents, gift.Rewards, gift.Message,
        player.now.AddDays(gift.DeliveredInDays));
}

/// Takes out the deliveries that are due. They can be collected from today on.
std::vector<Present> TakeDeliveries(Player& player) {
    auto& deliveries = player.State<PresentBox>().deliveries;
    // Moves what is not yet due to the front and returns the due tail. Both parts keep their
    // order, which `Deliver` needs to group neighbours by message. A delivery dated exactly now is
    // due.
    const auto due = std::ranges::stable_partition(
        deliveries, [&](const Present& delivery) { return delivery.CreatedAt > player.now; });
    // Copied before the erase, which invalidates the range.
    std::vector<Present> taken(due.begin(), due.end());
    deliveries.erase(due.begin(), due.end());
    for (Present& present : taken)
        present.ExpiredAt = player.now.AddDays(player.world.Settings<PresentSettings>().DaysKept);
    return taken;
}

PresentResponse GetAll(Player& player) {
    auto& box = player.State<PresentBox>();
    // Comes before the response is filled, so that a due delivery is listed as a present and no
    // longer under `Deliveries`.
    std::ranges::copy(TakeDeliveries(player), std::back_inserter(box.presents)); // home was not opened since
    std::erase_if(box.presents, [&](const Present& present) {
        return present.ReceivedAt && present.ReceivedAt->AddDays(DaysListedAfterReceipt) < player.now;
    });
    PresentResponse response;
    for (const Present& present : box.presents)
        if (present.ReceivedAt || IsWaiting(present, player.now)) // what has expired stays: the clock may be ahead
            response.Presents[present.Id] = present;
    response.Deliveries = box.deliveries;
    return response;
}

PresentResponse Claim(Player& player, const std::vector<int64_t>& ids) {
    auto& box = player.State<PresentBox>();
    // Refuses the request only if no id could succeed for this reason. If one of two ids has
    // expired, 1 < 2 holds and the loop reports that one as unobtainable. An empty request is
    // refused too, because 0 < 0 is false.
    const auto expired = std::ranges::count_if(box.presents, [&](const Present& present) {
        return player.now > present.ExpiredAt && std::ranges::count(ids, present.Id) > 0;
    });
    Require(expired < std::ssize(ids), ApiStatusCode::TermsNotValid); // the box was open for a while
    PresentResponse response;
    for (int64_t id : ids) {
        const auto found = std::ranges::find(box.presents, id, &Present::Id);
        // An id that is repeated in the request fails here on its second turn if the first was
        // granted.
        Require(found != box.presents.end() && !found->ReceivedAt);
        if (!IsWaiting(*found, player.now) || !player.CanHold({found->Reward})) {
            response.UnobtainablePresents.push_back(id);
            continue;
        }
        // Marked and copied before `Give`, because a present sent by it is appended to this same
        // vector and may move its elements, after which `found` must not be used.
        found->ReceivedAt = player.now;
        const Present present = *found; // giving may send further presents
        response.Presents[id] = present;
        AddChanges(response.Inventory, player.Give({present.Reward}));
    }
    return response;
}

/// Grants the due deliveries. Rewards beyond the player's limits wait in the present box instead.
void Deliver(Player& player, const HomeVisited& visit) {
    auto& delivered = visit.response.DeliveryPresents;
    for (Present& present : TakeDeliveries(player)) {
        if (player.CanHold({present.Reward})) {
            // Set before the present is filed below, so the box lists it as received and it cannot
            // be claimed again.
            present.ReceivedAt = player.now;
            AddChanges(visit.response.Inventory, player.Give({present.Reward}));
            // Only neighbours with the same message share an entry: the messages A, A, B, A make
            // three entries.
            if (delivered.empty() || std::get<std::string>(delivered.back()) != present.Message)
                delivered.emplace_back(present.Message, 1, std::vector<Reward>());
            std::get<std::vector<Reward>>(delivered.back()).push_back(present.Reward);
        }
        // Files granted and refused presents alike. Those without `ReceivedAt` can be claimed
        // later.
        player.State<PresentBox>().presents.push_back(present);
    }
}

} // namespace

FEATURE(Presents) {
    feature.Answer(&IPresentService::GetAllPresentsAsync, GetAll);
    feature.Answer(&IPresentService::ClaimAsync, Claim);
    // Leaves `DeliveredInDays` at 0, so the present goes straight into the box.
    feature.On<PresentSent>(
        [](Player& player, const PresentSent& sent) { Send(player, {sent.rewards, sent.message}); });
    feature.On<DeliveryOrdered>([](Player& player, const DeliveryOrdered& order) {
        // A date in the past becomes now, which makes the delivery due at the next home visit or
        // `GetAll`.
        Add(player, &PresentBox::deliveries, order.rewards, order.message, std::max(order.date, player.now));
    });
    feature.On<HomeVisited>(Deliver);
    feature.On<AccountCreated>([](Player& player, auto&) {
        for (const auto& gift : player.world.Settings<PresentSettings>().NewPlayer)
            Send(player, gift);
    });
    feature.On<VeteranPrepared>([](Player& player, auto&) {
        for (const auto& gift : player.world.Settings<PresentSettings>().Veteran)
            Send(player, gift);
    });
    feature.On<LoggedIn>([](Player& player, const LoggedIn& login) {
        // Only the box is corrected. In `deliveries` a later day is what holds them back.
        for (Present& present : player.State<PresentBox>().presents)
            login.Correct(present.CreatedAt); // one of a later day would look like a delivery
    });
    // Due deliveries are not counted until they have been moved into the box.
    feature.Notify(NotificationType::Present, [](Player& player) {
        return int(std::ranges::count_if(player.State<PresentBox>().presents,
                                         [&](const Present& present) { return IsWaiting(present, player.now); }));
    });
}

} // namespace LocalServer
