#pragma once
#include "client/live/stage/cutin/CutinModel.h"

namespace Zav {

/// Cut-ins in which members speak one after another: two random ones, then the owner of the activated skill, if any.
/// This class determines lines and times; derived classes display them. An opponent with cards of its own is a second
/// side, whose cut-ins never have an owner.
class LiveNormalCutinManagerBase : public LiveCutinManagerBase {
  public:
    Task<> InitializeAsync(Cards cards, std::vector<int> live2dIds, std::vector<int> playMainCardIds) override;
    void Play(int cardId, bool isEnemy) override;
    void Reset() override;
    void Update() override;

    /// `index` is the member's position in the deck.
    int GetCharacterId(size_t index) const { return _sides[0].CharacterIds().at(index); }

  protected:
    static constexpr size_t MostTurns = LiveCutinConsts::GeneralCutInSpeakerOrderCount;

    struct Turn {
        size_t Member = 0; ///< the speaker's position in the deck
        std::shared_ptr<const CueSheet> Acb;
        LiveCutinManagerBase::Line Line;
        float Seconds = 0;
        double PlayTime = 0;
    };

    Task<> LoadEnemyVoicesAsync(Cards cards);

    /// Shows the turn with the index `i`.
    virtual void PlayAnimation(size_t i) = 0;
    /// Called after the last turn.
    virtual void PlayHideAnimation() = 0;

    /// The turns of the latest cut-in.
    std::span<const Turn> Turns() const { return {_turns.data(), _turnCount}; }
    /// Whether that is the opponent's.
    bool IsEnemyTurn() const { return _isEnemyTurn; }
    void PlayVoice(const Turn& turn) { Speak(turn.Acb, turn.Line.CueId); }

    double _hideCompleteTime = 0; ///< the earliest time for the next cut-in

  private:
    Task<> LoadSideAsync(size_t side, Cards cards, LiveVoiceType talks);
    /// Empty when the voice is missing.
    std::optional<Turn> MakeTurn(const CutinModel::Talk& talk, int characterId, size_t slot, bool isEnemy) const;

    std::array<CutinModel, 2> _sides; ///< the player's and the opponent's
    GeneralVoices _enemyAcbDic;

    std::array<Turn, MostTurns> _turns;
    size_t _turnCount = 0, _nextTurn = 0;
    bool _isEnemyTurn = false;
    std::optional<double> _hideTime; ///< the end of the running cut-in
};

} // namespace Zav
