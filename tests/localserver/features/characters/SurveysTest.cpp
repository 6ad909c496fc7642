/*
 * Takes a new user through the two surveys of the sample server by way of its client services. The
 * unit survey ends in a unit that brings the cards of its members, the character survey in a
 * single card. The server keeps answers and decisions between requests, so the order of calls
 * matters: a character is decided after its answers, and the cards of a unit are asked for after
 * the unit is decided.
 */
#include "shared/masters/CardMaster.h"
#include "shared/services/ICardService.h"
#include "shared/services/ISurveyService.h"
#include "tests/localserver/SampleServerTest.h"

using namespace LocalServer;

namespace {

constexpr int CharacterSurvey = 1, UnitSurvey = 2, Lanterns = 1;

using SurveysTest = SampleServerTest;

TEST_F(SurveysTest, AnswersLeadToTheUnitThatMostOfThemLeanTo) {
    CreateUser();
    const ISurveyService surveys{client};
    EXPECT_EQ(Run(surveys.GetUnitSurveyDataAsync()).SurveyId, UnitSurvey);
    const auto answer = [&](int id) { return Run(surveys.AnswerAsync(UnitSurvey, id)); };
    for (const int first : {103, 101}) // the second run starts over
        for (const int id : {first, 202, 303})
            EXPECT_FALSE(answer(id).first.QuestionText.empty());
    for (const int id : {101, 201, 303, 401})
        EXPECT_EQ(answer(id).second, 0);
    // The second value stays 0 until the last question is answered. Of 101, 201, 303, 401 and 502,
    // three end in 1, and unit 1 is expected.
    EXPECT_EQ(answer(502).second, Lanterns);
    EXPECT_EQ(RefusalOf(surveys.AnswerAsync(UnitSurvey, 999)), ApiStatusCode::ConditionNotSatisfied);
}

TEST_F(SurveysTest, TheChosenUnitBringsItsMembersOnce) {
    CreateUser();
    const ICardService cards{client};
    EXPECT_EQ(RefusalOf(cards.AddUnitInitCardsAsync(Lanterns)), ApiStatusCode::ConditionNotSatisfied);
    Run(ISurveyService{client}.DecideUnitResultAsync(UnitSurvey, Lanterns));
    Run(cards.AddUnitInitCardsAsync(Lanterns));
    std::set<int> members;
    const UserResponse user = GetUser();
    // The set counts characters rather than cards, so two cards of one member would count once.
    for (const auto& [id, card] : user.Cards())
        if (card->Master()->Character()->UnitId == Lanterns)
            members.insert(card->Master()->CharacterId);
    EXPECT_EQ(members.size(), 4);
    EXPECT_TRUE(Run(cards.AddUnitInitCardsAsync(Lanterns)).Cards.empty()) << "asked again after a break";

    constexpr int Tidewire = 2;
    EXPECT_EQ(RefusalOf(ISurveyService{client}.DecideUnitResultAsync(UnitSurvey, Tidewire)),
              ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(GetUser().UnitSurveyResultId, Lanterns) << "or the next start would ask for cards that are refused";
}

TEST_F(SurveysTest, ACharacterIsChosenOnceAndOnlyAfterAllAnswers) {
    CreateUser();
    const ISurveyService surveys{client};
    const auto results = Run(surveys.GetAllResultAsync(CharacterSurvey));
    Run(surveys.AnswerAsync(CharacterSurvey, 100));
    // One of the four answers is in, so even a result from the server's own list is refused.
    EXPECT_EQ(RefusalOf(surveys.DecideResultAsync(CharacterSurvey, results[3])), ApiStatusCode::ConditionNotSatisfied);
    for (const int id : {200, 300, 400})
        Run(surveys.AnswerAsync(CharacterSurvey, id));
    // The answers are complete by now and results[3] is accepted right after, so this refusal is
    // about the id itself.
    EXPECT_EQ(RefusalOf(surveys.DecideResultAsync(CharacterSurvey, 20003)), ApiStatusCode::ConditionNotSatisfied);
    Run(surveys.DecideResultAsync(CharacterSurvey, results[3]));
    EXPECT_TRUE(GetUser().Cards().contains(results[3]));
    EXPECT_EQ(RefusalOf(surveys.DecideResultAsync(CharacterSurvey, results[2])), ApiStatusCode::ConditionNotSatisfied);
}

} // namespace
