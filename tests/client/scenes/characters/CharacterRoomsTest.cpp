/*
 * Checks the screens where a character's model stands in the room: the choice of costumes and the
 * memories. The model, its camera, the screen orientation and the menu header are shared with
 * other scenes, so several tests change them, leave by opening another scene directly and expect
 * them restored. The others cover the state of a costume, a refused change, stories that fail or
 * start late, and the spacing of names.
 */
#include "client/app/ScreenUtility.h"
#include "client/data/player/Player.h"
#include "client/scenes/cards/CardTopPresenter.h"
#include "client/scenes/characters/CharacterAbstractView.h"
#include "client/scenes/characters/clothes/CharacterClothSelectPresenter.h"
#include "client/scenes/characters/memories/CharacterMemoryPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/ui/characters/Live2DCharacterController.h"
#include "client/ui/characters/Live2DCharacterCrossFader.h"
#include "framework/adv/ADVInstanceManager.h"
#include "shared/masters/ClothMaster.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

using Status = CharacterClothSelectStatus;

class CharacterRoomsTest : public GameFixture {
  protected:
    // Follows pointers from the module down to the model without checking them, so a character
    // must have been loaded. It looks the model up at each call, which lets it be used again after
    // a change of scene.
    static Zarodor::Addons::Live2D::Live2DCharacterCrossFader& Model() {
        return *SceneManager::GetModule<CharacterModule>()
                    ->GetComponentInChildren<Live2DCharacter>()
                    ->Controller()
                    ->CrossFader;
    }
    template <class T> T& OpenFor(int characterId) {
        const auto context = std::make_shared<CharacterSceneContext>(CharacterMaster::Get(characterId));
        return Open<T>([context](T& screen) { return screen.InitializeAsync(context); });
    }
};

TEST_F(CharacterRoomsTest, ACostumeIsNamedByWhatThePlayerCanDoWithIt) {
    auto& player = Player::Edit();
    player.Cards()[10001] = Card::CreateMinimumCard(10001, CardIllustType::Normal);
    player.Inventory.Clothes = {2130001};
    player.Cards().erase(10002);
    player.CharacterClothes = {{1, 10001}};
    // The first number is the costume on view and can be the Id of a card or of a cloth; 0 stands
    // for none.
    const auto statusOf = [](int viewed, int card, int cloth = 0) {
        return CharacterClothSelectData(viewed, CardMaster::GetOrDefault(card), ClothMaster::GetOrDefault(cloth))
            .Status;
    };
    // Worn by character 1 and on view. The next two are owned but not worn, first off view and
    // then on view.
    EXPECT_EQ(statusOf(10001, 10001), Status::CurrentSet);
    EXPECT_EQ(statusOf(0, 0, 2130001), Status::Settable);
    EXPECT_EQ(statusOf(2130001, 0, 2130001), Status::TryOn);
    // Card 10002 was erased above, so it is locked, and being on view turns that into a locked
    // try-on.
    EXPECT_EQ(statusOf(10001, 10002), Status::Locked);
    EXPECT_EQ(statusOf(10002, 10002), Status::LockedTryOn);
}

TEST_F(CharacterRoomsTest, LeavingByALinkWhileUprightRestoresTheScreen) {
    OpenFor<CharacterClothSelectPresenter>(1);
    Do({"tap LandScapeView/Turn", "pause 1"});
    EXPECT_EQ(ScreenUtility::GetOrientation(), Zav::ScreenOrientation::Portrait);
    // Upright the model is enlarged. This makes sure that there is a scale to restore below.
    EXPECT_GT(Model().CharaDisplay->transform().LocalScale().x, 1);
    Open<CardTopPresenter>();
    EXPECT_EQ(ScreenUtility::GetOrientation(), Zav::ScreenOrientation::LandscapeLeft);
    EXPECT_TRUE(SceneManager::GetModule<MenuButtonModule>()->gameObject().IsActiveInScene());
    EXPECT_EQ(Model().CharaDisplay->transform().LocalScale().x, 1) << "the next screen keeps the model";
}

TEST_F(CharacterRoomsTest, UprightTheWholeCharacterStandsOnTheFloor) {
    OpenFor<CharacterClothSelectPresenter>(3); // has the highest hair
    Do({"tap LandScapeView/Turn", "pause 1"});
    // Both start at 0, the model's origin, and widen with each vertex of each part.
    float lowest = 0, highest = 0;
    for (const auto& part : Model().GetComponent<Puppet>()->Data()->parts)
        for (const Vertex& vertex : part.mesh.vertices) {
            lowest = std::min(lowest, vertex.position.y);
            highest = std::max(highest, vertex.position.y);
        }
    const Camera& camera = *Model().Live2DCharaCamera;
    // Turns a height into a fraction of the picture, 0 at the bottom and 1 at the top.
    // OrthographicSize is half the height of the view, hence the division by 2: a point 0.72 sizes
    // below the camera gives 0.5 - 0.36 = 0.14.
    const auto heightInPicture = [&](float y) {
        const float above = Model().transform().Position().y + y - camera.transform().Position().y;
        return 0.5f + above / camera.OrthographicSize() / 2;
    };
    EXPECT_NEAR(heightInPicture(lowest), 0.14f, 0.01f);
    EXPECT_LT(heightInPicture(highest), 0.97f);
}

