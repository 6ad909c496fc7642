#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "shared/live/LiveResult.h"
#include "shared/live/Rooms.h"

namespace engine {
class Camera;
}

namespace Zav {

class MultiConnectionHolderModule;

/// The result of one player, positioned above their character in the club.
class LiveResultMultiViewCell : public Component {
  public:
    /// The positions of the cell's parts for one formation of the characters.
    struct CellPosition {
        Vector3 ScorePosition, FriendButtonPosition, LikeButtonPosition, LikedIconPosition;

        FIELDS(ScorePosition, FriendButtonPosition, LikeButtonPosition, LikedIconPosition)
    };

    /// Call once.
    void SetData(const RoomUser& user, int score, ClearRank clearRank, Color color, LiveFriendStatus friendStatus,
                 int index, const std::vector<int64_t>& likedUsers);
    /// Shows the rank in a battle, starting at 0.
    void RenderRank(int rank);
    /// Shows the unblock button for a blocked player, otherwise the block button.
    void SetButton(bool isBlock);
    void SetScoreFramePosition(int formationPattern);
    /// Moves what belongs above the character's head.
    void SetHeight(float height) { _aboveHead->SetLocalPosition({0, height, 0}); }

    // Publishes the cell's index.
    Stream<int> OnClickBlockButton() const { return IndexOnClick(*_blockButton); }
    Stream<int> OnClickUnBlockButton() const { return IndexOnClick(*_unblockButton); }

    FIELDS(_cellPositions, _scoreFrame, _aboveHead, _rankIcon, _rankSprite, _score, _nameBar, _name,
           _friendRequestButton, _friendStatusIcon, _friendStatusSprites, _clearRankObjects, _blockButton,
           _unblockButton, _likeButton, _likedIcon)

  private:
    /// The block buttons move up by this when there is no full-combo badge.
    static constexpr float YOffset = 32.2f;

    Stream<int> IndexOnClick(const Button& button) const;
    void RenderFriendStatus();
    Task<> RequestFriendAsync();
    Task<> LikeAsync();

    std::vector<CellPosition> _cellPositions; ///< by formation
    Ptr<Transform> _scoreFrame, _aboveHead;
    Ptr<Image> _rankIcon, _nameBar, _friendStatusIcon;
    std::vector<std::shared_ptr<Sprite>> _rankSprite, _friendStatusSprites;
    Ptr<Label> _score, _name;
    Ptr<Button> _friendRequestButton, _blockButton, _unblockButton, _likeButton;
    std::vector<Ptr<GameObject>> _clearRankObjects; ///< by clear rank; entries may be null
    Ptr<GameObject> _likedIcon;

    int _index = 0;
    int64_t _userId = 0;
    LiveFriendStatus _friendStatus;
    bool _isCommunicationBlocked = false;
};

/// The results of all players in a room.
class LiveResultMultiView : public Component {
  public:
    Task<> InitializeAsync(Ptr<MultiConnectionHolderModule> holder, Ptr<Camera> characterCamera,
                           OrderedMap<int64_t, LiveFriendStatus> friendStatuses);
    /// Moves each cell to its character.
    Task<> UpdateCellPositionAsync(Ptr<Camera> characterCamera);
    const std::vector<Ptr<LiveResultMultiViewCell>>& StampAreas() const { return _cell; }

    FIELDS(_cell)

  private:
    Task<> BlockAsync(int seat, int64_t userId);
    Task<> UnblockAsync(int seat, int64_t userId);

    std::vector<Ptr<LiveResultMultiViewCell>> _cell; ///< by seat; the local player is first
};

} // namespace Zav
