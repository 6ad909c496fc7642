/*
 * Runs a loaded CharacterModule and its Live2D models through simulated frames and checks what is
 * visible, typed, played or remembered. The fixture's SetUp loads the module first, then takes the
 * character from its children and the manager from the same object as the character. Requests are
 * tasks: Run finishes one before the test goes on, while Forget or a kept Task lets it overlap
 * with later requests and frames. Most results are read from the scene through Seen, Message and
 * IsWindowOpen, so frames have to pass before a fade, a scroll of text or a move can be judged.
 */
#include "client/ui/characters/CharacterModule.h"

#include "client/api/DateTimeHelper.h"
#include "client/ui/cards/Live2DCardIcon.h"
#include "client/ui/characters/Live2DCharacterTouchDetector.h"
#include "engine/input/Touches.h"
#include "engine/scene/Template.h"
#include "framework/adv/settings/ADVTable.h"
#include "tests/support/GameFixture.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

using namespace Zarodor::Addons::Live2D;
using enum Live2DUIChatCategory;
using enum Live2DUIPosition;
using testing::ElementsAre;

class CharacterModuleTest : public GameFixture {
  protected:
    void SetUp() override {
        GameFixture::SetUp();
        module = Run(SceneManager::LoadModuleAsync<CharacterModule>(nullptr, false));
        character = module->GetComponentInChildren<Live2DCharacter>();
        manager = character->GetComponent<Live2DCharacterManager>();
    }

    // Counts 60 frames to the second and drops a partial frame: Wait(0.25f) runs 15 frames.
    void Wait(float seconds) { RunFrames(int(seconds * 60)); }
    // Nothing is awaited here. The caller picks Run to finish the request or Forget to let the
    // next one overtake it.
    Task<> Show(int id, CharacterModule::Category category = {}, Live2DUIPosition position = Center) {
        return module->ShowAsync(CharacterModule::Appearance{CharacterMaster::Get(id)}, category, position);
    }
    /// The names of the displays that can be seen in full; any other display appears as "faded".
    std::vector<std::string> Seen() const {
        std::vector<std::string> names;
        // Alpha is compared with exactly 1, so a display left behind in mid-fade adds a "faded"
        // entry and fails an ElementsAre check. In a name such as live2d_chara_0010001 the first
        // 13 characters are the prefix, and the next three, 001, are the character id. A fully
        // visible display with a name shorter than 13 characters would make substr throw.
        for (const auto& display : manager->GetComponentsInChildren<RawImage>())
            names.push_back(display->Alpha() == 1 ? display->Name().substr(13, 3) : "faded");
        return names;
    }
    Label& Message() const { return *module->transform().Find("TalkFramePanel/Window/Message")->GetComponent<Label>(); }
    // The horizontal scale of the window tells its state, so one that is still growing or
    // shrinking counts as open.
    bool IsWindowOpen() const { return Message().transform().Parent()->LocalScale().x > 0; }
    // The model is the same for each name, so tests can tell characters apart by name alone. The
    // result is null if the name is already taken.
    Ptr<Live2DCharacterController> Create(std::string name) {
        return Run(manager->CreateCharacterAsync(std::move(name), "live2d_chara_0010001", "OutgameSE"));
    }

    // A Ptr tests as false once its object is destroyed, which the tests on unloading and removal
    // use.
    Ptr<CharacterModule> module;
    Ptr<Live2DCharacter> character;
    Ptr<Live2DCharacterManager> manager;
};

