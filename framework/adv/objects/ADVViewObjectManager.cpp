#include "framework/adv/objects/ADVViewObjectManager.h"

#include "framework/adv/script/ADVUtility.h"
#include "framework/adv/settings/ADVPlayParams.h"
#include "framework/adv/settings/ADVTable.h"
#include "framework/extensions/CollectionExtensions.h"

namespace Zarodor::ADV {

void ADVViewObjectManager::Initialize(const Component& provider) {
    for (const auto& object : provider.GetComponentsInChildren<ADVViewObjectPlain>())
        Add(object->ObjectName(), object);
}

Ptr<ADVViewObjectBase> ADVViewObjectManager::Get(const std::string& objectName) const {
    return objectName.empty() ? nullptr : Extensions::GetOrDefault(_viewObjectDictionary, objectName);
}

float ADVViewObjectManager::GetPositionXToTable(const std::string& position) {
    if (position.empty()) {
        ADVDebugLog::LogWarning("位置がnull");
        return 0;
    }
    return ADVUtility::ParseFloat(position).value_or(
        ADVTable::Find(ADVTable::Position(), position).value_or(Vector2()).x);
}

Task<> ADVViewObjectManager::ShowAsync(std::string objectName, std::string positionName, bool fadeIn) {
    const auto object = Get(objectName);
    if (!object)
        co_return;
    object->Show();
    co_await MoveAsync(objectName, positionName, Ease::Unset, 0);
    if (fadeIn)
        co_await FadeAsync(objectName, FadeType::FadeIn, ScaleByViewSpeed(FadeDuration));
}

Task<> ADVViewObjectManager::MoveAsync(std::string objectName, float from, float to, Ease easeType, float duration) {
    const auto object = Get(objectName);
    return object ? object->MoveAsync(from, to, easeType, duration) : Done();
}

Task<> ADVViewObjectManager::MoveAsync(std::string objectName, std::string positionName, Ease easeType,
                                       float duration) {
    const auto position = ADVTable::Find(ADVTable::Position(), positionName);
    return position ? MoveAsync(std::move(objectName), 0, position->x, easeType, duration) : Done();
}

Task<> ADVViewObjectManager::FadeAsync(std::string objectName, FadeType fadeType, float duration) {
    const auto object = Get(objectName);
    return object ? object->FadeAsync(fadeType, duration) : Done();
}

Task<> ADVViewObjectManager::JumpAsync(std::string objectName, float power, int count, float duration) {
    const auto object = Get(objectName);
    return object ? object->JumpAsync(power, count, duration) : Done();
}

Task<> ADVViewObjectManager::ChangeScaleToBodyAsync(std::string objectName, float scale, float duration, bool isFix) {
    const auto object = Get(objectName);
    return object ? object->ChangeScaleToBodyAsync(scale, duration, isFix) : Done();
}

Task<> ADVViewObjectManager::ShakeAsync(std::string objectName, float power, float duration, bool loop) {
    const auto object = Get(objectName);
    return object ? object->ShakeAsync(power, duration, loop) : Done();
}

Task<> ADVViewObjectManager::HideAsync(std::string objectName, bool fadeOut) {
    return HideAsync(std::move(objectName), fadeOut ? ScaleByViewSpeed(FadeDuration) : 0.f);
}

Task<> ADVViewObjectManager::HideAsync(std::string objectName, float fadeDuration) {
    const auto object = Get(objectName);
    if (object && fadeDuration > 0)
        co_await object->FadeAsync(FadeType::FadeOut, fadeDuration);
    const auto current = Get(objectName); // after the fade: null if it was hidden, or a new object of that name
    if (object && current)
        object->Hide();
    if (!current || current == object)
        Remove(objectName);
}

} // namespace Zarodor::ADV
