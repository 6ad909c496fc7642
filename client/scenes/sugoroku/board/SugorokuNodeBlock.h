#pragma once
#include "client/ui/controls/HoldButton.h"
#include "engine/ui/Image.h"
#include "shared/masters/SugorokuMasters.h"

namespace Zav {

/// The way from one block to the next. It always points in the direction of the layout.
class SugorokuNodePath : public Component {
  public:
    int GridId = 0, RootGridId = 0; ///< from, to

    void ChangeImage(bool isRouting);

    FIELDS(_pathImage, _defaultImage, _routingImage)

  private:
    Ptr<Image> _pathImage;
    std::shared_ptr<Sprite> _defaultImage, _routingImage; ///< plain, and lit
};

/// A block of the board. Popups show it as a picture of its type.
class SugorokuNodeBlock : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/sugoroku/board/NodeBlock";

    /// Places the block, and adds its ways to the others and to the other end of a warp, which is null for other
    /// blocks.
    std::pair<std::vector<Ptr<SugorokuNodePath>>, Ptr<GameObject>> Initialize(SugorokuMapLayoutMaster::Row master);
    void SetBlockImage(SugorokuBlockType blockType);
    /// Moves the mark of a choice into `front`, so that nobody who stands on the block hides it.
    void RaiseChoiceMark(Transform& front) { _choiceMark->transform().SetParent(&front); }
    /// Marks it as one of those that the player can choose.
    void SetChoosable(bool isChoosable);

    const SugorokuMapLayoutMaster& Master() const { return *_sugorokuLayoutMaster; }
    const Event<>& OnClickSpace() const { return _holdButton->OnClick(); }
    const Event<>& OnHoldSpace() const { return _holdButton->OnHold(); }

    FIELDS(copied(_originalRouteObject), _warpRoute, _holdButton, _blockImage, _blockTypeImages, _sparkleEffect,
           _shineEffect, _choiceMark)

  private:
    void LayOut(RectTransform& way, int targetGridId) const;

    Ptr<SugorokuNodePath> _originalRouteObject;
    Ptr<GameObject> _warpRoute;
    Ptr<HoldButton> _holdButton;
    Ptr<Image> _blockImage;
    std::vector<std::shared_ptr<Sprite>> _blockTypeImages;
    Ptr<GameObject> _sparkleEffect, _shineEffect; ///< of treasures
    Ptr<GameObject> _choiceMark;

    SugorokuMapLayoutMaster::Row _sugorokuLayoutMaster;
    Tween _choiceAnimation;
};

} // namespace Zav
