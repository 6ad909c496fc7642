/*
 * Spends a player's items to raise a card's level, skill level or limit break count, and takes
 * back replaced skills. UpgradeCard and UpgradeSkill share Train, while LimitBreak counts its
 * steps itself. All three take the payment first, then let the card grow through GrowCardSilently,
 * then report to the missions, and answer with the card and the remaining stocks. The order
 * matters, as the reports and answers read the card after its growth.
 */
#include "localserver/features/cards/Growth.h"
#include "localserver/features/missions/PlayerAction.h"
#include "localserver/game/Feature.h"
#include "shared/masters/CardExpMaster.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/RarityMaster.h"
#include "shared/masters/StockMaster.h"
#include "shared/player/CardGrowth.h"
#include "shared/services/ICardService.h"

namespace LocalServer {
namespace {

using Stocks = OrderedMap<int, int>;

/// Takes items from the player and returns the sum of their values according to `getValue`. Refuses worthless items.
template <class F> int64_t SpendItems(Player& player, const Stocks& items, F getValue) {
    int64_t total = 0;
    for (const auto& [id, count] : items) {
        const int value = getValue(*StockMaster::Get(id));
        Require(count > 0 && value > 0);
        player.Spend(id, count);
        // Multiplied in 64 bits, because the count comes from the request: 100,000 items worth
        // 50,000 each make 5,000,000,000, too much for a 32-bit int.
        total += int64_t(count) * value;
    }
    return total;
}

void Report(Player& player, const Card& card, MissionCondition condition) {
    player.Emit(PlayerAction{.condition = condition, .characterIds = {card.Master()->Character()->CharacterId()}});
}

UpgradeCardResponse Respond(Player& player, const Card& card, const Stocks& spent) {
    UpgradeCardResponse response{.Card = std::make_shared<Card>(card)};
    // The answer carries the player's new totals, not the amounts used. Only the ids of `spent`
    // matter here.
    for (const auto& [id, count] : spent)
        response.Stocks[id] = player.data.Stocks()[id];
    return response;
}

/// Turns items of a category into experience for one of the card's levels, up to `most`.
template <class F>
void Train(Player& player, Card& card, Level Card::* level, const Stocks& items, StockCategory category,
           int buffMultiplier, int most, F levelToExp) {
    // A level that has already reached `most` takes no more items, which also keeps the amount
    // added below above zero.
    Require(!items.empty() && (card.*level).Exp < most);
    const int64_t gain = SpendItems(player, items, [&](const StockMaster& item) {
        // An item of another category counts as 0, which makes SpendItems refuse it.
        return item.Category == category ? GetUpgradeEffect(item, *card.Master(), buffMultiplier) : 0;
    });
    GrowCardSilently(player, card, [&](Card& growing) {
        // The gain is cut at the limit: with `most` at 1000, 900 earned and items worth 300, the
        // card gets 100. The items are spent in full and the surplus is not kept.
        AddExperience(growing.*level, std::min(gain, int64_t(most) - (growing.*level).Exp), levelToExp);
    });
}

UpgradeCardResponse UpgradeCard(Player& player, int cardId, const Stocks& items) {
    Card& card = player.GetCard(cardId);
    // The cap is the total experience of the highest level that the card can reach at present, so
    // it rises with the card's own limit.
    Train(player, card, &Card::Level, items, StockCategory::Exp, StockMaster::BuffExpMultiplier,
          CardExpMaster::Get(card.MaxLevel())->TotalExp, [&](int level) { return card.LevelToExp(level); });
    Report(player, card, MissionCondition::TrainCards);
    // Sent after Train, so that the amount is the level just reached.
    player.Emit(
        PlayerAction{.condition = MissionCondition::ReachCardLevel, .amount = card.Level.Value, .isRecord = true});
    return Respond(player, card, items);
}

UpgradeCardResponse UpgradeSkill(Player& player, int cardId, const Stocks& items) {
    Card& card = player.GetCard(cardId);
    const auto highest = card.Master()->MaxSkillExpMaster();
    Require(highest != nullptr);
    Train(player, card, &Card::SkillLevel, items, StockCategory::SkillExp, StockMaster::BuffSkillExpMultiplier,
          highest->TotalExp, [&](int level) { return card.SkillLevelToExp(level); });
    Report(player, card, MissionCondition::TrainSkills);
    return Respond(player, card, items);
}

UpgradeCardResponse LimitBreak(Player& player, int cardId, const Stocks& crystalAmounts) {
    Card& card = player.GetCard(cardId);
    const auto master = card.Master();
    Require(card.CanLimitBreak());
    const int64_t value = SpendItems(player, crystalAmounts, [&](const StockMaster& item) {
        return CanBreakLimitWith(item, *master) ? item.Exp : 0;
    });
    // The crystals' total value decides how many breaks happen at once. A value too small for even
    // one is refused with its own status code.
    const int steps = CountLimitBreaks(*master, card.LimitBreakCount, value);
    Require(steps > 0, ApiStatusCode::ValueNotEnough);

    Stocks spent = crystalAmounts;
    const int count = card.LimitBreakCount + steps;
    // From a count of 1 with 2 steps, `count` is 3 and the cost covers breaks 2 to 3. Adding to
    // `spent` brings these stocks into the answer beside the crystals.
    for (const auto& [id, amount] : GetLimitBreakCost(*master, card.LimitBreakCount + 1, count).OtherStocks) {
        player.Spend(id, amount);
        spent[id] += amount;
    }
    GrowCardSilently(player, card, [=](Card& growing) {
        // The count has to rise before experience is applied, because the limit it lifts is what
        // held the level back.
        growing.LimitBreakCount = count;
        AddCardExperience(growing, 0); // what it has earned at its highest level counts now
    });
    // Chosen after the growth, since CanLimitBreak must see the new count.
    card.IllustType = !card.CanLimitBreak() && master->Rarity()->HasPremiumIllust() ? CardIllustType::MaxLimitBreak
                                                                                    : CardIllustType::LimitBreak;
    Report(player, card, MissionCondition::BreakLimits);
    return Respond(player, card, spent);
}

/// Restores the skill of a card that an event has replaced.
std::shared_ptr<Card> InitOverWriteSkill(Player& player, int cardId) {
    Card& card = player.GetCard(cardId);
    bool isReplaced = false;
    // The exchange clears the skill id and tells whether there was one, while the rest of the
    // parameters stays. Both places are cleared in one call, and a card with no replaced skill in
    // either is refused.
    if (card.SugorokuUpdateParameter)
        isReplaced |= std::exchange(card.SugorokuUpdateParameter->SkillId, std::nullopt).has_value();
    if (card.OverwriteParameter)
        isReplaced |= std::exchange(card.OverwriteParameter->SkillId, std::nullopt).has_value();
    Require(isReplaced);
    return std::make_shared<Card>(card);
}

} // namespace

FEATURE(CardUpgrades) {
    feature.Answer(&ICardService::UpgradeCardAsync, UpgradeCard);
    feature.Answer(&ICardService::UpgradeSkillAsync, UpgradeSkill);
    feature.Answer(&ICardService::LimitBreakAsync, LimitBreak);
    feature.Answer(&ICardService::InitOverWriteSkillAsync, InitOverWriteSkill);
    feature.On<LoggedIn>([](Player& player, auto&) { // earlier versions left the level behind after a limit break
        for (auto& [id, card] : player.data.Cards())
            AddCardExperience(*card, 0);
    });
}

} // namespace LocalServer
