#pragma once
#include "client/ui/controls/ArrowAttachedCarousel.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/lists/FavoriteGridView.h"
#include "client/ui/stamps/StampSelectModel.h"
#include "engine/ui/Image.h"

namespace Zav {

/// A stamp, or an empty slot for null or a row without an id.
class StampIcon : public FavoriteGridCell<StampMaster::Row> {
  public:
    static constexpr std::string_view TemplatePath = "ui/stamps/StampIcon";

    void SetData(const StampMaster::Row& stamp) override;

    MORE_FIELDS(FavoriteGridCell<StampMaster::Row>, _emptyImage, _stampImage)

  private:
    Ptr<Image> _emptyImage, _stampImage;
};

class StampGridView : public FavoriteGridView<StampIcon, StampMaster::Row> {
  public:
    static constexpr std::string_view TemplatePath = "ui/stamps/StampGridView";
};

/// A page of stamps.
class StampCarouselCell : public CarouselCell<Stamps> {
  public:
    StampGridView& GridView() const { return *_stampGridView; }
    const Stream<StampMaster::Row>& OnSelect() const { return _stampGridView->OnSelect(); }

    void UpdateContent(const Stamps& stamps) override { _stampGridView->SetData(stamps); }

    MORE_FIELDS(CarouselCell<Stamps>, own(_stampGridView))

  private:
    Ptr<StampGridView> _stampGridView;
};

/// Pages of stamps. Marks and the state of the buttons also apply to pages that are shown later.
class StampCarousel : public ArrowAttachedCarousel<Stamps> {
  public:
    static constexpr std::string_view TemplatePath = "ui/stamps/StampCarousel";

    /// Publishes every stamp that is tapped, on any page.
    const Stream<StampMaster::Row>& OnSetData() const { return _onSetData; }

    /// Clears the selection.
    void SetData(std::vector<Stamps> pages) override;
    void SelectData(StampMaster::Row stamp);
    void SetFavoriteSettingStamps(Stamps stamps);
    void SetButtonInteractable(bool value);

  private:
    void Fill(ReelCellBase& cell, int index) override;

    Subject<StampMaster::Row> _onSetData;
    std::vector<Ptr<StampCarouselCell>> _connectedCells;
    StampMaster::Row _selected;
    Stamps _favorites;
    bool _isInteractable = true;
};

/// The tabs of the stamp picker. They also set the message for an empty carousel.
class StampTab : public Component {
  public:
    /// Creates the tabs. The stream publishes the default category, then each selected one.
    Stream<StampTabCategory> OnSelectChanged(StampTabCategory defaultCategory);
    /// Call after `OnSelectChanged`.
    void Hide(StampTabCategory category) { _toggles.at(size_t(category))->gameObject().SetActive(false); }

    FIELDS(own(_tab), link(_emptyMessage))

  private:
    Ptr<Tab> _tab;
    Ptr<Label> _emptyMessage;
    Toggles _toggles;
};

} // namespace Zav
