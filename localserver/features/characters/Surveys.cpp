/*
 * Runs the surveys that recommend a card or a unit, from questions in the world's settings.
 * `AnswerQuestion` stores one answer per call and returns the next question, or after the last one
 * the result of `Evaluate`. The player then decides with `DecideCard` or `DecideUnit`; a unit must
 * be decided before `AddUnitCards` hands out its cards. The progress between these calls is kept
 * in `Answers`, and `Offer` uses it to show the character survey on home.
 */
#include "localserver/features/home/Home.h"
#include "localserver/game/Accounts.h"
#include "localserver/game/Feature.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/UnitMaster.h"
#include "shared/services/ICardService.h"
#include "shared/services/ISurveyService.h"

namespace LocalServer {
namespace {

struct Questionnaire {
    struct Answer {
        // Has to be unique within the whole survey, not just its question, because
        // `AnswerQuestion` finds the question by the answer's id alone.
        int Id = 0;
        std::string Text;
        std::vector<int> Results; ///< those that get a point

        FIELDS(Id, Text, Results)
    };
    struct Question {
        std::string Text;
        std::vector<Answer> Answers;

        // Leaves out the results of the answers, so the client does not learn which answer favours
        // which result.
        SurveyQuestionData Publish() const {
            SurveyQuestionData data{.QuestionText = Text};
            for (const Answer& answer : Answers)
                data.Answers.emplace_back(answer.Id, answer.Text);
            return data;
        }
        FIELDS(Text, Answers)
    };

    int Id = 0;
    std::string Title;
    SurveyCategory Category = SurveyCategory::Character;
    std::vector<int> Results; ///< cards or units; the first of those with the most points wins
    std::vector<Question> Questions;

    SurveyData Publish() const {
        // Only the first question is sent along; the others follow one by one as replies to
        // answers. A survey without questions makes `at` throw.
        return {.SurveyId = Id, .Title = Title, .Category = Category, .FirstQuestion = Questions.at(0).Publish()};
    }
    FIELDS(Id, Title, Category, Results, Questions)
};

struct Questionnaires {
    static constexpr std::string_view Key = "Surveys";

    std::vector<Questionnaire> Surveys;
    int FirstDay = 2; ///< on which home offers the character survey

    FIELDS(Surveys, FirstDay)
};

struct Answers {
    // The same word as the key of `Questionnaires`, but this one is read through `State` and
    // belongs to a player, while the other is read through `Settings`.
    static constexpr std::string_view Key = "Surveys";

    std::map<int, std::map<int, int>> answers; ///< by survey and question
    // The surveys whose card has been received. `DecideCard` fills this; a decision for a unit is
    // not recorded here.
    std::set<int> decided;
    int days = 0;        ///< on which the player was here
    int startedWith = 0; ///< the unit whose cards the player has received

