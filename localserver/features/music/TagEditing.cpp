/*
 * Lets players read, add, replace and report the tags of songs. An edit changes the list that all
 * players share, while TagActivity keeps what one player did. The client can ask beforehand
 * whether an edit or a report is allowed, but both calls repeat the checks themselves.
 */
#include "engine/core/Text.h"
#include "localserver/features/music/MusicTags.h"
#include "localserver/game/Feature.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/MusicMaster.h"
#include "shared/services/IMusicTagService.h"

namespace LocalServer {
namespace {

constexpr int EditsPerDay = 5;
constexpr size_t TagsPerSong = 3;

struct TagActivity {
    static constexpr std::string_view Key = "TagActivity";

    int editsToday = 0;
    OrderedMap<int, std::set<std::string>> written, reported; ///< by song

    FIELDS(editsToday, written, reported)
};

std::vector<std::string> GetTags(Player& player, int musicId) {
    return player.SharedState<MusicTags>().Of(MusicMaster::Get(musicId)->Id);
}

// Only checks; the count rises in EditTag. The fifth edit of a day passes with a count of 4, the
// sixth is refused.
void ConfirmEdit(Player& player) {
    Require(player.data.Profile->Level.Value >= GetValue(CommonValueType::MusicTagNeedLevel));
    Require(player.State<TagActivity>().editsToday < EditsPerDay, ApiStatusCode::DailyLimitExceed);
}

std::vector<std::string> EditTag(Player& player, int musicId, const std::string& oldTag, const std::string& newTag) {
    ConfirmEdit(player);
    std::string tag;
    Player::Write(tag, Trim(newTag), CommonValueType::MusicTagNameMaxLenght);
    Require(!tag.empty(), ApiStatusCode::StringLengthNotCorrect);
    auto tags = GetTags(player, musicId);
    Require(std::ranges::count(tags, tag) == 0);
    // Blank strings pad the list to three slots, so a blank oldTag adds a tag: a song with only
    // "Groovy" has two free slots, and the first is taken. A longer list is not cut.
    tags.resize(std::max(tags.size(), TagsPerSong));
    const auto slot = std::ranges::find(tags, oldTag);
    Require(slot != tags.end()); // somebody else has replaced it meanwhile
    *slot = tag;
    std::erase(tags, "");

    auto& activity = player.State<TagActivity>();
    ++activity.editsToday;
    activity.written[musicId].insert(tag);
    // Stores the whole list, so the first edit also fixes the derived tags that the song keeps.
    return player.SharedState<MusicTags>().edited[musicId] = tags;
}

void CheckReport(Player& player, const std::string& tag, int musicId) {
    Require(std::ranges::count(GetTags(player, musicId), tag) > 0);
    auto& activity = player.State<TagActivity>();
    Require(!activity.written[musicId].contains(tag), ApiStatusCode::SelfReportAttempt);
    Require(!activity.reported[musicId].contains(tag), ApiStatusCode::LimitExceed);
}

} // namespace

FEATURE(TagEditing) {
    feature.Answer(&IMusicTagService::GetTagsAsync, GetTags);
    feature.Answer(&IMusicTagService::ConfirmEditTagAsync, ConfirmEdit);
    feature.Answer(&IMusicTagService::EditTagAsync, EditTag);
    feature.Answer(&IMusicTagService::CheckMusicTagStatusAsync, CheckReport);
    // A report is noted for the player; the song keeps the tag.
    feature.Answer(&IMusicTagService::ReportMusicTagAsync, [](Player& player, const MusicTagReportRequest& report) {
        CheckReport(player, report.MusicTag, report.MusicId);
        player.State<TagActivity>().reported[report.MusicId].insert(report.MusicTag);
    });
    // Written and reported tags outlast the day, so CheckReport still refuses them later.
    feature.On<DayBegan>([](Player& player, auto&) { player.State<TagActivity>().editsToday = 0; });
}

} // namespace LocalServer
