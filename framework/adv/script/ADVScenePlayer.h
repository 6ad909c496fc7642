#pragma once
#include "engine/core/OrderedMap.h"
#include "framework/adv/script/ADVSceneData.h"
#include "framework/adv/settings/ADVFolderPath.h"

#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace Zarodor::ADV {

/// Loads a script with the files that it includes, and plays its scenes by name. Made by `std::make_shared`.
class ADVScenePlayer : public Retained {
  public:
    /// The folder of script files.
    std::string RootDir = ADVFolderPath::ScenarioDataFolderPath;

    /// Without a provider, scripts can be inspected but not played.
    explicit ADVScenePlayer(Ptr<ADVFunctionProvider> functionProvider = nullptr)
        : _functionProvider(functionProvider) {}

    /// Parses all scenes of a file. Throws when it is malformed or missing; a missing include, which has a
    /// `parentInfo`, is only logged. With `replaceScene` its scenes replace those of the same name.
    Task<> LoadFileAsync(std::string resourceName, bool readExternalFiles = true, bool replaceScene = false,
                         std::string parentInfo = {}, std::string goToAfterCommandType = {});
    /// Parses the scenes of a text, without following its directives. `label` names the file in error messages.
    void RegisterScenes(std::string_view text, const std::string& label, bool replaceScene = false,
                        std::string_view goToAfterCommandType = {});

    Task<> PlaySceneAsync(std::string sceneName, bool notFoundError);

    /// Sets `IsSkipMode` until a choice or the end of the story.
    Task<> SkipSceneAsync();
    bool IsSkipping() const { return _skipTaskSource.has_value(); }
    void CancelSkip();
    void OnFinish() { CancelSkip(); }

    const OrderedMap<std::string, ADVSceneData>& SceneDataDictionary() const { return _sceneDataDictionary; }
    /// The commands of a scene and of the scenes that it calls, each scene once.
    ADVCommandList GetCommandListWithCall(const std::string& targetScene) const;
    std::string CreateExportTextData(IADVExportDataConverter& converter) const;

    /// The files that the commands of all scenes need.
    std::set<std::string> GetResourcePaths() const;
    /// The same for a script that is not loaded yet, so that the host can download its files first.
    static Task<std::set<std::string>> GetRequiredResourceListAsync(std::string resourceName);

  private:
    Task<> LoadDirectivesAsync(std::vector<std::string> fileNames, bool replaceScene, std::string resourceName,
                               std::string parentInfo);

    OrderedMap<std::string, ADVSceneData> _sceneDataDictionary;
    Ptr<ADVFunctionProvider> _functionProvider;
    std::optional<Completion<>> _skipTaskSource;
};

} // namespace Zarodor::ADV
