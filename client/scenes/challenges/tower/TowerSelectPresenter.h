#pragma once
#include "client/ui/lists/SelectableList.h"
#include "client/ui/screens/StandardSceneBase.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/TowerMaster.h"

namespace Zav {

class ShopCategoryCarousel;
struct ShopCategoryCarouselContext;

/// A tower in the list.
struct TowerSelectListData {
    TowerMaster::Row Master;
    int ClearedOrder = 0;
    bool CanEnter = false;
    std::vector<int> SatisfiedConditions; ///< the required characters of whom the player has a card
};

class TowerSelectListCell : public SelectableListItemViewBase<TowerSelectListData> {
  public:
    using Base = SelectableListItemViewBase<TowerSelectListData>;

    void UpdateData(const TowerSelectListData& data) override;

    MORE_FIELDS(Base, _banner, _period, _status, _completeText, copied(_attributeIconPrefab),
                copied(_characterIconPrefab), _iconContainer, _attributeSprites, _noCondition, _lockedSeal)

  private:
    /// Shows who may enter. Characters whom the player lacks are grey.
    void SetAdmissionIcons(const TowerSelectListData& data, CancellationToken cancelToken);
    void ShowCharacters(const TowerSelectListData& data, const CancellationToken& cancelToken);

    Ptr<RawImage> _banner;
    Ptr<Label> _period, _status, _completeText;
    Ptr<Image> _attributeIconPrefab;
    Ptr<RawImage> _characterIconPrefab;
    Ptr<Transform> _iconContainer;
    std::vector<std::shared_ptr<Sprite>> _attributeSprites; ///< by attribute, from 1
    Ptr<GameObject> _noCondition, _lockedSeal;
    Zarodor::AutoCancellationTokenSource _loadImageCanceller{*this};
};

class TowerSelectListView : public SelectableVerticalGridListManager<TowerSelectListCell, TowerSelectListData> {};

/// The open towers by category.
class TowerSelectPresenter : public StandardSceneBase {
  public:
    /// Opens the list with a category; by default the first one.
    static Task<> LoadAsync(std::string category = {});
    /// Opens one tower, or the list if it is null. If the tower is closed, the player is told.
    static Task<> LoadTowerAsync(TowerMaster::Row tower);

    using StandardSceneBase::InitializeAsync;
    /// The context stores the selected category, for when the player returns.
    Task<> InitializeAsync(std::shared_ptr<ShopCategoryCarouselContext> context);

    /// Returns whether the player has a card for the tower, and the required characters of whom there is one.
    static std::pair<bool, std::vector<int>> CheckTowerCondition(const TowerMaster& towerMaster);

    MORE_FIELDS(StandardSceneBase, _carousel, _listView)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }

  private:
    Ptr<ShopCategoryCarousel> _carousel;
    Ptr<TowerSelectListView> _listView;
};

} // namespace Zav
