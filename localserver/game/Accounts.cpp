/*
 * Creates accounts and, on demand, fills them with a plausible past. CreateAccount starts from the
 * empty user, gives the opening rewards, then either deals a first deck or starts the tutorial,
 * and saves once at the end. For veterans, GenerateHistory runs Past over the master tables, with
 * rolls that depend on the user's id and the row's id. The steps build on each other: the level
 * sets the deck's size, the cards make the deck, and the deck's power makes the scores.
 */
#include "localserver/game/Accounts.h"

#include "framework/extensions/CollectionExtensions.h"
#include "localserver/game/Economy.h"
#include "localserver/game/Events.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/ClubItemMaster.h"
#include "shared/masters/HonorMaster.h"
#include "shared/masters/StaminaMaster.h"
#include "shared/masters/Term.h"
#include "shared/masters/UnitMaster.h"
#include "shared/masters/UserExpMaster.h"
#include "shared/player/DeckParameterDetail.h"

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

// In percent. Share(25) becomes 20 with it, for example.
constexpr int VeteranProgress = 80;

/// The given level, or the highest one below it that the table has.
template <class F> Level LevelAt(int value, F levelToExp) {
    // If a table ends at level 50, a value of 53 steps down to 50. Level 1 is the floor, and a
    // level without an entry gets 0 experience.
    while (value > 1 && !levelToExp(value))
        --value;
    return {std::max(value, 1), levelToExp(value).value_or(0)};
}

void SetCardLevel(Card& card, int value) {
    card.Level = LevelAt(value, [&](int level) { return card.LevelToExp(level); });
}

/// Fills the main deck with the first of these cards, each of another character, and shows its leader in the profile.
/// Only a player with cards of too few characters has some twice.
void FillMainDeck(UserResponse& user, const std::vector<std::shared_ptr<Card>>& cards) {
    std::vector<int> ids, repeats;
    std::set<int> characters;
    // The first card of each character goes to ids and later ones to repeats, both in the given
    // order, so callers that want the strongest deck must sort first.
    for (auto& card : cards)
        (characters.insert(card->Master()->CharacterId).second ? ids : repeats).push_back(card->Id);
    while (ids.size() < Deck::MainCardInDeckCount && !repeats.empty())
        ids.push_back(Zarodor::Extensions::Dequeue(repeats));
    const auto level = UserExpMaster::GetOrDefault(user.Profile->Level.Value);
    // Behind the main cards come the support slots, whose number depends on the user's level. The
    // resize cuts off surplus cards and fills missing places with 0, the same mark for an empty
    // slot that MakeEmptyUser uses. It also makes sure that ids[0] can be read below, which has to
    // happen before ids is moved away.
    ids.resize(size_t(Deck::MainCardInDeckCount + (level ? std::max(level->DeckSupportCardNum, 0) : 0)));
    user.Profile->ProfileCard = GetOrDefault(user.Cards(), ids[0]);
    user.MainDeck()->CardIds = std::move(ids);
}

std::vector<std::shared_ptr<Card>> ListCards(const UserResponse& user) {
    std::vector<std::shared_ptr<Card>> cards;
    for (auto& [id, card] : user.Cards())
        cards.push_back(card);
    return cards;
}

/// Makes up one user's past. Every row has dice of its own, so a new row in a table changes nothing else.
class Past {
  public:
    Past(UserResponse& user, int progress, DateTime now) : _user(user), _progress(progress), _now(now) {}

    // The order matters. FillMainDeck, called from AddCards, reads the profile level, and
    // AddRecords takes its power from the finished main deck and the user as a whole, so it comes
    // last.
    void MakeUp() {
        _user.Profile->Level = LevelAt(Share(int(UserExpMaster::GetList().ToList().size())), UserExpMaster::LevelToExp);
        for (auto& unit : UnitMaster::GetList())
            _user.UnitLevels[unit->Id] =
                LevelAt(DiceFor(unit->Id).Between(Share(10), Share(25)), UnitExpMaster::LevelToExp);
        AddCards();
        AddEquipment();
        AddHonors();
        AddRecords();
    }

  private:
    // The profile's id must be set before this is used, since it is half of the seed.
    Dice DiceFor(int rowId) const { return Dice(uint64_t(_user.Profile->Id), uint64_t(rowId)); }
    // Rounds down: at 80 percent, 10 becomes 8 but 1 becomes 0.
    int Share(int whole) const { return whole * _progress / 100; }

