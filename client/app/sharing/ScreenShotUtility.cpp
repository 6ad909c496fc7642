#include "client/app/sharing/ScreenShotUtility.h"

#include "client/app/ScreenTapEffectController.h"
#include "client/app/textures/TextureExtensions.h"
#include "engine/draw/Screen.h"
#include "engine/storage/Folders.h"
#include "framework/input/InputBlockController.h"

namespace Zav {
namespace {

/// Hides the sparks of the tap that asked for the picture.
struct WithoutTapEffects {
    bool before = std::exchange(*ScreenTapEffectController::Disabled, true);
    ~WithoutTapEffects() { ScreenTapEffectController::Disabled = before; }
};

} // namespace

Task<std::shared_ptr<Texture>> ScreenShotUtility::CaptureAsTextureAsync() {
    const WithoutTapEffects withoutTapEffects;
    co_await NextFrame();
    co_return Screen::Copy();
}

Task<std::filesystem::path> ScreenShotUtility::CaptureAsync() {
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing(); // a second tap would write the same file
    const WithoutTapEffects withoutTapEffects;
    co_await NextFrame();
    const auto file = Folders::TemporaryCache() / "screenshot.png";
    co_await SaveFile(*Screen::Target(), file);
    co_return file;
}

} // namespace Zav
