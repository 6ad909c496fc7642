#pragma once
#include "framework/adv/ADVStarter.h"

#include <optional>
#include <string>
#include <vector>

namespace Zarodor::ADV {

/// The entry to the story engine. One story runs at a time.
class ADVInstanceManager {
  public:
    using Scenes = std::optional<std::vector<std::string>>;

    /// Plays a script and returns after its teardown, also when somebody else ends it with `DestroyAsync`.
    ///
    /// `onFinish` runs during the teardown, while the story's `ADVPlayParams` still exist. When the script cannot be
    /// loaded, the story is torn down without `onFinish`, and the error is thrown.
    /// Without `scenes` the start scene plays. The voice cue sheet is named like the script unless it is overridden.
    /// `goToAfterCommandType` is the class name of the command after which the story resumes.
    static Task<> PlayAdvAsync(std::string resourceName, Ptr<Transform> root = nullptr,
                               ADVStarter::FinishCallback onFinish = nullptr, Scenes scenes = {},
                               bool withoutVoice = false, std::optional<std::string> overrideVoiceCueSheetName = {},
                               std::string goToAfterCommandType = {});
    /// Like the above, with a background image from the start. An empty path shows none.
    static Task<> PlayAdvWithBackgroundAsync(std::string resourceName, Ptr<Transform> root, std::string bgImgPath,
                                             ADVStarter::FinishCallback onFinish = nullptr, Scenes scenes = {},
                                             bool withoutVoice = false,
                                             std::optional<std::string> overrideVoiceCueSheetName = {},
                                             std::string goToAfterCommandType = {});

    /// Instantiates the story template. Returns null while another story exists.
    static Task<Ptr<ADVStarter>> CreateInstanceAsync(Ptr<Transform> root);
    /// The running story, or null.
    static Ptr<ADVStarter> Current() { return _advInstance; }

  private:
    static inline Ptr<ADVStarter> _advInstance;
    static inline bool _isCreating = false;
};

} // namespace Zarodor::ADV
