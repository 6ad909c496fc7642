#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/player/Card.h"

namespace Zav {

class GachaTopModel;
class Live2DCharacter;
class PremiumCard;

/// The background of the gacha screen: the gacha's own image, one of its cards, or that card's character.
class GachaTopBackground : public Component {
  public:
    static constexpr float FadeTime = 0.2f;

    using Model = std::shared_ptr<const GachaTopModel>;

    /// Shows the model's card or character. Cancels an earlier call.
    Task<> SetCharacterImageAsync(Model model);
    /// Shows the image behind the card or character. Cancels an earlier call.
    Task<> SetBehindImageAsync(Model model, CancellationToken token = {});

    /// Beside the controls the pictures are smaller, so that nothing covers the faces.
    void SetFullScreen(bool isFullScreen);

    static std::string Live2dBackgroundUrl(int id) {
        return Format("ondemand/gacha/top/live2d_bg/card_background_{0:D9}_1.jpg", id);
    }
    static std::string SpecificImageUrl(int id) { return Format("ondemand/gacha/top/specific/{0:00000}.jpg", id); }

    void Start() override;

    FIELDS(_specificBehindImage, _pickupBehindImage, _pickupCharacterCard, _live2d, _loadingImage, _pictures, _edge)

  private:
    Task<> ShowCharacterAsync(std::shared_ptr<Card> card, CancellationToken token);
    /// Returns false when cancelled, or when the card has no background.
    Task<bool> ShowCardBgAsync(std::shared_ptr<Card> card, CancellationToken token);
    /// Moves the card's illustration to the right as far as its head needs it.
    void KeepHeadBesideBanners(const Card& card);
    static Task<> BindTextureAsync(Ptr<RawImage> image, std::string path, CancellationToken token);
    Task<> FadeAsync(Ptr<RawImage> image, float alpha, CancellationToken token);
    /// Sets the displayed premium card, and stops rendering the previous one.
    void SetPremiumCard(Ptr<PremiumCard> premiumCard);

    Ptr<RawImage> _specificBehindImage, _pickupBehindImage, _pickupCharacterCard;
    Ptr<Live2DCharacter> _live2d;
    Ptr<Image> _loadingImage;
    Ptr<RectTransform> _pictures;
    Ptr<Image> _edge; ///< fades the pictures out below the banners
    float _scaleBesideControls = 1;
    Vector2 _placeBesideControls;

    Ptr<PremiumCard> _currentPremiumCard;
    Zarodor::AutoCancellationTokenSource _loadingCanceller{*this};
    int _behindRequests = 0;
};

} // namespace Zav
