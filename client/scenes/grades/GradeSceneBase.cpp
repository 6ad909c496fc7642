/*
 * Awaits the background in the mode the screen asks for before fading in, and switches background
 * objects by mode index.
 */
#include "client/scenes/grades/GradeSceneBase.h"

COMPONENT(Zav::GradeBackgroundModule)

namespace Zav {

Task<> GradeSceneBase::OpenAsync() {
    co_await _backgroundModule->ShowAsync(BackgroundMode());
    co_await FadeModuleBase::OpenAsync();
}

void GradeBackgroundModule::Show(Mode mode) {
    for (size_t i = 0; i < _objects.size(); ++i)
        _objects[i]->SetActive(int(i) == int(mode));
}

} // namespace Zav
