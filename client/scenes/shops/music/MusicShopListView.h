#pragma once
#include "client/scenes/shops/music/MusicShopModel.h"
#include "client/ui/lists/SelectableList.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Toggle.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class LoopText;
class MusicPurchaseBonusButton;
class Tab;
class UnitLogo;

/// A song with its price.
class MusicShopListCell : public SelectableListItemViewBase<MusicMaster::Row, std::shared_ptr<MusicShopModel>> {
  public:
    using Base = SelectableListItemViewBase<MusicMaster::Row, std::shared_ptr<MusicShopModel>>;

    void Awake() override;
    void UpdateData(const MusicMaster::Row& data) override;

    const Event<>& OnPreview() const { return _previewButton->OnClick(); }
    const Event<>& OnPreviewStop() const { return _previewStopButton->OnClick(); }
    const Event<>& OnToggleWishlist() const { return _wishlistButton->OnClick(); }

    MORE_FIELDS(Base, _jacket, _title, _ownedMark, _wishlistButton, _wishlistImage, _wishlistSprites,
                _purchaseBonusButton, _unitLogo, _previewButton, _previewStopButton, _stockImage, _price)

  private:
    Task<> LoadJacketAsync(std::string path);

    Ptr<RawImage> _jacket;
    Ptr<LoopText> _title;
    Ptr<GameObject> _ownedMark;
    Ptr<Button> _wishlistButton, _previewButton, _previewStopButton;
    Ptr<Image> _wishlistImage, _stockImage;
    /// For songs that are not on the wish list, and for those that are.
    std::vector<std::shared_ptr<Sprite>> _wishlistSprites;
    Ptr<MusicPurchaseBonusButton> _purchaseBonusButton;
    Ptr<UnitLogo> _unitLogo;
    Ptr<Label> _price;
    int _musicId = 0; ///< the song whose jacket and title are shown
    Zarodor::AutoCancellationTokenSource _jacketCanceller{*this}, _titleCanceller{*this};
};

/// The player's number of medals for a category. A tap shows how many of them can and cannot be used for gifts.
class MusicShopStockCell : public Component {
  public:
    void Initialize();
    void UpdateCell(MusicCategory category);

    FIELDS(_stockImage, _stockName, _amount, _detailButton, _detail, _giftUsableAmount, _giftUnusableAmount)

  private:
    Ptr<Image> _stockImage;
    Ptr<Label> _stockName, _amount, _giftUsableAmount, _giftUnusableAmount;
    Ptr<Button> _detailButton;
    Ptr<GameObject> _detail;
    MusicCategory _category = MusicCategory::None;
};

/// The songs of the shop, by category. Each tab keeps its scroll position.
class MusicShopListView
    : public SelectableVerticalGridListManager<MusicShopListCell, MusicMaster::Row, std::shared_ptr<MusicShopModel>> {
  public:
    using Base =
        SelectableVerticalGridListManager<MusicShopListCell, MusicMaster::Row, std::shared_ptr<MusicShopModel>>;
    using MusicStream = Subject<MusicMaster::Row>;

    void Initialize(std::shared_ptr<MusicShopModel> context, int openTab);
    void UpdateView();
    void CacheScrollPosition();
    /// The songs that have an individual price, as far as the filters show them.
    std::vector<MusicMaster::Row> GetSpecialPurchaseMusics() const;

    const MusicStream& OnPreview() const { return _onPreview; }
    const MusicStream& OnPreviewStop() const { return _onPreviewStop; }
    const MusicStream& OnToggleWishlist() const { return _onToggleWishlist; }

    MORE_FIELDS(Base, _tab, _stockCell, _notOwnedOnly, _wishlistOnly)

  protected:
    void ListenTo(MusicShopListCell& cell) override;

  private:
    void SelectTab(int index);
    void ShowStock();
    bool Passes(const MusicMaster& music) const;
    std::vector<MusicMaster::Row> GetMusics() const;

    Ptr<Tab> _tab;
    Ptr<MusicShopStockCell> _stockCell;
    Ptr<Toggle> _notOwnedOnly, _wishlistOnly;

    std::shared_ptr<MusicShopModel> _model;
    std::vector<MusicCategory> _categories; ///< for all tabs except the one with special offers
    std::optional<MusicCategory> _currentCategory;
    bool _isSpecialPurchase = false;
    std::vector<int> _wishList; ///< a copy made when the filter was switched on
    MusicStream _onPreview, _onPreviewStop, _onToggleWishlist;
};

} // namespace Zav
