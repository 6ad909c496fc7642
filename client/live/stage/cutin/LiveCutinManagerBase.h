#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"
#include "engine/sound/CuePlayer.h"
#include "shared/live/Enums.h"
#include "shared/masters/LiveCutinMaster.h"
#include "shared/player/Card.h"

namespace Zav {

struct LiveCutinConsts {
    /// The time between the last voice of a cut-in and the earliest start of the next one.
    static constexpr float FinishAnimationSeconds = 1.f / 3;
    /// The weights for choosing a conversation, by its priority; 0 means unrelated single lines.
    static constexpr std::array<int, 4> SelectRates = {1, 2, 3, 5};
    /// The weights for choosing a line for any card, and a line for a specific card in the deck.
    static constexpr std::array<int, 2> GeneralCutInRandomWeights = {1, 9};
    static constexpr size_t GeneralCutInSpeakerOrderCount = 3;
    /// A cut-in is skipped if a fever or a skill begins within this time.
    static constexpr float ReservedSeconds = 6;

    // For animated models, in seconds:
    static constexpr float Live2DShowDelay = 0.5f;
    static constexpr float Live2DHideDelay = 1;
    static constexpr float Live2DFadeTime = 0.2f;
    static constexpr float DelayCameraInactiveAfterPlayVoice = 0.5f;
};

/// Base of the cut-in managers, which show deck members speaking during a live. Provides their voices.
class LiveCutinManagerBase : public Component {
  public:
    using Cards = std::vector<std::shared_ptr<Card>>;
    /// The card id for a cut-in without a skill.
    static constexpr int NoCard = -1;

    /// A voice line being played, and the speaker's motion. Both may be empty.
    struct Speech {
        engine::Playback Playback;
        std::string Motion;
    };

    /// Loads everything that will be shown and played. `live2dIds` are the costumes of the cards.
    virtual Task<> InitializeAsync(Cards cards, std::vector<int> live2dIds, std::vector<int> playMainCardIds) = 0;
    /// Requests a cut-in for that card's skill. It is skipped when there is no time for it.
    virtual void Play(int cardId, bool isEnemy) = 0;
    /// Ends the current cut-in and clears the queue.
    virtual void Reset() = 0;

    /// Plays a voice of a character in the deck; 0 for a random one.
    Speech PlayGeneralVoice(LiveVoiceType cueId, int characterId, float volume);
    /// Does nothing without a full combo.
    Speech PlayFullComboVoice(ClearRank rank);

    void OnDestroy() override;

  protected:
    /// Called first when the manager is destroyed.
    virtual void OnDestroyCore() {}

    struct Line {
        int CueId = 0;
        LiveCutinMaster::Row Master; ///< null without a line
        int Slot = 0;

        /// The speaker's motion.
        const std::string& Motion() const {
            static const std::string none;
            return Master ? Master->GetMotion(Slot) : none;
        }
    };
    /// Lines by the speaker's position in the cut-in.
    using Buckets = std::array<std::vector<Line>, LiveCutinConsts::GeneralCutInSpeakerOrderCount>;

    /// A character's lines that fit any cut-in.
    struct GeneralData {
        std::shared_ptr<const CueSheet> Acb;
        Buckets RandomCueIdsDefaultBuckets;
        Buckets RandomCueIdsCardIdBuckets; ///< lines for specific cards
        std::vector<std::pair<LiveVoiceType, std::string>> GeneralMotions;
    };

    using GeneralVoices = std::map<int, GeneralData>; ///< by character id; without characters that have no voice

    /// Loads the player's voices. Without `playMainCardIds` the conditions of the lines are ignored.
    Task<> LoadGeneralAsync(std::vector<int> characterIds, std::optional<std::vector<int>> playMainCardIds);
    /// Loads the voices of these characters, with the lines that `allowMaster` admits.
    Task<GeneralVoices> LoadVoicesAsync(std::vector<int> characterIds,
                                        std::function<bool(const LiveCutinMaster&)> allowMaster);
    /// Loads and decodes a cue sheet. Yields null when it does not exist.
    Task<std::shared_ptr<const CueSheet>> LoadAcbAsync(std::string name);
    static bool MasterHasCardIdCondition(const LiveCutinMaster& master);
    /// A character's lines for any card, and those for specific cards.
    static std::pair<Buckets, Buckets>
    BuildGeneralCutInPairBuckets(int characterId, std::span<const Cue> cues,
                                 const std::function<bool(const LiveCutinMaster&)>& allowMaster);
    static Line PickRandomGeneralCutInPairCue(const GeneralData& data, size_t order);
    Playback Speak(std::shared_ptr<const CueSheet> acb, int cueId, float volume = 1);

    GeneralVoices _generalAcbDic; ///< the player's
    CuePlayer _acbPlayer;

  private:
    static constexpr std::string_view EffectBusName = "REVERB_VOICE";

    std::vector<std::string> _loadedCueSheets;
};

} // namespace Zav
