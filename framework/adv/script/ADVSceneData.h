#pragma once
#include "framework/adv/script/ADVCommandParser.h"
#include "framework/adv/script/ADVCommandPlayer.h"
#include "framework/adv/script/IADVExportDataConverter.h"

#include <string>
#include <string_view>

namespace Zarodor::ADV {

/// One parsed scene.
class ADVSceneData {
  public:
    ADVSceneData() = default;
    ADVSceneData(std::string_view resourceText, ADVCommandParser& parser, std::string_view goToAfterCommandType);

    Task<> DoCommandAsync() const { return _commandPlayer.DoCommandAsync(); }
    /// Every command, each followed by those nested in it.
    ADVCommandList GetCommandListAll() const;
    /// Whether the scene has a branch route at the top level.
    bool HasBranchRoute() const;
    std::string CreateExportTextData(IADVExportDataConverter& converter) const;

  private:
    ADVCommandPlayer _commandPlayer;
};

} // namespace Zarodor::ADV
