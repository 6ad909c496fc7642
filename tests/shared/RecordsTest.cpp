/*
 * Walks the runtime type descriptions of records to put content into them, then checks that
 * MessagePack carries that content there and back. FillIn descends from a record through its
 * fields, and the typed test runs it once for each event type, because the tag decides what a
 * union holds. The remaining tests fix the field counts and the order of the live requests, and
 * the rules by which a box gacha counts what is left.
 */
#include "engine/wire/MessagePack.h"
#include "shared/events/GrowthMap.h"
#include "shared/events/RavePlay.h"
#include "shared/events/SugorokuPlay.h"
#include "shared/live/MultiLiveHub.h"
#include "shared/outgame/Campaigns.h"
#include "shared/outgame/DJBooth.h"
#include "shared/outgame/Episodes.h"
#include "shared/outgame/Gacha.h"
#include "shared/outgame/Home.h"
#include "shared/outgame/Missions.h"

#include <gtest/gtest.h>

using namespace Shared;

namespace {

/// Puts something into every list, map and choice, however deep.
void FillIn(const Type& type, void* value, int tag) {
    // Makes a callback that fills whichever address it is handed later. The inner type hides the
    // outer one and is captured by reference, so the description must outlive the callback, while
    // the tag is copied and reaches every depth unchanged.
    auto fill = [tag](const Type& type) { return [&type, tag](void* value) { FillIn(type, value, tag); }; };
    switch (type.kind) {
    case Kind::List: {
        auto& list = Cast<ListType>(type);
        // A list that can be resized hands over the address of its one new element. Any other list
        // takes the callback and fills the element while adding it.
        return list.resize ? fill(list.element())(list.resize(value, 1)) : list.Add(value, fill(list.element()));
    }
    case Kind::Map: {
        auto& map = Cast<MapType>(type);
        return map.Add(value, fill(map.key()), fill(map.value()));
    }
    case Kind::Nullable:
        // The value has to be made first. A nullable left empty would hide everything inside it
        // from the round trip.
        return fill(Cast<NullableType>(type).value())(Cast<NullableType>(type).make(value));
    case Kind::Union: {
        // The tag picks the alternative, and the choice returns both its type and its address, so
        // the descent goes on with the chosen type rather than the union's.
        auto choice = Cast<UnionType>(type).choose(value, tag);
        return fill(*choice.type)(choice.value);
    }
    case Kind::Record: {
        Fields fields = Cast<RecordType>(type).fields(value);
        for (auto& field : fields)
            fill (*field.type)(fields.MutableValue(field));
        return;
    }
    default:
        // Plain values end the descent and keep what the record was initialized with.
        return;
    }
}

template <class T> class WholeRecordsTest : public testing::Test {};

/// The records that contain all others.
using Records =
    testing::Types<HomeDataResponse, AutoLoopLiveResult, RaidAllStarLiveResult, MultiLiveStartResponse, MultiLiveResult,
                   std::vector<RoomUser>, SugorokuMapStatusResponse, SugorokuMoveToResponse,
                   SugorokuQuestionLotsResponse, SugorokuLiveFinishResponse, UseItemGetBonusResponse, GrowthMapStatus,
                   GrowthMoveResult, TreasureSelectResult, EventRavePlayResult, EventRavePlayTargetData,
                   EventRaveRanking, EventRaveMusicInfo, EventRaveCurrentStatus, EventInfo, RaidRankingData,
                   RaidActiveBossesResponse, GachaStatus, GachaResponse, GachaRateDetailResponse,
                   MissionDetailStatusResponse, EpisodeResponse, EpisodeCommentResponse, PresentResponse,
                   VadozaderSelfGlobalStatusResponse, VadozaderThemeRankingsResponse, ScoreLogResponse, LikeResponse>;
TYPED_TEST_SUITE(WholeRecordsTest, Records);

TYPED_TEST(WholeRecordsTest, SurviveSerializationWithAllTheirFields) {
    // Counts through the enumerators as integers, so the event types from Bingo to Rave have to be
    // consecutive.
    for (int tag = int(EventType::Bingo); tag <= int(EventType::Rave); ++tag) {
        // A new record for each tag, so that no element from the previous round stays in its lists
        // and maps.
        TypeParam record{};
        FillIn(TypeOf<TypeParam>(), &record, tag);
        const std::string message = ToMessagePack(record);
        // Compares the bytes of two messages, so the records themselves need no comparison. A
        // filled list that got lost in reading would make the second message differ.
        EXPECT_EQ(ToMessagePack(FromMessagePack<TypeParam>(message)), message);
    }
}

TEST(LiveRecordsTest, PutWhatAKindOfLiveAddsBehindTheRest) {
    // Reads only the array header, which holds the number of fields.
    auto lengthOf = [](const std::string& message) { return MessagePackReader(message).ReadArray(); };
    EXPECT_EQ(lengthOf(ToMessagePack(LiveFinishRequest())), 12u);
    EXPECT_EQ(lengthOf(ToMessagePack(AutoLoopLiveFinishRequest())), 13u);
    SugorokuLiveFinishRequest request;
    request.MapId = 5, request.EnemyScore = 7;
    EXPECT_EQ(lengthOf(ToMessagePack(request)), 15u);
    // The three fields behind the common twelve are 5 for the map, nil for the one left unset and
    // 7 for the enemy's score. Fields are known by position, so a new one in between would shift
    // those after it.
    EXPECT_TRUE(ToMessagePack(request).ends_with("\x05\xc0\x07"));
}

TEST(BoxGachaTest, KnowsWhatIsLeftInTheBox) {
    BoxGachaStatus status{.StepNumber = 1, .LeftRewards = {{1, 0}, {2, 3}, {3, 1}}, .SelectedJackpotId = 2};
    EXPECT_FALSE(status.GotJackpot());
    // The box holds 0 + 3 + 1 = 4 rewards, so four draws fit and a fifth does not.
    EXPECT_TRUE(status.CanDraw(4));
    EXPECT_FALSE(status.CanDraw(5));
    // Reward 1 has none left and 9 is not in the box at all, and both count as won. With 0 or -1
    // no jackpot is selected, so none can have been won.
    for (auto [jackpot, isGot] : {std::pair(1, true), {9, true}, {0, false}, {-1, false}}) {
        status.SelectedJackpotId = jackpot;
        EXPECT_EQ(status.GotJackpot(), isGot) << jackpot;
    }
}

} // namespace
