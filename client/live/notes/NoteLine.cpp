/*
 * Draws the quad that joins two notes of a chain and the bar that joins two simultaneous notes.
 * Neither stores a course of its own: in each `LateUpdate` they read the transforms of their two
 * notes again, and they destroy their own object as soon as one of these is gone.
 */
#include "client/live/notes/NoteLine.h"

#include "client/data/options/Option.h"
#include "client/live/notes/Note.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"

COMPONENT(Zav::NoteLine)
COMPONENT(Zav::DoubleLine)

namespace Zav {

void NoteLine::Prepare(Note& head, Transform& tail) {
    transform().SetLocalPosition({});
    transform().SetLocalRotation({});
    _headNote = head;
    _head = &head.transform();
    _tail = &tail;
    SetSortingOrder(6295); // drawn below the notes
    GetMesh().vertices.resize(4);
    GetMesh().triangles = {0, 1, 2, 2, 3, 0};
}

void NoteLine::LateUpdate() {
    if (!_head || !_tail)
        return gameObject().Destroy();
    UpdatePicture();

    const Option& option = Option::Current();
    const float halfWidth = option.NoteSize * 0.8f * widthMultiplier;
    const Vector2 head = _head->LocalPosition().XY(), tail = _tail->LocalPosition().XY();
    Color color = _headNote->GetColor();
    color.a *= option.LongLineAlpha;
    const Color32 corner = Color32::From(color);

    // The image repeats once per `height` of vertical distance: with a height of 2, notes that are
    // 5 apart give x2 = x1 + 2.5.
    const float x2 = x1 + (tail.y - head.y) / height;
    // Index 1 of 4 images samples the strip from 0.25 to 0.5.
    const float bottom = float(animationIndex) / float(animationNum),
                top = float(animationIndex + 1) / float(animationNum);
    auto& vertices = GetMesh().vertices;
    vertices[0] = {{head.x + halfWidth, head.y}, {x1, top}, corner};
    vertices[1] = {{head.x - halfWidth, head.y}, {x1, bottom}, corner};
    vertices[2] = {{tail.x - halfWidth, tail.y}, {x2, bottom}, corner};
    vertices[3] = {{tail.x + halfWidth, tail.y}, {x2, top}, corner};
}

void NoteLine::UpdatePicture() {
    currentTime += Time::Delta();
    if (currentTime <= animationTime)
        return;
    // The excess is kept, so uneven frames do not slow the animation down.
    currentTime -= animationTime;
    x1 = Random::Shared().Float();
    animationIndex = Random::Shared().Int(0, animationNum);
}

void DoubleLine::LateUpdate() {
    if (!Target1 || !Target2)
        return gameObject().Destroy();
    if (!Target1->gameObject().IsActive() || !Target2->gameObject().IsActive())
        return;
    const Vector3 from = Target1->transform().LocalPosition(), way = Target2->transform().LocalPosition() - from;
    const float width = std::min(Target1->ScaleObject->LocalScale().y, Target2->ScaleObject->LocalScale().y) * 0.1f;
    transform().SetLocalPosition(from);
    transform().SetLocalScale({width, way.Length() * 1.57f, transform().LocalScale().z});
    // For a second note directly to the right, `atan2` gives 0 and the bar turns by 90 degrees,
    // which lays its scaled y axis along the way.
    transform().SetLocalEulerAngles({0, 0, std::atan2(way.y, way.x) * ToDegrees + 90});
}

} // namespace Zav
