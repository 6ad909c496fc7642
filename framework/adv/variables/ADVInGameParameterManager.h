#pragma once
#include "framework/adv/variables/TokenReplacement.h"

#include <functional>
#include <string>
#include <string_view>

namespace Zarodor::ADV {

/// Replaces 【key】 tokens with texts that the host supplies, such as the player's name.
class ADVInGameParameterManager {
  public:
    /// Returns an empty text for a key that it does not know.
    using Rule = std::function<std::string(const std::string& key)>;

    static constexpr std::string_view ConvertStartChar = "【", ConvertEndChar = "】";
    /// Shared by all stories, and asked first.
    static inline Rule ConvertCommonRule;

    explicit ADVInGameParameterManager(Rule convertLimitedRule) : _convertLimitedRule(std::move(convertLimitedRule)) {}

    /// Without any rule the tokens stay; with one, unknown tokens vanish.
    std::string ConvertText(const std::string& str) const {
        if (!ConvertCommonRule && !_convertLimitedRule)
            return str;
        return ReplaceTokens(str, ConvertStartChar, ConvertEndChar, [this](const std::string& key) {
            const std::string text = ConvertCommonRule ? ConvertCommonRule(key) : "";
            return text.empty() && _convertLimitedRule ? _convertLimitedRule(key) : text;
        });
    }

  private:
    Rule _convertLimitedRule;
};

} // namespace Zarodor::ADV
