/*
 * Builds a deck by ranking the player's cards against the wishes and taking at most one card per
 * character. Recommend fills the main slots first, moves the strongest of those cards to the
 * front, then fills the support slots by passive skill from the characters that are left. The sort
 * keys come from GetOrderWeight, HighestMatch and the event bonus methods, which read the event
 * data gathered in the constructor. A set of taken characters links the two rounds.
 */
#include "client/scenes/cards/decks/DeckRecommender.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/player/Player.h"
#include "client/data/saves/EventSpecificSelectSaveData.h"
#include "engine/core/Rounding.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/EventRaveMasters.h"
#include "shared/masters/UnitMaster.h"

#include <numeric>

namespace Zav {
namespace {

using Zarodor::Extensions::GetOrDefault;

/// Ranks passive skills by their benefit in a support slot.
enum class SupportPassiveSkillSortPriority { None, Sympathy, SkillLonger, ScoreUp };

// The order of the enumerators is the ranking, as the result is compared as the first part of the
// support key. A sympathy skill counts only once the card has been stacked.
SupportPassiveSkillSortPriority GetSupportPriority(const Card& card) {
    using enum SupportPassiveSkillSortPriority;
    switch (card.Master()->PassiveSkillType()) {
    case PassiveSkillType::SupportableScoreUp:
        return ScoreUp;
    case PassiveSkillType::SupportableSkillLonger:
        return SkillLonger;
    case PassiveSkillType::Sympathy:
    case PassiveSkillType::SympathyPlus:
        return card.StackCount > 0 ? Sympathy : None;
    default:
        return None;
    }
}

/// A card with its sort key, which is computed only once.
template <class Key> struct Candidate {
    std::shared_ptr<Card> card;
    int characterId;
    Key key;
};

/// Returns the best card of each character. Cards with equal keys keep their order.
template <class Key>
std::vector<Candidate<Key>> ChooseBest(std::vector<Candidate<Key>> candidates, int count,
                                       std::set<int>& takenCharacterIds) {
    // Sorts from the highest key down; the sort is stable so that ties keep the order of the
    // input.
    std::ranges::stable_sort(candidates, std::greater(), &Candidate<Key>::key);
    std::vector<Candidate<Key>> chosen;
    for (auto& candidate : candidates) {
        if (std::ssize(chosen) >= count)
            break;
        // The insertion fails for a character that is already taken, also by an earlier call with
        // the same set. With keys 9 and 8 for one character, 7 for another and a count of 2, the
        // cards with 9 and 7 are chosen.
        if (takenCharacterIds.insert(candidate.characterId).second)
            chosen.push_back(std::move(candidate));
    }
    return chosen;
}

} // namespace

DeckRecommender::DeckRecommender()
    : _player(Player::Data()), _eventBonus(EventSpecificBonusMaster::GetCurrentBonusMaster(DateTimeHelper::Now())),
      _event(EventMaster::GetWithinAggregationOrDefault(DateTimeHelper::Now())) {
    if (_event)
        _recordingBonuses = _event->GetSpecialScoreBonusMasters();
    // Raid and rave events count even without a bonus row, since their bonuses come from the
    // selected boss or the recording bonus cards.
    _hasCurrentEvent = _eventBonus || (_event && (_event->Type == EventType::Raid || _event->Type == EventType::Rave));
}

std::vector<int> DeckRecommender::Recommend(const Wishes& wishes, int maxCards) const {
    const auto valueOf = [this](const Card& card, CardParameterType type) {
        return std::get<int>(card.GetParameter(type, *_player));
    };
    // Outside the event priority, the bonus serves only as the last tie-breaker, and only when the
    // total is requested. In other cases that key is 0 for all cards.
    const bool countsEventLast = _hasCurrentEvent && wishes.Priority != SortOrder::EventBonus &&
                                 wishes.Parameter == CardParameterType::TotalValue;

    std::vector<Candidate<std::array<int64_t, 4>>> all;
    for (auto& [id, card] : _player->Cards()) {
        const int64_t weight = GetOrderWeight(*card, wishes), match = HighestMatch(*card, wishes),
                      total = valueOf(*card, CardParameterType::TotalValue),
                      event = countsEventLast ? GetParameterWithEventBonus(*card, CardParameterType::TotalValue) : 0;
        // Arrays compare from left to right, so a later entry matters only when all earlier ones
        // are equal. With the parameter priority, the parameter match and the total move ahead of
        // the unit and attribute weight.
        all.push_back({card, card->Master()->Character()->CharacterId(),
                       wishes.Priority == SortOrder::Parameter ? std::array{match, total, weight, event}
                                                               : std::array{weight, match, total, event}});
    }
    std::set<int> characterIds;
    auto main = ChooseBest(std::move(all), Deck::MainCardInDeckCount, characterIds);
    // Picks the leading card by rarity, then skill level, total, card level and finally the lowest
    // id, which is why the id is negated.
    const auto first = std::ranges::max_element(main, std::less(), [&](auto& candidate) {
        const Card& card = *candidate.card;
        return std::tuple(card.Master()->Rarity()->Value, card.SkillLevel.Value,
                          valueOf(card, CardParameterType::TotalValue), card.Level.Value, -card.Id);
    });
    if (first != main.end())
        std::rotate(main.begin(), first, first + 1);

    std::vector<Candidate<std::tuple<SupportPassiveSkillSortPriority, int, int>>> others;
    for (auto& [id, card] : _player->Cards())
        if (const int characterId = card->Master()->Character()->CharacterId(); !characterIds.contains(characterId))
            others.push_back(
                {card, characterId, {GetSupportPriority(*card), card->StackCount, valueOf(*card, wishes.Parameter)}});
    // With a limit of four or less, the count is zero or negative and no support card is chosen.
    const auto support = ChooseBest(std::move(others), maxCards - Deck::MainCardInDeckCount, characterIds);

    std::vector<int> ids;
    for (auto& candidate : main)
        ids.push_back(candidate.card->Id);
    for (auto& candidate : support)
        ids.push_back(candidate.card->Id);
    return ids;
}

int DeckRecommender::GetBonus(const Card& card) const {
    const auto master = card.Master();
    // Rave and raid events use their own bonus and ignore the general bonus row. Otherwise the two
    // percentages of that row add up, for example 20 and 10 to 30.
    if (IsRave())
        return GetSpecificBonusForRave(*master);
    if (_event && _event->Type == EventType::Raid)
        return GetSpecificBonusForRaidBoss(*master);
    if (!_eventBonus)
        return 0;
    return _eventBonus->GetPointBonusPercent(*master, card.StackCount) +
           _eventBonus->GetEventPointParameterBonusPercent(
               card, _player->GetParameterRawLevels(master->Character()->CharacterId()));
}

int DeckRecommender::GetSpecificBonusForRaidBoss(const CardMaster& master) const {
    const auto boss = GetSelectedRaidBoss(_event ? _event->Id : 0);
    if (!boss)
        return 0;
    // A card the player does not own is rated as unstacked. The boss's percentages are summed, so
    // 10, 0 and 20 give 30; without a selected boss the bonus is 0.
    const auto owned = GetOrDefault(_player->Cards(), master.Id);
    const auto percents = boss->GetParameterBonusPercents(master, owned ? owned->StackCount : 0);
    return std::accumulate(percents.begin(), percents.end(), 0);
}

int DeckRecommender::GetSpecificBonusForRave(const CardMaster& master) const {
    const auto row = std::ranges::find(_recordingBonuses, master.Id, &EventRaveRecordingBonusCardMaster::CardId);
    // A card that is not listed, or whose row has no bonus master, yields 0.
    const auto bonus = row == _recordingBonuses.end() ? nullptr : (*row)->BonusMaster();
    return bonus ? bonus->EffectValue : 0;
}

int DeckRecommender::GetParameterWithEventBonus(const Card& card, CardParameterType type) const {
    const int bonus = GetBonus(card);
    // Yields only the share added by the bonus, not the raised parameter: 50 percent of 3000 gives
    // 1500. The fraction is cut off.
    return bonus ? Truncate(float(bonus) / 100 * float(std::get<int>(card.GetParameter(type, *_player)))) : 0;
}

int64_t DeckRecommender::GetOrderWeight(const Card& card, const Wishes& wishes) const {
    const auto master = card.Master();
    // A match on the prioritized criterion counts 2 and on the other 1, so with the unit priority
    // a unit match alone (2) beats an attribute match alone (1), and both give 3. With the event
    // priority the matches add at most 2 to the bonus share, such as 1500 to 1502.
    const auto weigh = [&](bool isMatch, SortOrder order) { return isMatch ? wishes.Priority == order ? 2 : 1 : 0; };
    const int event = wishes.Priority == SortOrder::EventBonus ? GetParameterWithEventBonus(card, wishes.Parameter) : 0;
    return int64_t(event) + weigh(master->Character()->LatestUnit()->Id == wishes.UnitId, SortOrder::Unit) +
           weigh(master->AttributeId == wishes.AttributeId, SortOrder::Attribute);
}

int DeckRecommender::HighestMatch(const Card& card, const Wishes& wishes) const {
    // Returning 0 for every card makes this key neutral when the total is requested, so the next
    // key decides.
    if (wishes.Parameter == CardParameterType::TotalValue)
        return 0;
    const auto [type, value] = card.GetHighestParameter(*_player);
    return type == wishes.Parameter ? value : 0;
}

} // namespace Zav
