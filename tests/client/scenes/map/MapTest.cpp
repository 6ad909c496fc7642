/*
 * Plays through the town map with scripted taps: a test prepares master rows, saved tap counts or
 * refused calls, opens a map by its id and then checks the scene, the saved counts or the number
 * of calls. The map id and the tap counts live in shared objects, so they are set before the map
 * loads. The path arithmetic is checked without a scene.
 */
#include "client/data/map/MapModel.h"
#include "client/data/map/MapSaveData.h"
#include "client/scenes/cards/CardTopPresenter.h"
#include "client/scenes/challenges/tower/TowerSelectPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/map/MapPresenter.h"
#include "client/scenes/map/MapViews.h"
#include "client/scenes/map/birthday/BirthdayHallPresenter.h"
#include "client/scenes/map/objects/MapObjectBehaviour.h"
#include "client/scenes/map/objects/MapStaticObjects.h"
#include "engine/core/Scene.h"
#include "engine/sound/Mixer.h"
#include "shared/masters/TowerMaster.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

TEST(MapPathTest, IsWalkedAtConstantSpeed) {
    const MapPath line({{0, 0}, {100, 0}, {400, 0}}, false);
    // At takes a share of the whole length, not of the number of points: 0.5 of 400 is 200, inside
    // the second stretch. On an open path a share above 1 stops at the last point.
    EXPECT_NEAR(line.At(0.5f).x, 200, 0.1f);
    EXPECT_NEAR(line.At(1.1f).x, 400, 0.1f);
    EXPECT_NEAR(line.DistanceToEnds({370, 0}), 30, 0.1f);

    // A closed path also counts the edge from the last point back to the first, so this one is 400
    // long. 1.25 is one full round and 100 units more, which is the second point.
    const MapPath loop({{0, 0}, {100, 0}, {100, 100}, {0, 100}}, true);
    EXPECT_NEAR((loop.At(1.25f) - Vector2(100, 0)).Length(), 0, 0.1f);
    EXPECT_EQ(MapPath({{7, 7}}, false).At(0.5f), Vector2(7, 7));
}

class MapTest : public GameFixture {
  protected:
    static constexpr const char* Report = "ProcessTapCountOfMapObjectAsync";

    void OpenMap(int mapId) {
        MapModel::Instance().ChangeMapId(mapId);
        Run(MapPresenter::LoadAsync());
        Do({"pause 3"});
    }
    template <class T> static Ptr<T> Find() { return Scenes::FindAll<T>().at(0); }
    static bool IsInTown() { return dynamic_cast<MapPresenter*>(SceneManager::CurrentScene().Get()); }
};

TEST_F(MapTest, APasserByGoesBehindAndInFrontOfTheFountain) {
    OverrideRows<MapObjectSpotMaster>(R"({"Id": 21, "MapId": 3})");
    OpenMap(2);
    const Transform& layer = *Find<NormalMap>()->transform().Find("Content/ObjectRect");
    const Transform &walker = *layer.Find("Mob22"), &fountain = *layer.Find("Fountain");
    for (const bool isInFront : {true, false, true}) {
        // Waits until the walker is down to 650 or up to 950, so the order is not judged at the
        // heights in between. After 30 pauses the loop gives up and the expectation below decides.
        for (int i = 0; i < 30 && (isInFront ? walker.LocalPosition().y > 650 : walker.LocalPosition().y < 950); ++i)
            Do({"pause 1"});
        EXPECT_EQ(walker.SiblingIndex() > fountain.SiblingIndex(), isInFront);
    }
}

TEST_F(MapTest, AMissingFigureIsLeftOut) {
    OverrideRows<MapEventMaster>(R"({"Id": 2, "Skins": [9, 1]})");
    ExpectError("Character1 is left off the map");
    OpenMap(1);
    Do({"absent Character1", "tap Character2/Button", "wait FinishIcon"});
}

