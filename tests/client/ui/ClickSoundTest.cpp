/*
 * Compares the peak output level of a button click with that of one directly played sound, to show
 * that several subscribers do not multiply it.
 */
#include "client/app/sound/SoundPlayer.h"
#include "client/ui/modules/FooterMenuModule.h"
#include "engine/sound/Mixer.h"
#include "tests/client/ui/WidgetTest.h"

namespace Zav {
namespace {

class ClickSoundTest : public WidgetTest {
  protected:
    /// The highest level of the next second.
    float MeasureLevel() {
        float level = 0;
        for (int i = 0; i < 60; ++i) {
            RunFrames(1);
            level = std::max(level, Mixer::Main().Level(Mixer::Output));
        }
        return level;
    }
};

TEST_F(ClickSoundTest, AClickPlaysOneSoundHoweverOftenItsEventIsRead) {
    auto& button = Make<LiveButton>();
    RunFrames(1);
    SoundPlayer::SE().Play(OutgameSE::OK);
    const float once = MeasureLevel();
    // With a silent reference the final comparison would pass without any sound.
    ASSERT_GT(once, 0);

    int clicks = 0;
    // Each pass reads OnClick anew, which must not add another sound.
    for (int i = 0; i < 3; ++i)
        button.OnClick().Subscribe([&] { ++clicks; });
    button.GetComponent<Button>()->Click();
    EXPECT_EQ(clicks, 3);
    EXPECT_NEAR(MeasureLevel(), once, once * 0.05f);
}

} // namespace
} // namespace Zav
