/*
 * Edits the set lists of a player's DJ booth: their songs, title, order and whether they are
 * public. All answers find the list by its id through GetMedley, which refuses an unknown one.
 * Public lists obey a stricter rule than private ones: each song must be owned. Both SetMusic and
 * SetActive check it, so that neither way leads around it.
 */
#include "localserver/features/club/DJBooth.h"
#include "localserver/game/Feature.h"
#include "shared/masters/MusicMaster.h"
#include "shared/services/IDJBoothService.h"

namespace LocalServer {
namespace {

// The reference points into the player's state, so changes through it are changes to the stored
// list.
DJBoothMedley& GetMedley(Player& player, int setlistId) {
    auto& medleys = player.State<DJBooth>().medleys;
    const auto medley = std::ranges::find(medleys, setlistId, &DJBoothMedley::SetlistId);
    Require(medley != medleys.end());
    return *medley;
}

// An id without a row in the master counts as not owned.
bool IsOwned(const Player& player, int musicId) {
    const auto music = MusicMaster::GetOrDefault(musicId);
    return music && music->IsOwnedBy(player.data, player.now);
}

void SetMusic(Player& player, int setlistId, std::vector<int> musicIds) {
    DJBoothMedley& medley = GetMedley(player, setlistId);
    // A new medley has the full number of slots, so the client must send all of them, the empty
    // ones as 0.
    Require(musicIds.size() == DJBoothMedley().MusicIds.size());
    // A private set list may have empty slots, and songs that the player has only heard in somebody else's.
    for (int id : musicIds)
        Require(medley.IsActive ? IsOwned(player, id) : id == 0 || MusicMaster::GetOrDefault(id));
    medley.MusicIds = std::move(musicIds);
}

std::vector<int> SetActive(Player& player, int setlistId, bool isActive) {
    DJBoothMedley& changed = GetMedley(player, setlistId);
    // Making a list private again needs no check of its songs.
    Require(!isActive || std::ranges::all_of(changed.MusicIds, [&](int musicId) { return IsOwned(player, musicId); }));
    changed.IsActive = isActive;
    std::vector<int> active;
    for (const DJBoothMedley& medley : player.State<DJBooth>().medleys)
        if (medley.IsActive)
            active.push_back(medley.SetlistId);
    // Counted after the change, so the list itself is included: if three may be public, switching
    // on a fourth gives 4 and is refused.
    Require(int(active.size()) <= GetValue(CommonValueType::PublicSetlistMaxCount), ApiStatusCode::LimitExceed);
    return active;
}

} // namespace

FEATURE(SetLists) {
    feature.Answer(&IDJBoothService::SetMedleyMusicAsync, SetMusic);
    feature.Answer(&IDJBoothService::SetMedleyActiveAndGetListAsync, SetActive);
    feature.Answer(&IDJBoothService::SetMedleyTitleAsync, [](Player& player, int setlistId, const std::string& title) {
        return player.Write(GetMedley(player, setlistId).Title, title, CommonValueType::DJBoothSetlistTitleMaxLength);
    });
    feature.Answer(&IDJBoothService::SwapSetlistAsync, [](Player& player, int first, int second) {
        // Whole lists trade places, ids included. An id keeps its songs and title, and only the
        // order changes.
        std::swap(GetMedley(player, first), GetMedley(player, second));
    });
}

} // namespace LocalServer
