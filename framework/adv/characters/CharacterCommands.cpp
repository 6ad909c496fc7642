/*
 * Runs the script commands that put characters, window icons and items on the stage. The creating
 * commands get an object from a manager and register it with ADVViewObjectManager under the name
 * from the script. Commands that change an object look it up by that name, so they have to run
 * after the one that creates it.
 */
#include "framework/adv/characters/CharacterCommands.h"

#include "framework/adv/characters/ADVCharacterManager.h"
#include "framework/adv/characters/ADVItemManager.h"
#include "framework/adv/messages/ADVMessageManager.h"
#include "framework/adv/objects/ADVViewObjectManager.h"

namespace Zarodor::ADV {

Task<> ADVCommandCreateCharacter::DoCommandAsync() {
    ADVDebugLog::Log("キャラ作成　コマンドを実行");
    Require<ADVViewObjectManager>()->Add(_objectName, Require<ADVCharacterManager>()->Create());
    return Done();
}

Task<> ADVCommandSetCharacterParameter::DoCommandAsync() {
    ADVDebugLog::Log("キャラ表情　コマンドを実行");
    const auto objects = Require<ADVViewObjectManager>();
    if (!objects->Get(_objectName)) { // its creation may have been fast-forwarded
        ADVDebugLog::LogWarning("There is no character named " + _objectName);
        return Done();
    }
    // The name is in use here, but maybe by an object of another type. The typed lookup then gives
    // null, which is an error in the script, not a skipped creation.
    const auto character = objects->Get<ADVViewCharacter>(_objectName);
    if (!character)
        throw Error(_objectName + " is not a character");
    return Require<ADVCharacterManager>()->SetCharacterParameterAsync(character, _advCharacterParam);
}

Task<> ADVCommandCreateCharacterIcon::DoCommandAsync() {
    ADVDebugLog::Log("ウインドウアイコン作成　コマンドを実行");
    const auto objects = Require<ADVViewObjectManager>();
    const auto icon =
        Require<ADVMessageManager>()->CreateCharacterIcon(objects->Get<ADVViewMessageWindow>(_targetName));
    // The icon is registered first because ShowAsync finds it by its name.
    objects->Add(_objectName, icon);
    co_await objects->ShowAsync(_objectName, _positionName, false);
    // Without a character name the icon gets no face here; ADVCommandSetCharacterIcon can set one
    // later.
    if (!_characterName.empty() && Find<ADVCharacterManager>())
        co_await icon->InitializeAsync(ADVCharacterManager::GetCharacterId(_characterName));
}

Task<> ADVCommandSetCharacterIcon::DoCommandAsync() {
    const auto icon = Require<ADVViewObjectManager>()->Get<ADVViewCharacterIcon>(_objectName);
    // Does nothing when the icon or the character manager is missing, so the script goes on.
    return icon && Find<ADVCharacterManager>()
               ? icon->InitializeAsync(ADVCharacterManager::GetCharacterId(_characterName))
               : Done();
}

Task<> ADVCommandCreateItem::DoCommandAsync() {
    ADVDebugLog::Log("画面作成　コマンドを実行");
    ADVDebugLog::Log("Create Item: " + _objectName);
    Require<ADVViewObjectManager>()->Add(_objectName, Require<ADVItemManager>()->Create(_itemName));
    return Done();
}

} // namespace Zarodor::ADV

ADV_COMMAND("キャラ作成", Zarodor::ADV::ADVCommandCreateCharacter)
ADV_COMMAND("キャラ表情", Zarodor::ADV::ADVCommandSetCharacterParameter)
ADV_COMMAND("ウインドウアイコン作成", Zarodor::ADV::ADVCommandCreateCharacterIcon)
ADV_COMMAND("ウインドウアイコン設定", Zarodor::ADV::ADVCommandSetCharacterIcon)
ADV_COMMAND("画像作成", Zarodor::ADV::ADVCommandCreateItem)
