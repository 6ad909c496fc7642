#pragma once
#include "client/Namespace.h"
#include "engine/core/Disposable.h"
#include "engine/ui/Cover.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/TutorialMasters.h"

namespace Zav {

class MultiTicker;

/// Points at one button: a dark cover with a hole over the button, and an arrow with a message beside it. It follows
/// the button, also when that fades out or is scrolled away, and is gone when the button was pressed. It prevents the
/// back key from leaving the screen, unless it points at the back button.
class TutorialNavigator : public Component {
  public:
    using Force = TutorialButtonNavigatorForcePositionType;

    /// Without a button it only shows the message, until `SetButton` is called.
    static Ptr<TutorialNavigator> Show(Ptr<Button> button, const std::string& message, float margin, bool showCover,
                                       const std::string& arrowMessage, std::optional<int> overrideSortingOrder = {},
                                       Force forceNavigatorPositionType = Force::None);
    /// For a button inside a popup. `popup` is the popup's content or its frame.
    static Ptr<TutorialNavigator> ShowForPopup(Ptr<Transform> popup, Ptr<Button> button, float margin, bool showCover,
                                               Force forceNavigatorPositionType = Force::None);

    /// Moves the pointer to a button.
    void SetButton(Ptr<Button> button, float margin, bool showCover, const std::string& message,
                   Ptr<Transform> popup = nullptr);
    void ShowTicker(const std::string& message);

    const Ptr<RectTransform>& Arrow() const { return _arrow; }
    /// The direction of the arrow, up or down; zero when none is forced.
    static Vector2 GetDirection(Force forceNavigatorPositionType);

    void LateUpdate() override;
    void OnDestroy() override;

    FIELDS(_unmask, _cover, _arrow, _arrowMessage, _arrowTextTransform, _arrowTexts, optional(_ticker))

  private:
    void ClaimBackKey();
    void Place();

    Ptr<RectTransform> _unmask;
    Ptr<GameObject> _cover;
    Ptr<RectTransform> _arrow, _arrowMessage, _arrowTextTransform;
    std::vector<Ptr<Label>> _arrowTexts;
    Ptr<MultiTicker> _ticker;

    Ptr<RectTransform> _target;
    Vector2 _margin;
    Force _forceNavigatorPositionType = Force::None;
    Disposable _click;
};

} // namespace Zav
