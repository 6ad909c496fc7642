#pragma once
#include "framework/adv/script/ADVCommandPlayer.h"

#include <string>
#include <string_view>
#include <vector>

namespace Zarodor::ADV {

/// A run of plain lines: one page of text. Sub-commands follow a line's text after ＠, and start when the typing
/// reaches that line.
class ADVCommandMessage : public ADVCommandBase, public IADVResourceRequiredCommand {
  public:
    static constexpr std::string_view SubCommandSeparator = "＠";

    explicit ADVCommandMessage(std::string message) : _message(std::move(message)) {}

    /// Parses the attached commands, so that a malformed one fails the load like any other.
    void Initialize() override;
    Task<> DoCommandAsync() override;
    /// Only writes the backlog entry.
    Task<> DoSkipCommandAsync() override;
    /// The files that the attached commands need.
    std::vector<std::string> GetResourcePaths() override;

    /// The text as it is shown.
    std::string GetConvertedMessage() const;

  private:
    /// One line with its commands.
    struct SubCommandData {
        std::string Message;
        ADVCommandPlayer Player;

        /// Ends when the commands are done and the line has been typed.
        Task<> DoSubCommandAsync(CancellationToken stop) const;
        void DoCancelAction() const { Player.DoCancelCommand(); }
    };

    Task<> DoSubCommandAsync(CancellationToken cancellationToken);
    void SkipToLastLine(const CancellationSource& cancelTask);
    void AddLog(std::string text);

    std::string _message;
    std::vector<SubCommandData> _lines;
    bool _isSubCommandFinish = false; ///< the commands of the last line have started
    const SubCommandData* _currentSubCommand = nullptr;
};

} // namespace Zarodor::ADV
