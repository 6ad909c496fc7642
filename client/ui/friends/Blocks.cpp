#include "client/ui/friends/Blocks.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/popups/Popup.h"
#include "client/data/player/Player.h"
#include "shared/services/IUserService.h"

namespace Zav {
namespace {

using Text = DefinedGameTextType;

/// Of a record to read or to edit.
auto& ListOf(auto& player, BlockStatus kind) {
    auto& profile = *player.Profile;
    return kind == BlockStatus::MatchMaking ? profile.MatchingBlockList : profile.CommunicationBlockList;
}

} // namespace

bool Blocks::IsBlocked(int64_t userId, BlockStatus kind) {
    return std::ranges::count(ListOf(*Player::Data(), kind), userId) > 0;
}

Task<bool> Blocks::SetAsync(int64_t userId, BlockStatus kind, bool isBlocked) {
    const auto service = ApiClient::Create<IUserService>();
    int refusal = 0;
    try {
        auto ids = co_await (isBlocked ? service.BlockUserAsync(userId, kind) : service.UnblockUserAsync(userId, kind));
        ListOf(Player::Edit(), kind) = std::move(ids);
        co_return true;
    } catch (const RpcException& error) {
        refusal = error.StatusCode();
    }
    co_await Popup(Text::Error).ShowApiErrorPopupAsync(refusal);
    co_return false;
}

Task<bool> Blocks::BlockAsync(int64_t userId, BlockStatus kind) {
    const bool isForRooms = kind == BlockStatus::MatchMaking;
    if (!co_await Popup().ShowOkCancelPopupAsync(isForRooms ? Text::CheckMatchingBlock
                                                            : Text::CheckCommnicationBlock) ||
        !co_await SetAsync(userId, kind, true))
        co_return false;
    co_await Popup().ShowOkPopupAsync(isForRooms ? Text::RegisterMatchingBlock : Text::RegisterCommnicationBlock);
    co_return true;
}

Task<bool> Blocks::UnblockAsync(int64_t userId, BlockStatus kind) {
    co_return co_await Popup().ShowOkCancelPopupAsync(Text::ReleaseBlockUser) && co_await SetAsync(userId, kind, false);
}

} // namespace Zav
