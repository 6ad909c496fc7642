#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/player/UserClubResponse.h"

namespace Zav {

class MedleyEditListView;

/// Edits the set lists of the player's club.
class MedleyEditListPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Starts at a set list. With songs it asks in which one to store them. The set lists in `model` follow every
    /// change.
    Task<> ShowAsync(std::shared_ptr<UserClubResponse> model, int scrollIndex,
                     std::optional<std::vector<int>> saveMedley = {});
    /// The popup leaves for another screen, with the position of the set list.
    const Stream<int>& OnLoadScene() const { return _onLoadScene; }

    MORE_FIELDS(ZavPopupContentBase, _medleyEditListView)

  private:
    void Listen();
    DJBoothMedley& Medley(int index) const { return _model->Medleys.at(size_t(index)); }
    void Refresh();
    /// Whether the player can play the set list. Otherwise a popup offers the songs that are missing.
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
