#pragma once
#include "client/data/map/QuestMapModel.h"
#include "client/ui/lists/SelectableList.h"
#include "engine/animation/TimelineDirector.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class LoopText;
class RewardIcon;
class SDCharacter;

/// A block of a tour, on its road.
class QuestMapBlock : public SelectableListItemViewBase<QuestBlockData, std::shared_ptr<QuestMapModel>> {
  public:
    using Base = SelectableListItemViewBase<QuestBlockData, std::shared_ptr<QuestMapModel>>;

    static constexpr size_t LongestPlainName = 12;

    void UpdateData(const QuestBlockData& data) override;
    /// Gives out the reward of the first clear, and puts that of later ones in its place.
    Task<> PlayRewardAnimationAsync();

    void Awake() override;

    MORE_FIELDS(Base, _iconPanelRect, _rewardIcon, _lockIcon, _blockSprites, _blockImage, _rewardAnimation,
                _showStockAnimation, _road, _roadSprites, _loopBlockName, _normalBlockName, _blockNameArea,
                _blockNameCanvas)

  private:
    bool IsSelected() const { return Context()->SelectedIndex == ID(); }
    bool IsLast() const { return int(Context()->BlockData.size()) == ID() + 1; }
    void ShowReward(bool isCleared);
    void ShowName();

    Ptr<RectTransform> _iconPanelRect; ///< moved by the animations
    Ptr<RewardIcon> _rewardIcon;
    Ptr<GameObject> _lockIcon;
    std::vector<std::shared_ptr<Sprite>> _blockSprites; ///< by status
    Ptr<Image> _blockImage;
    Ptr<TimelineDirector> _rewardAnimation, _showStockAnimation;
    Ptr<Image> _road;                                  ///< to the next block
    std::vector<std::shared_ptr<Sprite>> _roadSprites; ///< dark, and lit behind a cleared block
    Ptr<LoopText> _loopBlockName;
    Ptr<Label> _normalBlockName;
    Ptr<GameObject> _blockNameArea;
    Ptr<CanvasGroup> _blockNameCanvas;

    QuestBlockData _data;
    Zarodor::AutoCancellationTokenSource _blockNameLoopTextCanceller{*this};
    Vector3 _iconPanelDefaultPosition;
};

/// The blocks of a tour side by side, and the small figure that walks along them.
class QuestMapBlockListView
    : public SelectableHorizontalGridListManager<QuestMapBlock, QuestBlockData, std::shared_ptr<QuestMapModel>> {
  public:
    using Base = SelectableHorizontalGridListManager<QuestMapBlock, QuestBlockData, std::shared_ptr<QuestMapModel>>;

    // In the list's content, down from its upper edge.
    static constexpr float DefaultCharacterYaxis = -177.7f;
    static constexpr float InfoButtonY = -319.7f;
    static constexpr float JumpHeight = 120;
    static constexpr float ProceedSeconds = 0.3f;

    Task<> InitializeAsync(std::shared_ptr<QuestMapModel> context);
    void SetList(SharedList<QuestBlockData> data, float contentPosition = 0) override;
    /// Moves the figure to a block. Without a duration, it depends on the distance.
    Task<> SetCursorAsync(int index, bool isInitialize, float duration);
    /// Centres the block.
    void ScrollTo(int index, float duration);
    /// Walks on to the next block and selects it.
    Task<> PlayProceedAsync(int index);
    /// Celebrates on the selected block, which gives out its reward.
    Task<> PlayRewardAnimationAsync();
    /// The index of the block in the centre, with a fraction between two blocks.
    const Stream<float>& OnScrollView() const { return _onScrollView; }

    MORE_FIELDS(Base, _mapCharacter, _mapCharacterShadow, _mapCharacterRect, _infoRect)

  protected:
    void OnScroll(Vector2 normalizedPosition) override;

  private:
    float CellWidth() const { return _listItem->Size().x; }
    float GetCentre(int index) const { return GetListItemPosition(index).x + CellWidth() / 2; }
    void Choose(const QuestBlockData& block);
    bool IsCharacterVisible() const;
    Tween CreateMove(int jumps, Vector3 target, float duration);

    Ptr<SDCharacter> _mapCharacter;
    Ptr<CanvasGroup> _mapCharacterShadow;
    Ptr<RectTransform> _mapCharacterRect;
    Ptr<RectTransform> _infoRect; ///< marks the selected block

    std::shared_ptr<QuestMapModel> _model;
    int _lastIndex = 0; ///< where the figure stands
    Zarodor::AutoCancellationTokenSource _animationCanceller{*this};
    Subject<float> _onScrollView;
};

} // namespace Zav
