#pragma once
#include "client/Namespace.h"
#include "engine/ui/RawImage.h"

namespace Zav {

/// The emblem of a rank in `RatingRankMaster`.
class RatingRankIcon : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/profile/RatingRankIcon";

    Task<> SetIconAsync(int ratingRank);

    FIELDS(own(_image))

  private:
    Ptr<RawImage> _image;
};

} // namespace Zav
