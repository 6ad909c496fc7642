/*
 * Turns waiting song gifts into owned songs and lists the ones that have arrived.
 * `ReceivedDateTime` drives all of it: a visit to home sets it, grants the song and announces the
 * gift, and only gifts that have it appear in the history. A veteran's sample gifts are added with
 * the time already set, so they go straight into the history.
 */
#include "localserver/features/home/Home.h"
#include "localserver/features/songgifts/SongGifts.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/MusicMaster.h"
#include "shared/services/IMusicService.h"

namespace LocalServer {
namespace {

/// With the giver's present name and cards, unless the account is gone.
MusicPresent Describe(Player& player, MusicPresent gift) {
    // `gift` is a copy, so the fresh profile reaches the answer while the stored gift keeps the
    // one from the time of giving. Gifts without a sender stay without one.
    if (gift.SentUserProfile && UserExists(player, gift.SentUserProfile->Id))
        gift.SentUserProfile = GetProfile(player, gift.SentUserProfile->Id);
    return gift;
}

std::vector<MusicPresent> GetHistory(Player& player) {
    std::vector<MusicPresent> gifts;
    for (const MusicPresent& gift : player.State<SongGifts>().received)
        if (gift.ReceivedDateTime)
            gifts.push_back(Describe(player, gift));
    return gifts;
}

void Deliver(Player& player, const HomeVisited& visit) {
    for (MusicPresent& gift : player.State<SongGifts>().received) {
        if (gift.ReceivedDateTime)
            continue;
        // Written through a reference into the stored list, so the next visit skips this gift and
        // does not grant the song twice.
        gift.ReceivedDateTime = player.now;
        player.Give({{RewardCategory::Music, gift.MusicId, 1}});
        visit.response.MusicPresents.push_back(Describe(player, gift));
    }
}

/// Some of a veteran's songs were gifts: the oldest from the staff, the others from players.
void AddSampleGifts(Player& player, const VeteranPrepared&) {
    const std::array messages{"Thank you for a year at the harbour.", "This one made me think of you!",
                              "Try it on Hard. I dare you, and I will be watching the rankings.", "Happy birthday!"};
    const auto roster = GetRoster(player.world);
    auto& gifts = player.State<SongGifts>();
    for (const auto& music : MusicMaster::GetList()) {
        // Each `Add` lengthens the list, so `i` advances by itself and picks message, sender and
        // stamp alike.
        const size_t i = gifts.received.size();
        if (i == messages.size() || i >= roster.size())
            break;
        // With four messages the first gift lies 4 * 53 = 212 hours back and the last 53, so the
        // list runs from old to new.
        const DateTime time = player.now.AddHours(-53 * double(messages.size() - i));
        gifts.Add({.MusicId = music->Id,
                   .SentUserProfile = i ? GetProfile(player, roster[i]) : nullptr,
                   .Message = messages[i],
                   .StampId = int(i),
                   .PresentedDateTime = time,
                   .ReceivedDateTime = time});
    }
}

} // namespace

FEATURE(SongGiftHistory) {
    feature.Answer(&IMusicService::GetMusicPresentInfoAsync, GetHistory);
    feature.On<HomeVisited>(Deliver);
    feature.On<VeteranPrepared>(AddSampleGifts);
}

} // namespace LocalServer
