#include "framework/adv/objects/ObjectCommands.h"

#include "framework/adv/characters/ADVCharacterManager.h"
#include "framework/adv/messages/ADVMessageManager.h"
#include "framework/adv/objects/ADVViewObjectManager.h"
#include "framework/adv/script/ADVUtility.h"
#include "framework/adv/settings/ADVPlayParams.h"

namespace Zarodor::ADV {

Task<> ADVCommandShowObject::DoCommandAsync() {
    ADVDebugLog::Log("表示　コマンドを実行");
    const auto objects = Find<ADVViewObjectManager>();
    if (!objects)
        return Done();
    if (_objectType == CharacterTypeLabel)
        Require<ADVCharacterManager>()->ResetSpeakerBrightness(objects->GetAll<ADVViewCharacter>());
    if (const auto window = objects->Get<ADVViewMessageWindow>(_objectName))
        Require<ADVMessageManager>()->AddMessageWindow(_objectName, window);
    return objects->ShowAsync(_objectName, _position, Truncate(ScaleByViewSpeed(float(_fade))) != 0);
}

Task<> ADVCommandHideObject::DoCommandAsync() {
    ADVDebugLog::Log("消　コマンドを実行");
    ADVDebugLog::Log("Hide " + _objectName);
    _cancelAction = [this] { HideAsync(false).Forget(); };
    return HideAsync(_fade != 0);
}

Task<> ADVCommandHideObject::HideAsync(bool fadeOut) {
    const auto objects = Require<ADVViewObjectManager>();
    return ForEachTargetAsync(_objectName,
                              [&](std::string name) { return objects->HideAsync(std::move(name), fadeOut); });
}

void ADVCommandMoveObject::Initialize() {
    if (_fadeTypeParam == "フェードイン")
        _fadeType = FadeType::FadeIn;
    else if (_fadeTypeParam == "フェードアウト")
        _fadeType = FadeType::FadeOut;

    const auto number = ADVUtility::ParseInt(_easeType);
    _ease = number && NamesOf(Ease()).Find(int64_t(*number)) ? Ease(*number)
                                                             : ParseEnum<Ease>(_easeType).value_or(Ease::Unset);
}

Task<> ADVCommandMoveObject::DoCommandAsync() {
    ADVDebugLog::Log("移動　コマンドを実行");
    _cancelAction = [this] { MoveAsync(0).Forget(); };
    return MoveAsync(ScaleByViewSpeed(_duration));
}

Task<> ADVCommandMoveObject::MoveAsync(float duration) {
    const auto objects = Require<ADVViewObjectManager>();
    Task<> move = _positionName.empty() ? objects->MoveAsync(_objectName, _from, _to, _ease, duration)
                                        : objects->MoveAsync(_objectName, _positionName, _ease, duration);
    return WhenAll(std::move(move),
                   _fadeType == FadeType::None ? Done() : objects->FadeAsync(_objectName, _fadeType, duration));
}

Task<> ADVCommandJump::DoCommandAsync() {
    ADVDebugLog::Log("ジャンプ　コマンドを実行");
    const auto objects = Require<ADVViewObjectManager>();
    return ForEachTargetAsync(_objectName, [&](std::string name) {
        return objects->JumpAsync(std::move(name), _power, _count, ScaleByViewSpeed(_duration));
    });
}

Task<> ADVCommandShake::DoCommandAsync() {
    ADVDebugLog::Log("ジェイク　コマンドを実行");
    _cancelAction = [this] { ShakeAsync(_loop ? ScaleByViewSpeed(_duration) : 0).Forget(); };
    return ShakeAsync(ScaleByViewSpeed(_duration));
}

Task<> ADVCommandShake::ShakeAsync(float duration) {
    const auto objects = Require<ADVViewObjectManager>();
    return ForEachTargetAsync(_objectName, [&](std::string name) {
        return objects->ShakeAsync(std::move(name), _power, duration, _loop != 0);
    });
}

Task<> ADVCommandWatch::DoCommandAsync() {
    ADVDebugLog::Log("注目　コマンドを実行");
    _cancelAction = [this] { ZoomAsync(0).Forget(); };
    return ZoomAsync(ScaleByViewSpeed(_duration));
}

Task<> ADVCommandWatch::ZoomAsync(float duration) {
    return Require<ADVViewObjectManager>()->ChangeScaleToBodyAsync(_objectName, _scale, duration, _fix != 0);
}

} // namespace Zarodor::ADV

ADV_COMMAND("表示", Zarodor::ADV::ADVCommandShowObject)
ADV_COMMAND("消", Zarodor::ADV::ADVCommandHideObject)
ADV_COMMAND("移動", Zarodor::ADV::ADVCommandMoveObject)
ADV_COMMAND("ジャンプ", Zarodor::ADV::ADVCommandJump)
ADV_COMMAND("シェイク", Zarodor::ADV::ADVCommandShake)
ADV_COMMAND("注目", Zarodor::ADV::ADVCommandWatch)
