#pragma once
#include "client/Namespace.h"
#include "client/ui/cards/CardMarks.h"
#include "client/ui/controls/HoldButton.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/StockMaster.h"
#include "shared/player/Enums.h"

namespace Shared {
struct FesGachaBuffLotteryMaster;
struct GachaRouletteMaster;
struct MissionDetailMaster;
} // namespace Shared

namespace Zav {

/// Shows the image of a stock without its frame, as soon as it is loaded.
Task<> BindFramelessIconAsync(const StockMaster& stock, Graphic& image);

/// The square icon of any item or reward, with an optional number. A long press opens its details.
///
/// Icons can be reused: the latest `SetIconAsync` call wins. The number is not changed unless stated otherwise.
class StockIcon : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/stocks/StockIcon";

    /// Completes when the image is loaded, and throws for an id without a row. `missionDetail` is the beginner mission
    /// to which the icon belongs; the details then contain its button.
    Task<> SetIconAsync(int id, bool holdShowDetail = true, RewardCategory category = RewardCategory::Stock,
                        CancellationToken cancellationToken = {}, RowOf<MissionDetailMaster> missionDetail = nullptr);
    /// For an entry of a gacha's roulette. Shows the number for a stock, and hides it otherwise.
    Task<> SetIconAsync(RowOf<GachaRouletteMaster> master, int totalSteps, bool holdShowDetail = true);
    /// For an entry of a festival gacha's lottery. Only shows a number when the entry is a single stock.
    Task<> SetIconAsync(RowOf<FesGachaBuffLotteryMaster> master);
    /// Shows the board game's skill memory, without a number.
    Task<> SetMemoryIconAsync();
    /// Returns to the empty appearance, without a long press.
    void ResetIcon();

    /// Without `textColor` the colour is not changed.
    void SetNumText(int num, std::optional<Color> textColor = {});
    void HideNumText();

    const Event<>& OnClick() const { return _button->OnClick(); }

    void Awake() override;

    FIELDS(_iconImage, _itemNum, own(_button), _cardStackImage, _cardStackCoverImage, _cardStackBaseSprite,
           _cardRarityIcon, _cardParameterOverwriterIcon, _cardParameterOverwriterBackImage, _honorBaseSprite,
           _honorImage, _clothSDBaseSprite, _clothSDImage, _digRankImage, _defaultSprite, _symbolScale)

  private:
    /// Symbols are drawn small in the centre of the icon; artwork fills it.
    enum class Fit { Symbol, Artwork };

    void Clear();
    Task<> ShowAsync(int id, RewardCategory category, CancellationToken token);
    Task<> ShowTextureAsync(const std::string& path, Fit fit, CancellationToken token = {});
    void ShowSprite(std::shared_ptr<Sprite> sprite);
    Task<> ShowCardAsync(int id, RewardCategory category, CancellationToken token);

    Ptr<Image> _iconImage;
    Ptr<Label> _itemNum; ///< its parent is the whole badge
    Ptr<HoldButton> _button;
    Ptr<RawImage> _cardStackImage, _cardParameterOverwriterIcon;
    Ptr<Image> _cardStackCoverImage;
    Ptr<Image> _cardParameterOverwriterBackImage; ///< shown with its parent
    Ptr<RarityStarIcon> _cardRarityIcon;
    Ptr<Image> _honorImage, _clothSDImage;
    Ptr<GameObject> _digRankImage;
    std::shared_ptr<Sprite> _cardStackBaseSprite, _honorBaseSprite, _clothSDBaseSprite, _defaultSprite;
    float _symbolScale = 0.78f;

    std::function<Task<>()> _holdAction;
};

} // namespace Zav
