#pragma once
#include "engine/core/OrderedMap.h"
#include "framework/adv/script/ADVCommandBase.h"
#include "framework/adv/settings/ADVSingletonDataBase.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace Zarodor::ADV {

/// Which lines are comments, and what they do.
class ADVCommandParseRules final : public ADVSingletonDataBase<ADVCommandParseRules> {
  public:
    /// Takes the whole line, and may turn it into a command.
    using Factory = std::function<std::shared_ptr<ADVCommandBase>(std::string_view line)>;

    /// By line prefix; the first match counts.
    OrderedMap<std::string, Factory> CommentRules;

    ADVCommandParseRules() { InitializeByDefaultRule(); }

    void InitializeByDefaultRule() {
        const Factory log = [](std::string_view line) {
            ADVDebugLog::Log("コメント : " + std::string(line));
            return nullptr;
        };
        CommentRules = {{";", nullptr}, {"#", nullptr}, {"//", log}};
    }

    void CopyFrom(const ADVCommandParseRules& copyBase) override { CommentRules = copyBase.CommentRules; }
};

} // namespace Zarodor::ADV
