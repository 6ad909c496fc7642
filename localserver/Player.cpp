/*
 * Carries out what methods do to a player: making a new one, finding decks and cards, taking
 * payment and handing out rewards. It all works directly on `data` in memory, and no step undoes
 * an earlier one when it refuses; FrontDoor saves the player only after the method has succeeded.
 * Stamina is a value together with a time, so the changes here go through SetStamina, which sets
 * both.
 */
#include "localserver/Player.h"

#include "engine/core/Text.h"
#include "framework/extensions/CollectionExtensions.h"
#include "localserver/Refusal.h"
#include "shared/GameDay.h"
#include "shared/masters/NextConsumeStockMaster.h"
#include "shared/masters/StaminaMaster.h"
#include "shared/masters/StockMaster.h"

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

// Without this a negative amount would pass as paid: nothing would be taken, and nothing would be
// found lacking.
void RefuseNegative(int amount) {
    if (amount < 0)
        throw Refusal(ApiStatusCode::ConditionNotSatisfied);
}

/// Where things lie that a player has or has not.
std::set<int> Inventory::* FindPossessions(RewardCategory category) {
    // A pointer to the member lets Give insert the id into both the player's inventory and the
    // list of changes.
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

// An entry that holds null is refused just like a missing one, so callers can use the reference
// without a check.
template <class Map> auto& Find(const Map& map, int id) {
    auto found = map.find(id);
    if (found == map.end() || !found->second)
        throw Refusal(ApiStatusCode::ConditionNotSatisfied);
    return *found->second;
}

} // namespace

Player Player::MakeNew(int64_t id, const World& world) {
    constexpr int ClubDeckCount = 5;
    Player player({}, world);
    UserResponse& data = player.data;
    data.Profile = std::make_shared<UserProfile>();
    data.Profile->Id = id;
    data.Profile->PlayerId = Format("{0:000000000}", id);
    data.Profile->Nickname = "Player";
    data.Profile->Level.Value = 1;
    // Has to come before the main deck is filled, since that takes its cards from what is given
    // here.
    player.Give(world.economy.NewPlayer);
    for (auto& stamina : StaminaMaster::GetList())
        player.SetStamina(stamina->Category, stamina->MaxCount);

    for (int i = 1; i <= Deck::MaxDeckCount; ++i)
        data.UserDecks[i] = std::make_shared<Deck>(
            Deck{.DeckId = i, .Name = Format("Deck {0}", i), .CardIds = std::vector<int>(Deck::MainCardInDeckCount)});
    data.MainDeckId = 1;
    // A reference, so the cards go straight into the deck. They are taken in the order of the map,
    // and places without a card keep the 0 they were made with.
    auto& mainCards = data.MainDeck()->CardIds;
    for (size_t i = 0; i < std::min(mainCards.size(), data.Cards().size()); ++i)
        mainCards[i] = data.Cards().begin()[ptrdiff_t(i)].first;
    data.Profile->ProfileCard = GetOrDefault(data.Cards(), mainCards[0]);
    for (int i = 1; i <= ClubDeckCount; ++i)
        data.ClubDecks[i] = {.DeckId = i, .Name = Format("Club {0}", i)};
    data.ClubVisualDeckId = 1;
    // The ids begin at 0 but the names at 1: deck 0 is called "Favorites 1".
    for (int i = 0; i < MusicFavoriteDeck::MaxDeckCount; ++i)
        data.MusicFavoriteDecks[i] = {.DeckId = i, .Name = Format("Favorites {0}", i + 1)};
    return player;
}

DateTime Player::Today() const { return GameDayOf(now); }

Deck& Player::GetDeck(int id) { return Find(data.UserDecks, id); }
Card& Player::GetCard(int id) { return Find(data.Cards(), id); }

StringInputResponse Player::Write(std::string& into, std::string_view text, CommonValueType maxLength) {
    // Without an entry for the limit the text is kept whole, and a negative limit counts as 0. A
    // result shorter than the input is how the caller learns of the cut.
    auto length = CommonValueMaster::GetOrDefault(maxLength);
    into = length ? CutToUnits(text, size_t(std::max(length->Value, 0))) : text;
    return {.Text = into, .IsExceededLength = into.size() < text.size()};
}

// ---- spending

void Player::Spend(int stockId, int amount) {
    RefuseNegative(amount);
    // Takes what is there and lowers the rest still owed. To spend 50 with 30 of the first stock
    // and 100 of the next, it takes 30, then 20, and the rest is 0.
    auto take = [&](int id) {
        if (const int part = std::min(amount, GetOrDefault(data.Stocks(), id)); part > 0) {
            data.Stocks()[id] -= part;
            amount -= part;
        }
    };
    take(stockId);
    if (auto next = NextConsumeStockMaster::GetOrDefault(stockId))
        std::ranges::for_each(next->NextStockIds, take);
    // The stocks have already been reduced here, so a caller must not save the player after this
    // refusal.
    if (amount > 0)
        throw Refusal(ApiStatusCode::ValueNotEnough);
}

