/*
 * Creates an item's view by copying the template below the manager, then gives it a sprite from
 * the built-in assets.
 */
#include "framework/adv/characters/ADVItemManager.h"

#include "framework/adv/ADVAssetLoader.h"
#include "framework/adv/objects/NativeSprite.h"
#include "framework/adv/settings/ADVFolderPath.h"
#include "framework/adv/settings/ADVTable.h"

namespace Zarodor::ADV {

void ADVViewItem::Initialize(const std::string& itemName) {
    const std::string path = ADVFolderPath::ItemFolderPath + ADVTable::Resolve(ADVTable::Item(), itemName);
    // Loads without an await, so the sprite is set when Create returns. A path that fails the
    // check gives a null sprite.
    ShowNativeSprite(*_image, ADVAssetLoader::CheckPath(path) ? AssetStore::BuiltIn()->Load<Sprite>(path) : nullptr);
}

Ptr<ADVViewItem> ADVItemManager::Create(const std::string& itemName) {
    ADVViewItem& item = Copy(*_item, &transform());
    item.Initialize(itemName);
    return item;
}

} // namespace Zarodor::ADV

COMPONENT(Zarodor::ADV::ADVViewItem)
COMPONENT(Zarodor::ADV::ADVItemManager)
