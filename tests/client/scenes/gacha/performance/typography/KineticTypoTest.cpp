/*
 * Plays the letter animations on a label from a small scene file and compares its character
 * corners with those recorded before the animation began. Make has to run first in a test: it
 * writes the scene, creates the component under test and fills label and rest, which OffsetOf and
 * AlphaOf read. The play task is kept in a variable while RunFrames advances the application by
 * hand, so positions can be checked after a known number of frames.
 */
#include "client/scenes/gacha/performance/typography/KineticTypoAnimations.h"
#include "client/scenes/gacha/performance/typography/KineticTypoPlayer.h"
#include "engine/scene/Template.h"
#include "tests/engine/scene/SceneTest.h"

using namespace Zav;
using namespace Zav::KineticTypo;

namespace {

class KineticTypoTest : public SceneTest {
  protected:
    /// A text with these components, as a template has them.
    template <class T> T& Make(const std::string& components, const std::string& text) {
        // The component lines follow the label inside the same object, so the label can be fetched
        // from the returned component below.
        AddFile("Letters.scene", "Letters  size=[600, 300]\n    @Label  text=\"" + text + "\"\n" + components);
        T& made = Await(Template::LoadAsync<T>("Letters"))->template Instantiate<T>();
        label = made.template GetComponent<Label>();
        const auto corners = label->CharacterCorners();
        // Copied, because the animation moves the label's corners and the layout could not be read
        // from them afterwards.
        rest.assign(corners.begin(), corners.end());
        return made;
    }

    void RunFrames(int count) {
        for (int i = 0; i < count; ++i)
            application.RunFrame();
    }
    /// How far a character is from its position in the layout.
    Vector3 OffsetOf(size_t character) {
        // A character has four corners, so character 2 begins at corner 8. Its first corner stands
        // for the whole character.
        return label->CharacterCorners()[character * 4].position - rest.at(character * 4).position;
    }
    int AlphaOf(size_t character) { return label->CharacterCorners()[character * 4].color.a; }

