/*
 * Sends blank text through five calls of different services and expects the same refusal code from
 * each. A call refused for another reason would fail the test too.
 */
#include "shared/services/IEpisodeService.h"
#include "shared/services/ILiveSEService.h"
#include "shared/services/IMatchingService.h"
#include "shared/services/IMusicService.h"
#include "shared/services/IMusicTagService.h"
#include "tests/localserver/SampleServerTest.h"

using namespace LocalServer;

namespace {

using WrittenTextsTest = SampleServerTest;

TEST_F(WrittenTextsTest, WhatPlayersWriteIsMoreThanBlanks) {
    CreateUser();
    server->EditPlayer(1, [](Player& player) { player.data.Profile->Level.Value = 99; });
    // The category and ids of an episode, reused in each round as the base part of the comment
    // request.
    const EpisodeCommentCommonRequest story{EpisodeCommentCategory::CardEpisode, 0, 10001};
    // U+3000 is the ideographic space, three bytes in UTF-8, so a check that knows just the ASCII
    // blanks would let it pass.
    for (const char* blank : {"", "  ", "\u3000"}) {
        constexpr auto Refusal = ApiStatusCode::StringLengthNotCorrect;
        EXPECT_EQ(RefusalOf(IMusicTagService{client}.EditTagAsync(110001, "", blank)), Refusal);
        EXPECT_EQ(RefusalOf(IMusicService{client}.SetMusicFavoriteDeckNameAsync(0, blank)), Refusal);
        EXPECT_EQ(RefusalOf(ILiveSEService{client}.SetPresetAsync({.PresetId = 1, .Name = blank})), Refusal);
        EXPECT_EQ(RefusalOf(IMatchingService{client}.CreatePrivateRoomAsync({.RoomId = 100, .Comment = blank})),
                  Refusal);
        EXPECT_EQ(RefusalOf(IEpisodeService{client}.WriteCommentAsync(WriteCommentRequest{story, blank, 60})), Refusal);
    }
}

} // namespace
