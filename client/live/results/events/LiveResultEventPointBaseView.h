#pragma once
#include "client/Namespace.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Zav {

/// A number that fades in and counts up. A cancelled token jumps to its end, without an exception.
class LiveResultEventPointBaseView : public Component {
  public:
    /// Makes the view transparent until it is shown.
    void Initialize();
    Task<> ShowAsync(float duration, CancellationToken token = {});
    void Hide() { gameObject().SetActive(false); }
    /// Shows that there is no value.
    void DisplayExcludedMessage();
    Task<> AnimatePointAsync(int point, int beforePoint = 0, std::string prefix = "", std::string postfix = "",
                             float duration = 0.3f, CancellationToken token = {});

    FIELDS(_point, optional(_canvasGroup), optional(_unit))

  protected:
    Ptr<Label> _point;

  private:
    Ptr<CanvasGroup> _canvasGroup;
    Ptr<GameObject> _unit; ///< shown beside a missing value
};

/// The same, with a name and an icon for the rank that earned the points.
class LiveResultEventPointDetailView : public LiveResultEventPointBaseView {
  public:
    static constexpr std::string_view TemplatePath = "live/results/events/PointLine";

    /// Without a sprite the icon does not change. `disablePoint` shows that there is no value.
    void Render(const std::string& pointName, std::shared_ptr<Sprite> rankSprite = nullptr, bool disablePoint = false);

    MORE_FIELDS(LiveResultEventPointBaseView, _label, optional(_pointLabel), optional(_rankIcon))

  private:
    Ptr<Label> _label;
    Ptr<GameObject> _pointLabel;
    Ptr<Image> _rankIcon;
};

} // namespace Zav
