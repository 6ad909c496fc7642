/*
 * Lets a player leave a few cards to train and turns the elapsed time into experience and
 * affection. Each player's state holds one record with the cards and the start: Start fills it,
 * GetStatus works out the earnings from it on demand, and Finish takes its figures from GetStatus
 * before it empties the record. Nothing runs in between, so the earnings exist only as the
 * distance between the start and the player's present time.
 */
#include "localserver/features/cards/Growth.h"
#include "localserver/game/Feature.h"
#include "shared/services/ICardService.h"

namespace LocalServer {
namespace {

constexpr int MaxHours = 24;
constexpr size_t MaxCards = 4;
constexpr int ExpPerHour = 100, AffectionPerHour = 2;

struct AutoTraining {
    static constexpr std::string_view Key = "AutoTraining";

    std::vector<int> cardIds; ///< empty while nobody trains
    DateTime start;

    // Cut to whole hours from 0 to 24: 2 h 59 min give 2, 30 h give 24, and a start in the future
    // gives 0 instead of negative earnings.
    int GetHours(DateTime now) const { return int(std::clamp((now - start).TotalHours(), 0.0, double(MaxHours))); }

    FIELDS(cardIds, start)
};

AutoTrainingStatus GetStatus(Player& player) {
    const auto& training = player.State<AutoTraining>();
    if (training.cardIds.empty())
        return {};
    const int hours = training.GetHours(player.now);
    // After 5 full hours the next progress is due at start + 6 h. From 24 hours on, the minimum
    // keeps it at the same time as RewardMaxDateTime.
    AutoTrainingStatus status{.NextProgressDateTime = training.start.AddHours(std::min(hours + 1, MaxHours)),
                              .RewardMaxDateTime = training.start.AddHours(MaxHours),
                              .CurrentEarnExp = hours * ExpPerHour,
                              .CurrentEarnAffection = hours * AffectionPerHour};
    for (int id : training.cardIds)
        status.TrainingCards.push_back(std::make_shared<Card>(player.GetCard(id)));
    return status;
}

void Start(Player& player, const std::vector<int>& cardIds) {
    auto& training = player.State<AutoTraining>();
    Require(training.cardIds.empty() && !cardIds.empty() && cardIds.size() <= MaxCards);
    // A card listed twice would be rewarded twice by Finish, so each id must occur exactly once.
    for (int id : cardIds)
        Require(player.data.Cards().contains(id) && std::ranges::count(cardIds, id) == 1);
    training = {cardIds, player.now};
}

AutoTrainingResult Finish(Player& player) {
    const AutoTrainingStatus status = GetStatus(player);
    Require(!status.TrainingCards.empty());
    AutoTrainingResult result{.EarnExp = status.CurrentEarnExp, .EarnAffection = status.CurrentEarnAffection};
    // Emptied before the early return below, so stopping within the first hour also ends the
    // training.
    const std::vector<int> cardIds = std::exchange(player.State<AutoTraining>().cardIds, {});
    if (result.EarnExp == 0) // stopped within the first hour
        return result;
    for (int id : cardIds) {
        GrowCardSilently(player, player.GetCard(id), [&](Card& card) {
            AddCardExperience(card, result.EarnExp);
            card.Affection += result.EarnAffection;
        });
        result.UpgradedCards.push_back(std::make_shared<Card>(player.GetCard(id)));
    }
    return result;
}

} // namespace

FEATURE(AutoTraining) {
    feature.Answer(&ICardService::GetAutoTrainingStatusAsync, GetStatus);
    feature.Answer(&ICardService::StartAutoTrainingAsync, Start);
    feature.Answer(&ICardService::FinishAutoTraining, Finish);
    feature.On<LoggedIn>(
        [](Player& player, const LoggedIn& login) { login.Correct(player.State<AutoTraining>().start); });
}

} // namespace LocalServer
