/*
 * Turns tickets into points: both calls check the request, spend the tickets from the player's
 * stocks and add votes that the contests later rank. A vote in a theme goes through VoteForMember
 * as well, so it reaches the month's ranking first and the theme's second. Both answers return the
 * stocks as they are after spending.
 */
#include "localserver/features/fanactivity/Contest.h"
#include "localserver/game/Feature.h"
#include "shared/masters/StockMaster.h"
#include "shared/services/IVadozaderService.h"

// A ticket is a point in the month's ranking of a member. In a theme it counts there, too, and perhaps twice.

namespace LocalServer {
namespace {

/// Returns how many there were.
int64_t SpendTickets(Player& player, const OrderedMap<int, int>& tickets, int characterId) {
    int64_t count = 0;
    for (const auto& [stockId, amount] : tickets) {
        const auto ticket = StockMaster::GetOrDefault(stockId);
        // A BuffCharacterId of 0 fits any member; other tickets count only for their own.
        Require(amount > 0 && ticket && ticket->Category == StockCategory::TesselTicket &&
                (ticket->BuffCharacterId == 0 || ticket->BuffCharacterId == characterId));
        Require(player.now < ticket->EndDate, ApiStatusCode::TermsNotValid);
        player.Spend(stockId, amount);
        count += amount;
    }
    // Refuses a vote without tickets, as an empty map passes the loop unchecked.
    Require(count > 0);
    return count;
}

int64_t VoteForMember(Player& player, int characterId, const OrderedMap<int, int>& tickets) {
    // Checked before any ticket is spent. Without a table of members, every vote is refused.
    Require(std::ranges::count(GetMembers(), characterId) > 0);
    const int64_t count = SpendTickets(player, tickets, characterId);
    AddVotes(player, player.Today(), characterId, count);
    return count;
}

std::optional<VadozaderVoteResponse> Vote(Player& player, const VadozaderSupporterVoteRequest& request) {
    VoteForMember(player, request.CharacterId, request.UsedStocks);
    return VadozaderVoteResponse{player.data.Stocks()};
}

std::optional<VadozaderVoteResponse> VoteInTheme(Player& player, const VadozaderThemeVoteRequest& request) {
    const auto theme = VadozaderThemeMaster::GetOrDefault(request.ThemeId);
    Require(theme && std::ranges::count(theme->ThemeCharacters, request.CharacterId) > 0);
    // The closing time itself is too late, which matches the moment the counting starts.
    Require(theme->StartDate <= player.now && player.now < theme->ReceptionCloseDate, ApiStatusCode::TermsNotValid);
    const int64_t count = VoteForMember(player, request.CharacterId, request.UsedStocks);
    // Only the theme applies its points per ticket: 3 tickets at 2 points add 3 to the month and 6
    // to the theme.
    AddVotes(player, *theme, request.CharacterId, theme->GetPointsPerTicket() * count);
    return VadozaderVoteResponse{player.data.Stocks()};
}

} // namespace

FEATURE(FanVoting) {
    feature.Answer(&IVadozaderService::SupporterVoteAsync, Vote);
    feature.Answer(&IVadozaderService::ThemeVoteAsync, VoteInTheme);
}

} // namespace LocalServer
