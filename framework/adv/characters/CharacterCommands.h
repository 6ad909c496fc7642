/*
 * Declares the commands for characters, window icons and items. Params ties each script parameter
 * to a field, and DoCommandAsync reads those fields, so the parameters must be filled in before a
 * command runs. The unnamed first parameter is the object's name on the stage, which links the
 * commands to each other.
 */
#pragma once
#include "framework/adv/characters/ADVViewCharacter.h"
#include "framework/adv/script/ADVCommandBase.h"

#include <string>

namespace Zarodor::ADV {

// Commands that create 2D characters, window icons and items.

/// ［キャラ作成：name］ creates a hidden character without images.
class ADVCommandCreateCharacter : public ADVCommandBase {
  public:
    ADVCommandParams Params() override { return {Required(_objectName)}; }
    Task<> DoCommandAsync() override;

  private:
    std::string _objectName;
};

/// ［キャラ表情：name、キャラ名：Ilka、体：1、顔：smile］ sets a character's images.
class ADVCommandSetCharacterParameter : public ADVCommandBase {
  public:
    ADVCommandParams Params() override {
        return {Required(_objectName), Required("キャラ名", _advCharacterParam.characterName),
                Optional("体", _advCharacterParam.bodyId), Optional("顔", _advCharacterParam.faceName)};
    }
    Task<> DoCommandAsync() override;

    // Both getters return references into the command, so they last no longer than it does.
    const std::string& CharacterName() const { return _advCharacterParam.characterName; }
    const std::string& FaceName() const { return _advCharacterParam.faceName; }

  private:
    std::string _objectName;
    // These initial values apply when the script leaves out 体 or 顔: a command with just a name and
    // キャラ名 asks for body 1 and the face 通常.
    ADVCharacterParam _advCharacterParam{.bodyId = 1, .faceName = "通常"};
};

/// ［ウインドウアイコン作成：name、ウインドウ名：box、位置：box_corner、キャラ名：Kaz］
class ADVCommandCreateCharacterIcon : public ADVCommandBase {
  public:
    ADVCommandParams Params() override {
        // Just the object's name is required. An empty キャラ名 creates the icon without loading a
        // face.
        return {Required(_objectName), Optional("ウインドウ名", _targetName), Optional("位置", _positionName),
                Optional("キャラ名", _characterName)};
    }
    Task<> DoCommandAsync() override;

  private:
    std::string _objectName, _targetName, _positionName, _characterName;
};

/// ［ウインドウアイコン設定：name、キャラ名：Kaz］
class ADVCommandSetCharacterIcon : public ADVCommandBase {
  public:
    ADVCommandParams Params() override { return {Required(_objectName), Required("キャラ名", _characterName)}; }
    Task<> DoCommandAsync() override;

  private:
    std::string _objectName, _characterName;
};

/// ［画像作成：name、画像名：ticket］ creates a hidden item.
class ADVCommandCreateItem : public ADVCommandBase {
  public:
    // 画像名 picks what ADVItemManager creates, and the object's name is what later commands use, so
    // the two may differ.
    ADVCommandParams Params() override { return {Required(_objectName), Required("画像名", _itemName)}; }
    Task<> DoCommandAsync() override;

  private:
    std::string _objectName, _itemName;
};

} // namespace Zarodor::ADV
