/*
 * Builds a dictionary of scenes from script files, which playing, exporting and resource listing
 * then read. `LoadFileAsync` fetches a text, `RegisterScenes` parses its blocks, and directives
 * lead back to `LoadFileAsync` one level deep. Skipping is tracked apart from the scenes: a
 * completion source exists for as long as a skip lasts, and `IsSkipMode` is set and cleared along
 * with it.
 */
#include "framework/adv/script/ADVScenePlayer.h"

#include "engine/core/Text.h"
#include "framework/Config.h"
#include "framework/adv/ADVAssetLoader.h"
#include "framework/adv/flow/GroupCommands.h"
#include "framework/adv/script/ADVScriptText.h"
#include "framework/adv/script/ADVUtility.h"
#include "framework/adv/settings/ADVPlayParams.h"
#include "framework/adv/settings/ADVTable.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"

#include <algorithm>

namespace Zarodor::ADV {

namespace {

// Apart from the two configured names, only capitals, digits, "-" and "_" are accepted. An empty
// name passes too, as it has no offending character. Breaking the rule costs a warning, not the
// scene.
bool FollowsNameRule(const std::string& sceneName) {
    const ADVConfig& config = ADVPlayParams::Instance().ConfigOrDefault();
    return sceneName == config.StartSceneName || sceneName == config.InitializeSceneName ||
           sceneName.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-_") == sceneName.npos;
}

} // namespace

Task<> ADVScenePlayer::LoadFileAsync(std::string resourceName, bool readExternalFiles, bool replaceScene,
                                     std::string parentInfo, std::string goToAfterCommandType) {
    co_await ADVTable::LoadAllAsync();
    const std::string path =
        ADVUtility::NormalizePath(RootDir + "/" + resourceName + Config::Instance().ScenarioFileExtension);
    const auto file = co_await ADVAssetLoader::LoadAsync<std::string>(path);
    if (!file) {
        const std::string message = "対象のファイルが見つかりません : " + parentInfo + path;
        ADVDebugLog::LogError(message);
        if (parentInfo.empty())
            throw Error(message);
        co_return;
    }

    // Scenes are split at "\n" and lines are trimmed of tabs only, so a remaining "\r" would end
    // up in the command text.
    const std::string text = Replace(*file, "\r\n", "\n");
    RegisterScenes(text, parentInfo + resourceName, replaceScene, goToAfterCommandType);
    ADVDebugLog::Log("ファイルを読み込みました : " + parentInfo + path);

    if (readExternalFiles) {
        // The order decides who wins. The file's own scenes are registered already, so an include
        // cannot override them and its duplicates are logged and dropped. Replacements come last
        // and overwrite both.
        co_await LoadDirectivesAsync(ADVScriptText::FindDirectives(text, "include"), false, resourceName, parentInfo);
        co_await LoadDirectivesAsync(ADVScriptText::FindDirectives(text, "replace"), true, resourceName, parentInfo);
    }
}

Task<> ADVScenePlayer::LoadDirectivesAsync(std::vector<std::string> fileNames, bool replaceScene,
                                           std::string resourceName, std::string parentInfo) {
    const size_t slash = resourceName.rfind('/');
    const std::string directory = slash == resourceName.npos ? "" : resourceName.substr(0, slash);
    for (const std::string& fileName : fileNames) {
        if (fileName.empty())
            throw ADVParseError(parentInfo + resourceName + ": a directive has an empty file name");
        // A name with a leading dot is relative to the including file, others to `RootDir`. From
        // "main/intro", "./common" becomes "main/./common", while "common" becomes "/common".
        const std::string path = (fileName.starts_with('.') ? directory : "") + "/" + fileName;
        ADVDebugLog::Log("インクルード予定のシーン : " + path);
        // Directives of the loaded file are not followed, so two files that include each other
        // cannot loop. The growing `parentInfo` shows the chain in messages, and because it is not
        // empty, a missing file is logged instead of thrown.
        co_await LoadFileAsync(path, false, replaceScene, parentInfo + resourceName + " => ");
    }
}

void ADVScenePlayer::RegisterScenes(std::string_view text, const std::string& label, bool replaceScene,
                                    std::string_view goToAfterCommandType) {
    for (const auto& block : ADVScriptText::FindScenes(text)) {
        const std::string name(block.Name), sceneLabel = label + ":" + name;
        // This also covers two scenes of the same name in one file: the first is kept, whereas
        // with `replaceScene` the last one wins.
        if (!replaceScene && _sceneDataDictionary.contains(name)) {
            ADVDebugLog::LogError("シーン名が重複しています:" + sceneLabel);
            continue;
        }
        if (!FollowsNameRule(name))
            ADVDebugLog::LogWarning("シーン名のルールが適用されていません、読み込みは行います:" + sceneLabel);
        // Each scene gets a fresh parser, so its line count starts at the block's own position in
        // the file.
        ADVCommandParser parser(_functionProvider, sceneLabel, block.FirstLine);
        // The scene is parsed before the dictionary is touched, so a parse error leaves any
        // earlier scene of that name in place. Scenes registered before the error remain.
        _sceneDataDictionary[name] = ADVSceneData(block.Lines, parser, goToAfterCommandType);
    }
    // A script that is only inspected must not change the story that is playing.
    if (_functionProvider)
        ADVPlayParams::Instance().ExistSelection =
            std::ranges::any_of(_sceneDataDictionary, [](const auto& scene) { return scene.second.HasBranchRoute(); });
}

Task<> ADVScenePlayer::PlaySceneAsync(std::string sceneName, bool notFoundError) {
    if (const auto scene = _sceneDataDictionary.find(sceneName); scene != _sceneDataDictionary.end())
        co_await scene->second.DoCommandAsync();
    else if (notFoundError)
        ADVDebugLog::LogError("選択されたシーンが存在しません => " + sceneName);
}

Task<> ADVScenePlayer::SkipSceneAsync() {
    // A second request returns at once and does not wait for the skip in progress.
    if (IsSkipping()) {
        ADVDebugLog::LogError("既にスキップ処理を実行中です");
        co_return;
    }
    ADVPlayParams::Instance().IsSkipMode = true;
    // Suspends here until `CancelSkip` completes the source.
    co_await _skipTaskSource.emplace();
}

// Does nothing when no skip is running, so `OnFinish` can call it unconditionally. The member is
// emptied before `Set`, so whatever resumes from it finds `IsSkipping` false and can start a new
// skip.
void ADVScenePlayer::CancelSkip() {
    // The skip mode ends here and not in the resumed task, because the command that cancels the skip runs first and
    // must see the normal speed.
    if (auto source = std::exchange(_skipTaskSource, std::nullopt)) {
        ADVPlayParams::Instance().IsSkipMode = false;
        source->Set();
    }
}

// Walks the calls depth first with an explicit stack. `visited` ends the walk when scenes call
// each other in a circle, and names without a scene are passed over silently.
ADVCommandList ADVScenePlayer::GetCommandListWithCall(const std::string& targetScene) const {
    ADVCommandList result;
    std::set<std::string> visited;
    std::vector<std::string> pending{targetScene};
    while (!pending.empty()) {
        const auto scene = _sceneDataDictionary.find(pending.back());
        pending.pop_back();
        if (scene == _sceneDataDictionary.end() || !visited.insert(scene->first).second)
            continue;
        const ADVCommandList commands = scene->second.GetCommandListAll();
        result.insert(result.end(), commands.begin(), commands.end());
        // Pushed in reverse, because the last entry is taken first. If a scene calls B and then C,
        // C is pushed before B, so B and the scenes it calls are listed ahead of C.
        for (auto command = commands.rbegin(); command != commands.rend(); ++command)
            if (const auto* call = dynamic_cast<ADVCommandCallScene*>(command->get()))
                pending.push_back(call->SceneName());
    }
    return result;
}

std::string ADVScenePlayer::CreateExportTextData(IADVExportDataConverter& converter) const {
    std::string text;
    for (const auto& [name, scene] : _sceneDataDictionary)
        text += scene.CreateExportTextData(converter);
    return text;
}

std::set<std::string> ADVScenePlayer::GetResourcePaths() const {
    std::set<std::string> paths;
    for (const auto& [name, scene] : _sceneDataDictionary)
        for (const auto& command : scene.GetCommandListAll())
            if (auto* needy = dynamic_cast<IADVResourceRequiredCommand*>(command.get()))
                for (std::string& path : needy->GetResourcePaths())
                    paths.insert(std::move(path));
    // An empty path names no file to fetch; as this is a set, one erase removes it.
    paths.erase("");
    return paths;
}

Task<std::set<std::string>> ADVScenePlayer::GetRequiredResourceListAsync(std::string resourceName) {
    // A separate player without a provider keeps the inspection from changing `ExistSelection` or
    // the scenes already loaded.
    const auto player = std::make_shared<ADVScenePlayer>();
    co_await player->LoadFileAsync(std::move(resourceName));
    co_await AssetManagement::AssetBundleAssetLoader::Instance()->UpdateListAsync(); // commands look bundles up in it
    co_return player->GetResourcePaths();
}

} // namespace Zarodor::ADV
