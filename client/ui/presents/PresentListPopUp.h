#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/outgame/Presents.h"

namespace Zav {

class PresentListView;
class Tab;

/// The presents at the time when the box was opened, updated after each collection.
class PresentListViewModel {
  public:
    /// The values are also the indexes of the tabs.
    enum class Type { Presents, ReceivedPresents, Deliveries };

    PresentListViewModel(PresentResponse response, Type type) : SelectedType(type), _response(std::move(response)) {}

    /// The presents on the selected tab, newest first. Deliveries keep the server's order.
    std::vector<Present> GetPresentData() const;
    /// Updates the presents that were collected.
    void Update(const PresentResponse& response);

    Type SelectedType;

  private:
    PresentResponse _response;
};

/// The popup with the player's presents.
class PresentListPopUp : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;
    /// Ignored while another call is running.
    Task<> ClaimPresents(GameText title, std::vector<int64_t> ids);

    PresentListViewModel::Type FirstTab = PresentListViewModel::Type::Presents;

    MORE_FIELDS(ZavPopupContentBase, _view, _receiveAllButton, _tab, _noPresentMessage)

  private:
    void ShowPresents();
    void ClaimAll();

    Ptr<PresentListView> _view;
    Ptr<Button> _receiveAllButton;
    Ptr<Tab> _tab;
    Ptr<Label> _noPresentMessage;
    std::optional<PresentListViewModel> _model;
    std::function<void(std::vector<Present>, int tab)> _showTab;
    bool _isClaiming = false;
};

} // namespace Zav
