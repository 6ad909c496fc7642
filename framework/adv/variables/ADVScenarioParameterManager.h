#pragma once
#include "engine/core/OrderedMap.h"
#include "engine/core/Task.h"
#include "framework/adv/variables/Formulas.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Zarodor::ADV {

/// The variables of one story, and the evaluation of formulas over them. All values are texts.
class ADVScenarioParameterManager : public Retained {
  public:
    static constexpr const char* GlobalParameterFileName = "global_parameter_table.txt";

    /// Takes the evaluated arguments; returns none for an error.
    using ParameterFunction = std::function<std::optional<std::string>(const std::vector<std::string>&)>;
    class IFunctionResolver {
      public:
        virtual ~IFunctionResolver() = default;
        /// Null for an unknown name.
        virtual ParameterFunction Eval(const std::string& funcName) = 0;
    };
    static inline std::shared_ptr<IFunctionResolver> FunctionResolver;

    /// Loads the initial values from the global file.
    Task<> InitializeAsync();

    std::optional<std::string> GetParameter(const std::string& paramName) const;
    void SetParameter(const std::string& paramName, std::string value) {
        _paramDictionary[paramName] = std::move(value);
    }

    /// Applies an assignment. One that cannot be applied is logged and changes nothing.
    void Evaluate(const AssignFormula& formula);
    /// A missing formula is false. Throws when an ordering operator meets a value that is not an integer.
    bool Evaluate(const std::optional<CondFormula>& formula) const;

    /// Replaces each ［name］ of a defined variable with its value.
    std::string ReplaceWithParameter(std::string_view text) const;
    void LogAllParameters() const;

  private:
    std::optional<std::string> EvaluateValue(std::string_view valueText) const;
    std::optional<std::string> CallFunction(const std::string& call) const;

    OrderedMap<std::string, std::string> _paramDictionary;
};

} // namespace Zarodor::ADV
