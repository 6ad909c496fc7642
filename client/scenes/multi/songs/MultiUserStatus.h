#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "shared/live/Rooms.h"

namespace Zav {

/// A player's place in the band: whether they have decided, and a button that keeps them out of future rooms.
class MultiUserStatusCell : public Component {
  public:
    /// `index` is the seat.
    void SetData(const RoomUser& user, int index);
    /// Offers to block the player, or to lift the block.
    void SetButton(bool isBlock);
    void SetDecided();
    bool IsDecided() const { return _decidedText->IsActive(); }

    // These publish the seat.
    Stream<int> OnClickBlockButton() const { return IndexOnClick(_blockButton); }
    Stream<int> OnClickUnBlockButton() const { return IndexOnClick(_unblockButton); }

    FIELDS(_name, _decidedText, _waitingText, _nameBar, optional(_blockButton), optional(_unblockButton))

  private:
    Stream<int> IndexOnClick(const Ptr<Button>& button) const;

    Ptr<Label> _name;
    Ptr<GameObject> _decidedText, _waitingText;
    Ptr<Image> _nameBar;
    Ptr<Button> _blockButton, _unblockButton; ///< some screens have neither
    int _index = 0;
};

/// The players of a room while they choose, and how many have decided. Their stamps appear here.
class MultiUserStatus : public Component {
  public:
    /// By seat.
    void Initialize(const std::vector<RoomUser>& users);
    /// Ignores a player who is not in the room.
    void SetDecided(int index);
    /// Awaits the answer to the local player's choice. If the room refuses it, the player reads why, and the result is
    /// false: they can choose again.
    Task<bool> AcceptsAsync(Task<> choice);
    const std::vector<Ptr<MultiUserStatusCell>>& StampAreas() const { return _cells; }

    FIELDS(_cells, _totalUserNumber, _decidedUserNumber)

  private:
    Task<> SetBlockedAsync(int seat, int64_t userId, bool isBlocked);

    std::vector<Ptr<MultiUserStatusCell>> _cells;
    Ptr<Label> _totalUserNumber, _decidedUserNumber;
    int _decidedUserCount = 0;
};

} // namespace Zav
