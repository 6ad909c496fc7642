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

/// What lies behind the gacha screen: the picture of the gacha, or one of its cards, or that card's character.
class GachaTopBackground : public Component {
  public:
    static constexpr float FadeTime = 0.2f;

    using Model = std::shared_ptr<const GachaTopModel>;

    /// Shows the model's card or character. A later call ends an earlier one.
    Task<> SetCharacterImageAsync(Model model);
    /// Shows what lies behind them. A later call ends an earlier one.
    Task<> SetBehindImageAsync(Model model, CancellationToken token = {});

    static std::string Live2dBackgroundUrl(int id) {
        return Format("ondemand/gacha/top/live2d_bg/card_background_{0:D9}_1.jpg", id);
    }
    static std::string SpecificImageUrl(int id) { return Format("ondemand/gacha/top/specific/{0:00000}.jpg", id); }

    void Start() override;

    FIELDS(_specificBehindImage, _pickupBehindImage, _pickupCharacterCard, _live2d, _loadingImage)

  private:
    Task<> ShowCharacterAsync(std::shared_ptr<Card> card, CancellationToken token);
    /// Returns false when it was cancelled, or when the card has no picture.
    Task<bool> ShowCardBgAsync(std::shared_ptr<Card> card, CancellationToken token);
    static Task<> BindTextureAsync(Ptr<RawImage> image, std::string path, CancellationToken token);
    Task<> FadeAsync(Ptr<RawImage> image, float alpha, CancellationToken token);
    /// Only the card that is shown is filmed.
    void SetPremiumCard(Ptr<PremiumCard> premiumCard);

    Ptr<RawImage> _specificBehindImage, _pickupBehindImage, _pickupCharacterCard;
    Ptr<Live2DCharacter> _live2d;
    Ptr<Image> _loadingImage;

    Ptr<PremiumCard> _currentPremiumCard;
    Zarodor::AutoCancellationTokenSource _loadingCanceller{*this};
    int _behindRequests = 0;
};

} // namespace Zav
