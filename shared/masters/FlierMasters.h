/*
 * Describes the fliers, their backgrounds and the votes between them, together with the date rules
 * that decide what is visible. A flier's category separates board fliers from vote fliers, and a
 * vote refers to its candidates by id. Image paths are derived from ids, so a row and its file
 * must agree on the number.
 */
#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct UserProfile;

// The unnumbered members run from 0 for Other to 6 for Gacha. Inserting one among them shifts
// those that follow, but not 50 and 99.
ENUM(FlierCategoryType, Other, GameEvents, Collaboration, Campaign, Music, RealEvents, Gacha, VoteCampaign = 50,
     Test = 99)
ENUM(FlierBackgroundCategoryType, BulletinBoard, VotingStation = 10, Test = 99)
ENUM(FlierVoteDisplayType, None, FromStart, FromEnd)

/// An image on the bulletin board that players can share.
struct FlierMaster : MasterBase<int, FlierMaster> {
    // Upper limit for PresentedFliers; fewer are returned when fewer are valid.
    static constexpr int MaxPresentedFlierCount = 3;

    int Id = 0;
    FlierCategoryType Category = FlierCategoryType::Other;
    std::string ShareText; ///< with placeholders for the player's name and id
    bool NeedRotate = false;
    DateTime StartDate;
    DateTime EndDate;
    DateTime ArchiveEndDate;

    bool IsFlierForVote() const { return Category == FlierCategoryType::VoteCampaign; }
    // The archive term begins with StartDate, not EndDate, so a flier can be in the archive while
    // it is still on the board.
    bool IsInArchiveTerm(DateTime now) const { return StartDate <= now && now <= ArchiveEndDate; }
    std::string FormattedShareText(const UserProfile& player) const;
    /// The fliers on the board, newest first.
    static std::vector<Row> PresentedFliers(DateTime now);
    // The id is padded to five digits: 12 gives flier_00012.png.
    std::string FlierImagePath() const { return Format("ondemand/flier/flier/flier_{0:00000}.png", Id); }

    FIELDS(Id, Category, ShareText, NeedRotate, StartDate, EndDate, ArchiveEndDate)
};

struct FlierBackgroundMaster : MasterBase<int, FlierBackgroundMaster> {
    static constexpr const char* DefaultBackgroundImagePath = "ondemand/flier/background/background_000.jpg";
    // A complete path of its own; the method below doesn't produce it for id 0, because it doesn't
    // pad the id.
    static constexpr const char* DefaultFlierVoteBackgroundImagePath =
        "ondemand/flier/fliervotebackground/fliervotebackground_000.jpg";

    int Id = 0;
    FlierBackgroundCategoryType Category = FlierBackgroundCategoryType::BulletinBoard;
    DateTime StartDate;
    DateTime EndDate;

    std::string BackgroundImagePath() const { return Format("ondemand/flier/background/background_{0:000}.png", Id); }
    std::string FlierVoteBackgroundImagePath() const {
        return Format("ondemand/flier/fliervotebackground/fliervotebackground_{0}.jpg", Id);
    }

    FIELDS(Id, Category, StartDate, EndDate)
};

/// Players vote for one of several fliers by sharing it.
struct FlierVoteMaster : MasterBase<int, FlierVoteMaster> {
    int Id = 0;
    std::vector<int> FlierIds;
    FlierVoteDisplayType DisplayType = FlierVoteDisplayType::None; ///< from when on the votes are seen
    bool IsDisplayRank = false;
    std::string FlierVoteTitleText;
    std::string FlierVoteExplanationText;
    std::string FlierVoteNotesText;
    std::string FlierVoteResultTitleText;
    std::string FlierVoteResultExplanationText;
    std::string FlierVoteResultNotesText;
    DateTime StartDate;
    DateTime EndDate;
    DateTime ResultEndDate;

    std::vector<FlierMaster::Row> Fliers() const;
    bool IsDisplayVoteCount(DateTime now) const;
    // Covers the voting and the results after it, and excludes the instant of ResultEndDate.
    bool IsValidDisplayTerm(DateTime now) const { return StartDate <= now && now < ResultEndDate; }
    // Begins at the instant of EndDate itself, whereas a FromEnd vote count appears only after it.
    bool IsValidResultTerm(DateTime now) const { return EndDate <= now && now <= ResultEndDate; }

    FIELDS(Id, FlierIds, DisplayType, IsDisplayRank, FlierVoteTitleText, FlierVoteExplanationText, FlierVoteNotesText,
           FlierVoteResultTitleText, FlierVoteResultExplanationText, FlierVoteResultNotesText, StartDate, EndDate,
           ResultEndDate)
};

} // namespace Shared