void Player::SetStamina(StaminaCategory category, int value) {
    // Has to be asked before the entry is overwritten, as it is the old value that decides whether
    // recovery was under way.
    const bool recovers = GetStamina(category) < StaminaManager::MaxCount(category);
    const int64_t point = StaminaManager::GetRecoverySeconds(category) * TimeSpan::TicksPerSecond;
    Stamina& stamina = data.Staminas[category];
    const int64_t passed = (now - stamina.LastModifiedDateTime).Ticks();
    // Keeps the time already waited for the next point. With 300 seconds a point and 700 passed,
    // the new time lies 100 seconds back. A full stamina, one that does not recover, or a clock
    // that was set back starts from now.
    stamina = {recovers && point > 0 && passed > 0 ? now - TimeSpan(passed % point) : now, value};
}

void Player::SpendStamina(StaminaCategory category, int amount) {
    RefuseNegative(amount);
    const int value = GetStamina(category);
    if (amount > value)
        throw Refusal(ApiStatusCode::ValueNotEnough);
    // Spending 0 leaves the stored value and its time untouched.
    if (amount > 0)
        SetStamina(category, value - amount);
}

bool Player::CanSpendVoltage(int amount) const {
    const int value = GetStamina(StaminaCategory::Voltage);
    return amount <= (recoversVoltageByItself ? StaminaManager(data, now).GetAutoLoopRecoveryVoltage(value) : value);
}

void Player::SpendVoltage(int amount) {
    if (recoversVoltageByItself)
        for (int id : GetIntValues(CommonValueType::AutoLoopLiveRecoveryItemIds))
            while (GetStamina(StaminaCategory::Voltage) < amount && GetOrDefault(data.Stocks(), id) > 0) {
                // At least one is held, so this takes the item itself and never its substitutes.
                // Each turn uses one up, which ends the loop even if the voltage stops rising.
                // With 5 of 30 and items that restore 10, three are used, as long as the maximum
                // allows 35.
                Spend(id, 1);
                RestoreStamina(StaminaCategory::Voltage, StockMaster::Get(id)->RecoveryAmount);
            }
    SpendStamina(StaminaCategory::Voltage, amount);
}

void Player::RestoreStamina(StaminaCategory category, int64_t amount) {
    const int64_t value = GetStamina(category), most = StaminaManager::GetStaminaMaxAllowCount(category);
    // Fills up to the maximum but never lowers: with a maximum of 100, 90 plus 20 gives 100, while
    // 120 stays 120.
    SetStamina(category, int(std::max(value, std::min(value + amount, most))));
}

// ---- winning

Inventory Player::Give(const std::vector<Reward>& rewards, int times) {
    Inventory changes;
    auto& held = data.Inventory;
    auto add = [&](OrderedMap<int, int> Inventory::* amounts, int id, int amount, int most = INT_MAX) {
        // Summed in 64 bits, so a large amount stops at the limit instead of overflowing. The
        // changes receive the new total, not the difference: 10 held and 5 given are reported as
        // 15.
        const int64_t sum = int64_t((held.*amounts)[id]) + amount;
        (changes.*amounts)[id] = (held.*amounts)[id] = int(std::clamp<int64_t>(sum, 0, most));
    };
    for (const Reward& reward : rewards) {
        // A reward without a number counts as one, so 0 given three times makes 3.
        const int id = reward.Id, amount = std::max(reward.Num, 1) * times;
        if (reward.Category == RewardCategory::Stock) {
            auto stock = StockMaster::GetOrDefault(id);
            // A stock that is unknown or has no positive maximum is limited only by the range of
            // int.
            add(&Inventory::Stocks, id, amount, stock && stock->MaxAmount > 0 ? stock->MaxAmount : INT_MAX);
        } else if (reward.Category == RewardCategory::DuplicateCard ||
                   (reward.Category == RewardCategory::Card && held.Cards.contains(id))) {
            // What is held is updated at once, so the second of two equal cards in one list
            // already counts as a duplicate.
            add(&Inventory::DuplicateCards, id, amount);
        } else if (reward.Category == RewardCategory::Card) {
            auto card = Card::CreateMinimumCard(id, CardIllustType::Normal);
            card->AcquisitionDate = now;
            changes.Cards[id] = held.Cards[id] = card;
        } else if (reward.Category == RewardCategory::ClubItem) {
            changes.ClubItems[id] = held.ClubItems[id] = std::make_shared<ClubItem>(ClubItem{.Id = id, .Level = 1});
        } else {
            // Giving one that is already held changes nothing there, but it is still listed among
            // the changes.
            auto possessions = FindPossessions(reward.Category);
            (held.*possessions).insert(id);
            (changes.*possessions).insert(id);
        }
    }
    return changes;
}

} // namespace LocalServer
