#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/ui/controls/SlidingWindow.h"
#include "client/ui/stamps/StampCarousel.h"

namespace Zav {

/// The stamp picker with tabs and pages. It saves the selected tab and the history.
class StampSelectView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/stamps/StampSelectView";

    /// Call once. -1 uses the number of favourites as the page size.
    void Initialize(int pageCellCount);
    const Stream<StampMaster::Row>& OnSelected() const { return _carousel->OnSetData(); }
    void SetButtonInteractable(bool value) { _carousel->SetButtonInteractable(value); }

    FIELDS(_tab, _carousel)

  private:
    Ptr<StampTab> _tab;
    Ptr<StampCarousel> _carousel;
    std::shared_ptr<StampSelectModel> _model;
};

/// The picker in a sliding window, which closes when a stamp is selected.
class StampSelectWindow : public SlidingWindow {
  public:
    static constexpr std::string_view TemplatePath = "ui/stamps/StampSelectWindow";

    void Initialize();
    const Stream<StampMaster::Row>& OnSelected() const { return _selectView->OnSelected(); }
    void SetButtonInteractable(bool value) { _selectView->SetButtonInteractable(value); }

    /// While set, neither a selection nor `CloseWindow` closes the window; the player still can.
    void SetStateSlideCoolTime(bool value) { _isExistSlideCoolTime = value; }
    void CloseWindow();
    void MoveButton(Transform& place);

    void OnCompleteTween() override;

    MORE_FIELDS(SlidingWindow, _selectView, optional(_outsideButton))

  private:
    Ptr<StampSelectView> _selectView;
    Ptr<Button> _outsideButton; ///< a tap on it always closes the window
    bool _isExistSlideCoolTime = false;
};

/// A module with the window, for use with any screen.
class StampSelectModule : public FadeModuleBase {
  public:
    static Task<Ptr<StampSelectModule>> LoadAsync(bool autoUnload);

    /// With `isDisplayComment`, the module is used by a popup and displayed above it.
    void Initialize(bool isDisplayComment);
    const Stream<StampMaster::Row>& OnSelected() const { return _window->OnSelected(); }
    void OpenWindow() { _window->Open(); }
    /// Closes the window even while `SetStateSlideCoolTime` is set.
    void CloseWindow() { _window->Close(); }
    void SetStateSlideCoolTime(bool value) { _window->SetStateSlideCoolTime(value); }
    void SetButtonInteractable(bool value) { _window->SetButtonInteractable(value); }
    /// Moves the button that opens the window into another object, where it no longer slides.
    void MoveButton(Transform& place) { _window->MoveButton(place); }

    FIELDS(_window, _comment)

  private:
    Ptr<StampSelectWindow> _window;
    Ptr<GameObject> _comment;
};

} // namespace Zav
