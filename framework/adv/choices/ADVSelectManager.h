#pragma once
#include "engine/core/Stream.h"
#include "engine/core/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"
#include "framework/Namespace.h"

#include <functional>
#include <string>
#include <vector>

namespace Zarodor::ADV {

class ADVViewAltEndWindow;
class ADVViewSelectButton;

/// Shows the options of a branch point, and the screen of an alternative ending.
class ADVSelectManager : public Component {
  public:
    /// False while options or an ending are shown; the host's menu follows it.
    ReactiveProperty<bool> IsMenuButtonsActive{true};

    void Start() override;

    /// Opens the choice screen, before the buttons are created. The task is done at once.
    Task<> ShowAsync(bool isVerticalLayout, bool isAlternativeEnd);
    /// Adds a button. A tap closes the choice screen, then calls `onSelect`.
    void Create(std::string selectText, bool isPreviouslySelected, std::function<void()> onSelect,
                bool isAlternativeEnd);
    /// Closes the choice screen.
    void ResetButtons();

    /// Waits until the story is destroyed, and ends with a cancellation. Returns at once while skipping.
    Task<> ShowAltEndTitleAsync(std::string endTitle);

    FIELDS(copied(_selectButtonPrefab), copied(_altSelectButtonPrefab), _selectCover, _verticalSelectionParent,
           _gridSelectionParent, _altEndWindow, _altEndCover, _altEndButton, _altWarningMessage)

  private:
    void HideCover();
    Task<> EndStoryAsync();

    Ptr<ADVViewSelectButton> _selectButtonPrefab, _altSelectButtonPrefab;
    Ptr<Image> _selectCover;
    Ptr<Transform> _verticalSelectionParent, _gridSelectionParent;
    Ptr<ADVViewAltEndWindow> _altEndWindow;
    Ptr<Image> _altEndCover;
    Ptr<Button> _altEndButton;
    Ptr<GameObject> _altWarningMessage;
    std::vector<Ptr<ADVViewSelectButton>> _selectButtons;
    bool _isVerticalLayout = false;
    Tween _coverFade;
};

} // namespace Zarodor::ADV
