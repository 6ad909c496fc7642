#pragma once
#include "client/Namespace.h"
#include "engine/ui/RectMask.h"

namespace Zav {

/// A row of stars, lit from the left by a rating. Unlit stars under a mask cover the lit ones.
class ReviewStar : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/ReviewStar";

    /// From 0 to `CommonValueType::EpisodeCommentRatingLimit`.
    void Render(int ratingPercentage);

    FIELDS(_starRectMask2d)

  private:
    Ptr<RectMask> _starRectMask2d;
};

} // namespace Zav
