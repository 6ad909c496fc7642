#include "client/app/sound/SoundPlayer.h"
#include "client/data/live/LiveMode.h"
#include "client/data/live/ModeInfos.h"
#include "client/scenes/story/AdvPlayer.h"
#include "shared/player/Club.h"
#include "shared/player/Deck.h"

namespace Zav {

/// The live within a story, which determines the deck and continues afterwards.
class ADVLiveMode : public LiveMode {
  public:
    bool Applies(const LiveStartInfo& live) const override { return live.IsADVLive(); }
    LiveRules GetRules(const LiveStartInfo& live) const override {
        return {.Skills = LiveSkillUse::None,
                .HP = {.IsShown = false},
                .AllowsLaneShuffle = false,
                .AllowsOptions = false, // closing them would store the story's options as the player's own
                .AllowsSkip = live.ADVLiveInfo->IsAlreadyRead,
                .CountsForFanActivity = false,
                .CountsFullCombo = false};
    }

    Cards GetCards(const LiveStartInfo& live) const override {
        Cards cards = live.ADVLiveInfo->Master->GetCards();
        cards.resize(std::min<size_t>(cards.size(), Deck::MainCardInDeckCount));
        return cards;
    }
    std::shared_ptr<Card> GetLeader(const LiveStartInfo& live) const override {
        const Cards cards = GetCards(live);
        return cards.empty() ? nullptr : cards.front();
    }
    int GetDeckPower(LiveStartInfo& live) const override { return live.ADVLiveInfo->Master->DeckPower; }
    PassiveSkillCards GetPassiveSkillCards(const LiveStartInfo&, int) const override { return {}; }

    bool WantsMovie(const LiveStartInfo& live, bool isChosen) const override {
        return isChosen || live.ADVLiveInfo->Master->IsMVOn;
    }
    std::shared_ptr<Shared::Club> GetClub(const LiveStartInfo& live) const override {
        return live.ADVLiveInfo->Master ? live.ADVLiveInfo->Master->GetClub() : nullptr;
    }

    LiveFinishType GetFinishType(const LiveStartInfo& live, const ScoreData& score) const override {
        return live.ADVLiveInfo->Master->IsSuccess(score) ? LiveFinishType::Clear : LiveFinishType::Dead;
    }
    bool HasResult(LiveFinishType) const override { return false; }
    std::optional<Task<>> ContinueAsync(const LiveStartInfo& live) const override {
        SoundPlayer::BGM().Play(std::string(SoundPlayer::BGMPrefix) + SoundPlayer::DefaultBGMFileName, 0, 0, 0);
        return AdvPlayer::ResumeAfterLiveAsync(*live.ADVLiveInfo);
    }
    Task<> RetireAsync(Live) const override { return AdvPlayer::ShowRewardsBeforeLiveAsync(); }
};

} // namespace Zav

LIVE_MODE(Zav::ADVLiveMode)
