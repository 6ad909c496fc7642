/*
 * Keeps the deck in step between server and memory. Loading and both setters end in OnCardChanged,
 * which turns card ids into the player's cards, one for each slot, and then has ModeDeck calculate
 * the power. The setters store the new ids first and wait for each other through _isSaving.
 * Subclasses supply the two requests, the deck id and the bonus, which also steers the
 * recommendation.
 */
#include "client/data/live/LiveStartAllStarDeckInfoBase.h"

#include "client/data/player/OwnedCards.h"
#include "client/data/player/Player.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/IParameterBonusMaster.h"

namespace Zav {

using Zarodor::Extensions::GetOrDefault;

Task<> LiveStartAllStarDeckInfoBase::LoadDeckAsync() {
    const std::vector<int> stored = co_await RequestGetDeckContentAsync();
    OnCardChanged(stored.empty() ? GetRecommendCardIds() : stored);
}

Task<> LiveStartAllStarDeckInfoBase::SetCardAsync(std::function<void(std::vector<int>&)> modifier) {
    // The ids are read after a running save has ended, so that this change builds on the previous
    // one and does not undo it.
    co_await While([this] { return _isSaving; });
    std::vector<int> ids = GetCardIds();
    modifier(ids);
    co_await StoreAsync(ids);
    OnCardChanged(ids);
}

Task<> LiveStartAllStarDeckInfoBase::SetRecommendAsync() {
    co_await While([this] { return _isSaving; });
    co_await StoreAsync({}); // the server keeps no deck, so the recommendation is made anew each time
    OnCardChanged(GetRecommendCardIds());
}

Task<> LiveStartAllStarDeckInfoBase::StoreAsync(std::vector<int> cardIds) {
    _isSaving = true;
    // Resets the flag when the request throws as well; otherwise later changes would wait forever.
    const Disposing end{Disposable([this] { _isSaving = false; })};
    co_await RequestModifyDeckContentAsync(std::move(cardIds));
}

std::vector<int> LiveStartAllStarDeckInfoBase::GetCardIds() const {
    std::vector<int> ids;
    for (const auto& card : AllCards)
        ids.push_back(card ? card->Id : 0);
    return ids;
}

ModeDeck::Cards LiveStartAllStarDeckInfoBase::GetUsableCards() const { return GetOwnedCards(); }

std::vector<int> LiveStartAllStarDeckInfoBase::GetRecommendCardIds() const {
    const auto bonus = OtherBonusMaster();
    std::vector<std::pair<int64_t, int>> ranking; // power and card id
    for (const auto& card : GetUsableCards()) {
        const auto parameters = card->GetParameters(*Player::Data());
        const auto percents = bonus->GetParameterBonusPercents(*card->Master(), card->StackCount);
        // Sums the parameters with their bonus in hundredths: 5000 with 20 percent adds 5000 * 120
        // = 600000. The common factor of 100 does not affect the order, and nothing is rounded.
        int64_t power = 0;
        for (size_t i = 0; i < parameters.size(); ++i)
            power += int64_t(parameters[i]) * (percents[i] + 100);
        ranking.emplace_back(power, card->Id);
    }
    // Cards of equal power keep the order of the collection.
    std::ranges::stable_sort(ranking, std::greater(), &std::pair<int64_t, int>::first);
    ranking.resize(std::min(ranking.size(), size_t(CardCount())));
    std::vector<int> ids;
    for (const auto& [power, id] : ranking)
        ids.push_back(id);
    return ids;
}

void LiveStartAllStarDeckInfoBase::OnCardChanged(const std::vector<int>& cardIds) {
    AllCards.assign(size_t(CardCount()), nullptr);
    // Ids beyond the last slot are dropped, and slots without an id stay empty.
    for (size_t i = 0; i < std::min(AllCards.size(), cardIds.size()); ++i)
        AllCards[i] = GetOrDefault(Player::Data()->Cards(), cardIds[i]);
    CalculateAllStarDeckAndClubPower();
}

void LiveStartAllStarDeckInfoBase::CalculateAllStarDeckAndClubPower() {
    CalculatePower(EventSpecificBonusMaster().get(), OtherBonusMaster().get());
}

} // namespace Zav
