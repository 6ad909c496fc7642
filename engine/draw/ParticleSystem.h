#pragma once
#include "engine/draw/WorldRenderer.h"

#include <vector>

namespace engine {

/// Emits, moves and fades many small sprites. It starts whenever it becomes active.
class ParticleSystem : public WorldRenderer {
  public:
    /// Whether any particle is alive or still to be emitted.
    bool IsAlive() const { return !_particles.empty() || IsEmitting(); }

    bool IsEmitting() const { return _isEmitting && (_isLooping || _time < _duration); }
    /// Existing particles live on.
    void SetEmitting(bool value) { _isEmitting = value; }

    /// Emits some at once. They last only while the system is active.
    void Emit(int count);

    Color StartColor() const { return _color; }
    void SetStartColor(Color value) { _color = value; }

    void OnEnable() override;
    void Update() override;
    void Draw(const Matrix& worldToTarget) override;

    MORE_FIELDS(WorldRenderer, _sprite, _color, _isAdditive, _burst, _rate, _duration, _isLooping, _lifetime,
                _startSize, _endSize, _speed, _direction, _spread, _gravity, _slowest, _area)

  private:
    struct Particle {
        Vector2 place, speed;
        float age;
    };

    void EmitOne();

    std::shared_ptr<Sprite> _sprite;
    Color _color = Color::White;
    bool _isAdditive = false; ///< additive blending
    int _burst = 1;           ///< particles emitted at the start
    float _rate = 0;          ///< particles per second afterwards
    float _duration = 0;      ///< seconds of emission, unless looping
    bool _isLooping = false;
    float _lifetime = 1;                ///< seconds
    float _startSize = 1, _endSize = 1; ///< relative to the sprite's size
    float _speed = 0;                   ///< units per second
    float _direction = 90;              ///< degrees from the right
    float _spread = 360;                ///< degrees about the direction
    float _gravity = 0;                 ///< units per second squared
    float _slowest = 1;                 ///< the slowest particle's share of the speed
    Vector2 _area;                      ///< where particles start, in units around the object

    std::vector<Particle> _particles;
    bool _isEmitting = true;
    float _time = 0, _due = 0; // elapsed time, and particles due
};

} // namespace engine
