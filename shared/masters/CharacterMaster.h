#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct UnitMaster;

struct CharacterMaster : MasterBase<int, CharacterMaster> {
    int Id = 0;
    std::vector<int> IdHistories; ///< every id that the character has had, the base id first
    int UnitId = 0;
    std::string FullName;
    std::string FirstName;
    std::string FullNameEnglish;
    std::string FirstNameEnglish;
    std::string ColorCode;
    int Birthday = 0; ///< month × 100 + day
    int InitOrder = 0;

    /// The base id: it stays the same when the character joins another unit.
    int CharacterId() const { return IdHistories.empty() ? Id : IdHistories.front(); }
    /// The currently valid row.
    Row LatestCharacter() const { return Get(CharacterId()); }
    /// Whether the character has, or has had, one of these ids.
    bool IsAnyOf(std::span<const int> ids) const;

    /// Whether the character has a currently valid card.
    bool HasCard(DateTime now) const;
    RowOf<UnitMaster> Unit() const;
    /// The unit that the character belongs to now.
    RowOf<UnitMaster> LatestUnit() const;

    bool HasValidBirthday() const { return Birthday > 0; }
    int BirthdayMonth() const { return HasValidBirthday() ? Birthday / 100 : 0; }
    int BirthdayDay() const { return HasValidBirthday() ? Birthday % 100 : 0; }

    // The people of the café. Null if the table lacks them.
    static Row CafeStaff() { return GetOrDefault(811); }
    static Row CafeMaster() { return GetOrDefault(911); }

    std::string VoiceFilePath() const;
    std::string LiveVoiceFilePath() const;
    std::string NavigationCardVoiceFilePath() const;
    std::string ProfileImagePath() const;
    std::string StandUpIllustPath() const;
    std::string CharacterInfoButtonImagePath() const;
    std::string GetCharacterRankHeaderPath() const;

    FIELDS(Id, IdHistories, UnitId, FullName, FirstName, FullNameEnglish, FirstNameEnglish, ColorCode, Birthday,
           InitOrder)
};

} // namespace Shared
