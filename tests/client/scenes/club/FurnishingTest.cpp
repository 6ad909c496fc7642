/*
 * Checks the camera work of the customize and upgrade screens and the room they show. The first
 * tests tap through the screens and measure where the camera ends up; most of the later ones fetch
 * the room with GetInstanceAsync(), furnish it with SetAsync() and look at its characters and
 * objects. Two tests start a slow SetAsync(), let a newer one finish and then await the slow one,
 * to prove that the latest request wins.
 */
#include "client/data/player/Player.h"
#include "client/scenes/club/ClubUpgradeItemPresenter.h"
#include "client/scenes/club/customize/ClubCustomizePresenter.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "engine/draw/Screen.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

using FurnishingTest = GameFixture;

TEST_F(FurnishingTest, QuickTapsLeaveTheCameraInItsPlace) {
    auto& screen = Open<ClubCustomizePresenter>();
    const Transform& camera = screen.GetComponentInChildren<Camera>()->transform();
    const Vector3 position = camera.LocalPosition();
    // The taps come without settling, so a camera move can be interrupted by the next one. A
    // camera that took a halfway position for its resting place would drift, which the exact
    // comparison reveals. The pause lets the last move finish.
    Do({"tap \"DJ Equipment\"", "tap \"Left Turntable\"", "tap \"Mixer\"", "tap \"Left Turntable\"", "tap \"Mixer\"",
        "pause 0.5"});
    EXPECT_EQ(camera.LocalPosition(), position);
}

TEST_F(FurnishingTest, EachScreenKeepsTheHeightOfItsOwnCamera) {
    const auto getHeight = [](Component& screen) {
        return screen.GetComponentInChildren<Camera>()->transform().LocalPosition().y;
    };
    auto& customize = Open<ClubCustomizePresenter>();
    const float height = getHeight(customize);
    Do({"tap UpgradeButton", "wait ClubUpgradeItem", "settle"});
    auto& upgrade = WaitFor<ClubUpgradeItemPresenter>();
    const float upgradeHeight = getHeight(upgrade);
    // If both heights were equal, the comparisons below could not tell the two cameras apart.
    EXPECT_NE(upgradeHeight, height);
    Do({"tap \"Left Turntable\"", "settle", "tap BackButton/Button", "settle"});
    EXPECT_EQ(getHeight(WaitFor<ClubCustomizePresenter>()), height);

    // This time the customize screen is left while it looks at a turntable. The upgrade screen
    // must still use its own height and not the one it finds.
    Do({"tap \"DJ Equipment\"", "tap \"Left Turntable\"", "settle", "tap UpgradeButton", "settle"});
    EXPECT_EQ(getHeight(WaitFor<ClubUpgradeItemPresenter>()), upgradeHeight);
}

TEST_F(FurnishingTest, TheRoomFillsTheViewOfATurntable) {
    constexpr float Wall = 12;
    const auto& camera = Open<ClubUpgradeItemPresenter>().GetComponentInChildren<Camera>();
    Do({"tap \"Left Turntable\"", "settle", "tap \"Right Turntable\"", "settle"});
    // The distance from the camera to the plane at z = 0. Projected onto that plane, the right
    // edge of the screen must not lie beyond the wall; the 0.01 allows for rounding.
    const float distance = -camera->transform().Position().z;
    EXPECT_LE(camera->ScreenToWorld({Screen::Size().x, 0, distance}).x, Wall + 0.01f);
}

TEST_F(FurnishingTest, ADemoShowsTheItemAndThenTheRoomAgain) {
    Open<ClubUpgradeItemPresenter>();
    // Taken before the demo starts, because the same search finds the demo's room while this one
    // is inactive.
    const Ptr<ClubBackgroundModule> room = Scenes::Find<ClubBackgroundModule>();
    Do({"tap \"Monitor\"", "tap \"Signal Lamp Wall\"", "tap \"Look at it\"", "pause 1"});
    EXPECT_FALSE(room->gameObject().IsActive());
    const Ptr<ClubBackgroundModule> demo = Scenes::Find<ClubBackgroundModule>();
    ASSERT_TRUE(demo);
    // Has to stop the test on failure, since front() below needs an object.
    ASSERT_EQ(demo->Objects().size(), 1u);
    const auto cameras = Scenes::FindAll<Camera>();
    const auto camera =
        std::ranges::find_if(cameras, [](const auto& each) { return each->Name().starts_with("DemoCamera"); });
    ASSERT_NE(camera, cameras.end());
    const Vector3 seen = (*camera)->WorldToScreen(demo->Objects().front()->transform().Position());
    // The item must appear in the middle of the screen's width, to within one pixel.
    EXPECT_NEAR(seen.x, Screen::Size().x / 2, 1);
    EXPECT_NEAR(seen.z, 10.8, 0.1);

    Do({"tap at 0.5 0.5", "settle"});
    EXPECT_TRUE(room->gameObject().IsActive());
    EXPECT_EQ(Scenes::FindAll<ClubBackgroundModule>().size(), 1u);
}

TEST_F(FurnishingTest, TwoWhoAskAtOnceGetTheSameRoom) {
    // The first request is still unawaited when the second one is made. Both must end with the
    // same room instead of creating two.
    auto first = ClubBackgroundModule::GetInstanceAsync();
    const Ptr<ClubBackgroundModule> room = Run(ClubBackgroundModule::GetInstanceAsync());
    EXPECT_EQ(Run(std::move(first)), room);
}

