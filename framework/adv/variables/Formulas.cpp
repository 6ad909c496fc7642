/*
 * Cuts condition and assignment text into a left side, an operator and a right side, and
 * classifies operand text by its form. Both parsers share one splitter and differ in the operator
 * characters they pass to it and in how they map the run it finds. Operands stay trimmed text;
 * nothing is evaluated or looked up here.
 */
#include "framework/adv/variables/Formulas.h"

#include "engine/core/Format.h"
#include "engine/core/Text.h"
#include "framework/adv/ADVDebugLog.h"

namespace Zarodor::ADV {

namespace {

struct BinaryExpression {
    std::string left, operatorText, right;
};

/// Splits at the first run of operator characters that has something on both sides.
std::optional<BinaryExpression> SplitAtOperator(std::string_view formula, std::string_view operatorCharacters,
                                                std::string_view parserName) {
    if (formula.empty()) {
        ADVDebugLog::LogWarning(Format("{0}: 入力文字列が空です", parserName));
        return std::nullopt;
    }
    const std::string text = Trim(formula);
    // The search starts at index 1, so the left side has at least one character. Text of spaces
    // only passes the check above, is empty after trimming and ends in the error below.
    const size_t start = text.find_first_of(operatorCharacters, 1);
    if (start == text.npos || start + 1 == text.size()) {
        ADVDebugLog::LogError(Format("{0}: パース失敗 '{1}'", parserName, text));
        return std::nullopt;
    }
    // For `q1>=2`, start is 2 and end is 4, which gives `q1`, `>=` and `2`. The cap at the last
    // character keeps the right side from being empty when `find_first_not_of` finds nothing.
    const size_t end = std::min(text.find_first_not_of(operatorCharacters, start), text.size() - 1);
    return BinaryExpression{Trim(text.substr(0, start)), text.substr(start, end - start), Trim(text.substr(end))};
}

} // namespace

ParamType GetFormulaParamType(std::string_view text) {
    // A call needs a name before its parenthesis, and the next parenthesis must be the last
    // character. `f(a, b)` is a function, while `(a)` and the nested `f(g(a))` are not. Empty text
    // stops at the `npos` test, before `back()` could read it.
    const size_t open = text.find_first_of("()");
    if (open != text.npos && open > 0 && text[open] == '(' && text.back() == ')' &&
        text.find_first_of("()", open + 1) == text.size() - 1)
        return ParamType::Function;
    // Only digits count, so a value with a sign is not an integer here.
    if (!text.empty() && text.find_first_not_of("0123456789") == text.npos)
        return ParamType::Integer;
    if (text.size() >= 2 && text.front() == '"' && text.back() == '"')
        return ParamType::String;
    return ParamType::Variable;
}

std::optional<CondFormula> CondFormula::Parse(std::string_view formulaStr) {
    using enum CondOperatorType;
    static constexpr std::pair<std::string_view, CondOperatorType> Operators[] = {
        {"=", Equal}, {"!=", NotEqual}, {">", Large}, {"<", Small}, {">=", LargeOrEqual}, {"<=", SmallOrEqual}};

    const auto expression = SplitAtOperator(formulaStr, "!=<>", "CondFormula.Parse");
    if (!expression)
        return std::nullopt;
    // The whole run must match an entry, so `a=>1` is rejected with `=>` as an unknown operator.
    for (const auto& [text, type] : Operators)
        if (text == expression->operatorText)
            return CondFormula{expression->left, expression->right, type};
    ADVDebugLog::LogError("CondFormula.Parse: 不明な演算子 '" + expression->operatorText + "'");
    return std::nullopt;
}

std::vector<std::string> CondFormula::ParamNames() const {
    std::vector<std::string> names{Left, Right};
    // Drops numbers, quoted texts and calls. A variable used on both sides is listed twice, and
    // variables among the arguments of a call are not listed.
    std::erase_if(names, [](const std::string& name) { return !IsVariable(name); });
    return names;
}

std::optional<AssignFormula> AssignFormula::Parse(std::string_view formulaStr) {
    using enum AssignOperatorType;
    const auto expression = SplitAtOperator(formulaStr, "=+-", "AssignFormula.Parse");
    if (!expression)
        return std::nullopt;
    const auto& [left, operatorText, right] = *expression;
    return AssignFormula{left, right, operatorText == "=" ? Assign : operatorText == "+" ? Add : Sub};
}

std::vector<std::string> AssignFormula::ParamNames() const {
    return IsVariable(Expr) ? std::vector{ParamName, Expr} : std::vector{ParamName};
}

} // namespace Zarodor::ADV
