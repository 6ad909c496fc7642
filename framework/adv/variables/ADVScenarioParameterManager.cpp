/*
 * Keeps the story's parameters as text and works out the script's formulas with them: assignments,
 * conditions, calls of host functions and ［name］ tokens in messages. Operands go through
 * EvaluateValue, which yields text, or none if a call fails. Text becomes a number only for
 * adding, subtracting and ordering. An assignment that fails is logged and leaves the parameter as
 * it was, whereas ordering something that is not an integer throws.
 */
#include "framework/adv/variables/ADVScenarioParameterManager.h"

#include "engine/core/Format.h"
#include "engine/core/Text.h"
#include "framework/adv/ADVAssetLoader.h"
#include "framework/adv/ADVDebugLog.h"
#include "framework/adv/script/ADVUtility.h"
#include "framework/adv/variables/TokenReplacement.h"
#include "framework/extensions/CollectionExtensions.h"

namespace Zarodor::ADV {

namespace {

// A missing value counts as 0, so the number can only be absent when there is a text to quote in
// the error.
int ToComparable(const std::optional<std::string>& value) {
    const auto number = value ? ADVUtility::ParseInt(*value) : 0;
    if (!number)
        throw Error("cannot compare \"" + *value + "\", which is not an integer");
    return *number;
}

/// Returns none, and logs why, when an operand or the result is not a 32-bit integer.
std::optional<std::string> Calculate(const AssignFormula& formula, const std::string& current,
                                     const std::string& value) {
    const bool isAdd = formula.OperatorType == AssignOperatorType::Add;
    if (!isAdd && formula.OperatorType != AssignOperatorType::Sub) {
        ADVDebugLog::LogError(Format("未対応の演算子タイプです: {0}", formula.OperatorType));
        return std::nullopt;
    }
    const auto left = ADVUtility::ParseInt(current), right = ADVUtility::ParseInt(value);
    const std::string operands = Format("{0}='{1}', right='{2}'", formula.ParamName, current, value);
    if (!left || !right) {
        ADVDebugLog::LogError((isAdd ? "数値以外に対して加算はできません: " : "数値以外に対して減算はできません: ") +
                              operands);
        return std::nullopt;
    }
    // Worked out in 64 bits, so the sum cannot overflow before the check: 2147483647 + 1 gives
    // 2147483648, which is refused.
    const int64_t result = isAdd ? int64_t(*left) + *right : int64_t(*left) - *right;
    if (result < INT32_MIN || result > INT32_MAX) {
        ADVDebugLog::LogError("The result does not fit into 32 bits: " + operands);
        return std::nullopt;
    }
    return std::to_string(result);
}

} // namespace

Task<> ADVScenarioParameterManager::InitializeAsync() {
    // Without the file the text is empty and no parameter is set. Lines without "=" are passed
    // over.
    const auto text = co_await ADVAssetLoader::LoadAsync<std::string>(GlobalParameterFileName);
    for (const std::string& line : ADVUtility::SplitNewline(text.value_or("")))
        if (const auto pieces = Split(line, "="); pieces.size() > 1)
            SetParameter(pieces[0], pieces[1]);
}

std::optional<std::string> ADVScenarioParameterManager::GetParameter(const std::string& paramName) const {
    return Extensions::GetNullable(_paramDictionary, paramName);
}

void ADVScenarioParameterManager::Evaluate(const AssignFormula& formula) {
    auto value = EvaluateValue(formula.Expr);
    if (!value) {
        ADVDebugLog::LogError("式 '" + formula.Expr + "' の右辺の評価に失敗しました。代入をスキップします。");
        return;
    }
    // A parameter that is not set yet counts as 0, so subtracting 5 from it stores "-5".
    if (formula.OperatorType != AssignOperatorType::Assign)
        value = Calculate(formula, GetParameter(formula.ParamName).value_or("0"), *value);
    // Empty after a failed calculation, which has already logged its reason.
    if (value) {
        SetParameter(formula.ParamName, *value);
        LogAllParameters();
    }
}

bool ADVScenarioParameterManager::Evaluate(const std::optional<CondFormula>& formula) const {
    if (!formula) {
        ADVDebugLog::LogWarning("条件式がnullです");
        return false;
    }
    // Equal and NotEqual compare the texts, so "1" and "01" differ; the ordering operators compare
    // integers.
    const auto left = EvaluateValue(formula->Left), right = EvaluateValue(formula->Right);
    switch (formula->OperatorType) {
    case CondOperatorType::Equal:
        return left == right;
    case CondOperatorType::NotEqual:
        return left != right;
    case CondOperatorType::Large:
        return ToComparable(left) > ToComparable(right);
    case CondOperatorType::Small:
        return ToComparable(left) < ToComparable(right);
    case CondOperatorType::LargeOrEqual:
        return ToComparable(left) >= ToComparable(right);
    case CondOperatorType::SmallOrEqual:
        return ToComparable(left) <= ToComparable(right);
    }
    return false;
}

std::optional<std::string> ADVScenarioParameterManager::EvaluateValue(std::string_view valueText) const {
    const std::string text = Trim(valueText);
    switch (GetFormulaParamType(text)) {
    case ParamType::Function:
        return CallFunction(text);
    case ParamType::String:
        // Drops the first and last character, which are the quotes.
        return text.substr(1, text.size() - 2);
    case ParamType::Variable:
        // A name without a value stands for itself. Ordering such a name therefore throws, while
        // comparing it for equality works as with plain text.
        return GetParameter(text).value_or(text);
    case ParamType::Integer:
        break;
    }
    return text;
}

std::optional<std::string> ADVScenarioParameterManager::CallFunction(const std::string& call) const {
    const size_t open = call.find('(');
    const std::string name = call.substr(0, open);
    // A missing resolver is treated like an unknown function name.
    const ParameterFunction function = FunctionResolver ? FunctionResolver->Eval(name) : nullptr;
    if (!function) {
        ADVDebugLog::LogError("解決出来ない関数名：" + name);
        return std::nullopt;
    }

    std::vector<std::string> arguments;
    // Takes what lies between the first bracket and the last character: for "max(1,2)" the bracket
    // is at 3 and the size is 8, so 3 characters from position 4 give "1,2". An argument must not
    // contain a comma itself.
    for (const std::string& piece : Split(call.substr(open + 1, call.size() - open - 2), ",")) {
        // Lets a call with empty brackets reach its function without arguments.
        if (piece.empty())
            continue;
        // Arguments are evaluated like other operands, so they may be variables or calls
        // themselves.
        const auto value = EvaluateValue(piece);
        if (!value) {
            ADVDebugLog::LogError("解決出来ない計算式：" + piece);
            return std::nullopt;
        }
        arguments.push_back(*value);
    }

    // An exception and an empty result end the same way, in the log line below and none for the
    // caller, so a failing function does not stop the story here.
    try {
        if (auto result = function(arguments))
            return result;
    } catch (const std::exception& error) {
        ADVDebugLog::LogError(error.what());
    }
    ADVDebugLog::LogError("計算中にエラーが発生しました：" + call);
    return std::nullopt;
}

std::string ADVScenarioParameterManager::ReplaceWithParameter(std::string_view text) const {
    constexpr size_t LongestText = 10'000; // values that refer to each other could grow without end
    std::vector<std::string> names;
    // This pass only collects the names, each once and in order of appearance; its result is not
    // used.
    ReplaceTokens(text, "［", "］", [&](const std::string& name) {
        if (std::ranges::count(names, name) == 0)
            names.push_back(name);
        return std::optional<std::string>();
    });
    std::string replaced(text);
    // Names are replaced one after another, so a value may bring in a token that a later name
    // fills: with a = "［b］" and b = "x", "［a］［b］" becomes "［b］［b］" and then "xx". "［a］" alone
    // stays "［b］", as b was not collected. The length is checked before each replacement, so the
    // last one may exceed the limit.
    for (const std::string& name : names)
        if (const auto value = GetParameter(name); value && replaced.size() < LongestText)
            replaced = Replace(replaced, "［" + name + "］", *value);
    return replaced;
}

void ADVScenarioParameterManager::LogAllParameters() const {
    if (_paramDictionary.empty())
        ADVDebugLog::Log("パラメータが設定されていません");
    for (const auto& [name, value] : _paramDictionary)
        ADVDebugLog::Log("  " + name + " = '" + value + "'");
}

} // namespace Zarodor::ADV
