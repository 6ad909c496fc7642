/*
 * Fuzzes the story script parser and the formula evaluator with the same text.
 * LLVMFuzzerInitialize installs the function resolver for formulas and writes two starting inputs.
 * For each input, LLVMFuzzerTestOneInput runs CheckScript, normalizes the paths of the include
 * directives, and passes text that does not start with a bracket to CheckFormulas, which goes
 * through it line by line. Exceptions other than those caught, and broken checks, end the process.
 */
#include "framework/adv/script/ADVScenePlayer.h"
#include "framework/adv/script/ADVScriptText.h"
#include "framework/adv/script/ADVUtility.h"
#include "framework/adv/variables/ADVInGameParameterManager.h"
#include "framework/adv/variables/ADVScenarioParameterManager.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>

// Whatever the text, a story script parses or throws an ADVParseError, and a formula is evaluated, is refused, or
// throws for an ordering comparison.

using namespace Zarodor::ADV;

namespace {

// Answers a call of any function with its first argument, or with nothing when there is none, so
// formulas with calls can be evaluated without the game's own functions.
struct FirstArgument final : ADVScenarioParameterManager::IFunctionResolver {
    ADVScenarioParameterManager::ParameterFunction Eval(const std::string&) override {
        return [](const std::vector<std::string>& arguments) {
            return arguments.empty() ? std::nullopt : std::optional(arguments[0]);
        };
    }
};

void CheckScript(std::string_view text, std::string_view goToAfterCommandType) {
    try {
        ADVScenePlayer player;
        player.RegisterScenes(text, "fuzz", false, goToAfterCommandType);
        player.GetResourcePaths();
        player.GetCommandListWithCall("Main");
    } catch (const ADVParseError&) {
    }
}

void CheckFormulas(std::string_view text) {
    ADVScenarioParameterManager variables;
    // Puts each key back into the brackets it came in, so ConvertText has to return its input
    // unchanged.
    const ADVInGameParameterManager tokens([](const std::string& key) { return "【" + key + "】"; });
    for (const std::string_view line : ADVUtility::SplitViews(text, "\n")) {
        // Evaluated outside the try, so an assignment that throws ends the process. `variables`
        // outlives the line, so later lines see what earlier ones assigned.
        if (const auto assignment = AssignFormula::Parse(line))
            variables.Evaluate(*assignment);
        const auto condition = CondFormula::Parse(line);
        try {
            variables.Evaluate(condition);
        } catch (const engine::Error&) {
            // Equality must have an answer for any two values; only the other operators may throw.
            if (condition->OperatorType == CondOperatorType::Equal ||
                condition->OperatorType == CondOperatorType::NotEqual)
                std::abort();
        }
        variables.ReplaceWithParameter(line);
        if (tokens.ConvertText(std::string(line)) != line) // the rule returns each token as it is
            std::abort();
    }
}

} // namespace

/// Puts valid scripts and formulas into the folder that the search starts from, the last argument.
extern "C" int LLVMFuzzerInitialize(int* count, char*** arguments) {
    using enum ADVDebugLog::LogType;
    ADVDebugLog::SkipEditorLogType = {Error, Warning, Default};
    ADVScenarioParameterManager::FunctionResolver = std::make_shared<FirstArgument>();

    const std::filesystem::path folder = (*arguments)[*count - 1];
    if (std::filesystem::is_directory(folder)) {
        std::ofstream(folder / "formulas") << "a=1\na+2147483646\nb=f(a,\"x\")\nb-a\na>=b\n［a］【b】\n";
        std::ofstream(folder / "script")
            << "(@include ../a, b @)\n{ Main\n［背景：a、演出：ルール画像=b、時間：1.5］\n"
               "［@Parallel：］\n［ウインドウ作成：w］\n［@Call：Main］\n［@End：］\n［待：1］\n"
               "// note\nsaid＠［移動：a、To：3、Ease：2］\n\n［ノーマル分岐地点：1］\n"
               "［選択肢：a］\n［選択記録：q1=1］\n［@End：］\n［ノーマル分岐ルート：q1=1］\n"
               "［色背景：#123］\n［@Else：］\n［話：a］\n［@End：］\n}";
    }
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const std::string_view text(reinterpret_cast<const char*>(data), size);
    // The parity of the size picks the argument, so both settings are tried without spending a
    // byte of the text on the choice.
    CheckScript(text, size % 2 ? "ADVCommandWait" : "");
    for (const std::string& name : ADVScriptText::FindDirectives(text, "include"))
        ADVUtility::NormalizePath(name);
    if (!text.starts_with('(')) // a script has too many lines to try each as a formula
        CheckFormulas(text);
    return 0;
}
