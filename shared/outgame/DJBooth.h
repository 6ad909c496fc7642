#pragma once
#include "shared/live/ClearInfo.h"
#include "shared/outgame/Enums.h"

// The club that others visit: its set lists, its guest book, its likes.

namespace Shared {

struct MusicMaster;

struct DJBoothMedley {
    std::string Title;
    std::vector<int> MusicIds = {0, 0, 0, 0}; ///< 0 in an empty slot
    bool IsActive = false;                    ///< others see it
    int SetlistId = 0;

    /// The songs by slot; null where there is no such song.
    std::vector<std::shared_ptr<const MusicMaster>> GetMusics() const;
    /// Whether every slot holds a song that can be played at that time.
    bool IsValidMedley(DateTime now) const;

    FIELDS(Title, MusicIds, IsActive, SetlistId)
};

/// A visitor's play of a set list, with what the visitor left in the guest book.
struct DJBoothScoreLog {
    int64_t Id = 0;
    std::string SetlistTitle;
    std::shared_ptr<UserProfile> Profile;
    std::vector<int> ChartIds;
    std::shared_ptr<Shared::ClearInfo> ClearInfo;
    int StampId = 0;
    DateTime CreatedAt;
    std::string Comment;
    bool IsReportable = false;

    FIELDS(Id, SetlistTitle, Profile, ChartIds, ClearInfo, StampId, CreatedAt, Comment, IsReportable)
};

struct ScoreLogResponse {
    std::vector<DJBoothScoreLog> Logs;
    DateTime NewBorder; ///< newer entries are marked as new

    FIELDS(Logs, NewBorder)
};

struct DJBoothGuestBookCommentReportRequest {
    int64_t CommentId = 0;
    DJBoothCommentReportCategory ReportCategory{};
    std::string Comment;

    FIELDS(CommentId, ReportCategory, Comment)
};

struct MusicTagReportRequest {
    std::string MusicTag;
    int MusicId = 0;
    MusicTagReportCategory Category{};
    std::string Comment;

    FIELDS(MusicTag, MusicId, Category, Comment)
};

struct Like {
    std::shared_ptr<UserProfile> TargetUser;
    bool Received = false; ///< it came from the other player
    DateTime CreatedDateTime;
    bool Mutual = false;

    FIELDS(TargetUser, Received, CreatedDateTime, Mutual)
};

struct LikeResponse {
    std::vector<Like> Likes;
    int LikeReceivedCount = 0;
    int TodayLikedCount = 0;

    FIELDS(Likes, LikeReceivedCount, TodayLikedCount)
};

} // namespace Shared