TEST_F(CharacterModuleTest, TheLastOfSeveralQuickRequestsWins) {
    // Marks a hide request in the lists below; the characters requested there have ids from 1 to
    // 3.
    constexpr int Hide = 0;
    const std::vector<int> cases[] = {{2, 1}, {2, 3}, {Hide, 1}, {2, Hide}, {2, Hide, 1}, {2, 1, 2}};
    // With 0 frames between them, all requests of a case are made in the same frame; 5 and 13 let
    // the earlier ones get partly under way.
    for (const int framesBetween : {0, 5, 13})
        for (const auto& requests : cases) {
            SCOPED_TRACE(Format("{0}, every {1} frames", Join(requests, " "), framesBetween));
            // Each case starts with character 1 in view, so {2, 1} asks for the one that is just
            // being replaced.
            Run(Show(1));
            Wait(0.25f);
            for (const int id : requests) {
                (id == Hide ? module->HideAsync() : Show(id)).Forget();
                RunFrames(framesBetween);
            }
            Wait(0.8f);
            if (requests.back() == Hide) {
                EXPECT_THAT(Seen(), ElementsAre());
                EXPECT_FALSE(module->LoadedCharacter());
            } else {
                EXPECT_THAT(Seen(), ElementsAre(Format("{0:D3}", requests.back())));
                // Ends the test here if nothing is loaded, as the next line dereferences the
                // result.
                ASSERT_TRUE(module->LoadedCharacter());
                EXPECT_EQ(module->LoadedCharacter()->Character->Id, requests.back());
            }
        }
}

TEST_F(CharacterModuleTest, AMissingModelEndsTheShow) {
    // The character exists but 999 has no model. The task still has to complete, and a later
    // TalkAsync must finish too without opening the window.
    Run(module->ShowAsync(CharacterModule::Appearance{CharacterMaster::Get(1), 999}, MenuCommon, Center));
    EXPECT_FALSE(module->LoadedCharacter());
    Run(module->TalkAsync(MenuCommon));
    EXPECT_FALSE(IsWindowOpen());
}

TEST_F(CharacterModuleTest, NobodyWaitsForAWindowThatIsClosed) {
    Run(Show(1, MenuCommon));
    Wait(0.5f);
    Task<> closing = module->HideMessageWindowAsync();
    // No frame has run since the call, so the closing animation is still ahead. Once it is
    // through, another call has nothing to wait for and returns a finished task.
    EXPECT_FALSE(closing.IsDone());
    Run(std::move(closing));
    EXPECT_TRUE(module->HideMessageWindowAsync().IsDone());
}

TEST_F(CharacterModuleTest, TheLoginGreeterMakesWayForTheCharacterBefore) {
    Run(Show(7));
    // There are two tasks, one inside the other: the outer one is done when the greeting is
    // already playing, and the inner one ends with the greeting. Character 7 is requested again
    // only after that, and no greeter may remain beside it.
    Task<> greeting = Run(module->ShowLoginBonusAsync());
    EXPECT_TRUE(module->IsMessagePlaying());
    Run(std::move(greeting));
    Run(Show(7));
    Wait(0.3f);
    EXPECT_THAT(Seen(), ElementsAre("007"));
}

TEST_F(CharacterModuleTest, ALineIsTypedAndSpokenAndATapCompletesIt) {
    // Two lines are needed because the second tap must lead to a different text. With 70 letters
    // each, a line is still being typed after the 40 frames below. Which of the two comes first is
    // left open, so the test compares with the text it found.
    ReplaceTable<Live2DUIChatMaster>(
        Format(R"({{"Id": 101, "CharacterId": 1, "Categories": [0], "Message": "{0}", {2}}},
                  {{"Id": 102, "CharacterId": 1, "Categories": [0], "Message": "{1}", {2}}})",
               std::string(70, 'a'), std::string(70, 'b'), Always));
    Run(Show(1, MenuCommon));
    const std::string line = Message().Text();
    float widestMouth = 0;
    for (int frame = 0; frame < 40; ++frame) {
        RunFrames(1);
        // The mouth opens and shuts while speaking, so a single sample could hit a closed moment;
        // the widest value over all 40 frames counts.
        widestMouth = std::max(widestMouth, character->Controller()->GetComponent<Puppet>()->Pose().Get("MouthOpen"));
    }
    EXPECT_GT(widestMouth, 0.4f);
    EXPECT_THAT(Message().VisibleCharacters(), testing::AllOf(testing::Gt(0), testing::Lt(70)));

    // The first tap shows the rest of the same line at once, and the next one goes on to the other
    // line.
    Do({"tap Figure"});
    EXPECT_EQ(Message().Text(), line);
    EXPECT_EQ(Message().VisibleCharacters(), Message().CharacterCount());
    Do({"tap Figure"});
    EXPECT_NE(Message().Text(), line);

    RunUntil([&] { return !module->IsMessagePlaying(); });
    // The window outlasts its line by at least 2.9 seconds and then closes by itself, which
    // RunUntil waits for.
    Wait(2.9f);
    EXPECT_TRUE(IsWindowOpen());
    RunUntil([&] { return !IsWindowOpen(); });

    Run(Show(1, MenuCommon, Left));
    EXPECT_FALSE(IsWindowOpen()) << "a character who is already there only moves";
    EXPECT_EQ(character->transform().LocalPosition().x, -525);
}

