#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/scenes/map/objects/MapObject.h"
#include "engine/movie/MovieGraphic.h"

// The types of objects that the tables place on a map. Each appears when its files are loaded; the map does not wait.

namespace Zav {

class MapImageObject : public MapObject<MapStaticObjectData> {
  public:
    MORE_FIELDS(MapObject<MapStaticObjectData>, _imageObject)

  protected:
    Task<> CreateAsync() override;

  private:
    Task<> LoadAsync();

    Ptr<Image> _imageObject;
};

/// A template from the asset bundles. A tap on its first button opens the link that the server returns.
class MapPrefabObject : public MapObject<MapStaticObjectData> {
  protected:
    Task<> CreateAsync() override;

  private:
    Task<> LoadAsync();
};

/// An enlarged view of a movie screen, with the links of the current movie.
class MapMoviePopup : public ZavPopupContentBase {
  public:
    /// The popup shows the frames of this movie, without decoding it a second time.
    void SetMovie(Ptr<MovieGraphic> movie) { _movie = movie; }
    Task<> ShowAsync() override;
    Task<> SetButtonsAsync(MapObjectMaster::Row master);

    void LateUpdate() override;

    MORE_FIELDS(ZavPopupContentBase, _picture)

  private:
    Ptr<RawImage> _picture;
    Ptr<MovieGraphic> _movie;
    std::vector<Ptr<ButtonElement>> _linkButtons;
};

/// Plays the movies of its spot in turn, without sound until a tap opens the popup.
class MapMovieObject : public MapObject<MapStaticObjectData> {
  public:
    Task<> StartMovieAsync(MapObjectMaster::Row master);

    MORE_FIELDS(MapObject<MapStaticObjectData>, _movieImage)

  protected:
    Task<> CreateAsync() override;

  private:
    void PlayCurrentMovie();
    Task<> PlayNextMovieAsync();
    Task<> ShowPopupAsync();

    Ptr<MovieGraphic> _movieImage;
    std::vector<MapObjectMaster::Row> _movies;
    size_t _movieIndex = 0;
    MapObjectMaster::Row _mapObjectMaster; ///< the current movie
    Ptr<MapMoviePopup> _popUp;
    std::set<int> _watchedMovieIds;
};

} // namespace Zav
