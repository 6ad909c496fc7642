#include "client/scenes/characters/survey/SurveyAnswerList.h"
#include "client/scenes/characters/survey/SurveyPresenter.h"
#include "client/scenes/characters/survey/SurveyUnitResultView.h"
#include "engine/wire/MessagePack.h"
#include "shared/masters/UnitMaster.h"
#include "tests/support/GameFixture.h"

using namespace Zav;

namespace {

class SurveyTest : public GameFixture {
  protected:
    SurveyPresenter& OpenSurvey() {
        return Open<SurveyPresenter>([](SurveyPresenter& screen) {
            return screen.InitializeAsync({.SurveyId = 1, .FirstQuestion = {"First?", {}, {{103, "Later"}}}},
                                          std::make_shared<SurveyPresenter::Context>());
        });
    }
};

TEST_F(SurveyTest, ADoubleTapAnswersOnce) {
    auto& survey = OpenSurvey();
    Do({"expect First", "settle"});
    const auto answer = survey.GetComponentInChildren<SurveyAnswerCellView>()->GetComponent<Button>();
    answer->Click();
    answer->Click();
    Do({"expect rehearsal"});
    EXPECT_EQ(CountCalls("ISurveyService/AnswerAsync"), 1);
}

TEST_F(SurveyTest, AResultThatCannotBeShownLeavesTheQuestion) {
    const auto& survey = OpenSurvey();
    AnswerCall("ISurveyService/AnswerAsync", ToMessagePack(std::pair(SurveyQuestionData(), 999)), 1);
    ExpectError("unknown card 999");
    Do({"tap \"Later\""});
    Answer("An error has occurred", "Close");
    EXPECT_FALSE(survey.IsResult());
    Do({"tap \"Later\"", "expect rehearsal"});
}

TEST_F(SurveyTest, UnitsFormARing) {
    OverrideRows<UnitMaster>(R"({"Id": 3, "Name": "c"}, {"Id": 4, "Name": "d"}, {"Id": 5, "Name": "e"},
        {"Id": 6, "Name": "f"}, {"Id": 7, "Name": "g"}, {"Id": 8, "Name": "h"}, {"Id": 9, "Name": "i"})");
    const auto view = Open<SurveyPresenter>().GetComponentInChildren<SurveyUnitResultView>(true);
    Run(view->Initialize(2, 6));
    const auto step = [&](bool isAdd) {
        view->ChangeCurrentUnit(isAdd);
        return view->CurrentUnit();
    };
    EXPECT_EQ(step(true), 8);
    EXPECT_EQ(step(true), 9);
    EXPECT_EQ(step(true), 1);
    EXPECT_EQ(step(false), 9);
    EXPECT_EQ(step(false), 8);
    EXPECT_EQ(step(false), 6);
}

} // namespace
