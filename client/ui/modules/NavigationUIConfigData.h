#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/player/Card.h"

namespace Zav {

struct NavigationUIDetailData {
    Ptr<engine::Image> Image;
    std::shared_ptr<Sprite> DefaultSprite; ///< the card's own image has the same name

    FIELDS(Image, DefaultSprite)
};

/// The images of a part of the UI that a navigation card can replace.
class NavigationUIConfigData {
  public:
    /// The arguments are the card's unit, its set of images, and the name of the image.
    static constexpr std::string_view FilePath = "ondemand/navigation_card/ui/{0}/{1}/{2}.png";

    /// A navigation card being tried takes precedence over `card`, which may be null. For missing images the defaults
    /// are used.
    Task<> SetSpriteAsync(const Card* card);

    FIELDS(_dataList)

  private:
    std::vector<NavigationUIDetailData> _dataList;
    Zarodor::AutoCancellationTokenSource _loadCanceller;
};

} // namespace Zav
