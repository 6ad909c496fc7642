/*
 * Lets the common detail window take the chart first, because the jacket is then read from the
 * `_currentModel` it has set.
 */
#include "client/scenes/djsimulator/DJSimulatorSongWindow.h"

#include "client/ui/music/MusicDetailViews.h"

COMPONENT(Zav::DJSimulatorSongWindow)

namespace Zav {

void DJSimulatorSongWindow::OnSelectChart(std::shared_ptr<ChartModel> model) {
    MusicDetailWindowBase::OnSelectChart(std::move(model));
    _jacket->SetData(*_currentModel->Master);
}

} // namespace Zav