TEST_F(CharacterModuleTest, TheWindowDoesNotJumpWhenTheCharacterMoves) {
    ReplaceTable<Live2DUIChatMaster>(Format(
        R"({{"Id": 101, "CharacterId": 1, "Categories": [0], "Message": "{0}", {1}}})", std::string(70, 'a'), Always));
    Run(Show(1, MenuCommon));
    const auto width = [&] { return Message().transform().Parent()->LocalScale().x; };
    Wait(1);
    EXPECT_GT(width(), 0.9f);
    auto move = Show(1, {}, Left); // as for a screen that keeps the line
    RunFrames(2);
    // Two frames into the move the window has shrunk, and within 0.6 seconds it is wide again with
    // the line it had.
    EXPECT_LT(width(), 0.9f);
    Wait(0.6f);
    EXPECT_GT(width(), 0.9f);

    auto hide = module->HideMessageWindowAsync(); // as for a screen without lines
    move = Show(1);
    // Here a hide is already running when the move starts. The move must not bring the window
    // back, so the width is 0 at once and still 0 a second later.
    RunFrames(2);
    EXPECT_EQ(width(), 0);
    Wait(1);
    EXPECT_EQ(width(), 0);
}

TEST_F(CharacterModuleTest, CanBeUnloadedInTheMiddleOfALine) {
    Run(Show(1, MenuCommon));
    ASSERT_TRUE(module->IsMessagePlaying());
    // Taken before the unload because the character itself goes away with the module. The frames
    // after it give whatever was still running for the line a chance to touch destroyed objects.
    const auto model = character->Controller();
    Run(SceneManager::UnloadModuleAsync(module));
    Wait(0.1f);
    EXPECT_FALSE(model);
}

TEST_F(CharacterModuleTest, UnheardLinesThatEndSoonComeFirstAndNoneRepeats) {
    const auto row = [](int id, std::string_view more) {
        return Format(R"({{"Id": {0}, "CharacterId": 1, "Categories": [0], {1}}})", id, more);
    };
    // Row 3 has ended and row 4 is for another cloth, so neither may be chosen. Of the rest, 2
    // ends before 5, and 1 comes last, which gives 2, 5, 1.
    ReplaceTable<Live2DUIChatMaster>(
        Join(std::vector{row(1, Always), row(2, R"("EndDate": 3000000000000000000)"), row(3, R"("EndDate": 1)"),
                         row(4, Format(R"("ClothId": 7, {0})", Always)), row(5, R"("EndDate": 3100000000000000000)")},
             ","));
    Run(Show(1));
    const auto talk = [&] { return character->Talk(MenuCommon).Line->Id; };
    EXPECT_THAT((std::vector{talk(), talk(), talk()}), ElementsAre(2, 5, 1));
    // By now all three lines have been heard, so any of them may come, but not twice in a row.
    // previous starts at 1, the last line above; exchange returns the old id for the comparison
    // and stores the new one.
    for (int previous = 1, i = 0; i < 20; ++i) {
        const int id = talk();
        EXPECT_THAT(id, testing::AnyOf(1, 2, 5));
        EXPECT_NE(id, std::exchange(previous, id));
    }
    // All rows are in category 0, so Mission has no line to offer and the result is empty.
    EXPECT_FALSE(character->Talk(Mission).Line);

    const auto isNew = [](int id) {
        return Live2DCharacterChatSaveData::Instance().IsNewTalkToday(*Live2DUIChatMaster::Get(id));
    };
    EXPECT_FALSE(isNew(5));
    SetTime(DateTimeHelper::Now() + TimeSpan::FromDays(1));
    EXPECT_FALSE(isNew(talk()));
    // The bools add up: of the three lines, the one just spoken is no longer new, which leaves 2.
    EXPECT_EQ(isNew(1) + isNew(2) + isNew(5), 2) << "the first line of a new day clears the record";
}

