#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/live/LiveSE.h"

namespace Zav {

class LiveSEPresetListView;
struct LiveSEPresetModel;

/// Lists the player's sound presets, with buttons to rename, reset, apply and edit them.
class LiveSEPresetListPopup : public ZavPopupContentBase {
  public:
    /// Fetches the presets first; when that fails, the popup is destroyed.
    Task<> ShowAsync() override;

    MORE_FIELDS(ZavPopupContentBase, _listView)

  private:
    using Model = std::shared_ptr<LiveSEPresetModel>;

    void Listen();
    Task<bool> SavePresetAsync(Model model, LiveSE edited);
    Task<> ResetAsync(Model model);
    Task<> ApplyAsync(Model model);
    void Edit(const Model& model);

    Ptr<LiveSEPresetListView> _listView;
    std::vector<Model> _presetModels;
};

} // namespace Zav
