/*
 * Blocks and unblocks players on the server and keeps the player's local lists in step. Both
 * changes ask for confirmation first, then replace the whole local list with the ids that the
 * server returns. IsBlocked answers from those lists without a request.
 */
#include "client/scenes/profile/blocks/Blocks.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/popups/Popup.h"
#include "client/data/player/Player.h"
#include "shared/services/IUserService.h"

namespace Zav {
namespace {

using Text = DefinedGameTextType;

// Returns a reference into the profile, so assigning to the result changes the player's data.
std::vector<int64_t>& ListOf(UserResponse& player, BlockStatus kind) {
    UserProfile& profile = *player.Profile;
    return kind == BlockStatus::MatchMaking ? profile.MatchingBlockList : profile.CommunicationBlockList;
}

} // namespace

bool Blocks::IsBlocked(int64_t userId, BlockStatus kind) {
    return std::ranges::count(ListOf(*Player::Data(), kind), userId) > 0;
}

Task<bool> Blocks::BlockAsync(int64_t userId) {
    constexpr BlockStatus Kind = BlockStatus::Communication;
    if (!co_await Popup().ShowOkCancelPopupAsync(Text::CheckCommnicationBlock))
        co_return false;
    // Carries the error code out of the handler, because co_await is not allowed inside a catch
    // block. 0 means success.
    int refusal = 0;
    try {
        auto ids = co_await ApiClient::Create<IUserService>().BlockUserAsync(userId, Kind);
        ListOf(Player::Edit(), Kind) = std::move(ids);
    } catch (const RpcException& error) {
        refusal = error.StatusCode();
    }
    if (refusal == 0)
        co_await Popup().ShowOkPopupAsync(Text::RegisterCommnicationBlock);
    else
        co_await Popup(Text::Error).ShowApiErrorPopupAsync(refusal);
    co_return refusal == 0;
}

// False means the player declined. An RpcException is not caught here and reaches the caller, with
// the local list unchanged.
Task<bool> Blocks::UnblockAsync(int64_t userId, BlockStatus kind) {
    if (!co_await Popup().ShowOkCancelPopupAsync(Text::ReleaseBlockUser))
        co_return false;
    auto ids = co_await ApiClient::Create<IUserService>().UnblockUserAsync(userId, kind);
    ListOf(Player::Edit(), kind) = std::move(ids);
    co_return true;
}

} // namespace Zav
