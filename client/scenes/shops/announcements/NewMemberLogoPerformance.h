#pragma once
#include "client/scenes/shops/announcements/NewMemberAnimationModel.h"
#include "engine/animation/Animation.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/GachaMaster.h"

namespace Zav {

/// One card of the summary, behind a cover that slides away.
class NewMemberLogoCard : public Component {
  public:
    /// Returns the rectangle of the illustration.
    RectTransform& Render(int index, const NewMemberAnimationModel& model, bool enableMaskAnimation);

    FIELDS(_card, _bottomMask, _topMask)

  private:
    Ptr<RawImage> _card;
    Ptr<RectTransform> _bottomMask, _topMask; ///< for every other card
};

/// Shows the new members of a gacha side by side, under its logo.
class NewMemberLogoPerformance : public Component {
  public:
    struct CardObject {
        float centerX, headY; ///< where the face is, as a share of the picture from its middle
        Ptr<RectTransform> image;
    };

    /// A cancelled token ends it early, without an exception.
    Task<> PlayAsync(GachaMaster::Row master, std::vector<std::shared_ptr<NewMemberAnimationModel>> models,
                     CancellationToken cancellationToken);
    /// Moves each picture towards its face, as far as the picture still fills its share of the container.
    void FaceCentering(const std::vector<CardObject>& cardObjectList);

    FIELDS(copied(_characterBase), _container, _logo, _logoAnimation)

  private:
    Ptr<NewMemberLogoCard> _characterBase;
    Ptr<RectTransform> _container;
    Ptr<RawImage> _logo;
    Ptr<Animation> _logoAnimation;
};

} // namespace Zav