TEST_F(CharacterRoomsTest, AScreenThatIsLeftWhileItTurnsStaysLevel) {
    OpenFor<CharacterClothSelectPresenter>(1);
    // There is no pause after the tap, so the scene changes in the middle of the turn. The pause
    // after it gives a late end of the turn time to do harm.
    Do({"pause 2", "tap LandScapeView/Turn"});
    Open<CardTopPresenter>();
    Do({"pause 2"});
    EXPECT_EQ(ScreenUtility::GetOrientation(), Zav::ScreenOrientation::LandscapeLeft);
}

TEST_F(CharacterRoomsTest, LeavingByALinkShowsTheWholeCharacterAgain) {
    OpenFor<CharacterClothSelectPresenter>(1);
    Do({"pause 2"});
    // Asks for the camera each time, because the scene changes between the calls.
    const auto height = [] { return Model().Live2DCharaCamera->transform().Position().y; };
    const float before = height();
    Do({"drag Character/Figure down 200"});
    // Without this the test would also pass if the drag had moved nothing.
    EXPECT_NE(height(), before);
    Open<CardTopPresenter>();
    Do({"pause 1"});
    EXPECT_FLOAT_EQ(height(), before);
    EXPECT_EQ(Model().CharaDisplay->transform().LocalScale().x, 1);
}

TEST_F(CharacterRoomsTest, LeavingByALinkWithAHiddenInterfaceShowsTheHeaders) {
    OpenFor<CharacterClothSelectPresenter>(1);
    Do({"tap LandScapeView/Hide", "pause 1"});
    Open<HomePresenter>();
    Do({"pause 1"});
    const auto header = SceneManager::GetModule<MenuButtonModule>()->GetComponent<CanvasGroup>();
    // A header that is visible again but lets taps through would still be unusable, so both are
    // checked.
    EXPECT_EQ(header->Alpha(), 1);
    EXPECT_TRUE(header->BlocksHits());
}

TEST_F(CharacterRoomsTest, ARefusedCostumeIsNotWorn) {
    // Nothing is worn at the start, so an entry at the end could come only from the refused
    // change.
    Player::Edit().CharacterClothes.clear();
    OpenFor<CharacterClothSelectPresenter>(1);
    FailCall("ChangeClothesAsync", ApiStatusCode::ConditionNotSatisfied);
    ExpectError("ChangeClothesAsync");
    Do({"tap \"The Loud Oilskin\"", "tap LandScapeView/Confirm"});
    Answer("not possible", "OK");
    Do({"enabled LandScapeView/Confirm"});
    EXPECT_TRUE(Player::Data()->CharacterClothes.empty());
}

TEST_F(CharacterRoomsTest, TheCharacterReturnsAfterAStoryThatFails) {
    auto& screen = OpenFor<CharacterMemoryPresenter>(1);
    screen.UpdateCategory(EpisodeCategory::Sugoroku);
    const auto module = SceneManager::GetModule<CharacterModule>();
    // The character must be there before the story begins, or its presence at the end would not
    // show a return.
    RunUntil([&] { return module->LoadedCharacter().has_value(); });
    // Replaces the script of the story with one that is cut off.
    AddDownload("adv/ondemand/scenario/sce_10002130001.txt", "{ Main");
    ExpectError("Main"); // the scene that the script lacks
    Do({"tap \"Six, Obviously\"", "pause 3"});
    EXPECT_TRUE(module->LoadedCharacter());
}

TEST_F(CharacterRoomsTest, AMemoryDoesNotBeginAboveTheScreenBefore) {
    Open<CardTopPresenter>();
    auto& screen = OpenFor<CharacterMemoryPresenter>(1);
    screen.UpdateCategory(EpisodeCategory::Sugoroku);
    RunUntil([] { return SceneManager::GetModule<CharacterModule>()->LoadedCharacter().has_value(); });
    Do({"tap \"Six, Obviously\"", "back"}); // while the character fades out
    // The story starts in spite of the step back, so the screen below it must still be the
    // memories and not the cards.
    RunUntil([] { return bool(Zarodor::ADV::ADVInstanceManager::Current()); });
    RunFrames(120);
    EXPECT_EQ(SceneManager::CurrentScene().Get(), &screen);
}

TEST_F(CharacterRoomsTest, AMiddleDotStandsCloserToItsNeighbours) {
    const auto kern = CharacterAbstractView::GetKernedString;
    EXPECT_EQ(kern("Ilka Fenn"), "Ilka Fenn");
    // The narrower spacing covers the dot and one character on each side. An ordinary space, as in
    // the line above, gets none.
    EXPECT_EQ(kern("アン・リー"), "ア<cspace=-0.3em>ン・リ</cspace>ー");
    // A leading dot has no character before it that the tag could start at, so the text stays as
    // it is.
    EXPECT_EQ(kern("・リー"), "・リー");
}

} // namespace
} // namespace Zav
