#pragma once
#include "engine/core/OrderedMap.h"
#include "engine/core/Stream.h"
#include "framework/adv/settings/ADVConfig.h"
#include "framework/adv/settings/ADVSingletonDataBase.h"
#include "framework/adv/settings/ADVUserConfig.h"
#include "framework/sound/BGMPlayer.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Zarodor::ADV {

/// A choice that the reader made.
struct EpisodeSelectionHistoryZarodor {
    int QuestionId = 0;
    int OptionId = 0;
    bool IsAlternative = false;

    bool operator==(const EpisodeSelectionHistoryZarodor&) const = default;
};

/// The settings and switches of the running story. What a story changes here ends with it, except for the statics.
class ADVPlayParams final : public ADVSingletonDataBase<ADVPlayParams> {
  public:
    static constexpr float DefaultViewSpeed = 1;

    /// Choices that the host has yet to send. It clears the list.
    static inline std::vector<EpisodeSelectionHistoryZarodor> SelectionsToSave;
    /// The options chosen in earlier readings, by question id. The host fills it.
    static inline OrderedMap<int, std::vector<int>> PreviousSelections;

    /// Returns the text for the key of a 【key】 token.
    std::function<std::string(const std::string&)> ConvertLimitedRule;
    float MasterViewSpeed = DefaultViewSpeed;
    /// Commands run, but take no time.
    bool IsSkipMode = false;
    /// The reader picks among labelled branch routes, whatever their conditions say.
    bool IsSelectCondMode = false;
    /// A scene of the story has a branch route.
    bool ExistSelection = false;
    /// The route that was taken allows the next episode to follow.
    bool CanContinuousPlay = false;
    std::shared_ptr<const ADVConfig> Config;
    std::shared_ptr<ADVUserConfig> UserConfig;
    /// The host's music player. Without it, stories share one of their own.
    std::shared_ptr<Sound::BGMPlayer> BgmPlayer;
    ReactiveProperty<float> VoiceVolume;
    bool PlayWithoutVoice = false;
    ReactiveProperty<float> SeVolume;
    ReactiveProperty<float> BgmVolume;
    /// Commands run in their fast-forward form until the next choice or the end of the story.
    bool IsSkipToSelection = false;
    /// The latest choice was offered by an alternative branch point.
    bool IsAlternativeSelect = false;
    /// The reader ended the story at an alternative ending. Read it in the finish callback.
    bool IsAlternativeEndSelected = false;

    /// The factor of all presentation times; 0 while skipping.
    float ViewSpeed() const { return IsSkipMode ? 0 : MasterViewSpeed; }
    /// Seconds per character.
    float TextSpeed() const;
    /// `Config`, or the default values outside a story.
    const ADVConfig& ConfigOrDefault() const;

    void CopyFrom(const ADVPlayParams& copyBase) override;
};

/// Multiplies a presentation time by the view speed of the running story.
inline float ScaleByViewSpeed(float seconds) { return seconds * ADVPlayParams::Instance().ViewSpeed(); }

} // namespace Zarodor::ADV
