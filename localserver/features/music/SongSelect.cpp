/*
 * Answers song searches and recommendations, and keeps the favourites and the play history.
 * Finished lives go through RecordPlay, which updates the player's own history and the play counts
 * that all players share; the recommendations read both. Searches run over the songs that
 * FindSongs lets through, so a song the player can't see adds nothing to them. The tags come from
 * the shared MusicTags, whose lookup is also implemented here.
 */
#include "engine/core/Text.h"
#include "localserver/features/music/MusicTags.h"
#include "localserver/game/Feature.h"
#include "shared/live/LiveStart.h"
#include "shared/masters/ChartMaster.h"
#include "shared/services/IMusicService.h"
#include "shared/services/IMusicTagService.h"

namespace LocalServer {
namespace {

constexpr size_t HistoryLength = 20, PopularCount = 5;

struct PlayHistory {
    static constexpr std::string_view Key = "SongPlayHistory";

    std::vector<int> musicIds; ///< the latest first

    FIELDS(musicIds)
};

struct PlayCounts {
    static constexpr std::string_view Key = "SongPlayCounts";

    OrderedMap<int, int64_t> bySong;

    FIELDS(bySong)
};

/// The ids of the songs that the player can see and the condition accepts.
template <class F> std::vector<int> FindSongs(Player& player, F accepts) {
    std::vector<int> musicIds;
    for (const auto& music : MusicMaster::GetList())
        if (music->CanShow(player.data, player.now) && accepts(*music))
            musicIds.push_back(music->Id);
    return musicIds;
}

// A song stands in the history once, because its earlier entry is erased before it is put in
// front. Playing 7 with a history of 5, 7, 9 gives 7, 5, 9. The shared count goes up on repeats
// too.
void RecordPlay(Player& player, int musicId) {
    auto& history = player.State<PlayHistory>().musicIds;
    std::erase(history, musicId);
    history.insert(history.begin(), musicId);
    // The minimum matters: resizing a shorter history to 20 would pad it with zeros as song ids.
    history.resize(std::min(history.size(), HistoryLength));
    ++player.SharedState<PlayCounts>().bySong[musicId];
}

// The set returns a tag once, in sorted order, however many songs bear it.
std::vector<std::string> SearchTags(Player& player, const std::string& keyword) {
    const MusicTags& tags = player.SharedState<MusicTags>();
    std::set<std::string> found;
    for (int musicId : FindSongs(player, [](const MusicMaster&) { return true; }))
        for (const std::string& tag : tags.Of(musicId))
            if (ContainsIgnoringCase(tag, Trim(keyword)))
                found.insert(tag);
    return {found.begin(), found.end()};
}

LiveRecommendInfo GetRecommendInfo(Player& player, bool isFairUse) {
    std::vector<int> popular = FindSongs(
        player, [&](const MusicMaster& music) { return !music.IsLesson() && (music.CanFairUse || !isFairUse); });
    // This is a copy. Reading counts[id] adds a zero for a song without plays, and these zeros
    // stay out of the shared state.
    auto counts = player.SharedState<PlayCounts>().bySong;
    // Stable, so equal counts keep the order of the master list: songs A, B, C with 2, 0, 2 plays
    // come out as A, C, B.
    std::ranges::stable_sort(popular, std::greater(), [&](int id) { return counts[id]; });
    popular.resize(std::min(popular.size(), PopularCount));
    return {SearchTags(player, ""), popular, player.State<PlayHistory>().musicIds};
}

std::vector<int> SearchSongs(Player& player, const std::string& keyword) {
    return FindSongs(player, [word = Trim(keyword)](const MusicMaster& music) {
        return std::ranges::any_of(
            std::array{music.Name, music.ReadName, music.UnitName(), music.Composer, music.Lyrist},
            [&](const std::string& text) { return ContainsIgnoringCase(text, word); });
    });
}

// Compares the whole tag, case included, whereas SearchTags also accepts a part of it in either
// case.
std::vector<int> SearchSongsByTag(Player& player, const std::string& tag) {
    const MusicTags& tags = player.SharedState<MusicTags>();
    return FindSongs(player, [&](const MusicMaster& music) { return std::ranges::count(tags.Of(music.Id), tag) > 0; });
}

// The statuses hold one entry per deck, by deck id from 0. Any other number of them is refused
// before a deck changes.
void SetFavorite(Player& player, int musicId, const std::deque<bool>& statuses) {
    Require(MusicMaster::GetOrDefault(musicId) && statuses.size() == MusicFavoriteDeck::MaxDeckCount);
    for (int deckId = 0; const bool isFavorite : statuses) {
        auto& musicIds = player.data.MusicFavoriteDecks[deckId++].MusicIds;
        // Erasing first prevents duplicates, but a favourite that is set again moves to the end:
        // for song 7, a deck of 4, 7, 9 becomes 4, 9, 7.
        std::erase(musicIds, musicId);
        if (isFavorite)
            musicIds.push_back(musicId);
    }
}

StringInputResponse RenameFavorites(Player& player, int deckId, const std::string& name) {
    Require(player.data.MusicFavoriteDecks.contains(deckId));
    Require(!Trim(name).empty(), ApiStatusCode::StringLengthNotCorrect);
    return Player::Write(player.data.MusicFavoriteDecks[deckId].Name, name,
                         CommonValueType::MusicFavoriteDeckNameMaxLength);
}

void PrepareVeteran(Player& player, const VeteranPrepared&) {
    const auto songs = FindSongs(player, [](const MusicMaster& music) { return !music.IsLesson(); });
    // With 20 songs or more, the odd indexes 1 to 19 are played, which leaves 19 as the latest,
    // and 0, 3 and so on up to 18 become seven favourites. These plays also raise the shared
    // counts.
    for (size_t i = 0; i < std::min(songs.size(), HistoryLength); ++i) {
        if (i % 2 == 1)
            RecordPlay(player, songs[i]);
        if (i % 3 == 0)
            player.data.MusicFavoriteDecks[0].MusicIds.push_back(songs[i]);
    }
}

} // namespace

std::vector<std::string> MusicTags::Of(int musicId) const {
    if (const auto tags = edited.find(musicId); tags != edited.end())
        return tags->second;
    // A tempo that equals a limit belongs to the faster group: 110 is "Groovy" and 155 is "Fast".
    constexpr float SlowBpm = 110, FastBpm = 155;
    const auto music = MusicMaster::Get(musicId);
    std::vector<std::string> tags = {music->MusicBpm < SlowBpm   ? "Laid-back"
                                     : music->MusicBpm < FastBpm ? "Groovy"
                                                                 : "Fast"};
    if (!music->SpecialUnitName.empty())
        tags.emplace_back("Joint set");
    if (music->HasMovie)
        tags.emplace_back("With video");
    return tags;
}

FEATURE(SongSelect) {
    feature.Answer(&IMusicService::GetLiveRecommendInfoAsync, GetRecommendInfo);
    feature.Answer(&IMusicService::SetMusicFavoriteStatusAsync, SetFavorite);
    feature.Answer(&IMusicService::SetMusicFavoriteDeckNameAsync, RenameFavorites);
    feature.Answer(&IMusicTagService::SearchMusicAsync, SearchSongs);
    feature.Answer(&IMusicTagService::SearchMusicByTagAsync, SearchSongsByTag);
    feature.Answer(&IMusicTagService::SearchTagAsync, SearchTags);
    // A live with several charts records their songs in turn, so the last one heads the history. A
    // chart id without a row is skipped.
    feature.On<LiveFinished>([](Player& player, const LiveFinished& live) {
        for (int chartId : live.start.ChartIds)
            if (const auto chart = ChartMaster::GetOrDefault(chartId))
                RecordPlay(player, chart->MusicPrimaryKey);
    });
    feature.On<VeteranPrepared>(PrepareVeteran);
}

} // namespace LocalServer
