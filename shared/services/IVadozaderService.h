/*
 * Lets the client play, boost, vote and read rankings in the fan activity. As in the other
 * services, the entries are declarations that macros turn into methods returning tasks. Supporter
 * rankings are asked for by character, a current theme ranking by theme.
 */
#pragma once
#include "shared/outgame/Vadozader.h"
#include "shared/protocol/Method.h"

namespace Shared {

/// The fan activity.
struct IVadozaderService : Interface {
    // Stands before the slash in the path of these calls, so client and server must use the same
    // text.
    static constexpr std::string_view Name = "IVadozaderService";

    // An optional result can arrive empty although the call itself succeeded, so callers must test
    // it before use; both votes and the purchase are like that too.
    METHOD(GetSelfGlobalStatusAsync, std::optional<VadozaderSelfGlobalStatusResponse>())
    METHOD(GetAvailablePlayCountAsync, std::optional<VadozaderPlayCountData>())
    COMMAND(SetAutoUsePlayCountAsync, VadozaderPlayCountData(bool isAutoUse))
    COMMAND(PurchasePlayCountAsync,
            std::optional<VadozaderPurchasePlayCountResponse>(VadozaderPurchasePlayCountRequest request))
    COMMAND(ApplyBoostAsync, VadozaderApplyBoostResponse(VadozaderApplyBoostRequest request))

    COMMAND(SupporterVoteAsync, std::optional<VadozaderVoteResponse>(VadozaderSupporterVoteRequest request))
    METHOD(GetCurrentSupporterRankingAsync, VadozaderCurrentSupporterRankingResponse(int characterId))
    METHOD(GetLastMonthSupporterRankingAsync, VadozaderLastMonthSupporterRankingResponse(int characterId))
    METHOD(GetTopSupporterArchiveAsync, VadozaderTopSupporterArchiveResponse(int characterId))

    COMMAND(ThemeVoteAsync, std::optional<VadozaderVoteResponse>(VadozaderThemeVoteRequest request))
    METHOD(GetCurrentThemesTopCharactersAsync, VadozaderThemeRankingsResponse())
    METHOD(GetCurrentThemeRankingAsync, VadozaderThemeRankingData(int themeId))
    METHOD(GetThemeTopCharactersArchiveAsync, VadozaderThemeRankingsArchiveResponse())
};

} // namespace Shared
