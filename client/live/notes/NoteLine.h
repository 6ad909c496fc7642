#pragma once
#include "client/Namespace.h"
#include "engine/draw/WorldRenderer.h"

namespace Zav {

class Note;

/// The line between two notes of a chain, textured with a strip of images. It is destroyed with its notes.
class NoteLine : public MeshRenderer {
  public:
    void Prepare(Note& head, Transform& tail);
    void CopyTailFrom(const NoteLine& other) { _tail = other._tail; }

    void LateUpdate() override;

    MORE_FIELDS(MeshRenderer, height, animationTime, animationNum, widthMultiplier)

  private:
    void UpdatePicture();

    float height = 1;                                        ///< the length on the lane after which the image repeats
    float animationTime = std::numeric_limits<float>::max(); ///< seconds per image
    int animationNum = 1;                                    ///< the number of images in the strip, stacked vertically
    float widthMultiplier = 1;

    Ptr<Note> _headNote;
    Ptr<Transform> _head, _tail;
    int animationIndex = 0;
    float currentTime = 0;
    float x1 = 0; ///< the texture coordinate at the beginning of the line
};

/// The line between two simultaneous notes. It is destroyed with its notes.
class DoubleLine : public Component {
  public:
    Ptr<Note> Target1, Target2;

    void LateUpdate() override;
};

} // namespace Zav
