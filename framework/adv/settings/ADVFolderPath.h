#pragma once
#include "engine/core/Format.h"
#include "framework/Namespace.h"

#include <string>

namespace Zarodor::ADV {

/// Where story files are, relative to the root of the `ADVAssetLoader`.
struct ADVFolderPath {
    /// The story template among the built-in assets.
    static inline std::string AdvPrefabPath = "ADV";

    // These four are prefixes: no slash is added after them.
    static inline std::string CharacterFolderPath;
    static inline std::string ItemFolderPath;
    static inline std::string SoundFolderPath;
    static inline std::string EffectFolderPath;

    static inline std::string BackgroundFolderPath = "adv/ondemand/background";
    static inline std::string BackgroundTransitionFolderPath = "adv/ondemand/transition";
    static inline std::string TransparentLayerFolderPath = "adv/ondemand/layer";
    static inline std::string ScenarioDataFolderPath = "adv/ondemand/scenario";
    static inline std::string TableFolderPath = "adv/settings";
    static inline std::string CharacterIconFolderPath = "adv/ondemand/chara_icon";
    static inline std::string BGMFolderPath = "adv/ondemand/bgm";
    static inline std::string VoiceFolderPath = "adv/ondemand/voice";
    static inline std::string SEFolderPath = "adv/se";
    static inline std::string EmoteFolderPath = "adv/ondemand/emote";

    static std::string GetCharacterIconPath(int id) {
        return Format("{0}/adv_icon_{1:000}.png", CharacterIconFolderPath, id);
    }
};

} // namespace Zarodor::ADV
