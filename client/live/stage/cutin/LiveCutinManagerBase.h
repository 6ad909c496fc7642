#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"
#include "engine/sound/CuePlayer.h"
#include "shared/live/Enums.h"
#include "shared/masters/LiveCutinMaster.h"
#include "shared/player/Card.h"

namespace Zav {

struct LiveCutinConsts {
    /// From the last voice of a cut-in until the next may begin.
    static constexpr float FinishAnimationSeconds = 1.f / 3;
    /// How likely it is that everybody says a line of their own, and that they talk to each other, by priority.
    static constexpr std::array<int, 4> SelectRates = {1, 2, 3, 5};
    /// How likely a line for any card is, and one for a card that plays.
    static constexpr std::array<int, 2> GeneralCutInRandomWeights = {1, 9};
    static constexpr size_t GeneralCutInSpeakerOrderCount = 3;
    /// A fever or a skill that comes within this time holds a cut-in back.
    static constexpr float ReservedSeconds = 6;

    // Of animated models, in seconds
    static constexpr float Live2DShowDelay = 0.5f;
    static constexpr float Live2DHideDelay = 1;
    static constexpr float Live2DFadeTime = 0.2f;
    static constexpr float DelayCameraInactiveAfterPlayVoice = 0.5f;
};

/// Base of the cut-in managers, which make deck members appear and speak. It provides their voices.
class LiveCutinManagerBase : public Component {
  public:
    using Cards = std::vector<std::shared_ptr<Card>>;
    /// Of a cut-in that no skill has called for.
    static constexpr int NoCard = -1;

    /// Something that is being said, and how the speaker moves meanwhile. Both may be empty.
    struct Speech {
        engine::Playback Playback;
        std::string Motion;
    };

    /// Loads all that it will show and play. `live2dIds` are the costumes of the cards.
    virtual Task<> InitializeAsync(Cards cards, std::vector<int> live2dIds, std::vector<int> playMainCardIds) = 0;
    /// Requests a cut-in for that card's skill. It is skipped when there is no time for it.
    virtual void Play(int cardId, bool isEnemy) = 0;
    /// Ends the current cut-in and clears the queue.
    virtual void Reset() = 0;

    /// Of a character of the deck; 0 for any.
    Speech PlayGeneralVoice(LiveVoiceType cueId, int characterId, float volume);
    /// Nothing without a full combo.
    Speech PlayFullComboVoice(ClearRank rank);

    void OnDestroy() override;

  protected:
    struct Line {
        int CueId = 0;
        std::string Motion;
    };
    /// By the place at which the character speaks in a cut-in.
    using Buckets = std::array<std::vector<Line>, LiveCutinConsts::GeneralCutInSpeakerOrderCount>;

    /// What a character can say with any others.
    struct GeneralData {
        std::shared_ptr<const CueSheet> Acb;
        Buckets RandomCueIdsDefaultBuckets;
        Buckets RandomCueIdsCardIdBuckets; ///< lines that belong to a card
        std::vector<std::pair<LiveVoiceType, std::string>> GeneralMotions;
    };

    /// Without main cards no condition of a line is asked.
    Task<> LoadGeneralAsync(std::vector<int> characterIds, std::optional<std::vector<int>> playMainCardIds);
    /// Loads and decodes a sheet. Null when there is none.
    Task<std::shared_ptr<const CueSheet>> LoadAcbAsync(std::string name);
    static Line PickRandomGeneralCutInPairCue(const GeneralData& data, size_t order);
    Playback Speak(std::shared_ptr<const CueSheet> acb, int cueId, float volume = 1);

    std::map<int, GeneralData> _generalAcbDic; ///< by character; not of those without a voice
    CuePlayer _acbPlayer;

  private:
    static constexpr std::string_view EffectBusName = "REVERB_VOICE";

    static GeneralData BuildGeneralData(int characterId, std::shared_ptr<const CueSheet> acb,
                                        const std::function<bool(const LiveCutinMaster&)>& allowMaster);

    std::vector<std::string> _loadedCueSheets;
};

} // namespace Zav