TEST_F(MapTest, APlaceThatFailedToLoadCanBeTriedAgain) {
    OverrideRows<MapMaster>(std::string(R"({"Id": 4, "Name": "Nowhere", "PositionX": 2000, "PositionY": 1200, )") +
                            Always + "}");
    // With its row and this icon, place 4 can be tapped on the area map, so the failure comes only
    // when the map itself is loaded.
    AddPicture("ondemand/map_area/icon_004.jpg");
    OpenMap(1);
    ExpectError("there is no asset map04");
    Do({"tap AreaMapButton", "tap Symbol4/Button"});
    Answer("An error has occurred", "Close");
    Do({"tap Symbol1/Button", "absent Symbol1", "wait Character1"});
}

TEST_F(MapTest, TapsDuringAReportDoNotCountAsReported) {
    MapObjectSaveData::Current().SaveParameter(1, 9, false);
    OpenMap(1);
    const auto cat = Find<MapObjectTapCountBehaviour>();
    auto report = cat->SaveAndRequestTapCountAsync();
    // With the trigger at 11, the tap that raises the count from 9 to 10 does not reach it.
    cat->TriggerCount = 11;
    cat->IncrementCount();
    cat->TriggerCount = 10; // reached, while only 9 are on their way
    Run(std::move(report));
    EXPECT_FALSE(MapObjectSaveData::Load().GetTappedCounts(1).isFinished);

    // From 10, two taps end at 11 and not 12: once the count is finished, a further tap adds
    // nothing. The report started above and the one after these taps make two calls.
    Do({"tap Cat/Picture", "pause 1", "tap Cat/Picture", "pause 1"});
    EXPECT_EQ(MapObjectSaveData::Load().GetTappedCounts(1).count, 11);
    EXPECT_TRUE(MapObjectSaveData::Load().GetTappedCounts(1).isFinished);
    EXPECT_EQ(CountCalls(Report), 2);
}

TEST_F(MapTest, OnlyATapLeadsHomeWhenTheEventHasEnded) {
    MapObjectSaveData::Current().SaveParameter(1, 9, false);
    FailCall(Report, ApiStatusCode::TermsNotValid);
    OpenMap(3);
    // A report is refused here before the cat is tapped, and that refusal stays silent. The same
    // refusal after a tap shows the message and leads home.
    Do({"tap AreaMapButton", "tap Symbol1/Button", "pause 3", "absent \"The event has ended.\""});
    EXPECT_EQ(CountCalls(Report), 1);
    EXPECT_TRUE(IsInTown());

    Do({"tap Cat/Picture"});
    Answer("The event has ended.", "OK");
    Do({"wait Home"});
}

TEST_F(MapTest, TheWayBackFromALinkedPlaceLeavesTheTown) {
    // OpenMap loads the map directly, so Home is put on the stack by hand. Going back from map 3
    // must reach it without stopping at map 2.
    SceneManager::PushSceneLoadStack<HomePresenter>();
    OpenMap(2);
    Do({"tap MapMovieObject/Button", "tap \"To the lighthouse\"", "wait Fountain", "pause 3"});
    EXPECT_EQ(MapModel::Instance().CurrentMapId, 3);
    Do({"tap BackButton/Button"});
    WaitFor<HomePresenter>();
}

TEST_F(MapTest, ASignpostToAClosedTowerLeadsToTheOthers) {
    OverrideRows<TowerMaster>(R"({"Id": 1, "EndDate": 1})");
    OpenMap(1);
    Run(MapLoadSceneSelectPopup::LoadSceneAsync({MapObjectBehaviour::LoadSceneType::Tower, 1}));
    WaitFor<TowerSelectPresenter>();
}

