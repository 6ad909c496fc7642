#pragma once
#include "engine/core/Enum.h"
#include "framework/Namespace.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Zarodor::ADV {

/// What a value in a formula is: `name`, `12`, `"text"` or `name(a, b)`.
enum class ParamType { Variable, Integer, String, Function };
enum class CondOperatorType { Equal, NotEqual, Large, Small, LargeOrEqual, SmallOrEqual };
ENUM(AssignOperatorType, Assign, Add, Sub)

ParamType GetFormulaParamType(std::string_view text);
inline bool IsVariable(std::string_view text) { return GetFormulaParamType(text) == ParamType::Variable; }

/// One comparison, such as `q1>=2`.
struct CondFormula {
    std::string Left, Right;
    CondOperatorType OperatorType = CondOperatorType::Equal;

    /// Logs why when it returns none.
    static std::optional<CondFormula> Parse(std::string_view formulaStr);
    std::vector<std::string> ParamNames() const;
};

/// `name=value`, `name+value` or `name-value`.
struct AssignFormula {
    std::string ParamName, Expr;
    AssignOperatorType OperatorType = AssignOperatorType::Assign;

    /// Logs why when it returns none.
    static std::optional<AssignFormula> Parse(std::string_view formulaStr);
    std::vector<std::string> ParamNames() const;
};

} // namespace Zarodor::ADV
