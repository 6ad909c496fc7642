#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/masters/QuestBlockMaster.h"
#include "shared/player/Enums.h"

namespace Shared {

struct CardMaster;

/// A live in the middle of a story.
struct ADVLiveMaster : MasterBase<int, ADVLiveMaster> {
    int Id = 0;
    int MusicId = 0;
    ChartSectionType ChartSection = ChartSectionType::Full;
    int DeckId = 0;
    int ClubDeckId = 0;
    int ClubFormationId = 0;
    int OptionPresetId = 0;
    bool IsAuto = false;
    bool IsMVOn = false;
    int AutoMiss = 0;
    QuestConditionType ConditionType{};
    int ConditionValue = 0;
    int DeckPower = 0;

    RowOf<OptionPresetMaster> Option() const;
    std::vector<std::shared_ptr<Card>> GetCards() const;
    std::shared_ptr<Club> GetClub() const;
    bool IsSuccess(const ScoreData& score) const { return Shared::IsSuccess(ConditionType, ConditionValue, score); }

    // The column order is fixed by the table files.
    FIELDS(Id, MusicId, ChartSection, DeckId, ClubDeckId, ClubFormationId, OptionPresetId, IsAuto, IsMVOn, AutoMiss,
           ConditionType, ConditionValue, DeckPower)
};

/// A card in the deck of a live in a story. Keyed by deck and position.
struct ADVLiveDeckMaster : MasterBase<std::tuple<int, int>, ADVLiveDeckMaster> {
    int Id = 0;
    std::string Name;
    int Order = 0;
    int CardId = 0;
    CardIllustType IllustType = CardIllustType::Normal;

    RowOf<CardMaster> Card() const;

    // The column order is fixed by the table files.
    FIELDS(Id, Name, Order, CardId, IllustType)
};

} // namespace Shared
