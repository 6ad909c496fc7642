#pragma once
#include "client/live/stage/cutin/LiveCutinManagerBase.h"

namespace Zav {

/// Cut-ins in which members speak one after another: two random ones, then the owner of the activated skill, if any.
/// This class chooses speakers, lines and times; derived classes display them.
class LiveNormalCutinManagerBase : public LiveCutinManagerBase {
  public:
    Task<> InitializeAsync(Cards cards, std::vector<int> live2dIds, std::vector<int> playMainCardIds) override;
    void Play(int cardId, bool isEnemy) override;
    void Reset() override;
    void Update() override;

    /// `index` is the member's position in the deck.
    int GetCharacterId(size_t index) const { return _characterIds.at(index); }

  protected:
    static constexpr size_t MostTurns = LiveCutinConsts::GeneralCutInSpeakerOrderCount;

    struct Turn {
        size_t Member = 0; ///< the speaker's position in the deck
        std::shared_ptr<const CueSheet> Acb;
        LiveCutinManagerBase::Line Line;
        float Seconds = 0;
        double PlayTime = 0;
    };

    /// Shows the turn with the index `i`.
    virtual void PlayAnimation(size_t i) = 0;
    /// Called after the last turn.
    virtual void PlayHideAnimation() = 0;

    /// The turns of the latest cut-in.
    std::span<const Turn> Turns() const { return {_turns.data(), _turnCount}; }
    void PlayVoice(const Turn& turn) { Speak(turn.Acb, turn.Line.CueId); }

    double _hideCompleteTime = 0; ///< the earliest time for the next cut-in

  private:
    /// Positions in the deck, in speaking order.
    struct Speakers {
        size_t First, Second;
        std::optional<size_t> Owner; ///< the owner of the skill

        /// The first column of a table row that is used. Without an owner, the first column is skipped.
        size_t Offset() const { return Owner ? 0 : 1; }
    };
    /// A conversation from the table, with its voices. The entry in group 0 has no fixed speakers.
    struct Talk {
        LiveCutinMaster::Row Master;
        std::shared_ptr<const CueSheet> Acb;
    };

    /// Empty when the deck has too few members.
    std::optional<Speakers> DrawSpeakers(int cardId) const;
    /// Both may swap the first two speakers, to match the order in the row.
    const Talk& DrawTalk(Speakers& speakers);
    bool IsSatisfy(const LiveCutinMaster& master, Speakers& speakers) const;
    /// Empty when the voice is missing.
    std::optional<Turn> MakeTurn(const Talk& talk, size_t member, size_t slot) const;

    std::vector<int> _cardIds, _characterIds;                                  ///< by member
    std::array<std::vector<Talk>, LiveCutinConsts::SelectRates.size()> _talks; ///< by priority

    std::array<Turn, MostTurns> _turns;
    size_t _turnCount = 0, _nextTurn = 0;
    std::optional<double> _hideTime; ///< the end of the running cut-in
};

} // namespace Zav
