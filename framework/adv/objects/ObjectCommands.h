#pragma once
#include "engine/core/Ease.h"
#include "framework/adv/objects/ADVViewObjectBase.h"
#include "framework/adv/script/ADVCommandBase.h"

#include <functional>
#include <string>
#include <string_view>

namespace Zarodor::ADV {

// Commands that act on view objects by name.

/// ［表示：name、対象：キャラ、位置：left、フェード：1］
class ADVCommandShowObject : public ADVCommandBase, public IADVSubCommand {
  public:
    static constexpr std::string_view CharacterTypeLabel = "キャラ";

    ADVCommandParams Params() override {
        return {Required(_objectName), Optional("対象", _objectType), Optional("位置", _position),
                Optional("フェード", _fade)};
    }
    Task<> DoCommandAsync() override;
    void DoCancelCommand() override {}

  private:
    std::string _objectName, _objectType, _position;
    int _fade = 0;
};

/// ［消：a＆b、フェード：1］ destroys the objects.
class ADVCommandHideObject : public ADVCommandBase, public IADVSubCommand {
  public:
    ADVCommandParams Params() override { return {Required(_objectName), Optional("フェード", _fade)}; }
    Task<> DoCommandAsync() override;
    void DoCancelCommand() override { CallOnce(_cancelAction); }

  private:
    Task<> HideAsync(bool fadeOut);

    std::string _objectName;
    int _fade = 0;
    std::function<void()> _cancelAction;
};

/// ［移動：name、From：0、To：300、時間：1、フェード：フェードイン、Ease：OutCubic］, or with 位置 in place of From and
/// To.
class ADVCommandMoveObject : public ADVCommandBase, public IADVSubCommand {
  public:
    ADVCommandParams Params() override {
        return {Required(_objectName),           Optional("From", _from),     Optional("To", _to),
                Optional("位置", _positionName), Optional("時間", _duration), Optional("フェード", _fadeTypeParam),
                Optional("Ease", _easeType)};
    }
    void Initialize() override;
    Task<> DoCommandAsync() override;
    void DoCancelCommand() override { CallOnce(_cancelAction); }

  private:
    Task<> MoveAsync(float duration);

    std::string _objectName, _positionName, _fadeTypeParam, _easeType = "UnSet";
    float _from = 0, _to = 0, _duration = 0;
    FadeType _fadeType = FadeType::None;
    Ease _ease = Ease::Unset;
    std::function<void()> _cancelAction;
};

/// ［ジャンプ：a＆b、ジャンプ力：60、回数：2、時間：0.7］
class ADVCommandJump : public ADVCommandBase {
  public:
    ADVCommandParams Params() override {
        return {Required(_objectName), Required("ジャンプ力", _power), Required("回数", _count),
                Required("時間", _duration)};
    }
    Task<> DoCommandAsync() override;

  private:
    std::string _objectName;
    float _power = 0, _duration = 0;
    int _count = 0;
};

/// ［シェイク：a＆b、大きさ：10、時間：0.5、ループ：1］
class ADVCommandShake : public ADVCommandBase, public IADVSubCommand {
  public:
    ADVCommandParams Params() override {
        return {Required(_objectName), Required("大きさ", _power), Required("時間", _duration),
                Optional("ループ", _loop)};
    }
    Task<> DoCommandAsync() override;
    void DoCancelCommand() override { CallOnce(_cancelAction); }

  private:
    Task<> ShakeAsync(float duration);

    std::string _objectName;
    float _power = 0, _duration = 0;
    int _loop = 0;
    std::function<void()> _cancelAction;
};

/// ［注目：name、倍率：1.2、時間：0.3、固定：1］ zooms in on an object.
class ADVCommandWatch : public ADVCommandBase, public IADVSubCommand {
  public:
    ADVCommandParams Params() override {
        return {Required(_objectName), Required("倍率", _scale), Required("時間", _duration), Optional("固定", _fix)};
    }
    Task<> DoCommandAsync() override;
    void DoCancelCommand() override { CallOnce(_cancelAction); }

  private:
    Task<> ZoomAsync(float duration);

    std::string _objectName;
    float _scale = 0, _duration = 0;
    int _fix = 0;
    std::function<void()> _cancelAction;
};

} // namespace Zarodor::ADV
