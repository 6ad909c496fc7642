#pragma once
#include "engine/ui/Image.h"
#include "framework/adv/objects/ADVViewObjectBase.h"

#include <string>

namespace Zarodor::ADV {

/// The image of an item that a story shows in close-up.
class ADVViewItem : public ADVViewObjectBase {
  public:
    /// Item images are built-in assets, not downloads.
    void Initialize(const std::string& itemName);

    MORE_FIELDS(ADVViewObjectBase, _image)

  private:
    Ptr<Image> _image;
};

class ADVItemManager : public Component {
  public:
    Ptr<ADVViewItem> Create(const std::string& itemName);

    FIELDS(copied(_item))

  private:
    Ptr<ADVViewItem> _item;
};

} // namespace Zarodor::ADV
