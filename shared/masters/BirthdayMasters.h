#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct CardMaster;
struct CharacterMaster;
struct ExchangeMaster;
struct GachaMaster;
struct QuestMapMaster;

ENUM(BirthdayPageCommand, None, Not_BirthdayNavigation)

/// The page for a character's birthday.
struct BirthdayPageMaster : MasterBase<int, BirthdayPageMaster> {
    int Id = 0;
    int NVCardId = 0; ///< the navigation card that players can try on that day
    std::vector<int> BirthdayDatePositions;
    int QuestMapId = 0;
    int GachaId = 0;
    int ExchangeShopId = 0;
    std::string TopPath; ///< the assets of its screen
    std::string BGMPath;
    Shared::BirthdayPageCommand BirthdayPageCommand = BirthdayPageCommand::None;
    DateTime StartDate;
    DateTime EndDate;
    DateTime NVTrialStartDate;
    DateTime NVTrialEndDate;

    // Each is null if the page has none.
    RowOf<CardMaster> NVCard() const;
    RowOf<QuestMapMaster> Tours() const;
    RowOf<GachaMaster> Gacha() const;
    RowOf<ExchangeMaster> ExchangeShop() const;

    bool IsValidNVTrialTerm(DateTime now) const { return NVTrialStartDate <= now && now <= NVTrialEndDate; }
    bool IsHideNavigationToggle() const { return BirthdayPageCommand == BirthdayPageCommand::Not_BirthdayNavigation; }
    std::string BirthdayPageBackgroundUrl() const {
        return Format("ondemand/birthday_navigation/birthdaypage/birthdaypage_{0:00000}.png", Id);
    }
    static std::string GetLogoTexturePath(int id) {
        return Format("ondemand/birthday_navigation/logo/birthday_logo_{0:00000}.png", id);
    }

    FIELDS(Id, NVCardId, BirthdayDatePositions, QuestMapId, GachaId, ExchangeShopId, TopPath, BGMPath,
           BirthdayPageCommand, StartDate, EndDate, NVTrialStartDate, NVTrialEndDate)
};

/// The hall in which players congratulate a character. Keyed by character.
struct MapBirthdayHallMaster : MasterBase<int, MapBirthdayHallMaster> {
    int CharacterId = 0;
    int TowerId = 0;
    DateTime StartDate;
    DateTime EndDate;

    /// Null if the character was removed.
    RowOf<CharacterMaster> Character() const;
    std::string GetBackgroundAssetFilePath() const { return Format("BirthdayHall_{0}", CharacterId); }
    static std::string GetPrivateBirthdayFlowerShareImagePath(std::string_view fileName) {
        return Format("ondemand/birthdayhall/private_flower_share/{0}.png", fileName);
    }
    static std::string GetTowerBoardImagePath(int characterId) {
        return Format("ondemand/birthdayhall/tower_board/tower_board_{0:D3}.png", characterId);
    }

    FIELDS(CharacterId, TowerId, StartDate, EndDate)
};

/// A flower stand that players give.
struct MapBirthdayFlowerMaster : MasterBase<int, MapBirthdayFlowerMaster> {
    int Id = 0;
    int CharacterId = 0;
    std::string Name;
    std::string Description;
    std::string BirthdayCardImageFileName;
    int RequiredCardId = 0; ///< the card required to get it, or 0
    int BonusRewardId = 0;

    RowOf<CharacterMaster> Character() const;
    const std::string& GetName() const { return Name; }
    const std::string& GetDescription() const { return Description; }
    std::string GetTexturePath() const { return Format("ondemand/birthday_flower_icon/birthday_flower_{0}.png", Id); }

    FIELDS(Id, CharacterId, Name, Description, BirthdayCardImageFileName, RequiredCardId, BonusRewardId)
};

} // namespace Shared
