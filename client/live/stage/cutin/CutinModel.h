#pragma once
#include "client/live/stage/cutin/LiveCutinManagerBase.h"

namespace Zav {

/// Those who can speak on one side of a live, and their conversations. Chooses who talks, and about what.
class CutinModel {
  public:
    /// Positions in the deck, in speaking order.
    struct Speakers {
        size_t First, Second;
        std::optional<size_t> Owner; ///< the owner of the skill

        /// The first column of a table row that is used. Without an owner, the first column is skipped.
        size_t Offset() const { return Owner ? 0 : 1; }
    };
    /// A conversation from the table, with its voices.
    struct Talk {
        LiveCutinMaster::Row Master;
        std::shared_ptr<const CueSheet> Acb;
    };

    CutinModel() = default;
    explicit CutinModel(const LiveCutinManagerBase::Cards& cards);

    const std::vector<int>& CharacterIds() const { return _characterIds; }
    /// The conversations of that type between these characters.
    std::vector<LiveCutinMaster::Row> FindTalks(LiveVoiceType type) const;
    void SetTalks(std::vector<Talk> talks);

    /// Empty when there are too few members.
    std::optional<Speakers> DrawSpeakers(int cardId) const;
    /// Both may swap the first two speakers, to match the order in the row. An opponent always prefers the conversation
    /// with the most fixed speakers.
    const Talk& DrawTalk(Speakers& speakers, bool isEnemy);

  private:
    bool IsSatisfy(const LiveCutinMaster& master, Speakers& speakers) const;

    std::vector<int> _cardIds, _characterIds; ///< by member
    /// By priority. The entry in group 0 has no fixed speakers.
    std::array<std::vector<Talk>, LiveCutinConsts::SelectRates.size()> _talks;
};

} // namespace Zav
