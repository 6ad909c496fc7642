/*
 * Checks the small formula language of the story scripts: conditions, assignments, function calls
 * and the replacement of references in text. The fixture loads a parameter table from a prepared
 * text, and the tests parse formulas and evaluate them against the manager that holds those
 * values. Malformed input is reported through the log, which the tests empty after each expected
 * error.
 */
#include "framework/adv/variables/ADVInGameParameterManager.h"
#include "framework/adv/variables/ADVScenarioParameterManager.h"
#include "tests/framework/adv/StoryTest.h"

namespace Zarodor::ADV {
namespace {

class FormulaTest : public StoryTest {
  protected:
    FormulaTest() {
        // Covers what a table may contain: a line without "=" is skipped, both kinds of line end
        // are accepted, a second "=" ends the value, and blanks around "=" are not trimmed, which
        // is why spaced=1 fails below.
        files->texts["global_parameter_table.txt"] = "a remark\r\nn=10\r\nname=abc=ignored\nspaced = 1\n";
        Await(variables->InitializeAsync());
    }
    // The resolver is static and would otherwise still serve the next test.
    ~FormulaTest() override { ADVScenarioParameterManager::FunctionResolver = nullptr; }

    std::string Assign(const char* text) {
        // Parse gives an empty result for malformed text, and value() then throws, so a mistyped
        // test cannot pass unnoticed.
        const auto formula = AssignFormula::Parse(text).value();
        variables->Evaluate(formula);
        return variables->GetParameter(formula.ParamName).value_or("undefined");
    }

    std::shared_ptr<ADVScenarioParameterManager> variables = std::make_shared<ADVScenarioParameterManager>();
};

TEST_F(FormulaTest, Conditions) {
    // Equality compares texts, so 10 differs from 010, while the order signs compare numbers. An
    // unquoted word that names no parameter stands for itself, as abc does; a quoted one is never
    // looked up, so "n" is not 10.
    const std::pair<const char*, bool> cases[] = {
        {"n=10", true},     {" n != 10 ", false},  {"n>9", true},          {"n>10", false},    {"n>=10", true},
        {"n<10", false},    {"n<=10", true},       {"-1<n", true},         {"n=010", false},   {"name=\"abc\"", true},
        {"name=abc", true}, {"name=\"n\"", false}, {"undefined=1", false}, {"spaced=1", false}};
    for (const auto& [text, holds] : cases)
        EXPECT_EQ(variables->Evaluate(CondFormula::Parse(text)), holds) << text;

    // abc is no number and cannot be ordered.
    EXPECT_THROW(variables->Evaluate(CondFormula::Parse("name>1")), Error);
    for (const char* text : {"n==10", "n=>1", "n=", "=1", "n"}) {
        EXPECT_FALSE(CondFormula::Parse(text)) << text;
        EXPECT_THAT(TakeErrors(), HasSubstr("CondFormula.Parse"));
    }
    EXPECT_THAT(CondFormula::Parse("a<b")->ParamNames(), ElementsAre("a", "b"));
    // Quoted text and function calls, with their arguments, do not count as parameter names.
    EXPECT_THAT(CondFormula::Parse("f(a)=\"b\"")->ParamNames(), IsEmpty());
}

TEST_F(FormulaTest, Assignments) {
    // The steps build on each other: x is 1, then 1 + 2 = 3, then 3 - 10 = -7. An undefined
    // parameter counts as 0 when something is added to it, and a minus within quotes is plain
    // text.
    const std::pair<const char*, const char*> steps[] = {{"x=1", "1"},     {"x + 2", "3"},    {"x-n", "-7"},
                                                         {"fresh+1", "1"}, {"x=name", "abc"}, {"x=\"a-b\"", "a-b"}};
    for (const auto& [text, value] : steps)
        EXPECT_EQ(Assign(text), value) << text;

    const std::pair<const char*, const char*> refused[] = {{"n+name", "加算はできません: n='10', right='abc'"},
                                                           {"n+2147483647", "32 bits"},
                                                           {"n=f(1,2)", "解決出来ない関数名：f"}};
    for (const auto& [text, error] : refused) {
        // A refused assignment leaves the old value in place. The sum 10 + 2147483647 would leave
        // the range of 32 bits and is refused, not wrapped.
        EXPECT_EQ(Assign(text), "10");
        EXPECT_THAT(TakeErrors(), HasSubstr(error));
    }
}

TEST_F(FormulaTest, FunctionsReceiveEvaluatedArguments) {
    struct Functions final : ADVScenarioParameterManager::IFunctionResolver {
        ADVScenarioParameterManager::ParameterFunction Eval(const std::string&) override {
            return [](const Texts& arguments) { return arguments.at(0) + arguments.at(1); };
        }
    };
    ADVScenarioParameterManager::FunctionResolver = std::make_shared<Functions>();
    // The empty argument is dropped, so the function gets "10" and "!".
    EXPECT_EQ(Assign("x=join(n,, \"!\")"), "10!");
    // With one argument at(1) throws; the error is logged with the call's text, and x keeps its
    // former value.
    EXPECT_EQ(Assign("x=join(n)"), "10!");
    EXPECT_THAT(TakeErrors(), HasSubstr("計算中にエラーが発生しました：join(n)"));
}

TEST_F(FormulaTest, ReplacesReferencesOneAfterTheOther) {
    variables->SetParameter("toll", "［n］ coins for ［name］");
    // Only names found in the given text are replaced, one name at a time and everywhere. The n
    // that came in with toll is therefore replaced as well, while name, which the text itself does
    // not mention, stays.
    EXPECT_EQ(variables->ReplaceWithParameter("［toll］, ［n］ in all"), "10 coins for ［name］, 10 in all");
    variables->SetParameter("echo", "［echo］［echo］");
    // Each name is replaced in one round, even if it occurs twice, so two references become four
    // and the text does not grow further.
    EXPECT_EQ(variables->ReplaceWithParameter("［echo］ ［echo］"), "［echo］［echo］ ［echo］［echo］");
}

TEST_F(FormulaTest, ReplacesTokensInOnePass) {
    // Unknown names and a bracket that is not closed stay as written.
    EXPECT_EQ(variables->ReplaceWithParameter("［n］ of ［other］ by ［name］［n"), "10 of ［other］ by abc［n");
    EXPECT_EQ(ADVInGameParameterManager(nullptr).ConvertText("【me】"), "【me】");
    const ADVInGameParameterManager tokens([](const std::string& key) { return key == "me" ? "<【me】>" : ""; });
    // Inserted text is not searched again, or me would never end. An unknown key becomes empty,
    // and stray brackets remain.
    EXPECT_EQ(tokens.ConvertText("】a【me】b【unknown】c【"), "】a<【me】>bc【");
}

} // namespace
} // namespace Zarodor::ADV
