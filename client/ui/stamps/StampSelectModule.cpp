/*
 * Connects the stamp picker's tabs, model and carousel, and wraps them in a window that opens from
 * a button. A tab change goes to the model, whose category in turn refills the carousel; a tapped
 * stamp goes into the history and asks the window to close. The module initializes the window,
 * which initializes the view, so one call on the module sets up all three.
 */
#include "client/ui/stamps/StampSelectModule.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/sound/SoundExtensions.h"
#include "engine/ui/Canvas.h"

COMPONENT(Zav::StampSelectView)
COMPONENT(Zav::StampSelectWindow)
COMPONENT(Zav::StampSelectModule)

namespace Zav {

void StampSelectView::Initialize(int pageCellCount) {
    _model = std::make_shared<StampSelectModel>(pageCellCount);
    // The tabs start with the saved category, so the model has to exist first.
    _tab->OnSelectChanged(_model->SelectedCategory().Value()).Subscribe([this](StampTabCategory category) {
        _model->SetStampCagegory(category);
        _model->SaveCategory();
    });
    _model->SelectedCategory().Subscribe([this] { _carousel->SetData(_model->GetStampsChunked()); });
    OnSelected().Subscribe([this](const StampMaster::Row& stamp) {
        _model->AddHistory(stamp->Id);
        // The pick has just changed the order of the history, so the visible pages are rebuilt.
        if (_model->SelectedCategory().Value() == StampTabCategory::History)
            _carousel->SetData(_model->GetStampsChunked());
    });
}

void StampSelectWindow::Initialize() {
    _selectView->Initialize(-1);
    AddSE(OnPushOpenButton()).Subscribe([this] { Toggle(); });
    OnSelected().Subscribe([this] { CloseWindow(); });
    if (_outsideButton)
        AddSE(_outsideButton->OnClick(), OutgameSE::Cancel).Subscribe([this] { Close(); });
}

// Picking a stamp leaves the window open while `_isExistSlideCoolTime` is set; the outside button
// and the back key call `Close` directly and ignore it.
void StampSelectWindow::CloseWindow() {
    if (!_isExistSlideCoolTime)
        Close();
}

// Centres the button in its new parent: both anchors lie in the middle and the offset from them is
// zero.
void StampSelectWindow::MoveButton(Transform& place) {
    auto& button = dynamic_cast<RectTransform&>(_openButton->transform());
    button.SetParent(&place, Keep::Local);
    button.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    button.SetAnchoredPosition({});
}

void StampSelectWindow::OnCompleteTween() {
    // Only an opened window needs the back key.
    if (!IsOpen())
        return;
    // Without this, the key would close the popup below the window.
    const Ptr<StampSelectWindow> self = *this;
    AndroidBackKey::RegisterCallback(
        [self] {
            SoundPlayer::SE().Play(OutgameSE::Cancel);
            self->Close();
            // The second function reports when the callback no longer applies. It tests the
            // pointer first, since the window may have been destroyed in the meantime.
            return true;
        },
        [self] { return !self || !self->IsOpen() || !self->IsActiveAndEnabled(); });
}

Task<Ptr<StampSelectModule>> StampSelectModule::LoadAsync(bool autoUnload) {
    return SceneManager::LoadModuleAsync<StampSelectModule>(nullptr, autoUnload);
}

void StampSelectModule::Initialize(bool isDisplayComment) {
    constexpr int AbovePopups = 111;
    _window->Initialize();
    _comment->SetActive(isDisplayComment);
    // The sorting order is raised only together with the comment; otherwise the canvas keeps its
    // own.
    if (isDisplayComment)
        GetComponent<Canvas>()->SetSortingOrder(AbovePopups);
}

} // namespace Zav
