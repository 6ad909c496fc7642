/*
 * Readies a club item and keeps its visible effect, animations and particles in line with the
 * player's choice. Initialize moves parts to their places and groups effect objects by index;
 * ToggleEffect then applies the on state and the chosen index to the groups, and Update calls it
 * again when the index changes.
 */
#include "client/ui/modules/ClubItemObject.h"

#include "engine/core/GameObject.h"

COMPONENT(Zav::ClubItemObject)

namespace Zav {

void ClubItemObject::Initialize(std::shared_ptr<ClubItem> item) {
    Item = std::move(item);
    _animations = GetComponentsInChildren<Animation>(true);
    for (const Ptr<Animation>& animation : _syncBeatAnimations.empty() ? _animations : _syncBeatAnimations)
        _animationStates.push_back(animation->GetState());
    for (const auto& [parentPath, object] : _transferObjects) {
        Transform* parent = transform().Parent()->Find(parentPath);
        if (!parent)
            throw Error(Name() + ": the club room has no " + parentPath);
        object->SetParent(parent, Keep::Local);
        CollectEffects(*object);
    }
    if (!HasTransferObjects())
        CollectEffects(transform());
    ToggleEffect(true);
}

void ClubItemObject::CollectEffects(const Transform& part) {
    // Child 0 belongs to no effect, so child 2 of each part lands in slot 1, beside its
    // counterparts from other parts.
    for (int i = 1; i < part.ChildCount(); ++i) {
        _effects.resize(std::max(_effects.size(), size_t(i)));
        _effects[size_t(i - 1)].emplace_back(part.Child(i).gameObject());
    }
}

void ClubItemObject::Update() {
    if (Item && Item->EffectIndex != _shownEffect)
        ToggleEffect(_isEffectOn);
}

void ClubItemObject::ToggleEffect(bool isOn) {
    _isEffectOn = isOn;
    _shownEffect = Item->EffectIndex;
    const size_t chosen = size_t(_shownEffect);
    for (size_t i = 0; i < _effects.size(); ++i)
        for (const Ptr<GameObject>& object : _effects[i])
            object->SetActive((isOn || _isAlwaysShowEffects) && i == chosen);
    // Runs after the activation above, because animations in inactive objects are skipped.
    for (const Ptr<Animation>& animation : _animations)
        if (animation->gameObject().IsActiveInScene())
            isOn ? animation->Play() : animation->Stop();
    for (size_t i = 0; i < _syncChartTriggerParticles.size(); ++i)
        for (const Ptr<ParticleSystem>& particles : _syncChartTriggerParticles[i].List)
            particles->SetEmitting(isOn && i == chosen);
}

void ClubItemObject::SetTime(float measureIndexAndPosition, float measureLength) {
    constexpr float FewestLoops = 0.125f, SlowestTempo = 1.5f;
    for (const Animation::State& state : _animationStates) {
        float loopsPerMeasure = FewestLoops;
        // Doubling stops once a loop takes at most 1.5 times the clip's length: a 0.5 s clip in a
        // 2 s measure needs at least 2.67 loops and gets 4.
        while (loopsPerMeasure < measureLength / state->Length() / SlowestTempo)
            loopsPerMeasure *= 2;
        state->SetNormalizedTime(std::fmod(loopsPerMeasure * measureIndexAndPosition, 1.f));
    }
}

void ClubItemObject::OnDestroy() {
    // Transferred parts hang under other parents and would outlive this object.
    for (const TransferObject& transfer : _transferObjects)
        if (transfer.Object)
            transfer.Object->gameObject().Destroy();
}

} // namespace Zav
