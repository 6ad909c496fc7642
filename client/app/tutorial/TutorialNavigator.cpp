/*
 * Points an arrow at the button to press and can cover everything else. Show creates the navigator
 * for a screen, and ShowForPopup makes it a child of the popup's frame; both then bind the target
 * with SetButton and deal with the Android back key in ClaimBackKey, which reads that target and
 * so comes last. LateUpdate follows the target as it moves and hides the navigator while the
 * target is out of sight. A press on the target destroys the navigator.
 */
#include "client/app/tutorial/TutorialNavigator.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/MultiTicker.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/tutorial/ButtonShape.h"
#include "client/app/tutorial/TutorialButton.h"
#include "engine/core/Scene.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "framework/popup/Popup.h"

COMPONENT(Zav::TutorialNavigator)

namespace Zav {

Ptr<TutorialNavigator> TutorialNavigator::Show(Ptr<Button> button, const std::string& message, float margin,
                                               bool showCover, const std::string& arrowMessage,
                                               std::optional<int> overrideSortingOrder,
                                               Force forceNavigatorPositionType) {
    const auto layout = AssetStore::BuiltIn()->Load<Template>("ui/tutorial/TutorialNavigator");
    const Ptr<TutorialNavigator> navigator = layout->Instantiate<TutorialNavigator>();
    navigator->_forceNavigatorPositionType = forceNavigatorPositionType;
    if (overrideSortingOrder)
        navigator->GetComponent<Canvas>()->SetSortingOrder(*overrideSortingOrder);
    // Without a button there is no target, so LateUpdate does nothing and the navigator can serve
    // for its message alone.
    if (button)
        navigator->SetButton(button, margin, showCover, arrowMessage);
    if (!message.empty())
        navigator->ShowTicker(message);
    navigator->ClaimBackKey();
    return navigator;
}

Ptr<TutorialNavigator> TutorialNavigator::ShowForPopup(Ptr<Transform> popup, Ptr<Button> button, float margin,
                                                       bool showCover, Force forceNavigatorPositionType) {
    // The caller may pass only the popup's content. The frame around it is preferred as the
    // parent, so that the navigator belongs to the whole popup.
    if (const auto frame = popup->GetComponentInParent<Zarodor::Popup::Popup>())
        popup = frame->transform();
    const auto layout = AssetStore::BuiltIn()->Load<Template>("ui/tutorial/TutorialNavigatorForPopup");
    const Ptr<TutorialNavigator> navigator = layout->Instantiate<TutorialNavigator>(popup.Get());
    navigator->_forceNavigatorPositionType = forceNavigatorPositionType;
    if (button)
        navigator->SetButton(button, margin, showCover, "", popup);
    navigator->ClaimBackKey();
    return navigator;
}

void TutorialNavigator::ClaimBackKey() {
    // The key presses the target only if that is the missions' back button; with another target,
    // or none, the callback returns false. The second callback reports when the navigator is gone.
    AndroidBackKey::RegisterCallback(
        [self = Ptr(this)] {
            const auto button = self->_target ? self->_target->gameObject().GetComponent<TutorialButton>() : nullptr;
            return button && button->ButtonType() == TutorialButtonType::BeginnersMission_BackButton &&
                   AndroidBackKey::TryClick(*button->GetComponent<Button>());
        },
        [self = Ptr(this)] { return !self; });
    // The beginner missions may point at the next button while a question is open above it, which keeps the key.
    using Zarodor::Popup::Popup;
    const Ptr<Transform> top = PopupRoot::TopPopup();
    const auto popup = top ? top->GetComponentInParent<Popup>() : nullptr;
    // A target inside the top popup has the same frame, so nothing more is registered. A target
    // beneath it has another frame or none, and then the popup is registered after the navigator.
    if (popup && _target && _target->GetComponentInParent<Popup>() != popup)
        AndroidBackKey::RegisterPopup(popup);
}

void TutorialNavigator::SetButton(Ptr<Button> button, float margin, bool showCover, const std::string& message,
                                  Ptr<Transform> popup) {
    // A navigator for a popup is already a child of its frame and must stay there.
    if (Scene* scene = button->gameObject().GetScene(); !popup && scene)
        gameObject().MoveToScene(*scene); // so that it is unloaded with the screen
    _target = button->gameObject().rect();
    _margin = {margin, margin};
    for (const auto& label : _arrowTexts)
        label->SetText(message);
    _arrowMessage->gameObject().SetActive(!message.empty());
    _arrow->gameObject().SetActive(true);
    _cover->SetActive(showCover);
    CopyShape(*button, *_unmask->GetComponent<CoverHole>());
    // Places the arrow and the hole at once instead of leaving them where the layout has them
    // until the first LateUpdate.
    Place();

    // If the navigator gets a new target, a press on the former one must no longer close it.
    _click.Dispose();
    _click = button->OnClick().Subscribe([self = Ptr(this)] {
        if (self)
            self->gameObject().Destroy();
    });
}

void TutorialNavigator::ShowTicker(const std::string& message) {
    if (!_ticker)
        return;
    _ticker->SetText(message);
    _ticker->ShowAsync().Forget();
}

Vector2 TutorialNavigator::GetDirection(Force forceNavigatorPositionType) {
    return {0, forceNavigatorPositionType == Force::Top ? 1.f : forceNavigatorPositionType == Force::Bottom ? -1.f : 0};
}

void TutorialNavigator::LateUpdate() {
    if (!_target)
        return;
    Place();
    const GameObject& target = _target->gameObject();
    const bool isShown = target.IsActiveInScene() && IsInSight(target);
    const auto group = GetComponent<CanvasGroup>();
    // Takes over the opacity of the target's surroundings, so that the navigator fades together
    // with the screen or popup.
    group->SetAlpha(isShown ? CanvasGroup::On(target).alpha : 0);
    // An invisible navigator has to let taps through, or its cover would block the screen without
    // being seen.
    group->SetBlocksHits(group->Alpha() > 0);
}

void TutorialNavigator::OnDestroy() { _click.Dispose(); }

void TutorialNavigator::Place() {
    const RectTransform& own = gameObject().rect();
    const Rect hole = RectIn(own, *_target);
    const Vector2 center = hole.Center(), size = hole.Size() + _margin;
    _unmask->SetSize(size);
    _unmask->SetLocalPosition(center);

    // 1 puts the arrow above the target and -1 below it. Without a forced side it goes towards the
    // middle of the screen: a target at y = 300 gets its arrow below.
    const float side = _forceNavigatorPositionType != Force::None ? GetDirection(_forceNavigatorPositionType).y
                       : center.y >= 0                            ? -1.f
                                                                  : 1.f;
    // The tip lies on the edge of the hole. With a centre at y = 300, a height of 100 and side -1,
    // it is at 300 - 50 = 250.
    const Vector2 tip = center + Vector2(0, size.y * side / 2);
    _arrow->SetLocalPosition(tip);
    // A side of -1 mirrors the arrow vertically, so one picture serves both directions.
    _arrow->SetLocalScale({1, side, 1});

    constexpr float SideMargin = 64;
    // The farthest the text may move from the middle. An own width of 1000 and a text width of 400
    // give 300 - 64 = 236, so a target at x = 400 has its text at 236. The lower limit of 0 keeps
    // the range valid for std::clamp when the text is too wide, which is then centred.
    const float free = std::max((own.Size().x - _arrowTextTransform->Size().x) / 2 - SideMargin, 0.f);
    _arrowMessage->SetLocalPosition({std::clamp(center.x, -free, free), tip.y + side * _arrow->Size().y});
    _arrowTextTransform->SetPivot({0.5f, side > 0 ? 0.f : 1.f}); // the text grows away from the arrow
}

} // namespace Zav
