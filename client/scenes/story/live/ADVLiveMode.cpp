#include "client/data/live/LiveMode.h"
#include "client/data/live/ModeInfos.h"
#include "shared/player/Club.h"
#include "shared/player/Deck.h"

namespace Zav {

/// The live within a story, which determines the deck and continues afterwards.
class ADVLiveMode : public LiveMode {
  public:
    bool Applies(const LiveStartInfo& live) const override { return live.IsADVLive(); }
    LiveRules GetRules(const LiveStartInfo&) const override { return {.AllowsLaneShuffle = false}; }

    Cards GetCards(const LiveStartInfo& live) const override {
        Cards cards = live.ADVLiveInfo->Master->GetCards();
        cards.resize(std::min<size_t>(cards.size(), Deck::MainCardInDeckCount));
        return cards;
    }
    int GetDeckPower(LiveStartInfo& live) const override { return live.ADVLiveInfo->Master->DeckPower; }
    PassiveSkillCards GetPassiveSkillCards(const LiveStartInfo&, int) const override { return {}; }

    std::shared_ptr<Shared::Club> GetClub(const LiveStartInfo& live) const override {
        return live.ADVLiveInfo->Master ? live.ADVLiveInfo->Master->GetClub() : nullptr;
    }
};

} // namespace Zav

LIVE_MODE(Zav::ADVLiveMode)
