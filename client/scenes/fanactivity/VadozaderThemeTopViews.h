#pragma once
#include "client/scenes/fanactivity/VadozaderThemes.h"
#include "client/ui/controls/Carousel.h"
#include "client/ui/lists/ReusableList.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"

namespace Zav {

struct VadozaderThemeTopCarouselCellData {
    VadozaderThemeMaster::Row ThemeMaster;
    VadozaderThemeTermCategory TermCategory;
};

/// The banner of a theme with its term.
class VadozaderThemeTopCarouselCell : public CarouselCell<VadozaderThemeTopCarouselCellData> {
  public:
    void UpdateContent(const VadozaderThemeTopCarouselCellData& itemSource) override;

    MORE_FIELDS(CarouselCell<VadozaderThemeTopCarouselCellData>, _banner, _themeEndDateTimeText, _lastDayObject,
                _lastDateTimeText)

  private:
    Ptr<RawImage> _banner;
    Ptr<Label> _themeEndDateTimeText, _lastDateTimeText;
    Ptr<GameObject> _lastDayObject;
    int _shownThemeId = 0; ///< cells are filled again at every selection change
};

class VadozaderThemeTopCarousel : public Carousel<VadozaderThemeTopCarouselCellData> {};

/// A character's place in a theme, with the best supporters.
class VadozaderThemeTopRankingListItem : public Component {
  public:
    void SetData(int characterId, const VadozaderCharacterRankingData& ranking, const VadozaderGimmickValue& gimmick);

    FIELDS(_rankImage, _rankSprites, _rankText, _characterIcon, _characterNameText, _supportPointText,
           _hideSupportPointObject, _doubleUpChanceObject, _topRankerUserNameText)

  private:
    Ptr<Image> _rankImage;
    std::vector<std::shared_ptr<Sprite>> _rankSprites; ///< of the first places
    Ptr<RawImage> _characterIcon;
    Ptr<Label> _rankText, _characterNameText, _supportPointText, _topRankerUserNameText;
    Ptr<GameObject> _hideSupportPointObject, _doubleUpChanceObject;
};

/// The ranking of a theme's characters.
class VadozaderThemeTopRankingList : public ReusableList<VadozaderThemeTopRankingListItem> {
  public:
    void SetList(const VadozaderThemeRankingData& ranking, VadozaderThemeTermCategory category);
    /// Shows an empty space while a ranking is loaded.
    void SetEmpty();

    MORE_FIELDS(ReusableList<VadozaderThemeTopRankingListItem>, _rankingsEmptyLabel, _rankingsEmptyLabelText)

  private:
    Ptr<GameObject> _rankingsEmptyLabel;
    Ptr<Label> _rankingsEmptyLabelText;
};

/// Shows a sprite for one of the first places, and otherwise the rank as text.
void ShowVadozaderRank(int rank, Image& image, const std::vector<std::shared_ptr<Sprite>>& sprites, Label& text);

} // namespace Zav