TEST_F(CharacterModuleTest, MotionsPlayInTurnAndHandBlinkingBack) {
    const auto model = Create("A");
    EXPECT_FALSE(Create("A"));
    // The list is not complete: idle_01, which plays further down, is missing from it.
    EXPECT_THAT(model->GetAllMotions(), ElementsAre("bow"));
    Run(model->ShowAsync(0));
    const auto pose = [&](std::string_view name) { return model->GetComponent<Puppet>()->Pose().Get(name); };
    const auto motion = [&] { return model->GetComponent<PuppetMotionPlayer>()->Current(); };
    const auto blink = model->GetComponent<PuppetEyeBlink>();

    // A comma separates motions that play one after the other, and @ separates a motion from its
    // face; a third part has no effect. After 0.5 seconds the first entry shows its sad face,
    // after 1.3 the second is playing, and after 2.3 both are over and blinking is back on.
    model->PlayAnimation("nod_E@E_sad@ignored,bow@E_smile", false);
    Wait(0.5f);
    EXPECT_EQ(pose("Sad"), 1);
    EXPECT_FALSE(blink->IsEnabled());
    Wait(0.8f);
    EXPECT_EQ(motion()->name, "bow");
    EXPECT_EQ(pose("Calm"), 1) << "only motions that end in _E take a face";
    Wait(1);
    EXPECT_FALSE(motion());
    EXPECT_TRUE(blink->IsEnabled());

    model->PlayAnimation("idle_E@E_smile", true);
    Wait(1);
    // The model plays idle_01 instead of the requested idle_E, and the face given with the request
    // is not taken.
    EXPECT_EQ(motion()->name, "idle_01");
    EXPECT_EQ(pose("Smile"), 0);
}

TEST_F(CharacterModuleTest, AShowDuringAHideKeepsTheCharacter) {
    const auto model = Create("A");
    // Slightly off -300 on purpose: the lookup must tolerate rounding. The character is not found
    // before it is shown, even at the right place.
    model->SetPositionX(-300.0001f);
    EXPECT_FALSE(manager->GetCharacterFromPosition(-300));
    Run(model->ShowAsync(0));
    manager->RemoveCharacterAsync("A", 0.5f).Forget();
    Wait(0.2f);
    Run(model->ShowAsync(0.2f));
    // The removal would have ended after 0.5 seconds. By now at least 0.7 have passed, so a
    // removal that was not called off would have taken the character away.
    Wait(0.5f);
    ASSERT_TRUE(manager->GetCharacterFromPosition(-300));
    EXPECT_EQ(model->CrossFader->Opacity(), 1);
}

