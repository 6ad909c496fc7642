#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/player/UserClubResponse.h"

namespace Zav {

class MedleyEditListView;

/// Edits the set lists of the player's club.
class MedleyEditListPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Scrolls to the set list at `scrollIndex`. If `saveMedley` contains songs, the player chooses the set list in
    /// which to save them. All changes are also applied to `model`.
    Task<> ShowAsync(std::shared_ptr<UserClubResponse> model, int scrollIndex,
                     std::optional<std::vector<int>> saveMedley = {});
    /// Publishes the index of the set list when the popup opens another screen.
    const Stream<int>& OnLoadScene() const { return _onLoadScene; }

    MORE_FIELDS(ZavPopupContentBase, _medleyEditListView)

  private:
    void Listen();
    DJBoothMedley& Medley(int index) const { return _model->Medleys.at(size_t(index)); }
    void Refresh();
    /// Returns whether the player can play the set list. If not, a popup offers the missing songs.
    Task<bool> CheckAsync(int index, DefinedGameTextType action);

    void Edit(int index);
    Task<> PlayAsync(int index);
    Task<> ToggleOpenAsync(int index);
    Task<> SaveAsync(int index);
    Task<> RenameAsync(int index, std::string title);
    Task<> SwapAsync(int first, int second);

    Ptr<MedleyEditListView> _medleyEditListView;
    std::shared_ptr<UserClubResponse> _model;
    std::vector<int> _saveMedley;
    Subject<int> _onLoadScene;
};

} // namespace Zav
