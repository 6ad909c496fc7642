#pragma once
#include "client/ui/controls/AutoScrollCarousel.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "shared/outgame/Vadozader.h"

namespace Zav {

ENUM(VadozaderCharacterSupportRankingViewType, TopCharacter, RecentSupportCharacter)

/// The leader among the supporters of the strongest character, or of the one whom the player supports.
struct VadozaderCharacterSupportRankingCarouselCellData {
    /// The record must have a profile.
    VadozaderCharacterSupportRankingCarouselCellData(const VadozaderCurrentTopSupporterData& data,
                                                     VadozaderCharacterSupportRankingViewType viewType);

    VadozaderCharacterSupportRankingViewType ViewType;
    int CharacterId = 0;
    std::string BackgroundImageFileName, CharacterFaceIconFileName;
    std::string SupportTopRankerUserName;
};

class VadozaderCharacterSupportRankingCarouselCell
    : public CarouselCell<VadozaderCharacterSupportRankingCarouselCellData> {
  public:
    void UpdateContent(const VadozaderCharacterSupportRankingCarouselCellData& itemSource) override;

    MORE_FIELDS(CarouselCell<VadozaderCharacterSupportRankingCarouselCellData>, _backgroundImage,
                _characterFaceIconImage, _supportTopRankerUserNameText)

  private:
    Ptr<RawImage> _backgroundImage, _characterFaceIconImage;
    Ptr<Label> _supportTopRankerUserNameText;
    std::string _shownImages; ///< cells are filled again at every selection change
};

class VadozaderCharacterSupportRankingCarousel
    : public AutoScrollCarousel<VadozaderCharacterSupportRankingCarouselCellData> {};

struct VadozaderThemeCarouselCellData {
    explicit VadozaderThemeCarouselCellData(int themeId);
    /// The banner for the characters' own rankings.
    static VadozaderThemeCarouselCellData CreateSupporterRankingCellData();

    int ThemeId = 0;
    std::string ThemeImageFileName;
};

class VadozaderThemeCarouselCell : public CarouselCell<VadozaderThemeCarouselCellData> {
  public:
    void UpdateContent(const VadozaderThemeCarouselCellData& itemSource) override;

    MORE_FIELDS(CarouselCell<VadozaderThemeCarouselCellData>, _themeBannerImage)

  private:
    Ptr<RawImage> _themeBannerImage;
    std::string _shownImage;
};

/// The themes that take votes.
class VadozaderThemeCarousel : public AutoScrollCarousel<VadozaderThemeCarouselCellData> {
  public:
    /// Publishes the theme of a tapped banner.
    const Stream<int>& OnSelectTheme() const { return _selectThemeSubject; }

    void Start() override;

  private:
    Subject<int> _selectThemeSubject;
};

} // namespace Zav
