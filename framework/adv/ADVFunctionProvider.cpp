/*
 * Sets up and tears down the managers of one story. InitializeCommon should come first, as
 * InitializeAsync uses the parameter manager it registers. Teardown cancels the stop token and
 * releases the sound.
 */
#include "framework/adv/ADVFunctionProvider.h"

#include "framework/adv/ADVDebugLog.h"
#include "framework/adv/objects/ADVViewObjectManager.h"
#include "framework/adv/script/ADVScenePlayer.h"
#include "framework/adv/settings/ADVPlayParams.h"
#include "framework/adv/sound/ADVSoundManager.h"
#include "framework/adv/variables/ADVInGameParameterManager.h"
#include "framework/adv/variables/ADVScenarioParameterManager.h"

namespace Zarodor::ADV {

void ADVFunctionProvider::InitializeCommon(std::shared_ptr<ADVScenePlayer> scenePlayer) {
    ADVDebugLog::Log("ADVScenePlayerを設定");
    Set<ADVScenePlayer>(std::move(scenePlayer));
    ADVDebugLog::Log("シナリオパラメータマネージャを設定");
    Set<ADVScenarioParameterManager>(std::make_shared<ADVScenarioParameterManager>());
    ADVDebugLog::Log("ゲーム内パラメータマネージャを設定");
    Set<ADVInGameParameterManager>(
        std::make_shared<ADVInGameParameterManager>(ADVPlayParams::Instance().ConvertLimitedRule));
}

Task<> ADVFunctionProvider::InitializeAsync(std::string voiceCueSheetName) {
    ADVDebugLog::Log("オブジェクトマネージャを設定");
    const auto objects = std::make_shared<ADVViewObjectManager>();
    // Runs before the manager is registered, so Initialize cannot rely on finding it through Get.
    objects->Initialize(*this);
    Set<ADVViewObjectManager>(objects);

    ADVDebugLog::Log("シナリオパラメータマネージャを初期化");
    auto parameters = Get<ADVScenarioParameterManager>();
    // Covers a story started without InitializeCommon.
    if (!parameters) {
        ADVDebugLog::LogWarning("ADVScenarioParameterManagerが見つかりません。新しいインスタンスを作成します。");
        parameters = std::make_shared<ADVScenarioParameterManager>();
        Set<ADVScenarioParameterManager>(parameters);
    }
    co_await parameters->InitializeAsync();
    // Teardown can begin while the variables load. Stopping here prevents a sound manager from
    // being created after OnDestroy has released the sound.
    StopToken().ThrowIfCanceled();

    ADVDebugLog::Log("サウンドマネージャを設定");
    Set<ADVSoundManager>(std::make_shared<ADVSoundManager>(voiceCueSheetName));
}

Task<> ADVFunctionProvider::DestroyAsync() {
    ReleaseSound();
    co_return;
}

void ADVFunctionProvider::OnDestroy() {
    // Cancelled first, so that waiting work sees the stop before the sound goes away.
    Stop();
    ReleaseSound();
}

// The manager stays registered, so DestroyAsync followed by OnDestroy releases it twice. Its own
// OnDestroy must allow that.
void ADVFunctionProvider::ReleaseSound() {
    if (const auto sound = Get<ADVSoundManager>())
        sound->OnDestroy();
}

} // namespace Zarodor::ADV

COMPONENT(Zarodor::ADV::ADVFunctionProvider)
