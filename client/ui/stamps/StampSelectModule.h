#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/ui/controls/SlidingWindow.h"
#include "client/ui/stamps/StampCarousel.h"

namespace Zav {

/// The stamp picker: tabs over pages. It remembers the tab and the stamps that were picked.
class StampSelectView : public Component {
  public:
    static constexpr std::string_view MadeFrom = "ui/stamps/StampSelectView";

    /// Once. -1 gives pages as large as the list of favourites.
    void Initialize(int pageCellCount);
    const Stream<StampMaster::Row>& OnSelected() const { return _carousel->OnSetData(); }
    void SetButtonInteractable(bool value) { _carousel->SetButtonInteractable(value); }

    FIELDS(_tab, _carousel)

  private:
    Ptr<StampTab> _tab;
    Ptr<StampCarousel> _carousel;
    std::shared_ptr<StampSelectModel> _model;
};

/// The picker in a window that slides in, and out again once a stamp is picked.
class StampSelectWindow : public SlidingWindow {
  public:
    static constexpr std::string_view MadeFrom = "ui/stamps/StampSelectWindow";

    void Initialize();
    const Stream<StampMaster::Row>& OnSelected() const { return _selectView->OnSelected(); }
    void SetButtonInteractable(bool value) { _selectView->SetButtonInteractable(value); }

    /// While set, neither a pick nor `CloseWindow` closes the window.
    void SetStateSlideCoolTime(bool value) { _isExistSlideCoolTime = value; }
    void CloseWindow();

    MORE_FIELDS(SlidingWindow, _selectView, optional(_outsideButton))

  private:
    Ptr<StampSelectView> _selectView;
    Ptr<Button> _outsideButton; ///< closes it
    bool _isExistSlideCoolTime = false;
};

/// The window as a module beside any screen.
class StampSelectModule : public FadeModuleBase {
  public:
    static Task<Ptr<StampSelectModule>> LoadAsync(bool autoUnload);

    /// With the comment, the module serves a popup and lies above it.
    void Initialize(bool isDisplayComment);
    const Stream<StampMaster::Row>& OnSelected() const { return _window->OnSelected(); }
    void OpenWindow() { _window->Open(); }
    /// Also during a cool time.
    void CloseWindow() { _window->Close(); }
    void SetStateSlideCoolTime(bool value) { _window->SetStateSlideCoolTime(value); }
    void SetButtonInteractable(bool value) { _window->SetButtonInteractable(value); }

    FIELDS(_window, _comment)

  private:
    Ptr<StampSelectWindow> _window;
    Ptr<GameObject> _comment;
};

} // namespace Zav
