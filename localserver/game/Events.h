#pragma once
#include "localserver/Namespace.h"
#include "shared/player/Reward.h"

// Events between features: `player.Emit(event)` calls every listener at once, inside the call's transaction. Any struct
// can be an event, so a feature declares its own in a header of its folder. These are the ones that many features need.

namespace Shared {
struct LiveFinishRequest;
struct LiveResult;
struct LiveStartRequest;
struct UserDetailProfile;
} // namespace Shared

namespace LocalServer {

/// A new account has its starting inventory and decks.
struct AccountCreated {};

/// The account is about to be deleted. Features remove what other players would still see of it.
struct AccountDeleted {};

/// A new account is being made a veteran. It already has its level, cards, stocks and records; a feature adds what
/// makes its own screens worth looking at.
struct VeteranPrepared {};

/// The player has logged in. The client asks for the account's data next.
struct LoggedIn {
    DateTime now;

    /// For stored times of what has happened. One that lies in the future was written while this computer's clock was
    /// ahead, and would stand still until then. Ends of what the player holds stay.
    void Correct(DateTime& happened) const { happened = std::min(happened, now); }
};

/// The player's first call of a game day, before its handler runs. Also emitted on the account's first day.
struct DayBegan {
    DateTime day;
};

/// The player's first call since the content's calendar began its seven weeks again, see content/README.md. What began
/// with them is a new round, in which the player has done nothing yet. `HandOn` keeps what past rows take over
/// (Rounds.h).
struct CycleBegan {
    DateTime start;
    DateTime previous = {}; ///< the start at the player's latest call, which may be several rounds ago

    template <class Row> bool Restarts(const Row& row) const { return row.StartDate >= start; }
    /// Removes the player's progress in the rows of a table that begin anew. The keys of `progress` are their ids.
    template <class Row, class Map> void Forget(Map& progress) const {
        for (const auto& row : Row::GetList())
            if (Restarts(*row))
                progress.erase(row->Id);
    }
};

struct StockSpent {
    int stockId;
    int amount; ///< negative when it was returned
};

struct StaminaSpent {
    StaminaCategory category;
    int amount; ///< negative when it was returned
};

/// Any reward was given. `reward.Num` is the whole amount.
struct RewardGained {
    Reward reward;
};

struct CardGained {
    int cardId;
    bool isNew; ///< false for a spare copy
};

/// A live has ended and its ordinary rewards were granted. A listener that grants more adds it to `result`.
struct LiveFinished {
    const LiveStartRequest& start;
    const LiveFinishRequest& finish;
    bool isCleared;
    LiveResult& result; ///< has an `Inventory` when the live was cleared
    bool isContinued;   ///< another live of the same series follows, and only the last result is shown
};

struct NicknameChosen {};

/// Rewards that go to the present box instead of the inventory.
struct PresentSent {
    std::vector<Reward> rewards;
    std::string message;
};

/// A detailed profile is about to be shown to the player. Features fill in their own members.
struct ProfileViewed {
    UserDetailProfile& profile;
};

} // namespace LocalServer
