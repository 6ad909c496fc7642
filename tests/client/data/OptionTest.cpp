/*
 * Checks the player's options: the shared current object, its saving and discarding, values
 * derived from it, and the assists in force. Edits are visible through the shared object at once,
 * but survive Discard only if they were saved. OptionTest needs just a headless application with
 * save data set up, while the save that may open a popup runs under GameFixture.
 */
#include "client/data/options/Option.h"

#include "client/data/options/AssistOption.h"
#include "engine/app/Application.h"
#include "engine/core/Base64.h"
#include "engine/core/Scene.h"
#include "framework/popup/Popup.h"
#include "framework/popup/PopupElements.h"
#include "framework/serializers/JsonUtilitySerializer.h"
#include "tests/support/GameFixture.h"

using namespace Zav;

namespace {

class OptionTest : public testing::Test {
  protected:
    OptionTest() {
        using namespace Zarodor::SaveData;
        SaveDataManager::SetCipher(ToBase64("sixteen letters!"), {});
        SaveDataManager::SetSerializer<Zarodor::Serializers::JsonUtilitySerializer>();
    }
    // The current options are static and would carry over into the next test. They are dropped
    // here, while the application member still exists.
    ~OptionTest() override {
        Option::Discard();
        AssistOption::Discard();
    }

    Application _application{{.headless = true}};
};

} // namespace

TEST_F(OptionTest, EditsAreSharedAndDiscardedUnlessSaved) {
    Option::Current().NoteSpeed = 12;
    Option::Current().Save();
    Option::Current().LaneLift = 10;
    EXPECT_FLOAT_EQ(Option::Current().DisplayTime(), 0.5f);
    EXPECT_FLOAT_EQ(Option::Current().LanePosition(), 2.05f);
    EXPECT_FLOAT_EQ(Option::Current().TapSlideBorder(), 0.266f);
    EXPECT_FLOAT_EQ(Option::Current().TapScale(), 1.2f * 0.8534f);

    // The speed was saved and the lift wasn't, so after the discard the speed comes back as 12 and
    // the lift as 0.
    Option::Discard();
    EXPECT_EQ(Option::Current().NoteSpeed, 12);
    EXPECT_EQ(Option::Current().LaneLift, 0);
}

TEST_F(OptionTest, JustPerfectsCanBeTurnedOffForTheEarAlone) {
    Option option;
    option.JustPerfectViewType = JustPerfectViewType::SEOff;
    // JustPerfect is lowered when the caller asks for the kind that the option has set, so sound
    // and display can judge one hit differently.
    EXPECT_EQ(option.ModifyEvaluation(Evaluation::JustPerfect, JustPerfectViewType::SEOff), Evaluation::Perfect);
    EXPECT_EQ(option.ModifyEvaluation(Evaluation::JustPerfect, JustPerfectViewType::Off), Evaluation::JustPerfect);
    EXPECT_EQ(option.ModifyEvaluation(Evaluation::Great, JustPerfectViewType::SEOff), Evaluation::Great);
}

TEST_F(OptionTest, AssistsInForce) {
    struct Case {
        AssistOption option;
        bool tap, slider, disableSoflan, any;
        int code;
    };
    auto make = [](auto... set) {
        AssistOption option;
        ((option.*set = true), ...);
        return option;
    };
    using A = AssistOption;
    // The code adds 8 for tap, 4 for scratch, 2 for slider and 1 for disabled soflan, so tap
    // without soflan is 8 + 1 = 9. Simple mode ignores the single tap and slider flags, full auto
    // ignores the single soflan flag, and both modes together give 15.
    const Case cases[] = {
        {make(), false, false, false, false, 0},
        {make(&A::Tap, &A::DisableSoflan), true, false, true, true, 9},
        {make(&A::IsSimpleMode, &A::Tap, &A::Slider), false, false, true, true, 1},
        {make(&A::IsFullAuto, &A::DisableSoflan), true, true, false, true, 14},
        {make(&A::IsFullAuto, &A::IsSimpleMode), true, true, true, true, 15},
    };
    for (const Case& expected : cases) {
        const AssistOption& option = expected.option;
        SCOPED_TRACE(expected.code);
        EXPECT_EQ(option.TapViaMode(), expected.tap);
        EXPECT_EQ(option.SliderViaMode(), expected.slider);
        EXPECT_EQ(option.DisableSoflanViaMode(), expected.disableSoflan);
        EXPECT_EQ(option.IsAnyOn(), expected.any);
        EXPECT_EQ(option.StatusCode(), expected.code);
    }

    AssistOption option = make(&A::Tap, &A::IsFullAuto);
    // 5 = 4 + 1 sets Scratch and DisableSoflan and clears Tap, but leaves IsFullAuto on, which
    // still yields 14.
    option.SetStatusCode(5);
    EXPECT_FALSE(option.Tap);
    EXPECT_TRUE(option.Scratch && option.DisableSoflan);
    EXPECT_EQ(option.StatusCode(), 14);
}

using OptionSaveTest = GameFixture; // every save is reported to the server

TEST_F(OptionSaveTest, OffersToQuietenTheSliderWhenTheSoundIsLate) {
    struct Case {
        int latency;
        SoundEffectType before;
        std::optional<int> answer; ///< the button; none where nothing is asked
        SoundEffectType after;
    };
    using enum SoundEffectType;
    // The question comes from a latency of 30 in either direction, unless the sound is already
    // reduced; button 1 accepts and button 0 keeps it.
    for (const Case& test : {Case{29, On, {}, On}, Case{30, On, 1, NonRhythmicOnly}, Case{-30, On, 0, On},
                             Case{90, NonRhythmicOnly, {}, NonRhythmicOnly}}) {
        SCOPED_TRACE(test.latency);
        Option::Current().Latency = test.latency;
        Option::Current().Save();
        Option::Current().SoundEffectType = test.before;
        Run([&](Held) -> Task<> {
            // Started but not awaited yet: the save waits for the answer, so awaiting it before
            // the click would never finish.
            auto save = Option::ValidateAndSaveAsync();
            if (test.answer) {
                co_await UntilPopupIsOpen();
                auto buttons = Scenes::Find<Zarodor::Popup::Popup>()
                                   ->BottomButtonContainer()
                                   .GetComponentsInChildren<Zarodor::Popup::ButtonElement>();
                buttons.at(size_t(*test.answer))->Button().Click();
            }
            co_await save;
        });
        Option::Discard();
        EXPECT_EQ(Option::Current().SoundEffectType, test.after);
    }
}
