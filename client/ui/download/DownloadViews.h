#pragma once
#include "client/ui/controls/ArrowAttachedCarousel.h"
#include "client/ui/controls/PictureCarouselCell.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/layout/LinearLayoutGroup.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/TitleDisplayMaster.h"

namespace Zav {

/// A percentage, with a gauge of segments.
class DownloadCircleGaugeModule : public Component {
  public:
    /// Fills the segments starting at `bitIndex`, and returns the first empty one. `fontSize` applies to the percent
    /// sign.
    int ShowCircleGauge(int bitIndex, int64_t currentSize, int64_t totalSize,
                        const std::vector<float>& downloadingSizes, int fontSize);

    void Awake() override;

    FIELDS(_text, copied(_bitBase), _bitCount, _degreesPerBit, _gaugeSprite, _gaugeColor)

  private:
    Ptr<Label> _text;
    Ptr<Image> _bitBase;
    int _bitCount = 0;
    /// For a ring, the rotation per segment; 0 for a bar, whose layout group places the segments.
    float _degreesPerBit = 0;
    std::vector<Ptr<Image>> _gaugeBits;
    std::shared_ptr<Sprite> _gaugeSprite;
    Color _gaugeColor;
};

/// A carousel that can start with any image.
template <class T> class DownloadCarousel : public ArrowAttachedCarousel<T> {
  public:
    using ArrowAttachedCarousel<T>::SetData;
    void SetData(std::vector<T> data, int startIndex) {
        SetData(std::move(data));
        if (startIndex < this->ItemCount()) {
            this->Context().SelectedIndex.SetValue(startIndex);
            this->Jump(startIndex);
        }
    }

    int ScrollPosition() const { return int(this->_scroller->Position()); }
};

class DownloadUnitCarousel : public DownloadCarousel<std::shared_ptr<Sprite>> {};
class DownloadCharacterCarousel : public DownloadCarousel<std::string> {};

class DownloadUnitCarouselCell : public CarouselCell<std::shared_ptr<Sprite>> {
  public:
    void UpdateContent(const std::shared_ptr<Sprite>& sprite) override { _image->SetSprite(sprite); }

    MORE_FIELDS(CarouselCell<std::shared_ptr<Sprite>>, _image)

  private:
    Ptr<Image> _image;
};

class DownloadCharacterCarouselCell : public PictureCarouselCell {};

class DownloadIImageBaseView : public Component {
  public:
    /// The result starts at 0.
    static int GetRandomUnitId();

  protected:
    static int GetAvailableLatestNormalUnitId();
};

/// Shows built-in images of the units, which need no download.
class DownloadUnitImageView : public DownloadIImageBaseView {
  public:
    Task<> ShowAsync();

    FIELDS(own(_carousel), _unitSprites)

  private:
    Ptr<DownloadUnitCarousel> _carousel;
    std::vector<std::shared_ptr<Sprite>> _unitSprites;
};

/// Shows portraits of all members, unit by unit.
class DownloadCharacterImageView : public DownloadIImageBaseView {
  public:
    static constexpr std::string_view CharacterImageFilePath = "ondemand/character_profile/character_profile_{0}.jpg";

    Task<> ShowAsync();

    FIELDS(own(_carousel))

  private:
    Ptr<DownloadCharacterCarousel> _carousel;
};

/// A short tip below its image. The layout adapts the height to the text.
class DownloadTipsView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/download/DownloadTipsView";
    static constexpr const char* TipsFilePath = "ondemand/tips_oneword/";

    void SetData(const LoadingTipsMaster& master);

    FIELDS(_image, _word, _wordWindowParent)

  private:
    Task<> ShowTextureAsync(std::string path);

    Ptr<RawImage> _image;
    Ptr<Label> _word;
    Ptr<RectTransform> _wordWindowParent;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

} // namespace Zav
