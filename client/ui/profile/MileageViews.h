#pragma once
#include "client/Namespace.h"
#include "engine/core/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "shared/masters/CampaignMasters.h"

namespace Zav {

class Gauge;

class MileageRankIcon : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/profile/MileageRankIcon";

    void SetRank(MileageRank rank);

    FIELDS(own(_emblemImage), _emblemSprites, optional(_nameText))

  private:
    Ptr<Image> _emblemImage;
    std::vector<std::shared_ptr<Sprite>> _emblemSprites; ///< by rank
    Ptr<Label> _nameText;
};

/// Shows the progress of the player's mileage points towards the next rank.
class MileageNextRankGauge : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/profile/MileageNextRankGauge";

    void SetData(int point);
    /// Counts from one value to the other after half a second, and shows the gain meanwhile.
    void PlayGaugeAnimation(int before, int after);

    FIELDS(_nextRank, _gauge, _remainNextPoint, _increaseAmountText, _rankMaxShowText, _rankMaxHiddenCommonObjects)

  private:
    Ptr<MileageRankIcon> _nextRank;
    Ptr<Gauge> _gauge;
    Ptr<Label> _remainNextPoint, _increaseAmountText, _rankMaxShowText;
    std::vector<Ptr<GameObject>> _rankMaxHiddenCommonObjects;
    Tween _animation;
};

} // namespace Zav
