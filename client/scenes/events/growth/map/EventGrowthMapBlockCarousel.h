#pragma once
#include "client/data/saves/EventGrowthSaveData.h"
#include "client/ui/controls/Carousel.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/events/GrowthMap.h"

namespace Zav {

class SDCharacter;

/// A block of the map, as its cells show it.
struct EventGrowthMapBlockModel {
    GrowthBlock Block;
    GrowthMapLayoutConfigMaster::Row LayoutConfigMaster;
    std::shared_ptr<const EventGrowthSaveData> Saved; ///< has the pictures of this run's opponents
    int CurrentBlockIndex = 0;                        ///< where the player stands
};

/// A block with whoever or whatever stands on it. The row decides how high it lies.
class EventGrowthMapBlockCarouselCell : public CarouselCell<EventGrowthMapBlockModel> {
  public:
    const GrowthBlock& Data() const { return _data; }
    /// Where the player's pin stands on this block.
    float BlockWorldPosY() const;
    /// Whether the opponent of this block is shown as beaten: by default on all blocks behind the selected one.
    virtual bool IsBossDead() const;

    void UpdateContent(const EventGrowthMapBlockModel& model) override;
    void UpdatePosition(float position) override;

    /// Completes when the new block is shown.
    Task<> ChangeBlockAsync(GrowthBlock block, CancellationToken token = {});
    void SelectBlock(bool isSelected) { _selectEffectObj->SetActive(isSelected); }
    /// Shows the opponent as beaten.
    Task<> RenderFinishedCurrentObjectAsync();

    MORE_FIELDS(CarouselCell, EndScrollEdge, _blockTrans, _blockImage, _blockSprites, _pinRectTrans, _chestImage,
                _sdImage, _largeSDImage, _vsEffectObj, _selectEffectObj, _changeBlockEffect, _objectsCanvasGroup)

    Vector2 EndScrollEdge{-XRange, 0}; ///< the way of a cell across the carousel

  private:
    void RenderBlock(const GrowthBlock& block);
    Task<> LoadLargeSDImageAsync(bool isDead);
    Task<> LoadFigureAsync(int clothId);
    /// Loads what is not shown already. Its picture is loaded again after a failure.
    Task<> LoadAsync(std::string picture, std::function<Task<>()> load);

    Ptr<RectTransform> _blockTrans;
    Ptr<Image> _blockImage;
    // By category.
    std::vector<std::shared_ptr<Sprite>> _blockSprites;
    std::vector<Ptr<RectTransform>> _pinRectTrans;
    Ptr<Image> _chestImage;
    Ptr<SDCharacter> _sdImage;
    Ptr<RawImage> _largeSDImage;
    Ptr<GameObject> _vsEffectObj, _selectEffectObj;
    Ptr<Image> _changeBlockEffect; ///< covers the block while it changes
    Ptr<CanvasGroup> _objectsCanvasGroup;

    GrowthBlock _data;
    std::shared_ptr<const EventGrowthSaveData> _saved;
    std::string _picture; ///< of the figure or opponent that was loaded last
    Zarodor::AutoCancellationTokenSource _sdCanceller{*this};
};

/// The way, block by block.
class EventGrowthMapBlockCarousel : public Carousel<EventGrowthMapBlockModel> {
  public:
    /// The cell that shows a block, or null.
    Ptr<EventGrowthMapBlockCarouselCell> GetCellInstance(int dataIndex) const;

    /// Highlights a block, and no other.
    void Select(int dataIndex);
    void Unselect() { Select(-1); }
    /// Scrolls to a block.
    void Select(int index, bool disableSE, float duration) { Carousel::Select(index, disableSE, duration); }
    /// Shows the opponent of the selected block as beaten, if there is one.
    Task<> RenderFinishedCurrentObjectAsync();
};

} // namespace Zav
