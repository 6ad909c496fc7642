#pragma once
#include "client/scenes/sugoroku/board/SugorokuMapLayoutModel.h"
#include "client/scenes/sugoroku/hand/SugorokuItemModel.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// Covers the board while the player chooses an opponent.
class SugorokuEnemySelectView : public Component {
  public:
    /// Returns nothing when the player gives up.
    Task<std::optional<SugorokuLive>> SelectEnemyAsync(std::vector<SugorokuLive> lives,
                                                       std::shared_ptr<SugorokuMapLayoutModel> layoutModel,
                                                       std::shared_ptr<SugorokuItemModel> itemModel);

    const Event<>& OnClickMemberChangeButton() const { return _memberChangeButton->OnClick(); }
    const Event<>& OnClickInfoButton() const { return _infoButton->OnClick(); }

    FIELDS(_memberChangeButton, _infoButton)

  private:
    Ptr<Button> _memberChangeButton, _infoButton;
};

} // namespace Zav