    void AddCards() {
        for (auto& row : CardMaster::GetList()) {
            Dice dice = DiceFor(row->Id);
            // At 80 percent progress the chance is 20 + 56 = 76. Cards are also taken regardless
            // of the roll until there are enough for a main deck, and cards that the user already
            // has stay owned. The roll stands first so that it is always made; behind the other
            // conditions it would sometimes be skipped, and the row's later rolls would shift.
            const bool isOwned = dice.Chance(20 + Share(70)) || _user.Cards().size() < Deck::MainCardInDeckCount ||
                                 _user.Cards().contains(row->Id);
            if (!isOwned || !IsValidTerm(*row, _now) || row->Rarity()->IsNavigationCard())
                continue;
            // A card that the user already had is replaced by a fresh one here, so its earlier
            // level and limit breaks do not survive.
            auto card = _user.Cards()[row->Id] = Card::CreateMinimumCard(row->Id, row->Rarity()->FirstCardIllustType);
            // At 80 percent this rolls between 16 and 120, and everything from 100 up counts as
            // 100.
            const int growth = std::min(dice.Between(Share(20), Share(150)), 100); // some cards are fully grown
            card->LimitBreakCount = row->MaxLimitBreakCount() * growth / 100;
            // Even a fully grown card has only 40 percent of the highest stack count.
            card->StackCount = row->MaxStackCount() * growth / 250;
            // The level starts from half of the maximum: growth 16 gives 58 percent of it, growth
            // 100 all of it.
            SetCardLevel(*card, card->MaxLevel() * (100 + growth) / 200);
            const auto highestSkill = row->MaxSkillExpMaster();
            card->SkillLevel = LevelAt(highestSkill ? highestSkill->Level * growth / 100 : 1,
                                       [&](int level) { return card->SkillLevelToExp(level); });
            card->Affection = growth * 10;
            card->AcquisitionDate = _now.AddDays(-dice.Between(2, 200));
            if (dice.Chance(30))
                _user.DuplicateCards()[row->Id] = 1;
        }
        // Sorted only after the loop, when all cards are there, including those from before. Cards
        // of equal strength keep the order of the list.
        auto cards = ListCards(_user);
        std::ranges::stable_sort(cards, std::greater(), [&](auto& card) {
            return std::get<int>(card->GetParameter(CardParameterType::TotalValue, _user));
        });
        FillMainDeck(_user, cards);
    }

    void AddEquipment() {
        auto& layout = _user.ClubDecks[_user.ClubVisualDeckId].ItemIds;
        for (auto& row : ClubItemMaster::GetList()) {
            Dice dice = DiceFor(row->Id);
            if (!IsValidTerm(*row, _now) || !(dice.Chance(_progress) || _user.ClubItems().contains(row->Id)))
                continue;
            _user.ClubItems()[row->Id] =
                std::make_shared<ClubItem>(ClubItem{.Id = row->Id, .Level = dice.Between(1, Share(row->MaxLevel()))});
            // The first item for a spot is always placed, and each later one takes the spot over
            // with a chance of 50, so the layout has no empty spot for which the user got an item.
            if (!layout.contains(row->SpotId) || dice.Chance(50))
                layout[row->SpotId] = row->Id;
        }
    }

    void AddHonors() {
        const auto slots = CommonValueMaster::GetOrDefault(CommonValueType::HonorMaxCount);
        // The first honor is given whatever the roll says, if the user has none yet.
        for (auto& row : HonorMaster::GetList())
            if (Dice dice = DiceFor(row->Id); dice.Chance(_progress) || _user.Honors().empty()) {
                // Only honors that are new can be put on the profile, up to the number of slots;
                // without the table's value none are.
                const bool isNew = _user.Honors().insert(row->Id).second;
                if (isNew && slots && std::ssize(_user.Profile->Honors) < slots->Value && dice.Chance(70))
                    _user.Profile->Honors.push_back(row->Id);
            }
        if (const auto& honors = _user.Profile->Honors; !honors.empty())
            _user.Profile->MultiHonors = {honors.front()};
        // At 80 percent progress the chance reaches 100, so a veteran has all stamps.
        for (auto& row : StampMaster::GetList())
            if (DiceFor(row->Id).Chance(20 + _progress))
                _user.Inventory.Stamps.insert(row->Id);
    }

