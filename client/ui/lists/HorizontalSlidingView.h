#pragma once
#include "client/ui/lists/ReusableList.h"
#include "engine/ui/CanvasGroup.h"

namespace Zav {

/// A notice that slides in from the right, stays for a moment and slides out again.
class HorizontalSlidingCellBase : public Component {
  public:
    /// Plays the whole sequence. A cancellation or an error is rethrown after the cell has slid out. A newer call takes
    /// the cell over.
    virtual Task<> AnimateAsync(float fadeInDelaySecond, CancellationToken cancellationToken);

    FIELDS(_baseRect, own(_canvasGroup))

  protected:
    /// The time for which the notice stays, typically a short delay that a tap can end.
    virtual Task<> WaitStandbyAnimationAsync(CancellationToken cancellationToken) = 0;

  private:
    Ptr<RectTransform> _baseRect; ///< visible at the anchored position x = 0
    Ptr<CanvasGroup> _canvasGroup;
    Tween _motion;
    int _showCount = 0;
};

template <class T> class HorizontalSlidingCell : public HorizontalSlidingCellBase {
  public:
    virtual void Initialize(const T& data) = 0;
};

/// A column of notices that slide in one after another.
template <class TCell, class TData> class HorizontalSlidingView : public ReusableList<TCell> {
  public:
    /// Replaces the previous notices. Completes when the last cell has slid out.
    virtual Task<> ShowAsync(std::vector<TData> dataList, CancellationToken cancellationToken = {}) {
        constexpr float StaggerSeconds = 0.3f;
        this->Clear();
        std::vector<Task<>> shows;
        for (const TData& data : dataList) {
            TCell& cell = this->GetCell();
            cell.Initialize(data);
            shows.push_back(cell.AnimateAsync(StaggerSeconds * float(shows.size()), cancellationToken));
        }
        return WhenAll(std::move(shows));
    }
};

} // namespace Zav