    Ptr<Label> label;
    std::vector<Vertex> rest;
};

constexpr const char* FromAbove =
    "    @SimpleShowAnimation  startPosition=[0, 60, 0] colorCurve={0: 0, 1: 1} intervalText=0.1\n";

TEST_F(KineticTypoTest, CharactersArriveOneAfterTheOther) {
    auto& animation = Make<SimpleShowAnimation>(FromAbove, "ab");
    Task<> play = animation.PlayAsync();
    // No frame has run yet: PlayAsync itself puts the letters at their start, so they never flash
    // up in their final place.
    EXPECT_EQ(OffsetOf(1), Vector3(0, 60));
    EXPECT_EQ(AlphaOf(1), 0);
    RunFrames(15); // the first is half way, the second a little behind
    EXPECT_GT(OffsetOf(0).y, 0);
    EXPECT_LT(OffsetOf(0).y, OffsetOf(1).y);
    EXPECT_GT(AlphaOf(0), AlphaOf(1));
    EXPECT_FALSE(play.IsDone());
    // Together 40 frames, about 0.67 s at 60 frames a second, which is just over what the second
    // letter needs.
    RunFrames(25); // 0.1 s + 0.5 s
    EXPECT_TRUE(play.IsDone());
    EXPECT_EQ(OffsetOf(1), Vector3());
    EXPECT_EQ(AlphaOf(1), 255);
}

TEST_F(KineticTypoTest, SpeedsAreSetByDurations) {
    auto& animation = Make<SimpleShowAnimation>("    @SimpleShowAnimation\n", "<b>ab</b>");
    // A letter takes 0.5 s at speed 1, so one second for it means a speed of 0.5 / 1.
    animation.SetDurationText(1);
    EXPECT_FLOAT_EQ(animation.Speed(), 0.5f);
    animation.SetSpeed(0);
    EXPECT_FLOAT_EQ(animation.Speed(), 0.001f);
    // Half a second is kept for the last letter. The other 2.5 s are divided by the nine
    // characters of the raw text, tags included.
    animation.SetTotalDuration(3);
    EXPECT_FLOAT_EQ(animation.IntervalText(), 2.5f / 9) << "markup counts";
    // An empty text has no characters to divide by, so the former interval stays.
    label->SetText("");
    animation.SetTotalDuration(3);
    EXPECT_FLOAT_EQ(animation.IntervalText(), 2.5f / 9);
}

TEST_F(KineticTypoTest, AShuffledOrderIsTheSameEachTimeAndDrawsNoSharedNumbers) {
    auto& animation =
        Make<SimpleShowAnimation>("    @SimpleShowAnimation  randomizeOrder colorCurve={0: 0, 1: 1}\n", "abcdefghij");
    const auto playAndRead = [&] {
        Task<> play = animation.PlayAsync();
        RunFrames(12);
        std::vector<int> alphas;
        for (size_t i = 0; i < 10; ++i)
            alphas.push_back(AlphaOf(i));
        return alphas;
    };
    // The shared generator is seeded twice alike: once to learn its first number, once before the
    // plays. Had a play drawn from it, the last line would get a different number.
    Random::Shared() = Random(5);
    const float expected = Random::Shared().Float();
    Random::Shared() = Random(5);
    const auto first = playAndRead();
    // In written order the earlier letters are further along, so their alpha would fall from left
    // to right.
    EXPECT_FALSE(std::ranges::is_sorted(first, std::greater()));
    EXPECT_EQ(playAndRead(), first);
    EXPECT_EQ(Random::Shared().Float(), expected);
}

TEST_F(KineticTypoTest, TheLastLineComesFromTheOtherSide) {
    auto& animation = Make<MultipleLineShowAnimation>(
        "    @MultipleLineShowAnimation  startPosition=[0, 30, 0] multipleLine animationType=MirrorY\n", "a\\nb\\nc");
    Task<> play = animation.PlayAsync();
    // Line breaks take an index of their own, so characters 0, 2 and 4 are the three lines. The
    // middle one has no offset at all.
    EXPECT_NEAR(OffsetOf(0).y, 30, 0.5f);
    EXPECT_EQ(OffsetOf(2), Vector3());
    EXPECT_NEAR(OffsetOf(4).y, -30, 0.5f);
}

TEST_F(KineticTypoTest, CharactersPassThroughTheirPositionWithoutFading) {
    auto& animation = Make<ShowAndHideAnimation>("    @ShowAndHideAnimation  startPosition=[0, -80, 0] "
                                                 "endPosition=[0, 80, 0] positionCurve={0: [0, Linear], 1: 1}\n",
                                                 "a");
    Task<> play = animation.PlayAsync();
    EXPECT_LT(OffsetOf(0).y, -70);
    RunFrames(15); // half of its time
    // The way of 160 units takes 30 frames, a little over 5 units each, so 12 leaves room for
    // about two frames.
    EXPECT_NEAR(OffsetOf(0).y, 0, 12);
    EXPECT_EQ(AlphaOf(0), 255);
    RunFrames(20);
    EXPECT_TRUE(play.IsDone());
    EXPECT_NEAR(OffsetOf(0).y, 80, 0.01f);
}

TEST_F(KineticTypoTest, CharactersComeFromDifferentDirections) {
    auto& animation = Make<FromRandomAnimation>("    @FromRandomAnimation  colorCurve={0: 0, 1: 1}\n", "abcdef");
    Task<> play = animation.PlayAsync();
    std::set<float> starts;
    for (size_t i = 0; i < 6; ++i) {
        const Vector3 offset = OffsetOf(i);
        EXPECT_TRUE(std::abs(offset.x) > 4.9f && std::abs(offset.y) > 1.9f) << "too near to be seen to move";
        starts.insert(offset.x);
    }
    EXPECT_EQ(starts.size(), 6u);
    RunFrames(45);
    EXPECT_TRUE(play.IsDone());
    EXPECT_EQ(OffsetOf(5), Vector3());
}

TEST_F(KineticTypoTest, OnlyTheLatestPlayMovesTheLetters) {
    auto& player = Make<KineticTypoPlayer>(std::string(FromAbove) + "    @KineticTypoPlayer  isLoop\n", "abc");
    Task<> first = player.PlayAsync();
    // One pass over three letters takes 0.2 s + 0.5 s, or 42 frames, so by now a play without the
    // loop would have ended.
    RunFrames(90);
    EXPECT_FALSE(first.IsDone()) << "it loops";
    // A new play ends the earlier one, whose task completes instead of waiting forever.
    Task<> second = player.PlayAsync();
    RunFrames(2);
    EXPECT_TRUE(first.IsDone());
    EXPECT_FALSE(second.IsDone());
    // A looping play has no end of its own, so switching the object off must finish its task.
    label->gameObject().SetActive(false);
    RunFrames(2);
    EXPECT_TRUE(second.IsDone());
}

} // namespace
