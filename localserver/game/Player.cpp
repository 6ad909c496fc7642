/*
 * Carries out what a call does to a player's account: spending and restoring stocks and stamina,
 * granting rewards and entering a new content cycle. Changes happen in the loaded record and
 * states, and reach the store only with `Save`. Rewards go through `Give` to `GiveOne`, which
 * books each one twice: in the inventory and in the `changes` that are returned. Listeners run at
 * once through `Emit`, so they see the account in the middle of the call. A refusal can come after
 * part of the work is done, so a refused player must not be saved.
 */
#include "localserver/game/Player.h"

#include "engine/core/Text.h"
#include "framework/extensions/CollectionExtensions.h"
#include "localserver/game/Economy.h"
#include "localserver/game/Events.h"
#include "localserver/game/Feature.h"
#include "shared/GameDay.h"
#include "shared/masters/NextConsumeStockMaster.h"
#include "shared/masters/RewardMaster.h"
#include "shared/masters/StockMaster.h"

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

/// The states that listen to `CycleBegan`, as they were before the last one.
struct FormerCycle {
    static constexpr std::string_view Key = "FormerCycle";

    DateTime start;
    DateTime lastDay; ///< the player's last game day in it
    DateTime leftOn;  ///< the game day on which the next one began for the player
    std::map<std::string, std::string> states;

    FIELDS(start, lastDay, leftOn, states)
};

/// The set that holds rewards of a category that can be owned only once.
std::set<int> Inventory::* FindPossessions(RewardCategory category) {
    switch (category) {
    case RewardCategory::Music:
        return &Inventory::Musics;
    case RewardCategory::Stamp:
        return &Inventory::Stamps;
    case RewardCategory::Honor:
        return &Inventory::Honors;
    case RewardCategory::Movie:
        return &Inventory::Movies;
    case RewardCategory::LiveSEPack:
        return &Inventory::LiveSEPacks;
    case RewardCategory::Cloth:
        return &Inventory::Clothes;
    case RewardCategory::BirthdayFlower:
        return &Inventory::BirthdayFlowers;
    case RewardCategory::Bgm:
        return &Inventory::JukeboxMusics;
    case RewardCategory::AudioDrama:
        return &Inventory::AudioDramas;
    default:
        throw Error("this server cannot give a reward of the category " + ToText(category));
    }
}

// Refuses a missing id and an empty entry alike. The result refers to the player's own object, so
// changes to it count.
template <class Map> auto& Find(const Map& map, int id) {
    auto found = map.find(id);
    Require(found != map.end() && found->second);
    return *found->second;
}

} // namespace

std::vector<Reward> ToRewards(const std::vector<int>& rewardIds) {
    std::vector<Reward> rewards;
    for (int id : rewardIds)
        rewards.push_back(ToReward(*RewardMaster::Get(id)));
    return rewards;
}

void AddChanges(Inventory& changes, const Inventory& further) {
    changes.Merge(further);
    std::ranges::copy(further.ConvertedRewards, std::back_inserter(changes.ConvertedRewards));
}

// The clock is read once, so everything in a call happens at the same instant.
Player::Player(int64_t id, PlayerRecord record, World& world)
    : PlayerRecord(std::move(record)), id(id), world(world), now(world.clock.Now()), _states(world.players, id),
      _sharedStates(world.players, PlayerStore::Everybody) {}

void Player::Save() {
    world.players.Save(id, *this);
    _states.Save();
    _sharedStates.Save();
}

void Player::Emit(std::type_index type, const void* event) { world.registry.Emit(*this, type, event); }

void Player::CatchUp() {
    // The new cycle is noted before the event goes out, so listeners already find it in
    // `lastCycle`, and a second call does nothing.
    const DateTime previous = std::exchange(lastCycle, world.cycleStart);
    if (previous == world.cycleStart)
        return;
    Emit(CycleBegan{world.cycleStart, previous});
    // Taken before `Restore` can replace them, as the last line may keep them for a way back.
    auto states = _states.GetStored();
    auto& former = State<FormerCycle>();
    // Example: a player last seen on day 10 calls while the clock shows day 60, in the next cycle,
    // so `lastDay` is 10 and `leftOn` is 60. When the clock is back on day 11, the old cycle
    // returns and `lastDay` is 60, so the states of day 10 are restored. This needs `lastDay` to
    // be still the day of the previous call.
    if (former.start == world.cycleStart && former.leftOn == lastDay) { // the clock was wrong on that day
        _states.Restore(former.states);
        if (Today() >= former.lastDay) { // it was ahead, so the round of that day is still to come
            former = {};
            return;
        }
    }
    former = {previous, lastDay, Today(), std::move(states)};
}

DateTime Player::Today() const { return GameDayOf(now); }

