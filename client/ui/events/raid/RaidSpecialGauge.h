#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// How much a player has gathered for the special boss of a raid event.
class RaidSpecialGauge : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/events/raid/SpecialGauge";

    void Initialize(int num, int maxNum);
    /// Shows what the player holds. Without an upper limit, that is the progress towards the next challenge.
    void Initialize(const EventMaster& master);

    /// What the player holds for a raid with a special boss.
    static int GetHeldPoints(const EventMaster& master);
    /// "40/100pt", or "40pt" without an upper limit.
    static std::string FormatPoints(const EventMaster& master, int points);

    FIELDS(_fillGaugeImage)

  private:
    Ptr<Image> _fillGaugeImage;
};

} // namespace Zav
