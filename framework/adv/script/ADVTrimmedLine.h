#pragma once
#include "framework/adv/script/ADVCommandParseRules.h"

#include <memory>
#include <string_view>

namespace Zarodor::ADV {

/// A script line without the tabs at its ends. It points into the script's text.
class ADVTrimmedLine {
  public:
    static constexpr std::string_view CommandStart = "［";

    explicit ADVTrimmedLine(std::string_view line = {}) : _text(line) {
        while (_text.starts_with('\t'))
            _text.remove_prefix(1);
        while (_text.ends_with('\t'))
            _text.remove_suffix(1);
    }

    std::string_view Text() const { return _text; }
    bool IsCommandLine() const { return _text.starts_with(CommandStart); }
    bool IsCommentLine() const { return FindCommentRule() != nullptr; }

    /// Returns false unless the line is a comment. `command` receives what the comment's rule makes of it, if anything.
    bool InvokeComment(std::shared_ptr<ADVCommandBase>& command) const {
        const auto* factory = FindCommentRule();
        command = factory && *factory ? (*factory)(_text) : nullptr;
        return factory != nullptr;
    }

  private:
    const ADVCommandParseRules::Factory* FindCommentRule() const {
        for (const auto& [prefix, factory] : ADVCommandParseRules::Instance().CommentRules)
            if (!_text.empty() && _text.starts_with(prefix))
                return &factory;
        return nullptr;
    }

    std::string_view _text;
};

} // namespace Zarodor::ADV