Deck& Player::GetDeck(int deckId) { return Find(data.UserDecks, deckId); }
Card& Player::GetCard(int cardId) { return Find(data.Cards(), cardId); }

StringInputResponse Player::Write(std::string& into, std::string_view text, CommonValueType maxLength) {
    auto length = CommonValueMaster::GetOrDefault(maxLength);
    // A negative limit counts as 0, and without a limit the text is taken whole. Comparing sizes
    // then tells whether anything was cut.
    into = length ? CutToUnits(text, size_t(std::max(length->Value, 0))) : text;
    return {.Text = into, .IsExceededLength = into.size() < text.size()};
}

// ---- spending

void Player::Spend(int stockId, int amount) {
    Require(amount >= 0);
    auto take = [&](int takenId) {
        if (const int part = std::min(amount, GetOrDefault(data.Stocks(), takenId)); part > 0) {
            data.Stocks()[takenId] -= part;
            amount -= part;
            Emit(StockSpent{takenId, part});
        }
    };
    // The named stock is used up first, then its substitutes in the order of the table. With 30
    // held, a price of 50 takes 30 here and 20 from the next ones, with one event for each stock
    // touched.
    take(stockId);
    if (auto next = NextConsumeStockMaster::GetOrDefault(stockId))
        std::ranges::for_each(next->NextStockIds, take);
    // Stocks may already be reduced and events sent when this refuses.
    Require(amount == 0, ApiStatusCode::ValueNotEnough);
}

void Player::SetStamina(StaminaCategory category, int value) {
    // Must be read before the stamina is overwritten below.
    const bool recovers = GetStamina(category) < StaminaManager::MaxCount(category);
    const int64_t point = StaminaManager::GetRecoverySeconds(category) * TimeSpan::TicksPerSecond;
    Stamina& stamina = data.Staminas[category];
    const int64_t passed = (now - stamina.LastModifiedDateTime).Ticks();
    // Keeps the time already waited for the next point. At 300 seconds a point, 700 seconds after
    // the last change two points are in the value and 100 seconds are left over, so the new start
    // is 100 seconds ago. At full stamina nothing was being waited for, and the start is now.
    stamina = {recovers && point > 0 && passed > 0 ? now - TimeSpan(passed % point) : now, value};
}

void Player::SpendStamina(StaminaCategory category, int amount) {
    Require(amount >= 0);
    const int value = GetStamina(category);
    Require(amount <= value, ApiStatusCode::ValueNotEnough);
    // Spending nothing sends no event and leaves the recovery time alone.
    if (amount > 0) {
        SetStamina(category, value - amount);
        Emit(StaminaSpent{category, amount});
    }
}

bool Player::CanSpendVoltage(int amount) {
    const int value = GetStamina(StaminaCategory::Voltage);
    return amount <=
           (State<AutoRecovery>().isEnabled ? StaminaManager(data, now).GetAutoLoopRecoveryVoltage(value) : value);
}

void Player::SpendVoltage(int amount) {
    if (State<AutoRecovery>().isEnabled)
        for (int itemId : GetIntValues(CommonValueType::AutoLoopLiveRecoveryItemIds))
            while (GetStamina(StaminaCategory::Voltage) < amount && GetOrDefault(data.Stocks(), itemId) > 0) {
                // Items go one by one, in the order of the list, until the voltage is enough: with
                // 4 held, 10 needed and items of 3, two are used. Each round consumes an item, so
                // the loop ends even if nothing more can be restored. If the items run out,
                // `SpendStamina` refuses.
                Spend(itemId, 1);
                RestoreStamina(StaminaCategory::Voltage, StockMaster::Get(itemId)->RecoveryAmount);
            }
    SpendStamina(StaminaCategory::Voltage, amount);
}

void Player::ReturnVoltage(int amount) {
    // Not capped, unlike `RestoreStamina`, so a player gets back the full amount.
    SetStamina(StaminaCategory::Voltage, GetStamina(StaminaCategory::Voltage) + amount);
    Emit(StaminaSpent{StaminaCategory::Voltage, -amount});
}

void Player::RestoreStamina(StaminaCategory category, int64_t amount) {
    const int64_t value = GetStamina(category), most = StaminaManager::GetStaminaMaxAllowCount(category);
    // Fills up to the cap but never lowers a value above it: with a cap of 100, 95 plus 10 gives
    // 100, and 120 stays 120.
    SetStamina(category, int(std::max(value, std::min(value + amount, most))));
}

// ---- winning

