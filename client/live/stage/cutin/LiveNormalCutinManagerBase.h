#pragma once
#include "client/live/stage/cutin/LiveCutinManagerBase.h"

namespace Zav {

/// Cut-ins in which members speak one after the other: two by chance, and then the one whose skill acts, if there is
/// one. It chooses who says what and when; derived classes show it.
class LiveNormalCutinManagerBase : public LiveCutinManagerBase {
  public:
    Task<> InitializeAsync(Cards cards, std::vector<int> live2dIds, std::vector<int> playMainCardIds) override;
    void Play(int cardId, bool isEnemy) override;
    void Reset() override;
    void Update() override;

    /// By the member's place in the deck.
    int GetCharacterId(size_t index) const { return _characterIds.at(index); }

  protected:
    static constexpr size_t MostTurns = LiveCutinConsts::GeneralCutInSpeakerOrderCount;

    struct Turn {
        size_t Member = 0; ///< the speaker's place in the deck
        std::shared_ptr<const CueSheet> Acb;
        LiveCutinManagerBase::Line Line;
        float Seconds = 0;
        double PlayTime = 0;
    };

    /// It is somebody's turn; they are counted from 0.
    virtual void PlayAnimation(size_t i) = 0;
    /// All have spoken.
    virtual void PlayHideAnimation() = 0;

    /// Of the latest cut-in.
    std::span<const Turn> Turns() const { return {_turns.data(), _turnCount}; }
    void PlayVoice(const Turn& turn) { Speak(turn.Acb, turn.Line.CueId); }

    double _hideCompleteTime = 0; ///< no cut-in may begin before

  private:
    /// Places in the deck, in the order in which they speak.
    struct Speakers {
        size_t First, Second;
        std::optional<size_t> Owner; ///< of the skill

        /// The first place of a row of the table that is used: without an owner its first is left out.
        size_t Offset() const { return Owner ? 0 : 1; }
    };
    /// A row of the table with its voices. In the one of group 0 nobody has a part.
    struct Talk {
        LiveCutinMaster::Row Master;
        std::shared_ptr<const CueSheet> Acb;
    };

    /// None when the deck has too few.
    std::optional<Speakers> DrawSpeakers(int cardId) const;
    /// Both may change the order of the first two speakers, so that it is that of the row.
    const Talk& DrawTalk(Speakers& speakers);
    bool IsSatisfy(const LiveCutinMaster& master, Speakers& speakers) const;
    /// None when the voice is missing.
    std::optional<Turn> MakeTurn(const Talk& talk, size_t member, size_t slot) const;

    std::vector<int> _cardIds, _characterIds;                                  ///< by member
    std::array<std::vector<Talk>, LiveCutinConsts::SelectRates.size()> _talks; ///< by priority

    std::array<Turn, MostTurns> _turns;
    size_t _turnCount = 0, _nextTurn = 0;
    std::optional<double> _hideTime; ///< while a cut-in runs
};

} // namespace Zav