TEST_F(MapTest, TheMusicIsSilentDuringAMovieThatIsOpenedAgainAtOnce) {
    OpenMap(2);
    // There is no pause between closing and tapping again, so the music due back after the first
    // movie must not sound under the second.
    Do({"tap MapMovieObject/Button", "expect To the lighthouse", "tap \"Close\"", "tap MapMovieObject/Button",
        "pause 1"});
    // Mutes the movie itself, so that the output level tells whether the music is heard.
    Find<MapMovieObject>()->GetComponentInChildren<MovieGraphic>()->Player().SetVolume(0);
    Do({"pause 1"});
    EXPECT_LT(Mixer::Main().Level(Mixer::Output), 0.001f);
    Do({"tap \"Close\"", "pause 1"});
    EXPECT_GT(Mixer::Main().Level(Mixer::Output), 0.001f);
}

TEST_F(MapTest, TheNextMoviePlaysEvenIfTheLastWasNotReported) {
    FailCall("WatchedTolvetMovieAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("ConditionNotSatisfied");
    OpenMap(2);
    Do({"tap MapMovieObject/Button", "expect To the lighthouse", "pause 30"});
    Answer("This is not possible at the moment.", "OK");
    Do({"absent \"To the lighthouse\""});
}

TEST_F(MapTest, TheBirthdayHallSaysWhenItOpens) {
    ReplaceTable<MapBirthdayHallMaster>("[]");
    OpenMap(1);
    Do({"tap AreaMapButton", "expect Symbol200/\"Opens on birthdays\""});
    ReplaceTable<MapBirthdayHallMaster>(std::string(R"([{"CharacterId": 1, )") + Always + "}]");
    OpenMap(1);
    Do({"tap AreaMapButton", "wait Symbol200", "absent \"Opens on birthdays\""});
}

TEST_F(MapTest, ABirthdayHallWithoutItsBackgroundLeadsBack) {
    OverrideRows<CharacterMaster>(R"({"Id": 99, "IdHistories": [99], "UnitId": 1, "FullName": "Nobody"})");
    OverrideRows<MapBirthdayHallMaster>(std::string(R"({"CharacterId": 99, )") + Always + "}");
    SceneManager::PushSceneLoadStack<HomePresenter>();
    OpenMap(1);
    const auto nobody = std::make_shared<CharacterSceneContext>(CharacterMaster::Get(99));
    // Home is on the stack, yet a hall that cannot be shown must lead to the town.
    Run(CharacterSceneBase::LoadAsync<BirthdayHallPresenter>(nobody));
    Do({"wait Map", "pause 1"});
    EXPECT_TRUE(IsInTown());
}

TEST_F(MapTest, ABirthdayHallThatHasClosedLeadsHome) {
    ReplaceTable<MapBirthdayHallMaster>(std::string(R"([{"CharacterId": 1, )") + Always + "}]");
    const auto character = std::make_shared<CharacterSceneContext>(CharacterMaster::Get(1));
    OpenMap(1);
    Run(CharacterSceneBase::LoadAsync<BirthdayHallPresenter>(character));
    Open<CardTopPresenter>();
    // Set only after the hall has loaded once, so that the refusal meets the return from the card
    // screen. That return is not awaited, because the message has to be answered along the way.
    FailCall("GetBirthdayHallInfoAsync", ApiStatusCode::TermsNotValid);
    ExpectError("TermsNotValid");
    SceneManager::BackAsync().Forget();
    Answer("The event has ended.", "OK");
    WaitFor<HomePresenter>();
}

TEST_F(MapTest, ARefusedCommentStaysInTheEditor) {
    SetTime(MapBirthdayHallMaster::Get(1)->StartDate.AddHours(12));
    // Refused once only: the second Confirm succeeds with "Encore" typed a single time, so the
    // editor must have kept it.
    FailCall("EditBirthdayFlowerCommentAsync", ApiStatusCode::StringLengthNotCorrect, 1);
    OpenMap(1);
    Do({"tap AreaMapButton", "tap Symbol200/Button", "tap \"Ilka\"", "tap PublicFlower/Button", "tap \"Edit Comment\"",
        "tap InputField", "key SelectAll", "type Encore", "key Enter", "tap \"Confirm\"", "tap \"OK\"", "key Enter",
        "tap \"Confirm\"", "expect List/\"Encore\""});
}

} // namespace
} // namespace Zav
