/*
 * Shows a song's jacket on a turning record and recognises scratches. SetJacket, LoadJacketAsync
 * and ToggleFinishing change the jacket or the finished state and then call Render, which derives
 * colour and text from both. Scratches come from a key press or from changes of direction in a
 * drag.
 */
#include "client/scenes/djsimulator/DJSimulatorDisc.h"

#include "client/app/OrGoWithout.h"
#include "client/app/textures/TextureCache.h"
#include "engine/core/Time.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::DJSimulatorDisc)

namespace Zav {
namespace {

/// In degrees; 0 where one of them has no direction.
float AngleBetween(Vector2 a, Vector2 b) {
    // Keeps a zero movement from causing a division by zero. The clamp below absorbs rounding,
    // since acos of 1.0000001 would not be a number.
    constexpr float TooShort = 1e-15f;
    const float lengths = a.Length() * b.Length();
    return lengths < TooShort ? 0 : std::acos(std::clamp((a.x * b.x + a.y * b.y) / lengths, -1.f, 1.f)) / ToRadians;
}

} // namespace

void DJSimulatorDisc::SetJacket(std::shared_ptr<Texture> texture) {
    // Outdates a load that is still running, which would otherwise replace this jacket when it
    // finishes.
    _loadCanceller.Cancel();
    _jacket->SetTexture(texture ? std::move(texture) : _emptyTexture);
    ToggleFinishing(false);
}

Task<> DJSimulatorDisc::LoadJacketAsync(std::string path) {
    const CancellationToken isOutdated = _loadCanceller.Token();
    ToggleFinishing(false);
    auto jacket =
        co_await OrGoWithoutAsync(TextureCache::Instance().GetOrLoadAsync(std::move(path)), "the jacket on a disc");
    // Checked after the wait: a newer request may have come meanwhile, and a failed load gives
    // null.
    if (isOutdated.IsCanceled() || !jacket)
        co_return;
    _jacket->SetTexture(std::move(jacket));
    Render();
}

void DJSimulatorDisc::ToggleFinishing(bool isFinishing) {
    _isFinishing = isFinishing;
    Render();
}

void DJSimulatorDisc::Render() {
    constexpr Color Unused = {0.5f, 0.5f, 0.5f, 1};
    _jacket->SetColor(_isFinishing ? Unused : Color::White);
    if (_isFinishing)
        _text->SetText(ToText(DefinedGameTextType::MixFinished));
    else
        _text->SetText(_jacket->Texture() == _emptyTexture ? ToText(DefinedGameTextType::RecommendedMusicSelection)
                                                           : "");
}

void DJSimulatorDisc::Update() {
    constexpr float DegreesPerSecond = -100;
    _button->gameObject().SetActive(!IsPlaying && _showButton);
    if (IsPlaying) {
        Vector3 angles = _record->LocalEulerAngles();
        // Scaled by the frame time, so the speed does not depend on the frame rate: a full turn
        // takes 3.6 seconds.
        angles.z += DegreesPerSecond * Time::Delta();
        _record->SetLocalEulerAngles(angles);
    }
}

void DJSimulatorDisc::OnDrag(const PointerEvent& event) {
    constexpr float TurningBack = 60;
    // The first movement after a press has no predecessor and counts as a scratch. After that the
    // direction must change by more than 60 degrees: from right to left is 180 and counts, from
    // right to diagonal is 45 and does not.
    const auto previous = std::exchange(_prevDelta, event.movement);
    if (!previous || AngleBetween(*previous, event.movement) > TurningBack)
        _onScratch.Publish();
}

} // namespace Zav