    void AddRecords() {
        const int power = _user.MainDeck()->GetParameterDetail(_user).Total;
        for (auto& chart : ChartMaster::GetList()) {
            Dice dice = DiceFor(chart->Id);
            const auto music = MusicMaster::GetOrDefault(chart->MusicPrimaryKey);
            // At 80 percent progress a chart of level 10 has an ease of 50 and one of level 15 an
            // ease of 20. The ease decides both whether the chart was played and how well.
            const int ease = 30 + _progress - int(chart->Level * 6); // how far the chart is below the user's skill
            if (music && chart->IsVanticLesson()) // it comes before the first chart of the highest difficulty
                _user.ChartClearInfos[chart->Id] = MakeUpRecord(chart, power, ease, dice);
            // Lessons, hidden songs and songs that the user does not own get no rating, so they
            // stay out of the total below.
            if (!music || music->IsLesson() || music->IsHidden || !music->IsOwnedBy(_user, _now) || !dice.Chance(ease))
                continue;
            auto record = _user.ChartClearInfos[chart->Id] = MakeUpRecord(chart, power, ease, dice);
            _user.ChartHighScoreRatings[chart->Id] = LiveCalculator::CalcNewChartHighScoreRating(record->Score);
        }
        _user.Profile->HighScoreRating = GetTotalRating(_user);
    }

    // Makes up the note counts first and derives combo, scores and ranks from them, so that the
    // record does not contradict itself. The ranks read fields that are filled above them.
    static std::shared_ptr<ClearInfo> MakeUpRecord(const ChartMaster::Row& chart, int power, int ease, Dice& dice) {
        using namespace LiveCalculator;
        const auto played = GetPlayedCharts(std::array{chart});
        const int notes = GetTotalNoteCount(played, false);
        // With 600 notes there are at most 40 misses and 75 greats, which leaves at least 485
        // perfects; the two limits together can never exceed the number of notes.
        const int misses = dice.Chance(ease) ? 0 : dice.Between(0, notes / 15);
        const int greats = dice.Chance(ease / 2) ? 0 : dice.Between(0, notes / 8);
        const int perfects = notes - misses - greats;
        // The perfects are split over the two best evaluations. The subtraction gives the odd one
        // to the second, 485 becoming 242 and 243, so the counts still add up to all notes.
        const EvaluationCounts counts{perfects / 2, perfects - perfects / 2, greats, 0, 0, misses};

        auto record = std::make_shared<ClearInfo>();
        record->ClearCount = dice.Between(1, 25);
        // Greats do not break a combo, so without misses it is the full number of notes.
        record->MaxCombo = misses ? dice.Between(notes / 4, notes - misses) : notes;
        record->TechnicalScore = CalculateTechnicalScore(counts, notes, false);
        // The technical score acts as a share of a million: 950,000 of a theory score of 1,500,000
        // gives 1,425,000. The product needs 64 bits.
        record->Score = record->SoloScore =
            int(int64_t(GetDeckTheoryScore(played, power, false, 1, 0)) * record->TechnicalScore / 1'000'000);
        record->ClearRank = CalculateClearRank(1, record->MaxCombo, notes, counts, false);
        record->ScoreRank = GetScoreRank(record->Score, GetTargetScore(played));
        record->ComboRank = GetComboRank(record->MaxCombo, played, false);
        return record;
    }

    UserResponse& _user;
    const int _progress;
    const DateTime _now;
};

void PrepareVeteran(Player& player) {
    constexpr int Currency = 500'000, Diamonds = 30'000, Items = 300;
    player.data.Profile->Nickname = "Old Salt";
    player.data.Profile->Comment = "Here since the first ferry.";
    GenerateHistory(player.data, VeteranProgress, player.now);
    for (auto& stock : StockMaster::GetList()) {
        // A maximum of 0 or less is taken as no limit.
        const int most = stock->MaxAmount > 0 ? stock->MaxAmount : INT_MAX;
        // Stocks that can hold at least 5,000,000 are treated as currencies.
        const int amount = stock->Category == StockCategory::Diamond ? Diamonds
                           : most >= 10 * Currency                   ? Currency
                                                                     : Items;
        // Never more than half of the maximum, rounded up: 99 allows 50, and 1 still allows 1.
        // Subtracting before the division keeps INT_MAX from overflowing. The amount replaces what
        // the account was given before.
        player.data.Stocks()[stock->Id] = std::min(amount, (most - 1) / 2 + 1);
    }
    // Sent after everything is filled in; the tutorial's handler ends the tutorial on it.
    player.Emit(VeteranPrepared{});
}

} // namespace

