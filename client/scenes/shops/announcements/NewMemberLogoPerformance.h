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
    Ptr<RectTransform> _bottomMask, _topMask; ///< used alternately
};

/// Shows the new members of a gacha side by side, under its logo.
class NewMemberLogoPerformance : public Component {
  public:
    struct CardObject {
        float centerX, headY; ///< the position of the face, relative to the image's size and centre
        Ptr<RectTransform> image;
    };

    /// A cancelled token ends it early, without an exception.
    Task<> PlayAsync(GachaMaster::Row master, std::vector<std::shared_ptr<NewMemberAnimationModel>> models,
                     CancellationToken cancellationToken);
    /// Moves each image so that its face is centred, as far as the image still fills its part of the container.
    void FaceCentering(const std::vector<CardObject>& cardObjectList);

    FIELDS(copied(_characterBase), _container, _logo, _logoAnimation)

  private:
    Ptr<NewMemberLogoCard> _characterBase;
    Ptr<RectTransform> _container;
    Ptr<RawImage> _logo;
    Ptr<Animation> _logoAnimation;
};

} // namespace Zav