Inventory Player::Give(const std::vector<Reward>& rewards, int times) {
    Require(times >= 0);
    Inventory changes;
    for (Reward reward : rewards) {
        // An amount below 1 counts as 1, so 0 given twice makes 2. Zero `times` gives nothing and
        // sends no event. The product is made in 64 bits and capped.
        reward.Num = int(std::min<int64_t>(int64_t(std::max(reward.Num, 1)) * times, INT_MAX));
        if (reward.Num > 0) {
            GiveOne(reward, changes);
            // Sent after the booking, so listeners find the inventory up to date.
            Emit(RewardGained{reward});
        }
    }
    return changes;
}

Inventory Player::GiveRewardRows(const std::vector<int>& rewardIds) { return Give(ToRewards(rewardIds)); }

bool Player::CanHold(const std::vector<Reward>& rewards) const {
    // Amounts of one stock are added up first. With 95 held and a limit of 99, two rewards of 3
    // fit singly but not together.
    std::map<int, int64_t> sums;
    for (const Reward& reward : rewards)
        if (reward.Category == RewardCategory::Stock)
            sums[reward.Id] += std::max(reward.Num, 1);
    return std::ranges::all_of(sums, [&](const auto& sum) {
        const auto stock = StockMaster::GetOrDefault(sum.first);
        return !stock || stock->MaxAmount <= 0 ||
               GetOrDefault(data.Inventory.Stocks, sum.first) + sum.second <= stock->MaxAmount;
    });
}

Inventory Player::GiveOrSend(const std::vector<Reward>& rewards, const std::string& message) {
    Inventory changes;
    // Each reward is tested after the previous one was given. In the same example the first 3 are
    // given and the second 3 are sent; a reward is never split.
    for (const Reward& reward : rewards)
        if (CanHold({reward}))
            AddChanges(changes, Give({reward}));
        else
            Emit(PresentSent{{reward}, message});
    return changes;
}

void Player::GiveOne(const Reward& reward, Inventory& changes) {
    Inventory& held = data.Inventory;
    auto add = [&](OrderedMap<int, int> Inventory::* amounts, int amount, int most = INT_MAX) {
        // `changes` receives the new total, not the difference. What exceeds `most` is dropped, so
        // use `GiveOrSend` where it must not be lost.
        const int64_t sum = int64_t((held.*amounts)[reward.Id]) + amount;
        (changes.*amounts)[reward.Id] = (held.*amounts)[reward.Id] = int(std::min<int64_t>(sum, most));
    };
    switch (reward.Category) {
    case RewardCategory::Stock: {
        auto stock = StockMaster::GetOrDefault(reward.Id);
        return add(&Inventory::Stocks, reward.Num, stock && stock->MaxAmount > 0 ? stock->MaxAmount : INT_MAX);
    }
    case RewardCategory::Card:
    case RewardCategory::DuplicateCard: {
        const bool isNew = reward.Category == RewardCategory::Card && !held.Cards.contains(reward.Id);
        if (isNew) {
            auto card = Card::CreateMinimumCard(reward.Id, CardIllustType::Normal);
            card->AcquisitionDate = now;
            changes.Cards[reward.Id] = held.Cards[reward.Id] = card;
        }
        // `isNew` counts as 1: three of a new card make one card and two copies, three of an owned
        // one make three copies.
        if (const int copies = reward.Num - isNew; copies > 0)
            add(&Inventory::DuplicateCards, copies);
        return Emit(CardGained{reward.Id, isNew});
    }
    case RewardCategory::ClubItem:
        if (held.ClubItems.contains(reward.Id))
            return Convert(reward, changes);
        // Both inventories share this object, so a later change in the same call shows in
        // `changes` too.
        changes.ClubItems[reward.Id] = held.ClubItems[reward.Id] =
            std::make_shared<ClubItem>(ClubItem{.Id = reward.Id, .Level = 1});
        return;
    case RewardCategory::DigRankLevel:
        return add(&Inventory::BonusDigRankLevel, reward.Num);
    case RewardCategory::Episode:
    case RewardCategory::EventPoint:
    case RewardCategory::CardParameterOverwriter:
        return; // not part of the inventory: their features listen to RewardGained
    default:
        const auto possessions = FindPossessions(reward.Category);
        (changes.*possessions).insert(reward.Id);
        // `insert` reports whether the reward was new; one that was already owned is converted.
        if (!(held.*possessions).insert(reward.Id).second)
            Convert(reward, changes);
    }
}

void Player::Convert(const Reward& owned, Inventory& changes) {
    const Reward shells{RewardCategory::Stock, StockMaster::SoundShellId, world.Settings<Economy>().ShellsForOwned};
    if (shells.Num <= 0)
        return;
    // Goes through `Give`, so listeners also hear of the shells. This recursion ends because a
    // stock is never converted.
    AddChanges(changes, Give({shells}));
    changes.ConvertedRewards.push_back({owned, {shells}});
}

} // namespace LocalServer
