#pragma once
#include "client/Namespace.h"
#include "engine/draw/WorldRenderer.h"

namespace Zav {

/// One sprite of a `GachaBackground`.
class GachaBackgroundUnit : public Component {
  public:
    Vector3 OriginalScale{1, 1, 1};

    void Render(Vector3 position, Vector3 rotation, Vector3 scale);
    void SetColor(Color color);

    FIELDS(OriginalScale)

  private:
    SpriteRenderer& Sprite();

    Ptr<SpriteRenderer> _sprite;
};

/// Distributes a row of sprites along a path, and moves them between paths. A timeline animates its fields.
class GachaBackground : public Component {
  public:
    static constexpr int OffsetUnit = 100; ///< offsets and the scale are in hundredths

    /// A path between two markers.
    struct PlacementInfo {
        Ptr<Transform> FirstTrans, LastTrans;
        FIELDS(link(FirstTrans), link(LastTrans))
    };

    /// Finds the units, which are the siblings of the first one.
    void Awake() override;
    void LateUpdate() override;

    FIELDS(_unitBase, _morphPlacements, _indexOffset, _morphOffset, _morphOffsetSpread, _morphRandomSeed, _masterScale,
           _masterColor)

  private:
    struct Place {
        Vector3 position, angles, scale;
    };
    /// Returns the place at a position from 0 to 1 on a path.
    Place At(size_t path, float position) const;

    Ptr<GachaBackgroundUnit> _unitBase;
    std::vector<PlacementInfo> _morphPlacements;
    float _indexOffset = 0;       ///< shifts all units along their path
    float _morphOffset = 0;       ///< shifts all units along the sequence of paths
    float _morphOffsetSpread = 0; ///< adds a random offset up to this value for each unit
    int _morphRandomSeed = 0;
    Vector3 _masterScale{100, 100, 100};
    Color _masterColor = Color::White;

    std::vector<Ptr<GachaBackgroundUnit>> _units;
};

} // namespace Zav
