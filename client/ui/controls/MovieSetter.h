#pragma once
#include "client/Namespace.h"
#include "engine/movie/MovieGraphic.h"
#include "engine/scene/TextAsset.h"

namespace Zav {

/// Plays a built-in movie on the `MovieGraphic` of the same object, as soon as it is activated.
class MovieSetter : public Component {
  public:
    void Awake() override;

    FIELDS(own(_movie), _movieData)

  private:
    Ptr<MovieGraphic> _movie;
    std::shared_ptr<TextAsset> _movieData; ///< the bytes of a movie file
};

} // namespace Zav
