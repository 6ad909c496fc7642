#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

struct CardMaster;
struct GachaDrawMaster;
struct RewardMaster;

ENUM(GachaType, Normal, StepUp, Audition, Guaranteed, FesRoulette, PickUpSelect, Rerollable)
ENUM(GachaCategory, Normal = 1, Tutorial, Event, Birthday, StartDash, Revival, Special)

/// How likely each group of rarities is in a step of a gacha.
struct GachaTableRateMaster : MasterBase<int, GachaTableRateMaster> {
    int Id = 0;
    std::string TabName;
    std::vector<int> RarityIds; ///< see `RarityMaster::GachaTableId`
    std::vector<int> Rates;     ///< the same in thousandths of a percent

    FIELDS(Id, TabName, RarityIds, Rates)
};

/// The cards of a draw table.
struct GachaTableMaster : MasterBase<std::tuple<int, int>, GachaTableMaster> {
    int TableId = 0;
    int CardId = 0;

    FIELDS(TableId, CardId)
};

/// The bonus after a number of draws. Keyed by gacha, and whether it is the main one.
struct GachaBonusMaster : MasterBase<std::tuple<int, bool>, GachaBonusMaster> {
    int GachaId = 0;
    bool IsMain = false;
    int MaxValue = 0; ///< 0 for no bonus
    std::string Text;

    FIELDS(GachaId, IsMain, MaxValue, Text)
};

// Texts about gachas that several of them share.

struct GachaExplanationWordMaster : MasterBase<int, GachaExplanationWordMaster> {
    int Id = 0;
    std::string Text;

    FIELDS(Id, Text)
};
struct GachaNotesWordMaster : MasterBase<int, GachaNotesWordMaster> {
    int Id = 0;
    std::string Text;

    FIELDS(Id, Text)
};
struct GachaSummaryWordMaster : MasterBase<int, GachaSummaryWordMaster> {
    int Id = 0;
    std::string Text;

    FIELDS(Id, Text)
};

struct GachaMaster : MasterBase<int, GachaMaster> {
    int Id = 0;
    std::string Name;
    GachaType Type = GachaType::Normal;
    GachaCategory Category = GachaCategory::Normal;
    DateTime StartDate;
    DateTime EndDate;
    DateTime DisplayEndDate;
    int AscendingSortId = 0;
    int StepLoopCount = 0;
    bool HasSpecificBg = false;
    bool ShowHomeAnimation = false;
    bool ShortenedAnimation = false;
    std::vector<int> PickUpCardIds;
    std::vector<int> HomeAnimationCardIds;
    std::vector<int> TableIds; ///< the draw tables with its cards
    std::vector<int> TableRateIds;
    int SummaryId = 0;
    int DetailId = 0;
    int NoteId = 0;
    // After how many draws the player may choose a bonus, and how many.
    int SelectBonusMaxValue = 0;
    int SelectBonusNumber = 0;
    std::vector<int> SelectBonusCardIds;
    std::vector<int> SelectBonusRewardIds;
    int RandomBonusMaxValue = 0;
    int RandomBonusStockId = 0;

    static constexpr std::array IndentSize{35, 45, 55, 60, 65, 70};

    bool IsAuditionGacha() const { return Type == GachaType::Audition; }
    bool IsRemasterGacha() const { return Type == GachaType::PickUpSelect; }
    bool IsRerollableGacha() const { return Type == GachaType::Rerollable; }
    /// Whether players see the results before accepting them.
    bool IsNotInstantDecideGacha() const { return IsAuditionGacha() || IsRerollableGacha(); }
    /// Whether it is for this phase of the tutorial, or for the time after it.
    bool IsValidAboutTutorial(TutorialPhase phase) const;
    /// Whether the tutorial offers it to fans of that unit.
    bool IsTutorialUnit(int unitId, TutorialPhase phase) const;

    std::vector<RowOf<CardMaster>> PickUpCards() const;
    std::vector<RowOf<CardMaster>> HomeAnimationCards() const;
    std::vector<RowOf<CardMaster>> SelectBonusCards() const;
    std::vector<RowOf<RewardMaster>> SelectBonusRewards() const;
    std::vector<GachaTableRateMaster::Row> TableRates() const { return GetRows<GachaTableRateMaster>(TableRateIds); }
    std::vector<RowOf<GachaDrawMaster>> GetDraws() const;
    // An empty row if there is none.
    GachaBonusMaster::Row MainBonus() const { return GetBonus(true); }
    GachaBonusMaster::Row SubBonus() const { return GetBonus(false); }
    // Null if there is no text.
    GachaSummaryWordMaster::Row Summary() const { return GachaSummaryWordMaster::GetOrDefault(SummaryId); }
    GachaExplanationWordMaster::Row Detail() const { return GachaExplanationWordMaster::GetOrDefault(DetailId); }
    GachaNotesWordMaster::Row Note() const { return GachaNotesWordMaster::GetOrDefault(NoteId); }

    /// Whether a card can be drawn.
    bool IsCardAvailable(const CardMaster& card) const;
    /// Some of the rarest cards that are not featured, in random order.
    std::vector<RowOf<CardMaster>> GetRandomMaxRarityOtherCards() const;
    /// Fills the placeholders of a gacha text, such as "{GachaName}".
    std::string ConvertGachaWording(std::string text) const;

    static std::string GachaBannerUrl(int id) { return Format("ondemand/gacha/top/banner/{0:00000}.png", id); }
    std::string GetFesRouletteBannerPath() const;
    std::string GetCampaignImagePath() const { return Format("ondemand/gacha/campaign/campaign_{0}.jpg", Id); }

    FIELDS(Id, Name, Type, Category, StartDate, EndDate, DisplayEndDate, AscendingSortId, StepLoopCount, HasSpecificBg,
           ShowHomeAnimation, ShortenedAnimation, PickUpCardIds, HomeAnimationCardIds, TableIds, TableRateIds,
           SummaryId, DetailId, NoteId, SelectBonusMaxValue, SelectBonusNumber, SelectBonusCardIds,
           SelectBonusRewardIds, RandomBonusMaxValue, RandomBonusStockId)

  private:
    GachaBonusMaster::Row GetBonus(bool isMain) const;
};

} // namespace Shared
