#pragma once
#include "client/scenes/story/select/StorySceneBase.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class UnitStorySelectUnitButtonView;
class UnitStorySelectUnitInfoView;

/// Introduces the units with a story in a season, and opens the chapters of the selected one.
class UnitStorySelectPresenter : public StorySceneBase {
  public:
    static Task<> LoadAsync(int season);

    void Initialize(int season);
    void ShowMovieSelectPopup();
    Task<> FinishOpenAsync() override;

    FIELDS(_unitInfoView, _unitButtonViews, _confirmButton, _movieSelectButton)

  private:
    void Select(int season, int unitId);

    Ptr<UnitStorySelectUnitInfoView> _unitInfoView;
    std::vector<Ptr<UnitStorySelectUnitButtonView>> _unitButtonViews; ///< by unit, starting with 1
    Ptr<Button> _confirmButton, _movieSelectButton;
    int _currentSelectUnitId = 1;
    Zarodor::AutoCancellationTokenSource _updateUnitInfoViewCanceller{*this};
};

} // namespace Zav
