/*
 * Carries out the script commands for backgrounds, sheets, film filters and screen effects by
 * passing their parsed parameters to the managers of the stage. Commands that take time store a
 * cancel action before they start. It repeats the same request with a duration of 0, and since a
 * newer request replaces the running one, the stage jumps to its final state.
 */
#include "framework/adv/stage/StageCommands.h"

#include "engine/core/Log.h"
#include "framework/adv/objects/ADVViewObjectManager.h"
#include "framework/adv/settings/ADVFolderPath.h"
#include "framework/adv/settings/ADVPlayParams.h"
#include "framework/adv/settings/ADVTable.h"
#include "framework/adv/stage/ADVBackgroundImageManager.h"
#include "framework/adv/stage/ADVEffectManager.h"
#include "framework/adv/stage/ADVViewSheet.h"

namespace Zarodor::ADV {

Task<> ADVCommandBackgroundImage::DoCommandAsync() {
    ADVDebugLog::Log("背景　コマンドを実行");
    ADVDebugLog::Log("Background Image: " + _backgroundName);
    const auto backgrounds = Require<ADVBackgroundImageManager>();
    // Registered under the name as the script writes it, while the file path uses what the table
    // makes of that name.
    Require<ADVViewObjectManager>()->Add(_backgroundName, backgrounds->BackgroundView());

    const std::string path = GetBackgroundImageFilePath();
    // Set before the wait begins, so that a cancel during loading or fading finds it. It captures
    // this command, which must therefore live until the action has run.
    _cancelAction = [this, backgrounds, path] { backgrounds->ShowImageAsync(path, 0, _transitionType).Forget(); };
    return backgrounds->ShowImageAsync(path, ScaleByViewSpeed(_duration), _transitionType);
}

std::string ADVCommandBackgroundImage::GetBackgroundImageFilePath() {
    return ADVFolderPath::BackgroundFolderPath + "/" + ADVTable::Resolve(ADVTable::Background(), _backgroundName) +
           ".jpg";
}

std::vector<std::string> ADVCommandBackgroundImage::GetResourcePaths() {
    // Uses the same helper as the manager, so the rule image listed here is the one that is loaded
    // later.
    return {GetBackgroundImageFilePath(), ADVBackgroundImageManager::GetRuleImagePath(_transitionType)};
}

ADVCommandParams ADVCommandSheetBase::Params() {
    // The list of the base comes first, so the main value is still read as a background name.
    ADVCommandParams params = ADVCommandBackgroundImage::Params();
    params.insert(params.end(), {Required("From", _from), Required("To", _to), Required("時間", _duration)});
    return params;
}

// Defined here because only the commands below use it; a use in another source file would not find
// the body. The manager needs a FadeAsync that takes from, to and duration.
template <class Manager> Task<> ADVCommandSheetBase::FadeSheetAsync() {
    const auto manager = Require<Manager>();
    _cancelAction = [this, manager] { manager->FadeAsync(_from, _to, 0).Forget(); };
    return manager->FadeAsync(_from, _to, ScaleByViewSpeed(_duration));
}

Task<> ADVCommandForegroundImage::DoCommandAsync() {
    ADVDebugLog::Log("前景　コマンドを実行");
    return FadeSheetAsync<ADVForegroundImageManager>();
}

Task<> ADVCommandMiddlegroundImage::DoCommandAsync() {
    ADVDebugLog::Log("中景　コマンドを実行");
    return FadeSheetAsync<ADVMiddlegroundImageManager>();
}

Task<> ADVCommandBackgroundColor::DoCommandAsync() {
    ADVDebugLog::Log("色背景　コマンドを実行");
    ADVDebugLog::Log(Format("Background Color: color:r{0}/g{1}/b{2}/a{3}", _color.r, _color.g, _color.b, _color.a));
    const auto backgrounds = Require<ADVBackgroundImageManager>();
    // The colour is parsed in Initialize, which must run before this; text that is no colour gives
    // Clear.
    _cancelAction = [this, backgrounds] { backgrounds->ShowColorAsync(_color, 0).Forget(); };
    return backgrounds->ShowColorAsync(_color, ScaleByViewSpeed(_duration));
}

Task<> ADVCommandTintBackground::DoCommandAsync() {
    // The table maps a film to its hex colour. Sepia needs an entry as well, although ApplyFilter
    // does not use the colour for it.
    if (const auto color = ADVTable::Find(ADVTable::BackgroundTint(), _filter)) {
        // Any other word, including the default 通常, gives 0.13. Only sepia uses this value.
        const float darkness = _darkness == "明るい" ? 0 : _darkness == "暗い" ? 0.2f : 0.13f;
        Require<ADVBackgroundImageManager>()->BackgroundView()->ApplyFilter(_filter, *color, FadeTime, darkness);
    } else {
        Log::Error("「" + _filter +
                   "」フィルムが定義されていません。background_tint_tableファイルにて定義してください。");
    }
    return Done();
}

Task<> ADVCommandEffect::DoCommandAsync() {
    ADVDebugLog::Log("画面効果　コマンドを実行");
    // 0 is a material and 1 an animation; other numbers finish at once without showing anything.
    return Require<ADVEffectManager>()->ShowAsync(ADVEffectType(_effectTypeNumber), _effectName);
}

Task<> ADVCommandEffectHide::DoCommandAsync() {
    ADVDebugLog::Log("消画面効果　コマンドを実行");
    // Without a manager there is nothing to hide, so this command does not require one.
    if (const auto effects = Find<ADVEffectManager>())
        effects->Hide();
    return Done();
}

} // namespace Zarodor::ADV

ADV_COMMAND("背景", Zarodor::ADV::ADVCommandBackgroundImage)
ADV_COMMAND("前景", Zarodor::ADV::ADVCommandForegroundImage)
ADV_COMMAND("中景", Zarodor::ADV::ADVCommandMiddlegroundImage)
ADV_COMMAND("色背景", Zarodor::ADV::ADVCommandBackgroundColor)
ADV_COMMAND("背景フィルム", Zarodor::ADV::ADVCommandTintBackground)
ADV_COMMAND("画面効果", Zarodor::ADV::ADVCommandEffect)
ADV_COMMAND("消画面効果", Zarodor::ADV::ADVCommandEffectHide)
