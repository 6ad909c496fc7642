/*
 * Declares the cell that shows one tour, and binds the sliding carousel to the tour data without
 * adding to it.
 */
#pragma once
#include "client/data/map/QuestMapModel.h"
#include "client/ui/controls/SlideOpenCarousel.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class QuestMapCarouselCell : public CarouselCell<QuestMapData> {
  public:
    static constexpr int ChageNewIconAprilFool2024QuestID = 48;

    void UpdateContent(const QuestMapData& itemData) override;

    MORE_FIELDS(CarouselCell<QuestMapData>, _banner, _remainText, _remainPanel, _newPanel)

  private:
    Ptr<RawImage> _banner;
    Ptr<Label> _remainText;
    Ptr<GameObject> _remainPanel, _newPanel;
    // Belongs to the banner: UpdateContent takes a new token from it for each load.
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

/// The tours on offer.
class QuestMapCarousel : public SlideOpenCarousel<QuestMapData> {};

} // namespace Zav
