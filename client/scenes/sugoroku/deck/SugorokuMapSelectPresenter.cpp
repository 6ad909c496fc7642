#include "client/scenes/sugoroku/deck/SugorokuMapSelectPresenter.h"

#include "client/app/links/CustomHrefCommand.h"

COMPONENT(Zav::SugorokuMapSelectPresenter)
HREF_TARGET(Scene, "SugorokuMapSelect",
            [](const Zav::HrefValue&) { return Zav::SceneManager::LoadSceneAsync<Zav::SugorokuMapSelectPresenter>(); })

namespace Zav {

Task<> SugorokuMapSelectPresenter::InitializeAsync() { NotBuilt("the maps of the board game"); }

} // namespace Zav
