/*
 * Turns judged, empty and held touches into effects on their lanes. Each entry point checks the
 * player's option first, looks up a template in the current design, and lets the base class play a
 * pooled instance of it. Templates that the design lacks are skipped silently.
 */
#include "client/live/stage/effects/TapEffectManager.h"

#include "client/data/options/Option.h"
#include "client/live/notes/Note.h"

COMPONENT(Zav::TapEffectManager)

namespace Zav {

void TapEffectManager::OnEvaluated(Note& note, Evaluation evaluation) {
    const Option& option = Option::Current();
    const int direction = note.Data->Direction;
    // Direction 0 means that the note is no flick; a flick that breaks the combo gets neither
    // shake nor flick effect.
    const bool isFlick = direction && IsComboContinuable(evaluation);
    if (isFlick && option.Shaking && _screenShakeAnimation) {
        _screenShakeAnimation->Stop();
        _screenShakeAnimation->Play();
    }
    const auto* data = option.ShowTapEffect ? FindData(note.VisualType) : nullptr;
    if (!data)
        return;
    if (const auto effect = Find(data->TapEffects, int(evaluation)))
        PlayEffect(effect, *note.Lane);
    // The size of the direction picks the template and its sign the side: -2 uses entry 2
    // unmirrored, 2 uses the same entry mirrored.
    if (const auto effect = isFlick ? Find(_config->SlideFlickEffects, std::abs(direction)) : nullptr)
        dynamic_cast<SlideFlickEffect&>(PlayEffect(effect, *note.Lane)).Setup(direction);
}

void TapEffectManager::PlayEmpty(const Lane& lane) {
    if (!Option::Current().ShowTapEffect || !_config)
        return;
    if (const auto effect = Find(_config->EmptyEffects, lane.SoundIndex))
        PlayEffect(effect, lane);
}

void TapEffectManager::StartHold(Note& note) {
    const auto* data = Option::Current().ShowTapEffect ? FindData(note.VisualType) : nullptr;
    if (!data || !data->HoldEffect)
        return;
    // Follow must come after PlayEffect, since activation clears the target.
    PlayEffect(data->HoldEffect, *note.Lane).Follow(note.transform());
    if (note.VisualType == NoteType::StopStart)
        ShowHoldAnimation(note.Data->LaneId, true);
}

void TapEffectManager::StopHold(Note& note) {
    // Pooled instances are children of this object. Inactive ones are skipped because they keep
    // their last target until they are enabled again.
    for (Transform* child : transform().Children())
        if (const auto effect = child->gameObject().IsActive() ? child->GetComponent<TapEffect>() : nullptr;
            effect && effect->IsFollowing(note.transform())) {
            effect->gameObject().SetActive(false);
            return ShowHoldAnimation(note.Data->LaneId, false);
        }
}

void TapEffectManager::Reset() {
    for (int lane = 0; lane < int(_holdAnimations.size()); ++lane)
        ShowHoldAnimation(lane, false);
}

void TapEffectManager::ShowHoldAnimation(int laneId, bool isShown) {
    if (const auto animation = Find(_holdAnimations, laneId))
        animation->SetActive(isShown);
}

} // namespace Zav
