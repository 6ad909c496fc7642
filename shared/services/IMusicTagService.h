#pragma once
#include "shared/outgame/DJBooth.h"
#include "shared/protocol/Method.h"

namespace Shared {

/// Tags that players attach to songs.
struct IMusicTagService : Interface {
    static constexpr std::string_view Name = "IMusicTagService";

    METHOD(GetTagsAsync, std::vector<std::string>(int musicId))
    /// Fails when the player has no edit left today.
    METHOD(ConfirmEditTagAsync, void())
    /// An empty old tag adds the new one. Returns the song's tags.
    COMMAND(EditTagAsync, std::vector<std::string>(int musicId, std::string oldTag, std::string newTag))
    /// Fails when the player cannot report this tag.
    METHOD(CheckMusicTagStatusAsync, void(std::string tag, int musicId))
    COMMAND(ReportMusicTagAsync, void(MusicTagReportRequest request))

    METHOD(SearchTagAsync, std::vector<std::string>(std::string keyword))
    // These two return songs.
    METHOD(SearchMusicAsync, std::vector<int>(std::string keyword))
    METHOD(SearchMusicByTagAsync, std::vector<int>(std::string tag))
};

} // namespace Shared
