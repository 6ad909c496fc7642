#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/data/player/UserRatingModel.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"

// Lists of charts with their high score ratings.
namespace Zav {

class DifficultyLabel;
class LoopText;
class MusicCategoryLabel;

/// Returns the charts with a rating. `ratings` is by chart; charts missing in the tables are skipped.
std::vector<UserRatingModel> GetRatedSongs(const OrderedMap<int, int>& ratings);

/// A chart with its rating.
class UserRatingGridCell : public Component {
  public:
    void UpdateData(const UserRatingModel& model);

    FIELDS(_jacketImage, _musicName, _level, _difficultyLabel, _categoryLabel, _userRating)

  private:
    Ptr<RawImage> _jacketImage;
    Ptr<LoopText> _musicName;
    Ptr<Label> _level;
    Ptr<DifficultyLabel> _difficultyLabel;
    Ptr<MusicCategoryLabel> _categoryLabel;
    Ptr<Label> _userRating;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

/// A slot for a chart, which may be empty.
class MusicRatingInfoCell : public Component {
  public:
    void SetData(const UserRatingModel* model);

    FIELDS(_displayRootObject, _coverObject)

  private:
    Ptr<UserRatingGridCell> _displayRootObject;
    Ptr<GameObject> _coverObject;
};

/// Lists the charts that count for the rating, best first.
class TopMusicRatingListPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(std::vector<UserRatingModel> models);

    MORE_FIELDS(ZavPopupContentBase, _musicRatingCells)

  private:
    std::vector<Ptr<MusicRatingInfoCell>> _musicRatingCells;
};

} // namespace Zav
