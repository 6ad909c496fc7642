#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/GachaDrawMaster.h"

namespace Zav {

/// Opens the selection of the featured cards of a remaster gacha.
class GachaTopRemasterSelectPickUpView : public Component {
  public:
    static constexpr const char* TextImageFilePath = "ondemand/gacha/remaster/gacha_top/RemasterGacha_Top_Text_{0}.png";

    /// The gacha's draw row, and the ids of the cards that the player has chosen.
    using Selection = std::pair<GachaDrawMaster::Row, std::vector<int>>;

    /// Hidden for other gachas.
    void Render(GachaDrawMaster::Row master, std::vector<int> selectedCardIds);
    Stream<Selection> OnClickSelectMember() const;

    FIELDS(_objBackground, _textImage, _defaultTextImage, _selectMemberButton, _changeMemberButton)

  private:
    Ptr<GameObject> _objBackground;
    Ptr<Image> _textImage;
    std::shared_ptr<Sprite> _defaultTextImage;
    Ptr<Button> _selectMemberButton, _changeMemberButton;
    GachaDrawMaster::Row _master;
    std::vector<int> _selectedCardIds;
    Zarodor::AutoCancellationTokenSource _loadCanceller{*this};
};

} // namespace Zav
