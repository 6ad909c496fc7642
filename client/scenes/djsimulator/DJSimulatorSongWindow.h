#pragma once
#include "client/scenes/musicselect/MusicDetailWindowView.h"

namespace Zav {

/// The song that the DJ may play next. It has no difficulties and no records.
class DJSimulatorSongWindow : public MusicDetailWindowBase {
  public:
    void OnSelectChart(std::shared_ptr<ChartModel> model) override;
};

} // namespace Zav
