/*
 * Decides which gachas a player may see during and after the tutorial, which cards a gacha can
 * yield and which of them to show, and fills placeholders in its texts. Much of this joins other
 * tables by the gacha's id or its lists of table ids. For tutorial gachas the id itself carries
 * data: its digits encode the tutorial version and the unit.
 */
#include "shared/masters/GachaMaster.h"

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "framework/assetmanagement/MasterTable.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/GachaDrawMaster.h"
#include "shared/masters/RewardMaster.h"
#include "shared/player/TutorialPhaseExtensions.h"

using namespace Shared;

MASTER(GachaMaster)
MASTER(GachaTableRateMaster)
MASTER(GachaTableMaster)
MASTER(GachaBonusMaster)
MASTER(GachaExplanationWordMaster)
MASTER(GachaNotesWordMaster)
MASTER(GachaSummaryWordMaster)

namespace Shared {

bool GachaMaster::IsValidAboutTutorial(TutorialPhase phase) const {
    const bool isTutorial = !IsMainTutorialEnded(phase);
    // Settles every case but a tutorial gacha during the tutorial: tutorial gachas are invalid
    // after it, and the others are invalid until it ends.
    if (Category != GachaCategory::Tutorial || !isTutorial)
        return (Category == GachaCategory::Tutorial) == isTutorial;
    // The hundreds digit tells the version: 1103 / 100 % 10 is 1, which is for version 2, while
    // 1003 gives 0.
    const bool isForVersion2 = Id / 100 % 10 == 1;
    return isForVersion2 == IsTutorialVersion2(phase);
}

bool GachaMaster::IsTutorialUnit(int unitId, TutorialPhase phase) const {
    // The last two digits are the unit, so 1103 belongs to unit 3. For other gachas the unit
    // doesn't matter, only whether the tutorial is over.
    return Category == GachaCategory::Tutorial ? unitId == Id % 100 : IsMainTutorialEnded(phase);
}

std::vector<RowOf<CardMaster>> GachaMaster::PickUpCards() const { return GetRows<CardMaster>(PickUpCardIds); }
std::vector<RowOf<CardMaster>> GachaMaster::HomeAnimationCards() const {
    return GetRows<CardMaster>(HomeAnimationCardIds);
}
std::vector<RowOf<CardMaster>> GachaMaster::SelectBonusCards() const { return GetRows<CardMaster>(SelectBonusCardIds); }
std::vector<RowOf<RewardMaster>> GachaMaster::SelectBonusRewards() const {
    return GetRows<RewardMaster>(SelectBonusRewardIds);
}

std::vector<RowOf<GachaDrawMaster>> GachaMaster::GetDraws() const {
    return GachaDrawMaster::Where([this](auto& draw) { return draw->GachaId == Id; }).ToList();
}

GachaBonusMaster::Row GachaMaster::GetBonus(bool isMain) const {
    // One shared, default-constructed row stands in for missing bonuses, so callers can read the
    // result without a null check.
    static const auto none = std::make_shared<const GachaBonusMaster>();
    return GachaBonusMaster::GetOrDefault({Id, isMain}, none);
}

bool GachaMaster::IsCardAvailable(const CardMaster& card) const {
    // The rates are listed by this table id, which is not the rarity's Value used for ranking
    // further below.
    const int rarity = card.Rarity()->GachaTableId();
    auto hasRate = [&](const GachaTableRateMaster::Row& rates) {
        for (size_t i = 0; i < std::min(rates->RarityIds.size(), rates->Rates.size()); ++i)
            if (rates->RarityIds[i] == rarity && rates->Rates[i] > 0)
                return true;
        return false;
    };
    // Needs both a positive rate for the rarity and an entry for the card in one of the tables.
    // The two are checked independently, so the rate isn't tied to the table that holds the card.
    return std::ranges::any_of(TableRates(), hasRate) && std::ranges::any_of(TableIds, [&](int table) {
               return GachaTableMaster::GetOrDefault({table, card.Id}) != nullptr;
           });
}

std::vector<RowOf<CardMaster>> GachaMaster::GetRandomMaxRarityOtherCards() const {
    std::vector<RowOf<CardMaster>> cards;
    int highest = 0;
    for (int table : TableIds)
        for (auto& row : GachaTableMaster::Where([=](auto& row) { return row->TableId == table; })) {
            auto card = CardMaster::Get(row->CardId);
            const int rarity = card->Rarity()->Value;
            // Featured cards are skipped before they can raise the highest rarity. If the only
            // cards of rarity 5 are featured, those of rarity 4 are still collected.
            if (rarity < highest || std::ranges::find(PickUpCardIds, card->Id) != PickUpCardIds.end())
                continue;
            // A higher rarity makes the cards gathered so far obsolete: rarities 3, 4, 3, 4 leave
            // just the two 4s.
            if (rarity > highest)
                cards.clear();
            highest = rarity;
            // The same card can be in several tables but should have only one chance of being
            // shown.
            if (std::ranges::find(cards, card) == cards.end())
                cards.push_back(card);
        }
    // Must come before the cut, or the same first cards would be kept each time.
    Random::Shared().Shuffle(cards);
    const int count = GetValue(CommonValueType::GachaTopRandomPickupMemberMaxCount);
    // A negative count would turn into a huge size, so it is raised to 0; the minimum keeps a
    // short list from being padded with null rows.
    cards.resize(std::min(cards.size(), size_t(std::max(count, 0))));
    return cards;
}

std::string GachaMaster::ConvertGachaWording(std::string text) const {
    std::vector<std::string> pickUps;
    for (auto& card : PickUpCards())
        pickUps.push_back(card->GetCardAndCharacterName());
    // Replacements run in this order on the text so far, so a placeholder inside an inserted value
    // is replaced too if its turn is still to come. Placeholders not listed here stay in the text.
    for (auto& [place, value] : std::initializer_list<std::pair<const char*, std::string>>{
             {"{GachaName}", Name},
             {"{GachaName2}", Name},
             {"{GachaType}", ToText(Type)},
             {"{SubBonusValue}", std::to_string(SubBonus()->MaxValue)},
             {"{SelectBonusNumber}", std::to_string(SelectBonusNumber)},
             {"{PickUpCards}", Join(pickUps, ToText(DefinedGameTextType::CommaSymbol))}})
        text = Replace(text, place, value);
    return text;
}

std::string GachaMaster::GetFesRouletteBannerPath() const {
    return Format("ondemand/gacha/fesGachaRoulette/banner/banner_{0}.png", Id);
}

} // namespace Shared
