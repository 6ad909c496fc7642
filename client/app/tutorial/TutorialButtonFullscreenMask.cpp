/*
 * Shows one cover with a hole for each button that is being unlocked. SetMask creates the cover
 * for the first button and adds holes for those that follow, LateUpdate keeps the holes on their
 * buttons, and EndMask destroys the cover with all its holes.
 */
#include "client/app/tutorial/TutorialButtonFullscreenMask.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/app/tutorial/ButtonShape.h"
#include "engine/core/Scene.h"
#include "engine/scene/Template.h"

COMPONENT(Zav::TutorialButtonFullscreenMask)

namespace Zav {
namespace {

Ptr<TutorialButtonFullscreenMask> current;

} // namespace

Ptr<TutorialButtonFullscreenMask> TutorialButtonFullscreenMask::Initialize() {
    return AssetStore::BuiltIn()
        ->Load<Template>("ui/tutorial/TutorialButtonFullscreenMask")
        ->Instantiate<TutorialButtonFullscreenMask>();
}

void TutorialButtonFullscreenMask::SetButton(Button& button, bool isFirst, float margin) {
    // The first button decides the scene, and the sound plays once per cover, however many buttons
    // are unlocked together.
    if (isFirst) {
        if (Scene* scene = button.gameObject().GetScene())
            gameObject().MoveToScene(*scene);
        WaitAndPlaySeAsync().Forget();
    }
    // The hole from the layout serves as a pattern and is copied for each button.
    GameObject& hole = _unmask->gameObject().Copy(_unmask->Parent());
    hole.SetActive(true);
    hole.transform().SetAsFirstSibling();
    CopyShape(button, *hole.GetComponent<CoverHole>());
    _unmaskObjects.push_back({hole.rect(), button.gameObject().rect(), {margin, margin}});
    Place();
}

void TutorialButtonFullscreenMask::LateUpdate() { Place(); }

void TutorialButtonFullscreenMask::Place() {
    // If a button is destroyed while the cover is up, its hole stays at its last place.
    for (const UnmaskObject& item : _unmaskObjects)
        if (item.TargetButton) {
            const Rect hole = RectIn(gameObject().rect(), *item.TargetButton);
            // The margin is added once to the whole size, so a button 200 wide with a margin of 10
            // gets a hole of 210.
            item.UnmaskObjectTransform->SetSize(hole.Size() + item.Margin);
            item.UnmaskObjectTransform->SetLocalPosition(hole.Center());
        }
}

Task<> TutorialButtonFullscreenMask::WaitAndPlaySeAsync() {
    co_await Delay(0.2);
    SoundPlayer::SE().Play(OutgameSE::BingoOpenBall);
}

void TutorialButtonFullscreenMask::DestorySelf() { gameObject().Destroy(); }

void TutorialButtonFullscreenMaskManager::SetMask(Button& button) {
    const bool isFirst = !current;
    if (isFirst)
        current = TutorialButtonFullscreenMask::Initialize();
    current->SetButton(button, isFirst, 10);
}

void TutorialButtonFullscreenMaskManager::EndMask() {
    if (current)
        std::exchange(current, nullptr)->DestorySelf();
}

} // namespace Zav