UserResponse MakeEmptyUser(int64_t id) {
    constexpr int ClubDeckCount = 5;
    UserResponse user;
    user.Profile = std::make_shared<UserProfile>();
    user.Profile->Id = id;
    user.Profile->PlayerId = Format("{0:000000000}", id);
    user.Profile->Nickname = "Player";
    user.Profile->Level.Value = 1;
    user.Profile->FavoriteCardConfig.EnableUserCloth = true; // so that players see the costumes that they choose
    for (int i = 1; i <= Deck::MaxDeckCount; ++i)
        user.UserDecks[i] = std::make_shared<Deck>(
            Deck{.DeckId = i, .Name = Format("Deck {0}", i), .CardIds = std::vector<int>(Deck::MainCardInDeckCount)});
    user.MainDeckId = 1;
    for (int i = 1; i <= ClubDeckCount; ++i)
        user.ClubDecks[i] = {.DeckId = i, .Name = Format("Club {0}", i)};
    user.ClubVisualDeckId = 1;
    // These decks are numbered from 0, unlike the others, but their names still count from 1.
    for (int i = 0; i < MusicFavoriteDeck::MaxDeckCount; ++i)
        user.MusicFavoriteDecks[i] = {.DeckId = i, .Name = Format("Favorites {0}", i + 1)};
    return user;
}

// The user needs a profile with an id and an existing main deck, as MakeEmptyUser provides them.
void GenerateHistory(UserResponse& user, int progress, DateTime now) { Past(user, progress, now).MakeUp(); }

Inventory GiveFirstCards(Player& player, const std::vector<int>& ids) {
    std::vector<Reward> rewards;
    for (int id : ids)
        rewards.push_back({RewardCategory::Card, id, 1});
    Inventory changes = player.Give(rewards);
    const Economy& economy = player.world.Settings<Economy>();
    for (auto& [id, card] : changes.Cards) {
        // Stops early at a card that allows no further limit break, even if the settings ask for
        // more.
        while (card->LimitBreakCount < economy.FirstCardLimitBreaks && card->CanLimitBreak())
            ++card->LimitBreakCount;
        SetCardLevel(*card, economy.FirstCardLevel);
    }
    auto& shown = player.data.Profile->ProfileCard;
    if (!shown && !ids.empty())
        shown = GetOrDefault(player.data.Cards(), ids.front());
    return changes;
}

int64_t CreateAccount(World& world) {
    const int64_t id = world.players.Add();
    Player player(id, {.data = MakeEmptyUser(id), .lastCycle = world.cycleStart}, world);
    const Economy& economy = world.Settings<Economy>();
    player.Give(economy.NewPlayer);
    // Without the tutorial nobody hands out first cards later, so they are given here and put into
    // the deck at once.
    if (world.makesVeterans || world.skipsTutorial) {
        GiveFirstCards(player, economy.CardsWithoutTutorial);
        FillMainDeck(player.data, ListCards(player.data));
    } else
        player.data.TutorialPhase = TutorialPhase::StartVersion2;
    for (auto& stamina : StaminaMaster::GetList())
        player.SetStamina(stamina->Category, stamina->MaxCount);
    player.Emit(AccountCreated{});
    if (world.makesVeterans)
        PrepareVeteran(player);
    // Comes last, so that what the event handlers and PrepareVeteran changed is stored too.
    player.Save();
    return id;
}

int GetTotalRating(const UserResponse& user) {
    constexpr int MostSongs = 20;
    int total = 0, count = 0;
    for (auto& [season, charts] :
         LiveCalculator::CalcMusicHighScoreRatingsFromRatings({{0, user.ChartHighScoreRatings}}, MostSongs))
        for (auto& [chartId, rating] : charts) {
            total += rating;
            ++count;
        }
    // A user without ratings gets 0 instead of a division by zero. The average is rounded down:
    // 10, 11 and 13 give 11.
    return total / std::max(count, 1);
}

} // namespace LocalServer
