#pragma once
#include "framework/adv/ADVFunctionProvider.h"
#include "framework/adv/settings/ADVConfig.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Zarodor::ADV {

/// The root component of one story: loads the script, plays its scenes and tears the story down. Hosts derive from it.
class ADVStarter : public Component {
  public:
    using FinishCallback = std::function<Task<>()>;

    /// Awaited in order during teardown, once.
    std::vector<FinishCallback> OnFinish;

    /// Loads the script and plays its initialization scene. `goToAfterCommandType` is the class name of the command
    /// after which the story resumes, or empty.
    Task<> InitializeAsync(std::string resourceName, std::string voiceCueSheetName, std::string goToAfterCommandType);
    Task<> PlayAsync(std::string sceneName);
    /// Stops the script at once and tears the story down. Further calls wait for the same teardown. A step that fails
    /// does not keep the others from running; the first failure is thrown at the end.
    Task<> DestroyAsync();

    const std::shared_ptr<ADVConfig>& Config() const { return _advConfig; }
    /// Null before initialization and after teardown.
    const std::shared_ptr<ADVScenePlayer>& ScenePlayer() const { return _scenePlayer; }
    Ptr<ADVFunctionProvider> FunctionProvider() const { return _functionProvider; }

    void Awake() override;
    void OnDestroy() override;

    FIELDS(_advConfig, own(_functionProvider))

  protected:
    virtual Task<> OnStartInitializeAsync() { return Done(); }
    virtual Task<> OnFinishInitializeAsync() { return Done(); }
    virtual Task<> OnStartDestroyAsync() { return Done(); }
    virtual Task<> OnFinishDestroyAsync() { return Done(); }

  private:
    Task<> TearDownAsync();

    std::shared_ptr<ADVConfig> _advConfig;
    Ptr<ADVFunctionProvider> _functionProvider;
    std::shared_ptr<ADVScenePlayer> _scenePlayer;
    std::optional<Completion<>> _teardown;
};

} // namespace Zarodor::ADV
