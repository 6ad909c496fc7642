#pragma once
#include "client/Namespace.h"
#include "engine/core/Error.h"
#include "shared/events/Sugoroku.h"
#include "shared/events/SugorokuPlay.h"
#include "shared/masters/ADVLiveMaster.h"
#include "shared/masters/GrowthMasters.h"
#include "shared/masters/SugorokuMasters.h"
#include "shared/player/Card.h"
#include "shared/player/DeckParameterDetail.h"
#include "shared/player/Episode.h"

namespace Shared {
struct GrowthMember;
}

// The mode-specific data of a live, filled by each mode's screens.

namespace Zav {

/// The deck of a mode with its own deck.
struct ModeDeck {
    using Cards = std::vector<std::shared_ptr<Card>>;

    Cards AllCards;                 ///< by slot; null for an empty slot
    OrderedMap<int, int> ClubItems; ///< by spot
    DeckParameterDetail Parameters;

    Cards ValidCards() const {
        Cards cards = AllCards;
        std::erase(cards, nullptr);
        return cards;
    }
    /// Chooses the player's club items that help these cards the most, and computes the power. All count as main cards.
    void CalculatePower(const EventSpecificBonusMaster* eventBonus = nullptr,
                        const IParameterBonusMaster* otherBonus = nullptr);
};

/// A battle of a growth event, fought by the members of the run.
struct LiveStartGrowthInfo : ModeDeck {
    using Members = std::shared_ptr<std::vector<GrowthMember>>;

    int BattleEnemyId = 0;

    LiveStartGrowthInfo() = default;
    /// Chooses the player's best club items, and computes the power. The members are those of the run: a new order is
    /// also theirs.
    LiveStartGrowthInfo(int battleEnemyId, Members members);
    /// Random members, by default of the first growth event, against its first opponent.
    static std::shared_ptr<LiveStartGrowthInfo> CreateMock(EventMaster::Row event = nullptr);

    /// Null for a live without an opponent.
    GrowthBattleEnemyMaster::Row BattleEnemyMaster() const {
        return GrowthBattleEnemyMaster::GetOrDefault(BattleEnemyId);
    }
    /// Whether the score beats the opponent.
    bool IsCleared(int score) const {
        const auto enemy = BattleEnemyMaster();
        return score >= (enemy ? enemy->ConditionValue : 0);
    }
    /// Changes the order of two members, which does not change the power.
    void SwapCards(int i, int j);

  private:
    Members _members;
};

/// A live that a block of the board game offers, played by the members of the run.
struct LiveStartSugorokuInfo : ModeDeck {
    SugorokuMapMaster::Row MapMaster;
    SugorokuBlockMaster::Row BlockMaster; ///< where it is played
    std::optional<int> BattleEnemyId;
    bool IsVSLive = false;
    SugorokuLive LiveData;
    std::optional<SugorokuLiveResult> Result; ///< the server's result for the board game

    LiveStartSugorokuInfo() = default;
    /// `members` are the slots of the run's deck. Only a live against an opponent has an `enemyId`.
    LiveStartSugorokuInfo(Cards members, bool isVSLive, SugorokuMapMaster::Row mapMaster,
                          SugorokuBlockMaster::Row blockMaster, SugorokuLive liveData, std::optional<int> enemyId);
    /// The player's newest cards against the first opponent.
    static std::shared_ptr<LiveStartSugorokuInfo> CreateMock();

    /// Chooses the player's best club items, and computes the power. Call it when the handicaps have changed.
    void CalculateDeckParameter();
    SugorokuLiveStartRequest ToRequest(std::vector<int> chartIds) const;

    Cards MainCards() const;
    /// The power that counts in this live.
    int GetTotalDeckPower() const;
    bool HasHandicap(SugorokuHandicapType type) const;
    bool IsStrongEnemy() const;
    /// Null for a live without an opponent.
    SugorokuEnemyMaster::Row GetEnemyMaster() const;
    /// The opponent's club; null to show the player's own.
    std::shared_ptr<Club> GetForceDisplayClub() const;
};

/// The story that started a live, and continues after it.
struct ADVLiveInfo {
    ADVLiveMaster::Row Master;
    std::vector<Episode> Episodes;
    bool IsWithoutVoice = false;
    std::vector<Reward> Rewards; ///< granted so far
    bool IsAlreadyRead = false;
};

} // namespace Zav
