/*
 * Checks the rules by which a time and a touch become a judgement on a lane, and how lanes, notes
 * and previews are sized. Most of it asks the shared configuration directly, without a live. The
 * player's options are shared as well, so a test sets what it needs in them and the fixture
 * discards them afterwards.
 */
#include "client/data/options/Option.h"
#include "client/live/play/LiveConfig.h"
#include "client/live/play/TouchInput.h"
#include "client/live/stage/lane/PreviewNoteManager.h"
#include "engine/app/Application.h"
#include "engine/draw/Screen.h"

using namespace Zav;

namespace {

class LaneTest : public testing::Test {
  protected:
    ~LaneTest() override { Option::Discard(); }

    Application _application{{.headless = true}};
    const LiveConfig& _config = LiveConfig::Instance();
};

} // namespace

TEST_F(LaneTest, EachBorderOfAWindowBelongsToTheBetterJudgement) {
    const float borders[] = {0.034f, 0.058f, 0.083f, 0.104f, 0.125f};
    // The index is also the expected judgement: 0.058 s still gives 1, while 0.0581 s gives 2. The
    // sign covers early and late touches alike.
    for (int i = 0; i < 5; ++i)
        for (float side : {-1.f, 1.f}) {
            EXPECT_EQ(_config.GetEvaluation(side * borders[i]), Evaluation(i)) << borders[i];
            EXPECT_EQ(_config.GetEvaluation(side * (borders[i] + 0.0001f)), Evaluation(i + 1)) << borders[i];
        }
    EXPECT_EQ(_config.BadTime(), borders[3]);
    EXPECT_EQ(_config.MissTime(), borders[4]);
}

// The middle of a lane must always belong to that lane, whatever tolerance the player chose, and every position must
// belong to some lane.
TEST_F(LaneTest, TouchesFindTheirLane) {
    for (float range : {0.3f, 1.f, 1.5f}) {
        Option::Current().EvaluationRange = range;
        for (int id = 0; id < Lane::Count; ++id)
            for (int touched = 0; touched < Lane::Count; ++touched)
                EXPECT_EQ(_config.Lanes()[size_t(id)]->IsTarget(
                              Vector2{0.5f + float(touched - Lane::CenterId) / 8.53242f, 0.5f}),
                          id == touched)
                    << id << " touched at " << touched << " with range " << range;
    }
    Option::Current().EvaluationRange = 1;
    for (float x = 0; x <= 1; x += 0.01f)
        EXPECT_TRUE(std::ranges::any_of(_config.Lanes(), [&](auto& lane) { return lane->IsTarget(Vector2{x, 0.5f}); }))
            << x;
}

TEST_F(LaneTest, ThePlayfieldLiesInTheMiddleOfWhatNoNotchCovers) {
    struct Case {
        Vector2 screen, leftBottom, rightTop;
        Vector2 lowerLeft, upperRight; ///< of the playfield
    };
    const Vector2 usual = Screen::Size();
    Option::Current().LaneSize = 0.8f; // as wide as the playfield
    // The playfield is the largest 16:9 area in what the notches leave, and is centred there. In
    // the second case 1600 x 1200 remain above the notch, so it is 900 high around y = 640, from
    // 190 to 1090.
    for (const Case& test : {Case{{2400, 1080}, {100, 0}, {100, 0}, {240, 0}, {2160, 1080}},
                             Case{{1600, 1240}, {0, 40}, {0, 0}, {0, 190}, {1600, 1090}}}) {
        Screen::SetResolution(int(test.screen.x), int(test.screen.y));
        Screen::SetNotches(test.leftBottom, test.rightTop);
        TouchInput input;
        input.InitializeSafeArea();
        Touches::Press(1, test.lowerLeft);
        Touches::Press(2, test.upperRight);
        _application.RunFrame();
        input.Update(0);
        EXPECT_LT(input.Current().Find(0)->position.Length(), 1e-5f);
        EXPECT_LT((input.Current().Find(1)->position - Vector2{1, 1}).Length(), 1e-5f);
        Touches::CancelAll();
        _application.RunFrame();
    }
    Screen::SetNotches({}, {});
    Screen::SetResolution(int(usual.x), int(usual.y));
}

TEST_F(LaneTest, NotesComeDownInPerspective) {
    const OffsetPowEase ease(1.15f, 0.03f);
    EXPECT_FLOAT_EQ(ease.Convert(0), 0);
    EXPECT_FLOAT_EQ(ease.Convert(1), 1);
    // 0.03 to the power of 1.15 is 0.0177292, and 1.03 to that power less this is 1.0168477. Below
    // -0.03 the base would be negative and counts as 0, which leaves only the offset.
    EXPECT_FLOAT_EQ(ease.Convert(-0.5f), -0.017729213f / 1.0168477f);
    EXPECT_GT(ease.Convert(1.1f), 1);
    const LerpVector3 way{{0, 0, 0}, {0, 10, 0}};
    EXPECT_EQ(way.Lerp(2).y, 10);
    // A straight way would reach exactly 20 here. The eased one goes beyond it, as notes speed up
    // towards the player.
    EXPECT_GT(way.LerpUnclamped(2).y, 20);
}

// A tour's preview shows its options, while the player's own ones stay as they are.
TEST_F(LaneTest, APreviewedNoteHasTheSizeOfItsOwnOptions) {
    Option shown;
    shown.NoteSize = 2 * Option::Current().NoteSize;
    shown.LaneSize = 0.8f;
    GameObject& note = GameObject::Create("Note");
    GameObject& picture = GameObject::Create("Picture", &note.transform());
    note.AddComponent<PreviewNote>().Initialize(picture.transform(), shown);
    // The shown note size is twice the player's, so a preview that read the current options would
    // come out at half the expected width.
    const Vector3 far = _config.Lanes()[Lane::CenterId]->Scale.LerpUnclamped(1);
    EXPECT_FLOAT_EQ(picture.transform().LocalScale().x, far.x * shown.NoteSize);
    EXPECT_FLOAT_EQ(picture.transform().LocalScale().y, far.y * shown.NoteSize * shown.LaneScale());
}
