#pragma once
#include "client/scenes/sugoroku/deck/SugorokuCardSelectSceneBase.h"

namespace Zav {

class SugorokuMemberEditCell;

/// The four members whom the player trains on a map.
class SugorokuMainDeckEditPresenter : public SugorokuCardSelectSceneBase {
  public:
    static Task<> LoadAsync(Context context) {
        return SugorokuCardSelectSceneBase::LoadAsync<SugorokuMainDeckEditPresenter>(std::move(context));
    }

    MORE_FIELDS(SugorokuCardSelectSceneBase, _cells, _nextButton, _description)

  protected:
    Task<> InitializeInternalAsync() override;

  private:
    void ShowMembers();
    Task<> GoToSupportAsync();
    /// Leaves without using the item.
    Task<> CancelAsync();

    std::vector<Ptr<SugorokuMemberEditCell>> _cells;
    Ptr<Button> _nextButton;
    Ptr<Label> _description;
};

} // namespace Zav