TEST_F(CharacterModuleTest, HeightBandsAreReusedButNeverShared) {
    const auto staying = Create("A");
    for (int i = 0; i < 40; ++i) {
        const auto other = Create("B");
        // If the band of a removed character were not reused, the distance would grow with each
        // round instead of staying at 100.
        ASSERT_EQ(other->transform().Position().y, staying->transform().Position().y + 100);
        // Kept before the removal, as the camera can't be reached through the character
        // afterwards. It must be destroyed along with it.
        const Ptr<Camera> camera = other->CrossFader->Live2DCharaCamera;
        Run(manager->RemoveCharacterAsync("B", 0));
        ASSERT_FALSE(camera);
    }
}

TEST_F(CharacterModuleTest, OnlyPressesOnTheModelCountAsTouches) {
    Run(Show(1));
    int touches = 0;
    character->Controller()->GetComponent<Live2DCharacterTouchDetector>()->OnTouched().Subscribe([&] { ++touches; });
    // Both taps are at the same height; only the second is far enough to the middle to hit the
    // model.
    Do({"tap at 0.3 0.6"});
    EXPECT_EQ(touches, 0);
    Do({"tap at 0.5 0.6"});
    EXPECT_EQ(touches, 1);
}

TEST_F(CharacterModuleTest, ASwipePansTheCameraWithinItsBounds) {
    constexpr float FaceHeight = -0.07f; // from character_face_position.txt; it moves the bounds
    Run(Zarodor::ADV::ADVTable::LoadAllAsync());
    Run(Show(1));
    const Ptr<Camera> camera = character->Controller()->CrossFader->Live2DCharaCamera;
    const float start = camera->transform().Position().y;
    Touches::Press(1, Touches::InMiddle({0.5f, 0.8f}));
    for (int step = 0; step < 20; ++step) {
        RunFrames(1);
        // SwipeMove runs before the pointer moves, so it handles the position set in the step
        // before. The finger goes from 0.8 to 0.325 in total, yet the camera ends just 0.03 above
        // its start (-0.07 + 0.1), so the bound decides and not the length of the swipe.
        module->SwipeMove();
        Touches::Move(1, Touches::InMiddle({0.5f, 0.8f - 0.025f * float(step)}));
    }
    Touches::Release(1);
    EXPECT_NEAR(camera->transform().Position().y, start + FaceHeight + 0.1f, 1e-3);
    module->ResetCamera();
    Wait(0.3f);
    EXPECT_NEAR(camera->transform().Position().y, start, 1e-3);
}

TEST_F(CharacterModuleTest, ACardIconShowsTheModelThatWasRequestedLast) {
    GameObject& canvas = GameObject::CreateRect("Canvas");
    canvas.AddComponent<Canvas>();
    auto& icon = AssetStore::BuiltIn()
                     ->Load<Template>("ui/cards/Live2DCardTile")
                     ->Instantiate<Live2DCardIcon>(&canvas.transform());
    // Seen reads from this field, so it has to point to the icon's manager instead of the
    // module's.
    manager = icon.GetComponentInChildren<Live2DCharacterManager>(true);
    std::vector<std::shared_ptr<Card>> cards;
    for (const int id : {10001, 20001, 30001})
        cards.push_back(Card::CreateMinimumCard(id, CardIllustType::Normal));
    for (const size_t last : {2, 0})
        for (const int framesBetween : {0, 3, 8, 13, 20}) {
            SCOPED_TRACE(Format("back to {0} after {1} frames", last, framesBetween));
            CancellationSource latest;
            for (const size_t card : {size_t(0), size_t(1), last}) {
                // Cancels the request before and installs a fresh source in one step, so the token
                // passed below belongs to the new request alone.
                std::exchange(latest, CancellationSource()).Cancel();
                icon.SetLive2DAsync(cards[card], 0, 6, {}, latest.Token()).Forget();
                // The first card gets 60 frames to appear in full; the gap under test follows the
                // second card.
                RunFrames(card == 0 ? 60 : framesBetween);
            }
            Wait(1);
            EXPECT_THAT(Seen(), ElementsAre(last == 0 ? "001" : "003"));
        }
}

} // namespace
} // namespace Zav
