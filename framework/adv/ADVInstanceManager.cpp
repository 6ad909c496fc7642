/*
 * Runs one story from its creation to its teardown. PlayAdvAsync forwards to
 * PlayAdvWithBackgroundAsync, which gets an ADVStarter from CreateInstanceAsync, lets the script
 * race against the provider's stop token, and awaits DestroyAsync whichever of the two ends first.
 * A script error is kept aside until the teardown is over and then rethrown. The static
 * _advInstance and _isCreating keep a second story out from the start of the template load until
 * the OnFinish callbacks run.
 */
#include "framework/adv/ADVInstanceManager.h"

#include "engine/core/Format.h"
#include "engine/scene/Template.h"
#include "framework/adv/script/ADVScenePlayer.h"
#include "framework/adv/settings/ADVFolderPath.h"
#include "framework/adv/settings/ADVPlayParams.h"
#include "framework/adv/stage/ADVBackgroundImageManager.h"
#include "framework/input/InputBlockController.h"

#include <algorithm>

namespace Zarodor::ADV {

namespace {

struct PlayRequest {
    std::string resourceName, voiceCueSheetName, goToAfterCommandType, backgroundPath;
    std::vector<std::string> scenes;
};

/// A script that was cut off before the end of its scene must not count as read.
void RequireAnyScene(const ADVScenePlayer& player, const PlayRequest& request) {
    const auto exists = [&](const std::string& scene) { return player.SceneDataDictionary().contains(scene); };
    // An empty list passes, and one known scene is enough: for the scenes A and B in a script that
    // has only B nothing is thrown, and PlayAsync still gets both names.
    if (!request.scenes.empty() && std::ranges::none_of(request.scenes, exists))
        throw Error(request.resourceName + " has no scene " + Join(request.scenes, " or "));
}

// Takes its arguments by value, so that the coroutine owns them across its suspensions.
Task<> RunScriptAsync(Ptr<ADVStarter> starter, PlayRequest request) {
    // Taken before the first await, because the handler asks it even after a teardown has
    // destroyed the story's objects.
    const CancellationToken stop = starter->FunctionProvider()->StopToken();
    try {
        co_await starter->InitializeAsync(request.resourceName, request.voiceCueSheetName,
                                          request.goToAfterCommandType);
        // Has to follow InitializeAsync, which creates the scene player and loads the file.
        RequireAnyScene(*starter->ScenePlayer(), request);
        if (!request.backgroundPath.empty())
            if (const auto backgrounds = starter->FunctionProvider()->Get<ADVBackgroundImageManager>())
                co_await backgrounds->ShowImageAsync(request.backgroundPath, 0, "");
        for (const std::string& scene : request.scenes)
            co_await starter->PlayAsync(scene);
    } catch (...) {
        if (!stop.IsCanceled()) // errors of a script that was stopped do not matter
            throw;
    }
}

// Turns the token's callback into a task that WhenAny can await. A stop ends it normally, so a
// stopped story reports no error from here.
Task<> WaitForStopAsync(CancellationToken stop) {
    Completion<> stopped;
    const auto registration = stop.OnCancel([stopped]() mutable { stopped.Set(); });
    co_await stopped;
}

} // namespace

Task<> ADVInstanceManager::PlayAdvAsync(std::string resourceName, Ptr<Transform> root,
                                        ADVStarter::FinishCallback onFinish, Scenes scenes, bool withoutVoice,
                                        std::optional<std::string> overrideVoiceCueSheetName,
                                        std::string goToAfterCommandType) {
    // The empty background path makes RunScriptAsync skip the image.
    return PlayAdvWithBackgroundAsync(std::move(resourceName), root, "", std::move(onFinish), std::move(scenes),
                                      withoutVoice, std::move(overrideVoiceCueSheetName),
                                      std::move(goToAfterCommandType));
}

Task<> ADVInstanceManager::PlayAdvWithBackgroundAsync(std::string resourceName, Ptr<Transform> root,
                                                      std::string bgImgPath, ADVStarter::FinishCallback onFinish,
                                                      Scenes scenes, bool withoutVoice,
                                                      std::optional<std::string> overrideVoiceCueSheetName,
                                                      std::string goToAfterCommandType) {
    const Ptr<ADVStarter> starter = co_await CreateInstanceAsync(root);
    if (!starter)
        throw Error("cannot play " + resourceName + " while another story runs");
    ADVStarter& instance = *starter;
    const Pin pin(&instance); // keeps the object for its teardown, even if somebody destroys it

    const auto params = ADVPlayParams::CreateTemp();
    // Runs when the coroutine ends, thus after DestroyAsync, so the teardown and onFinish still
    // find these parameters.
    const Disposing discardParams = Disposable([params] { params->Dispose(); });
    params->Config = instance.Config();
    params->PlayWithoutVoice = withoutVoice;
    if (!params->UserConfig)
        params->UserConfig = std::make_shared<ADVUserConfig>();

    // Shared with the callback below, which is registered before the script starts but reads the
    // pointer only during the teardown, when the catch block has already stored a script error.
    const auto failure = std::make_shared<std::exception_ptr>();
    // CreateInstanceAsync queued its own callback first, so Current() no longer returns this story
    // when onFinish runs.
    if (onFinish)
        instance.OnFinish.push_back([failure, onFinish] { return *failure ? Done() : onFinish(); });

    // A command of the host may wait for something that never comes, so a stop does not wait for the script.
    Task<> stopped = WaitForStopAsync(instance.FunctionProvider()->StopToken());
    // Without scenes the list holds just StartSceneName. A list that is given but empty stays
    // empty, so only the initialization scene plays. In the same way, an override that is an empty
    // string replaces the script's name as cue sheet.
    Task<> script =
        RunScriptAsync(starter, {.resourceName = resourceName,
                                 .voiceCueSheetName = overrideVoiceCueSheetName.value_or(resourceName),
                                 .goToAfterCommandType = goToAfterCommandType,
                                 .backgroundPath = bgImgPath,
                                 .scenes = scenes.value_or(std::vector{instance.Config()->StartSceneName})});
    // A catch block cannot contain co_await, so the error is only stored here and the teardown
    // below serves success, stop and failure alike.
    try {
        co_await WhenAny(std::move(script), std::move(stopped));
    } catch (...) {
        *failure = std::current_exception();
    }

    co_await instance.DestroyAsync();
    if (*failure)
        std::rethrow_exception(*failure);
}

Task<Ptr<ADVStarter>> ADVInstanceManager::CreateInstanceAsync(Ptr<Transform> root) {
    // _isCreating covers the time of the load, when _advInstance is still null and a second call
    // would otherwise get through.
    if (_advInstance || _isCreating) {
        ADVDebugLog::LogError("既にADVが起動中です。");
        co_return nullptr;
    }
    _isCreating = true;
    // Also resets the flag when the load throws. On success _advInstance is set before this runs,
    // so there is no gap between the two guards.
    const Disposing created = Disposable([] { _isCreating = false; });
    const auto block = Input::InputBlockController::BlockWithUsing();

    const auto prefab = co_await Template::LoadAsync<ADVStarter>(ADVFolderPath::AdvPrefabPath);
    _advInstance = prefab->Instantiate<ADVStarter>(root.Get());
    // Compares with the captured instance, so that the callback of an earlier story cannot clear a
    // later one.
    _advInstance->OnFinish.push_back([instance = _advInstance] {
        if (_advInstance == instance)
            _advInstance = nullptr;
        return Done();
    });
    co_return _advInstance;
}

} // namespace Zarodor::ADV
