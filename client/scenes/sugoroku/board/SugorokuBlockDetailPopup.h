#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/scenes/sugoroku/board/SugorokuNodeBlock.h"

namespace Zav {

/// Says what a kind of block does.
class SugorokuBlockDetailPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(SugorokuBlockType blockType);

    MORE_FIELDS(ZavPopupContentBase, _block, _description, _signBoard)

  private:
    Ptr<SugorokuNodeBlock> _block;
    Ptr<Label> _description;
    Ptr<GameObject> _signBoard; ///< for blocks at which every move ends
};

} // namespace Zav
