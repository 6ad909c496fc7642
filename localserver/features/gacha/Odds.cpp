/*
 * Turns the rarity rates of a gacha into a percentage for each card, picks a card by those
 * percentages and formats them for display. GetOdds sorts the cards into groups by the table id of
 * their rarity, ApplyRates scales the groups to 100 together, and GetFeaturedShare and Share split
 * each group among its cards. PickCard and DescribeOdds work on the finished list alone, so a draw
 * and the displayed odds agree when both get the same list.
 */
#include "localserver/features/gacha/Odds.h"

#include "engine/core/Format.h"
#include "localserver/game/Refusal.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/GachaDrawMaster.h"

#include <set>

namespace LocalServer {
namespace {

constexpr int HighestGroup = 4;

struct Group {
    double percent = 0;
    std::vector<int> featured, others;
};

// A set, so a card that stands in several tables counts once and the odds come out in a fixed
// order.
std::set<int> ListCards(const GachaMaster& gacha) {
    std::set<int> ids;
    if (gacha.IsRemasterGacha())
        for (const auto& row : RemasterGachaMemberMaster::GetList()) {
            if (row->GachaId == gacha.Id)
                ids.insert(row->CardId);
        }
    else
        for (const auto& row : GachaTableMaster::GetList())
            if (std::ranges::count(gacha.TableIds, row->TableId) > 0)
                ids.insert(row->CardId);
    return ids;
}

/// The share of the featured cards in their group, from 0 to 1.
double GetFeaturedShare(const GachaMaster& gacha, const Group& group, int pickUpPercent, int factor) {
    // With one side empty the other takes the whole group, whatever the factor; otherwise part of
    // the percentage would go to no card.
    if (group.featured.empty() || group.others.empty())
        return group.featured.empty() ? 0 : 1;
    double share = pickUpPercent / 100.0;
    if (const auto request = RemasterGachaPickupMaster::GetOrDefault(gacha.Id)) {
        // Each chosen card is weighed against all the others together.
        const double wanted = double(group.featured.size()) * request->SelectedCardsRate;
        const double rest = request->OtherCardsRate;
        // Two chosen cards at a rate of 30 against 40 for the others give 60 / 100 = 0.6.
        share = wanted + rest > 0 ? wanted / (wanted + rest) : 0;
    }
    return std::min(1.0, share * factor);
}

/// Scales all groups to 100 % together, after the highest one was multiplied.
void ApplyRates(std::map<int, Group>& groups, int factor) {
    // Groups without cards are absent here, so the rest fill their part: 3 and 17 become 15 and
    // 85.
    double sum = 0;
    for (const auto& [id, group] : groups)
        sum += group.percent;
    Require(sum > 0);
    for (auto& [id, group] : groups)
        group.percent *= 100 / sum;
    const auto highest = groups.find(HighestGroup);
    if (highest == groups.end() || groups.size() == 1)
        return;
    // With 3 and 97 and a factor of 2, the highest group rises to 6 and the other shrinks by 94 /
    // 97 to 94. A single group has returned above, since 100 - before would be 0.
    const double before = highest->second.percent, after = std::min(100.0, before * factor);
    for (auto& [id, group] : groups)
        group.percent *= id == HighestGroup ? after / before : (100 - after) / (100 - before);
}

void Share(Odds& odds, const std::vector<int>& cards, double percent) {
    for (int id : cards)
        odds.push_back({id, percent / double(cards.size())});
}

} // namespace

Odds GetOdds(const GachaMaster& gacha, const GachaTableRateMaster& rates, int pickUpPercent,
             const OddsChanges& changes) {
    std::map<int, double> percents;
    // The two lists are parallel, so the shorter one sets the end. Rarities with a rate of 0 stay
    // out, and their cards are skipped below.
    for (size_t i = 0; i < std::min(rates.RarityIds.size(), rates.Rates.size()); ++i)
        if (rates.Rates[i] > 0)
            percents[rates.RarityIds[i]] = rates.Rates[i];

    const auto& featured = gacha.IsRemasterGacha() ? changes.requested : gacha.PickUpCardIds;
    std::map<int, Group> groups;
    for (int id : ListCards(gacha)) {
        const int groupId = CardMaster::Get(id)->Rarity()->GachaTableId();
        if (!percents.contains(groupId))
            continue;
        Group& group = groups[groupId];
        // Set anew for each card, not added up: the rate belongs to the group as a whole.
        group.percent = percents[groupId];
        (std::ranges::count(featured, id) > 0 ? group.featured : group.others).push_back(id);
    }
    ApplyRates(groups, changes.rarityFactor);

    Odds odds;
    for (const auto& [id, group] : groups) {
        const double share = GetFeaturedShare(gacha, group, pickUpPercent, changes.pickUpFactor);
        Share(odds, group.featured, group.percent * share);
        Share(odds, group.others, group.percent * (1 - share));
    }
    return odds;
}

// Subtracts each chance from a roll between 0 and just under 100 until it falls below 0. With
// chances of 15 and 85, a roll of 20 leaves 5, then -80, so the second card is picked. The odds
// must not be empty.
int PickCard(Dice& dice, const Odds& odds) {
    constexpr int Steps = 1'000'000'000;
    double roll = 100.0 * dice.Between(0, Steps - 1) / Steps;
    for (const CardChance& chance : odds)
        if ((roll -= chance.percent) < 0)
            return chance.cardId;
    return odds.back().cardId; // the sum may be a rounding error short of 100
}

GachaRateTab DescribeOdds(std::string name, const Odds& odds) {
    const auto write = [](double percent) { return Format("{0:0.000}", percent); };
    std::map<int, std::pair<double, GachaSingleCardRatesSection>, std::greater<>> sections;
    for (const CardChance& chance : odds) {
        const auto rarity = CardMaster::Get(chance.cardId)->Rarity();
        auto& [sum, section] = sections[rarity->Value];
        sum += chance.percent;
        section.RarityName = rarity->RarityName;
        section.CardRates.push_back({.CardMasterId = chance.cardId, .RateNumber = write(chance.percent)});
    }
    GachaRateTab tab{.TabName = std::move(name)};
    for (auto& [value, entry] : sections) {
        // The name must be read before the next line moves the section away.
        tab.RarityRates.push_back({entry.second.RarityName, write(entry.first)});
        tab.LotteryCardSections.push_back(std::move(entry.second));
    }
    return tab;
}

} // namespace LocalServer
