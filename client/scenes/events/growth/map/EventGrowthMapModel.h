#pragma once
#include "client/Namespace.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"
#include "shared/events/GrowthMap.h"
#include "shared/masters/GrowthMasters.h"

namespace Zav {

/// The game's copy of a run while its map is open. The server decides everything; its answers are applied here. Create
/// it by `std::make_shared`.
///
/// A call that ends with the event tells the player, leads home and throws. No failed call changes the model.
class EventGrowthMapModel : public Retained {
  public:
    using FieldEffects = std::vector<GrowthFieldEffect>;
    using VsBlock = std::pair<GrowthBlock, int>;

    struct MoveAnswer {
        GrowthMoveResult Result;
        FieldEffects Started, Ended;
    };

    EventGrowthMapModel(Shared::EventMaster::Row master, GrowthMapStatus status);

    const Shared::EventMaster::Row EventMaster;
    const GrowthMapLayoutConfigMaster::Row LayoutConfigMaster;

    const std::vector<GrowthBlock>& Blocks() const { return _blocks; }
    int CurrentBlockIndex() const { return _currentBlockIndex; }
    const GrowthBlock& CurrentBlock() const { return _blocks.at(size_t(_currentBlockIndex)); }
    /// What the block that the player stands on still waits for.
    GrowthCheckFlag PendingFlag() const { return _pendingFlag; }
    /// Whether it waits neither for a choice nor for a battle.
    bool CanMove() const {
        return _pendingFlag != GrowthCheckFlag::TreasureCheck && _pendingFlag != GrowthCheckFlag::LiveBeforeCheck;
    }
    bool IsClearedCurrentVS() const {
        return CurrentBlock().Category == GrowthBlockCategory::VS && _pendingFlag != GrowthCheckFlag::LiveBeforeCheck;
    }
    /// An offer from which the player has not chosen yet.
    const std::optional<GrowthTreasureCandidate>& UnselectedTreasureCandidate() const { return _treasure; }
    int CardRemainResetCount() const { return _exchangesLeft; }
    /// The factor of the strongest effect in force; 1 without any.
    double TrainingBonusRate() const { return _trainingBonus; }

    /// Now, or before the last change.
    const std::vector<GrowthMember>& GetMembers(bool isPrevData) const { return isPrevData ? _prevMembers : _members; }
    const std::vector<GrowthActionCard>& GetActionCards(bool isPrevData) const {
        return isPrevData ? _prevHands : _hands;
    }

    /// The next opponent's block and how many cells away it is: now, and after each change.
    const Stream<VsBlock>& OnUpdateNextVsBlock() const { return _nextVsBlock; }
    /// Updates it for a block that the player passes.
    void SetNextVsBlockInformation(int targetIndex);
    /// The first block of that kind from an index on. A map that has none ahead gives an empty block at its end.
    VsBlock GetNearBlockData(GrowthBlockCategory category, int blockIndex) const;
    /// The block to which a card leads: never beyond the next opponent.
    int GetDestination(const GrowthActionCard& card) const;
    /// True once for each change of scenery that the player has reached.
    bool ShouldLoadNextBackground();

    /// Plays the block's story, or one that suits the block and the event. Does nothing if there is none.
    Task<> PlayGrowthEpisodeAsync(GrowthBlock block);
    void UpdateBlocks(const OrderedMap<int, GrowthBlock>& affectedBlocks);
    void UpdateGrowthMember(GrowthMember member);
    /// The player has chosen from the treasure, so that the run can go on.
    void FinishTreasure();
    /// Which effects are new and which are over. They are recognized by their time.
    std::pair<FieldEffects, FieldEffects> GetFieldEffectDiff(const FieldEffects& newEffects) const;
    Task<MoveAnswer> RequestMoveBlockAsync(int actionCardId);
    /// Pays for a new hand and returns it.
    Task<std::vector<GrowthActionCard>> ResetActionCardsAsync();

  private:
    /// Where the search for the next opponent begins: behind one that is beaten.
    int SearchStart() const;
    MoveAnswer Apply(GrowthMoveResult result);
    void SetFieldEffects(FieldEffects effects);

    std::vector<GrowthBlock> _blocks;
    std::vector<GrowthMember> _members, _prevMembers;
    std::vector<GrowthActionCard> _hands, _prevHands;
    FieldEffects _fieldEffects;
    std::optional<GrowthTreasureCandidate> _treasure;
    GrowthCheckFlag _pendingFlag;
    int _currentBlockIndex, _exchangesLeft;
    int _currentBackgroundIndex; ///< the block with which the shown scenery began
    double _trainingBonus = 1;
    ReactiveProperty<VsBlock> _nextVsBlock;
};

} // namespace Zav
