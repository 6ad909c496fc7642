/*
 * Turns a request for a background into loaded sprites and passes them to the background view. An
 * image request takes its token before it loads anything, and a later image or colour request
 * cancels that token, so a load that ends late is dropped.
 */
#include "framework/adv/stage/ADVBackgroundImageManager.h"

#include "engine/core/Text.h"
#include "framework/adv/ADVDebugLog.h"
#include "framework/adv/settings/ADVFolderPath.h"

namespace Zarodor::ADV {

Task<> ADVBackgroundImageManager::ShowImageAsync(std::string bgImgPath, float duration, std::string transitionType) {
    const CancellationToken replaced = _requestCanceller.Token();
    const auto picture = co_await _spriteCache->GetOrLoadAsync(bgImgPath);
    if (!picture) {
        ADVDebugLog::LogError("指定された背景を取得できませんでした => " + bgImgPath);
        co_return;
    }

    std::shared_ptr<Sprite> ruleImage;
    // For "ルール画像=wipe" the rule image is "wipe.png", and the type is cut to the bare keyword,
    // because the view looks types up by name.
    if (const std::string rulePath = GetRuleImagePath(transitionType); !rulePath.empty()) {
        ruleImage = co_await _spriteCache->GetOrLoadAsync(rulePath);
        transitionType = RuleImageKeyword;
    }
    // Checked after both loads, since a newer request may arrive during either.
    if (!replaced.IsCanceled())
        co_await _background->ShowImageAsync(picture, duration, transitionType, ruleImage);
}

Task<> ADVBackgroundImageManager::ShowColorAsync(Color color, float duration) {
    // Keeps an image that is still loading from covering the colour later.
    _requestCanceller.Cancel();
    return _background->ShowBackgroundColorAsync(color, duration);
}

std::string ADVBackgroundImageManager::GetRuleImagePath(const std::string& transitionType) {
    const auto pieces = Split(transitionType, RuleImageSplitter);
    if (!Contains(transitionType, RuleImageKeyword) || pieces.size() < 2)
        return "";
    return ADVFolderPath::BackgroundTransitionFolderPath + "/" + pieces[1] + ".png";
}

} // namespace Zarodor::ADV

COMPONENT(Zarodor::ADV::ADVBackgroundImageManager)
