#pragma once
#include "client/data/live/LiveStartInfo.h"
#include "client/data/live/PassiveSkillData.h"
#include "engine/core/Task.h"
#include "shared/live/LiveFinish.h"
#include "shared/live/LiveResult.h"

namespace Zarodor::Scene {
class IModule;
}

namespace Zav {

class LiveModel;

/// The rules that a mode may change, with those of the ordinary live.
struct LiveRules {
    bool AllowsLaneShuffle = true;
    bool UsesOverwriteData = false; ///< songs have the names and pictures of `MusicMaster::GetOverwriteData`
};

/// What differs between the ways to play a song. The defaults are the ordinary live with a deck of the player.
///
/// A mode is a class without state. It overrides what differs, says when it applies, and registers itself at global
/// scope of a .cpp file in its feature's folder:
///
///     LIVE_MODE(Zav::TowerMode)
///
/// Medleys, rooms, practice, recordings, lessons and the tutorial combine with any mode. They stay members of
/// `LiveStartInfo`, and callers ask for them beside the mode.
class LiveMode : public Retained {
  public:
    using Cards = std::vector<std::shared_ptr<Card>>;
    using Live = std::shared_ptr<const LiveStartInfo>;

    /// At most one mode applies to a live.
    virtual bool Applies(const LiveStartInfo&) const { return false; }

    virtual LiveRules GetRules(const LiveStartInfo&) const { return {}; }

    // ---- the deck

    /// The cards whose characters appear and whose skills are used.
    virtual Cards GetCards(const LiveStartInfo& live) const;
    /// The costumes in the club, by card id. Empty for those of the main deck.
    virtual std::vector<int> GetClothIds(const LiveStartInfo& live) const;
    /// With the player's deck, also chooses `ClubEffectItemIds`.
    virtual int GetDeckPower(LiveStartInfo& live) const;
    /// The cards whose passive skills are active, and whether each is in a support slot. `deckId` is the player's deck.
    virtual PassiveSkillCards GetPassiveSkillCards(const LiveStartInfo& live, int deckId) const;
    /// The club items that are in effect, by spot.
    virtual OrderedMap<int, int> GetClubItems(const LiveStartInfo& live) const { return live.ClubEffectItemIds; }

    // ---- the live

    /// The club shown as the stage; null for the player's own.
    virtual std::shared_ptr<Shared::Club> GetClub(const LiveStartInfo&) const { return nullptr; }
    /// The event whose ranking the live counts for; 0 for none.
    virtual int GetEventAggregationId(const LiveStartInfo& live) const;
    /// The bonus that increases the parameters of certain cards; null for none.
    virtual const IParameterBonusMaster* GetParameterBonus(const LiveStartInfo& live) const;
    virtual std::string GetMedleyTitle(const LiveStartInfo& live) const;

    // ---- start and finish

    /// The introduction that covers `caller` while the live loads; nothing for the usual one, with the live's cards.
    virtual std::optional<Task<>> IntroduceAsync(const LiveStartInfo& live,
                                                 const Ptr<Zarodor::Scene::IModule>& caller) const;
    /// Reports the start to the server and updates the player. Returns the play's id.
    virtual Task<int64_t> StartAsync(Live live) const;
    /// Reports the finish, and converts the response to a normal result.
    virtual Task<LiveResult> FinishAsync(Live live, std::shared_ptr<const LiveModel> model,
                                         LiveFinishRequest request) const;

    /// The mode of the live, or the ordinary one.
    static const LiveMode& Of(const LiveStartInfo& live);
    static bool Register(std::shared_ptr<const LiveMode> mode);

  protected:
    static int FirstChartId(const LiveStartInfo& live) { return live.Charts.front()->Master->Id; }
};

} // namespace Zav

#define LIVE_MODE(...)                                                                                                 \
    [[maybe_unused]] static const bool ENGINE_JOIN(liveModeRegistered, __COUNTER__) =                                  \
        ::Zav::LiveMode::Register(std::make_shared<const __VA_ARGS__>());
