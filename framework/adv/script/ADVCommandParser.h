#pragma once
#include "framework/adv/script/ADVTrimmedLine.h"

#include <memory>
#include <span>
#include <string>
#include <string_view>

namespace Zarodor::ADV {

/// A malformed script. The message names the file and the line.
class ADVParseError : public Error {
  public:
    using Error::Error;
};

/// Turns the lines of one scene into commands.
class ADVCommandParser {
  public:
    static constexpr std::string_view EndCommand = "［@End：］";
    static constexpr std::string_view CommandParamsSeparator = "、";
    static constexpr std::string_view ParamValueSeparator = "：";
    /// Bounds the recursion of parsing and playing.
    static constexpr int MaxNesting = 64;

    using Lines = std::span<const std::string_view>;

    /// `firstLine` is the number in the file of the first line that will be read.
    ADVCommandParser(Ptr<ADVFunctionProvider> provider, std::string resourceLabel, int firstLine = 1);

    /// Removes lines from `resource` until it is empty or an end marker was read. Throws `ADVParseError`.
    /// With `isSubCommandFilter` only sub-commands are kept. With `goToAfterCommandType`, a class name, the list is cut
    /// so that it resumes after the first command of that class.
    ADVCommandList CreateCommandList(Lines& resource, bool isSubCommandFilter = false,
                                     std::string_view goToAfterCommandType = {});

  private:
    bool ReadLine(Lines& resource);
    int LineInFile() const { return _firstLine + _resourceReadCounter - 2; }
    std::shared_ptr<ADVCommandBase> NextCommand(Lines& resource);
    std::shared_ptr<ADVCommandBase> CreateCommand(Lines& resource);
    std::shared_ptr<ADVCommandBase> CreateKeywordCommand();
    std::shared_ptr<ADVCommandBase> CreateMessage(Lines& resource);
    void PrintError(std::string_view message) const;
    [[noreturn]] void Fail(const std::string& message) const;

    Ptr<ADVFunctionProvider> _functionProvider;
    std::shared_ptr<const std::string> _resourceLabel;
    int _firstLine;
    int _resourceReadCounter = 1; ///< the scene's header counts as line 1
    int _depth = 0;
    ADVTrimmedLine _resourceReadLast;
    ADVCommandList _stockedCommands; ///< made by comments inside a message; they follow it
};

} // namespace Zarodor::ADV
