/*
 * Parses the text of one scene into a command player and offers its commands as one flat list.
 * Export works on that flat list, while playing and the search for branches start from the top
 * level.
 */
#include "framework/adv/script/ADVSceneData.h"

#include "framework/adv/flow/BranchCommands.h"
#include "framework/adv/script/ADVUtility.h"

#include <algorithm>

namespace Zarodor::ADV {

namespace {

// A nest comes before its contents: A, If[B, C], D gives A, If, B, C, D.
void AppendDepthFirst(const ADVCommandList& commands, ADVCommandList& result) {
    for (const auto& command : commands) {
        result.push_back(command);
        if (const auto* nest = dynamic_cast<IADVCommandNest*>(command.get()))
            AppendDepthFirst(nest->NestedCommandList(), result);
    }
}

} // namespace

ADVSceneData::ADVSceneData(std::string_view resourceText, ADVCommandParser& parser,
                           std::string_view goToAfterCommandType) {
    const auto lines = ADVUtility::SplitViews(resourceText, "\n");
    // The parser consumes this span as it reads; `lines` owns the views behind it and must live
    // until parsing ends.
    ADVCommandParser::Lines unread = lines;
    _commandPlayer = ADVCommandPlayer(parser.CreateCommandList(unread, false, goToAfterCommandType));
}

ADVCommandList ADVSceneData::GetCommandListAll() const {
    ADVCommandList result;
    AppendDepthFirst(_commandPlayer.CommandList(), result);
    return result;
}

bool ADVSceneData::HasBranchRoute() const {
    return std::ranges::any_of(_commandPlayer.CommandList(), [](const auto& command) {
        return dynamic_cast<ADVCommandIf*>(command.get()) != nullptr;
    });
}

std::string ADVSceneData::CreateExportTextData(IADVExportDataConverter& converter) const {
    // One converter serves several scenes in turn, so it is initialized again before each scene's
    // first command.
    converter.Initialize();
    for (const auto& command : GetCommandListAll())
        converter.ReadCommand(*command);
    return converter.GetExportData();
}

} // namespace Zarodor::ADV