TEST_F(FurnishingTest, TheLatestPeopleStayInTheRoom) {
    const Ptr<ClubBackgroundModule> room = Run(ClubBackgroundModule::GetInstanceAsync());
    Run(room->SetAsync({}, nullptr));
    const auto getPicture = [&] {
        return room->Characters()[0]
            ->transform()
            .Find("Body/Lean/Squash/Turn/Picture")
            ->GetComponent<SpriteRenderer>()
            ->GetSprite();
    };
    const auto own = getPicture();
    const auto ownIds = Player::Data()->MainDeck()->GetClothCardIds(Player::Data()->CharacterClothes);
    int otherId = 0;
    // Looks for a card that is not among those the band wears, so that its picture differs from
    // the one recorded above. With several candidates the last one is used.
    for (const auto& [id, card] : Player::Data()->Cards())
        if (std::ranges::find(ownIds, id) == ownIds.end())
            otherId = id;
    auto slow = room->SetAsync({otherId}, nullptr); // its picture is not on the device yet
    Run(room->SetAsync({}, nullptr));
    // The older request finishes after the newer one and must not put its picture over it.
    Run(std::move(slow));
    EXPECT_EQ(getPicture(), own);
}

TEST_F(FurnishingTest, TheLatestFormationStaysInTheRoom) {
    const auto item = std::make_shared<ClubItem>(ClubItem{.Id = 2320001, .Level = 10});
    const auto other = std::make_shared<Club>();
    other->Items = {{item->Master()->SpotId, item}};
    // Another formation would move the characters, so the position of the last one tells which
    // request took effect.
    other->FormationId = ClubBackgroundModule::RaidFormationIndex;
    const Ptr<ClubBackgroundModule> room = Run(ClubBackgroundModule::GetInstanceAsync());
    Run(room->SetAsync({}, nullptr));
    const Transform& character = room->Characters().back()->transform();
    const Vector3 place = character.LocalPosition();
    auto slow = room->SetAsync({}, other); // its item is not on the device yet
    // Nothing may move while the item is still loading.
    EXPECT_EQ(character.LocalPosition(), place);
    Run(room->SetAsync({}, nullptr));
    Run(std::move(slow));
    EXPECT_EQ(character.LocalPosition(), place);
}

TEST_F(FurnishingTest, AnEffectThatThePlayerSwitchesIsShownAtOnce) {
    const auto item = std::make_shared<ClubItem>(ClubItem{.Id = 2320001, .Level = 10});
    const auto club = std::make_shared<Club>();
    club->Items = {{item->Master()->SpotId, item}};
    const Ptr<ClubBackgroundModule> room = Run(ClubBackgroundModule::GetInstanceAsync());
    Run(room->SetAsync({}, club));
    const Transform& object = room->Objects().at(0)->transform();
    EXPECT_TRUE(object.Find("Glow")->gameObject().IsActive());
    // Changes the shared item itself, without another SetAsync(). The room has to notice by itself
    // within one frame.
    item->EffectIndex = 1;
    RunFrames(1);
    EXPECT_FALSE(object.Find("Glow")->gameObject().IsActive());
    EXPECT_TRUE(object.Find("SecondGlow")->gameObject().IsActive());
}

TEST_F(FurnishingTest, NoItemStandsBeforeTheBand) {
    const Ptr<ClubBackgroundModule> room = Run(ClubBackgroundModule::GetInstanceAsync());
    Run(room->SetAsync({}, nullptr));
    // Finds the lowest sorting order among the characters' pictures. Starting from the largest int
    // lets the assertion below detect a stage without pictures, where the comparisons would prove
    // nothing.
    int band = std::numeric_limits<int>::max();
    for (const auto& character : room->Characters())
        for (const auto& picture : character->GetComponentsInChildren<SpriteRenderer>(true))
            band = std::min(band, picture->SortingOrder());
    ASSERT_LT(band, std::numeric_limits<int>::max()) << "nobody is on stage";
    for (const auto& item : ClubItemMaster::GetList()) {
        // Goes through the whole item table, so a newly added item is covered as well. An order
        // equal to the band's lowest already fails, as the comparison is strict.
        Run(room->AddAsync(item->SpotId, std::make_shared<ClubItem>(ClubItem{.Id = item->Id, .Level = 1})));
        for (const auto& object : room->Objects())
            for (const auto& picture : object->GetComponentsInChildren<SpriteRenderer>(true))
                EXPECT_LT(picture->SortingOrder(), band) << item->Name;
    }
}

TEST_F(FurnishingTest, AnItemThatHasLeftTheTablesIsLeftOut) {
    const auto item = std::make_shared<ClubItem>();
    item->Id = 99;
    const auto club = std::make_shared<Club>();
    // The unknown item is put on two spots, and neither may produce an object or make SetAsync()
    // fail.
    club->Items = {{ClubBackgroundModule::DjBoothId, item}, {ClubBackgroundModule::StageId, item}};
    const Ptr<ClubBackgroundModule> room = Run(ClubBackgroundModule::GetInstanceAsync());
    Run(room->SetAsync({}, club));
    EXPECT_TRUE(room->Objects().empty());
}

} // namespace
} // namespace Zav
