#pragma once
#include "framework/adv/script/ADVCommandBase.h"

#include <functional>
#include <string>
#include <vector>

namespace Zarodor::ADV {

// Commands for the background, the sheets and screen effects.

/// ［背景：name、演出：dissolve、時間：1］ Afterwards the name also addresses the background as a view object.
class ADVCommandBackgroundImage : public ADVCommandBase, public IADVSubCommand, public IADVResourceRequiredCommand {
  public:
    ADVCommandParams Params() override {
        return {Required(_backgroundName), Optional("演出", _transitionType), Optional("時間", _duration)};
    }
    Task<> DoCommandAsync() override;
    void DoCancelCommand() override { CallOnce(_cancelAction); }
    virtual std::string GetBackgroundImageFilePath();
    /// The image, then the rule image or an empty text.
    std::vector<std::string> GetResourcePaths() override;

  protected:
    std::string _backgroundName, _transitionType;
    float _duration = 0;
    std::function<void()> _cancelAction;
};

/// The base of the commands that fade a sheet. Their main value names a background, which is not shown.
class ADVCommandSheetBase : public ADVCommandBackgroundImage {
  public:
    ADVCommandParams Params() override;

  protected:
    template <class Manager> Task<> FadeSheetAsync();

  private:
    float _from = 0, _to = 0;
};

/// ［前景：name、From：0、To：1、時間：1］
class ADVCommandForegroundImage : public ADVCommandSheetBase {
  public:
    Task<> DoCommandAsync() override;
};

/// ［中景：name、From：0、To：1、時間：1］
class ADVCommandMiddlegroundImage : public ADVCommandSheetBase {
  public:
    Task<> DoCommandAsync() override;
};

/// ［色背景：#14122B、時間：1］
class ADVCommandBackgroundColor : public ADVCommandBase, public IADVSubCommand {
  public:
    ADVCommandParams Params() override { return {Required(_colorStr), Optional("時間", _duration)}; }
    void Initialize() override { _color = Color::Parse(_colorStr).value_or(Color::Clear); }
    Task<> DoCommandAsync() override;
    void DoCancelCommand() override { CallOnce(_cancelAction); }

  private:
    std::string _colorStr;
    float _duration = 0;
    Color _color;
    std::function<void()> _cancelAction;
};

/// ［背景フィルム：name、明度：暗い］
class ADVCommandTintBackground : public ADVCommandBase {
  public:
    static constexpr float FadeTime = 0.2f;

    ADVCommandParams Params() override { return {Required(_filter), Optional("明度", _darkness)}; }
    Task<> DoCommandAsync() override;

  private:
    std::string _filter, _darkness = "通常";
};

/// ［画面効果：0、効果名：path］ The number is an `ADVEffectType`.
class ADVCommandEffect : public ADVCommandBase, public IADVSubCommand {
  public:
    ADVCommandParams Params() override { return {Required(_effectTypeNumber), Required("効果名", _effectName)}; }
    Task<> DoCommandAsync() override;
    void DoCancelCommand() override {}

  private:
    int _effectTypeNumber = 0;
    std::string _effectName;
};

/// ［消画面効果：］
class ADVCommandEffectHide : public ADVCommandBase, public IADVSubCommand {
  public:
    Task<> DoCommandAsync() override;
    void DoCancelCommand() override {}
};

} // namespace Zarodor::ADV