    FIELDS(answers, decided, days, startedWith)
};

const Questionnaire& Find(Player& player, std::function<bool(const Questionnaire&)> condition) {
    const auto& surveys = player.world.Settings<Questionnaires>().Surveys;
    const auto found = std::ranges::find_if(surveys, condition);
    Require(found != surveys.end());
    return *found;
}
const Questionnaire& Find(Player& player, int id) {
    return Find(player, [id](const auto& survey) { return survey.Id == id; });
}
// If several surveys share a category, the first in the settings is taken.
const Questionnaire& Find(Player& player, SurveyCategory category) {
    return Find(player, [category](const auto& survey) { return survey.Category == category; });
}

int Evaluate(const Questionnaire& survey, const std::map<int, int>& answers) {
    std::map<int, int> points;
    // The keys are positions in `Questions`, counted from 0, as `AnswerQuestion` stores them.
    for (const auto& [question, answerId] : answers)
        for (const auto& answer : survey.Questions.at(size_t(question)).Answers)
            if (answer.Id == answerId)
                for (const int result : answer.Results)
                    ++points[result];
    // A result that no answer named counts as 0 points. With the results 11, 12, 13 and the points
    // 1, 2, 2, the answer is 12, since `max_element` returns the first of equals. `Results` must
    // not be empty.
    return *std::ranges::max_element(survey.Results, {}, [&](int result) { return points[result]; });
}

/// An answer to the first question begins a new count, because starting over is not reported.
std::pair<SurveyQuestionData, int> AnswerQuestion(Player& player, int surveyId, int answerId) {
    const Questionnaire& survey = Find(player, surveyId);
    const auto question = std::ranges::find_if(survey.Questions, [answerId](const auto& candidate) {
        return std::ranges::count(candidate.Answers, answerId, &Questionnaire::Answer::Id) > 0;
    });
    Require(question != survey.Questions.end());
    const int index = int(question - survey.Questions.begin());
    auto& answers = player.State<Answers>().answers[surveyId];
    if (index == 0)
        answers.clear();
    // With questions 0 and 1 answered the size is 2, so question 2 is accepted and question 3
    // refused. An earlier question may be answered again, which overwrites its answer.
    Require(int(answers.size()) >= index); // questions cannot be skipped
    answers[index] = answerId;
    // After the last question the reply holds a blank question and the result; before that it
    // holds the next question and 0.
    if (question + 1 == survey.Questions.end())
        return {{}, Evaluate(survey, answers)};
    return {(question + 1)->Publish(), 0};
}

std::pair<Inventory, Reward> DecideCard(Player& player, int surveyId, int cardId) {
    const Questionnaire& survey = Find(player, surveyId);
    // Any card among the survey's results may be chosen, not just the one that `Evaluate`
    // suggested.
    Require(survey.Category == SurveyCategory::Character && std::ranges::count(survey.Results, cardId) > 0);
    auto& state = player.State<Answers>();
    // The order matters: the survey is marked as decided only once all its questions are answered.
    // `insert` reports false the second time, so a survey yields one card.
    Require(state.answers[surveyId].size() == survey.Questions.size() && state.decided.insert(surveyId).second);
    const bool isOwned = player.data.Inventory.Cards.contains(cardId);
    const Reward reward{isOwned ? RewardCategory::DuplicateCard : RewardCategory::Card, cardId, 1};
    return {player.Give({reward}), reward};
}

void DecideUnit(Player& player, int surveyId, int unitId) {
    const Questionnaire& survey = Find(player, surveyId);
    Require(survey.Category == SurveyCategory::Unit && UnitMaster::GetOrDefault(unitId));
    // Until `AddUnitCards` has set this, the player can still change their mind; afterwards only
    // the same unit is accepted.
    const int startedWith = player.State<Answers>().startedWith;
    // The cards of another unit would be refused, and the player could not go on.
    Require(startedWith == 0 || startedWith == unitId);
    player.data.UnitSurveyResultId = unitId;
}

/// A card for each member of the chosen unit. Asking again gives only what is missing.
Inventory AddUnitCards(Player& player, int unitId) {
    constexpr int RarityId = 2;
    Require(unitId > 0 && player.data.UnitSurveyResultId == unitId);
    // A reference, so that the assignment below is stored with the player and binds later calls to
    // this unit.
    int& startedWith = player.State<Answers>().startedWith;
    Require(startedWith == 0 || startedWith == unitId);
    startedWith = unitId;
    std::map<int, CardMaster::Row> cards; ///< by character
    for (const auto& card : CardMaster::GetList()) {
        if (card->Character()->UnitId != unitId || card->RarityId > RarityId)
            continue;
        // The first card of a character finds an empty row here. After that only a higher rarity
        // replaces it: of the rarities 1, 2, 2 the second card stays, and a card of rarity 3 was
        // skipped above.
        auto& best = cards[card->CharacterId];
        if (!best || best->RarityId < card->RarityId)
            best = card;
    }
    std::vector<int> missing;
    for (const auto& [character, card] : cards)
        if (!player.data.Inventory.Cards.contains(card->Id))
            missing.push_back(card->Id);
    return GiveFirstCards(player, missing);
}

void Offer(Player& player, const HomeVisited& visit) {
    const auto& settings = player.world.Settings<Questionnaires>();
    const auto& state = player.State<Answers>();
    if (player.data.TutorialPhase != TutorialPhase::None || state.days < settings.FirstDay)
        return;
    // Each match overwrites the one before, so the last undecided character survey in the settings
    // is shown.
    for (const Questionnaire& survey : settings.Surveys)
        if (survey.Category == SurveyCategory::Character && !state.decided.contains(survey.Id))
            visit.response.DisplaySurvey = survey.Publish();
}

} // namespace

FEATURE(Surveys) {
    feature.Answer(&ISurveyService::GetUnitSurveyDataAsync,
                   [](Player& player) { return Find(player, SurveyCategory::Unit).Publish(); });
    feature.Answer(&ISurveyService::AnswerAsync, AnswerQuestion);
    feature.Answer(&ISurveyService::GetAllResultAsync,
                   [](Player& player, int surveyId) { return Find(player, surveyId).Results; });
    feature.Answer(&ISurveyService::DecideResultAsync, DecideCard);
    feature.Answer(&ISurveyService::DecideUnitResultAsync, DecideUnit);
    feature.Answer(&ICardService::AddUnitInitCardsAsync, AddUnitCards);

    feature.On<DayBegan>([](Player& player, auto&) { ++player.State<Answers>().days; });
    feature.On<HomeVisited>(Offer);
    // Home never offers the surveys to veterans, but they can still be opened directly.
    feature.On<VeteranPrepared>([](Player& player, auto&) { player.State<Answers>().days = INT_MIN / 2; });
}

} // namespace LocalServer
