/*
 * Spreads sprites evenly along a path between two markers and blends them towards the next path in
 * a list. Awake collects the units, and LateUpdate recomputes every placement from the current
 * field values, so no movement accumulates between frames. Each unit applies the result to its own
 * transform and sprite.
 */
#include "client/scenes/gacha/performance/stagecraft/GachaBackground.h"

#include "engine/core/Random.h"

COMPONENT(Zav::GachaBackgroundUnit)
COMPONENT(Zav::GachaBackground)

namespace Zav {
namespace {

/// Returns the fractional part, which is never negative.
float Fraction(float value) { return value - std::floor(value); }

} // namespace

SpriteRenderer& GachaBackgroundUnit::Sprite() {
    if (!_sprite)
        _sprite = GetComponent<SpriteRenderer>();
    return *_sprite;
}

void GachaBackgroundUnit::Render(Vector3 position, Vector3 rotation, Vector3 scale) {
    transform().SetPosition(position);
    transform().SetEulerAngles(rotation);
    transform().SetLocalScale(scale * OriginalScale);
}

void GachaBackgroundUnit::SetColor(Color color) { Sprite().SetColor(color); }

// The order of the children becomes the order along the path. _unitBase itself is left out, so
// LateUpdate does not move or colour it.
void GachaBackground::Awake() {
    for (Transform* sibling : _unitBase->transform().Parent()->Children())
        if (const auto unit = sibling->GetComponent<GachaBackgroundUnit>(); unit && unit != _unitBase)
            _units.push_back(unit);
}

// Position and angles are in world space but the scale is local, matching the setters in
// GachaBackgroundUnit::Render. Angles are blended as plain numbers, so 350 to 10 passes through
// 180.
auto GachaBackground::At(size_t path, float position) const -> Place {
    const Transform &first = *_morphPlacements[path].FirstTrans, &last = *_morphPlacements[path].LastTrans;
    return {Lerp(first.Position(), last.Position(), position), Lerp(first.EulerAngles(), last.EulerAngles(), position),
            Lerp(first.LocalScale(), last.LocalScale(), position)};
}

void GachaBackground::LateUpdate() {
    if (_units.size() < 2 || _morphPlacements.empty())
        return;
    const float offset = _indexOffset / OffsetUnit;
    // Whole offsets skip the wrapping below. Otherwise the last unit, at position 1, would wrap to
    // 0 and land on the first one.
    const bool isShifted = !Approximately(offset, std::round(offset));
    const Vector3 masterScale = _masterScale / OffsetUnit;
    Random random{uint32_t(_morphRandomSeed)}; // the fixed seed yields the same value for each unit in every frame
    for (size_t i = 0; i < _units.size(); ++i) {
        // Drawn before the null check, so that a destroyed unit does not change the random values
        // of those after it.
        const float spread = random.Float();
        if (!_units[i])
            continue;
        float position = float(i) / float(_units.size() - 1);
        if (isShifted)
            position = Fraction(position + offset);
        // With three paths, no spread and _morphOffset 75, this is 0.75 * 2 = 1.5: halfway between
        // paths 1 and 2.
        const float morph =
            Fraction((_morphOffset + spread * _morphOffsetSpread) / OffsetUnit) * float(_morphPlacements.size() - 1);
        // The limit on next matters with a single path, where path + 1 would be past the end.
        const size_t path = size_t(morph), next = std::min(path + 1, _morphPlacements.size() - 1);
        const Place from = At(path, position), to = At(next, position);
        const float t = morph - float(path);
        _units[i]->Render(Lerp(from.position, to.position, t), Lerp(from.angles, to.angles, t),
                          Lerp(from.scale, to.scale, t) * masterScale);
        _units[i]->SetColor(_masterColor);
    }
}

} // namespace Zav
