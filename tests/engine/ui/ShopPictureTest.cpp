/*
 * Draws a shop screen from stored templates and compares it with two kept pictures: the list
 * scrolled with a fading lower edge, then a popup in front of the shop. Both come from one running
 * application, so the second picture needs the list put back first.
 */
#include "engine/app/Application.h"
#include "engine/core/Scene.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Template.h"
#include "engine/ui/RectMask.h"
#include "tests/engine/PictureCheck.h"

using namespace engine;

// The popup over the shop, as the look has it.
TEST(ShopPictureTest, APopupStandsBeforeTheBlurredShop) {
    // Headless but with drawing on, since the pictures are read back from the screen's target.
    Application application{{.headless = true, .draw = true}};
    Screen::SetResolution(1280, 720);
    auto store =
        std::make_shared<AssetStore>(std::make_shared<AssetFolder>("tests/engine/ui/shop"), AssetStore::BuiltIn());
    GameObject& shop = store->Load<Template>("Shop")->Instantiate();

    RectTransform& wares = shop.transform().Find("List/Wares")->gameObject().rect();
    auto mask = wares.GetComponentInParent<RectMask>();
    const Vector2 unscrolled = wares.AnchoredPosition();
    wares.SetAnchoredPosition(unscrolled + Vector2(0, 40));
    mask->SetSoftness({.bottom = 160});
    application.RunFrame();
    ExpectLikeKept(Screen::Target()->Read(), "ui/shop/list.png");

    // Undoes the scroll of 40 units and the fade, which would otherwise show up in the second
    // picture.
    wares.SetAnchoredPosition(unscrolled);
    mask->SetSoftness({});
    store->Load<Template>("Exchange")->Instantiate();
    application.RunFrame();
    ExpectLikeKept(Screen::Target()->Read(), "ui/shop/popup.png");
    // The resolution is static and outlasts this application, so it is set back for later tests.
    Screen::SetResolution(1920, 1080);
}
