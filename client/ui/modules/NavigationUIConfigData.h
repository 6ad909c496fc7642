#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/player/Card.h"

namespace Zav {

struct NavigationUIDetailData {
    Ptr<engine::Image> Image;
    std::shared_ptr<Sprite> DefaultSprite; ///< the card's picture has the same name

    FIELDS(Image, DefaultSprite)
};

/// The images of a part of the screen for which a navigation card brings pictures of its own.
class NavigationUIConfigData {
  public:
    /// By the card's unit, its set of pictures, and the name of one.
    static constexpr std::string_view FilePath = "ondemand/navigation_card/ui/{0}/{1}/{2}.png";

    /// A card that the player is trying goes before the one given, which may be none. Where a picture is missing, the
    /// usual one stays.
    Task<> SetSpriteAsync(const Card* card);

    FIELDS(_dataList)

  private:
    std::vector<NavigationUIDetailData> _dataList;
    Zarodor::AutoCancellationTokenSource _loadCanceller;
};

} // namespace Zav
