#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/controls/ArrowAttachedCarousel.h"
#include "client/ui/controls/PictureCarouselCell.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Toggle.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/HelpMasters.h"
#include "shared/player/Enums.h"

namespace Zav {

class TipsCarouselCell : public PictureCarouselCell {};

class TipsCarousel : public ArrowAttachedCarousel<std::string> {};

/// Pages of images that explain something. The pages are found among the server's files by a path pattern.
///
/// The static functions complete when the popup is closed, or at once when there is no page. With `forceRead` it can
/// only be closed after its last page was shown. A `pathModifier` may remove, add and reorder the pages that were
/// found.
class TipsPopUp : public ZavPopupContentBase {
  public:
    using Pages = std::vector<std::string>;
    using PathModifier = std::function<void(Pages&)>;

    /// The beginning of the paths of a screen's tips.
    static constexpr const char* TipsPartialPathFormat = "ondemand/tips/{0}_";

    /// Returns the pages from number 0 up to the first missing one. `basePath` contains {0} for the number.
    static Pages FindPages(const std::string& basePath);

    /// With `onToggle` the popup has a toggle "Don't show this again", and passes each change of it to the callback.
    static Task<> ShowAsync(GameText title, std::string basePath, bool forceRead = false,
                            PathModifier pathModifier = nullptr, std::function<void(bool)> onToggle = nullptr,
                            TutorialActionType tutorialAction = TutorialActionType::None);
    /// Shows the pages of several groups in sequence. `basePath` contains {0} for the group and {1} for the page.
    static Task<> ShowMultiGroupAsync(GameText title, std::string basePath, std::vector<int> groupIds,
                                      bool forceRead = false, PathModifier pathModifier = nullptr);
    static Task<> ShowMultiGroupAsync(GameText title, std::string basePath, SceneGroupTipsCategory groupTipsCategory,
                                      bool forceRead = false, PathModifier pathModifier = nullptr);

    using ZavPopupContentBase::ShowAsync;
    /// Fills a popup that was already created. Completes when it is open.
    Task<> ShowAsync(Pages imagePaths, bool forceRead = false, std::function<void(bool)> onToggle = nullptr,
                     TutorialActionType tutorialAction = TutorialActionType::None);

    Toggle& DoNotDisplayAgainToggle() const { return *_doNotDisplayAgainToggle; }

    MORE_FIELDS(ZavPopupContentBase, _carousel, _doNotDisplayAgainToggle, _helpButton)

  private:
    void LinkHelp(const Pages& pages);

    Ptr<TipsCarousel> _carousel;
    Ptr<Toggle> _doNotDisplayAgainToggle;
    Ptr<Button> _helpButton;
};

} // namespace Zav
