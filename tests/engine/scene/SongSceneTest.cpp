#include "engine/app/Application.h"
#include "engine/core/Scene.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Template.h"
#include "tests/engine/PictureCheck.h"

using namespace engine;

// The song screen as the look has it, from a file: lanes in perspective between a stage and the controls.
TEST(SongSceneTest, LanesInPerspective) {
    Application application{{.headless = true, .draw = true}};
    Screen::SetResolution(1280, 720);
    auto store =
        std::make_shared<AssetStore>(std::make_shared<AssetFolder>("tests/engine/scene/song"), AssetStore::BuiltIn());
    store->Load<Template>("Song")->Instantiate();
    application.RunFrame();
    ExpectLikeKept(Screen::Target()->Read(), "scene/song/song.png");
    Screen::SetResolution(1920, 1080);
}
