/*
 * Simulates particles in the object's own space and draws each as a scaled, fading sprite.
 * OnEnable restarts the system with a burst. Update moves the living, removes the expired and then
 * emits new ones, which thus start at age 0. Draw applies the object's current transform, so
 * particles already out follow it when it moves.
 */
#include "engine/draw/ParticleSystem.h"

#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/draw/Renderer.h"

COMPONENT(engine::ParticleSystem)

namespace engine {

void ParticleSystem::OnEnable() {
    WorldRenderer::OnEnable();
    _particles.clear();
    _particles.reserve(size_t(_burst) + size_t(std::ceil(_rate * _lifetime)) + 1);
    _time = _due = 0;
    Emit(_burst);
}

void ParticleSystem::Emit(int count) {
    for (int i = 0; i < count; ++i)
        EmitOne();
}

void ParticleSystem::EmitOne() {
    Random& random = Random::Shared();
    // Direction 90 with spread 60 gives angles from 60 to 120 degrees.
    const float angle = (_direction + random.Float(-0.5f, 0.5f) * _spread) * ToRadians;
    const float speed = _slowest < 1 ? _speed * random.Float(_slowest, 1) : _speed;
    Vector2 start;
    if (_area != Vector2())
        start = {random.Float(-0.5f, 0.5f) * _area.x, random.Float(-0.5f, 0.5f) * _area.y};
    _particles.push_back({start, Vector2{std::cos(angle), std::sin(angle)} * speed, 0});
}

void ParticleSystem::Update() {
    const float seconds = Time::Delta();
    for (Particle& particle : _particles) {
        particle.age += seconds;
        particle.speed.y -= _gravity * seconds;
        particle.place += particle.speed * seconds;
    }
    std::erase_if(_particles, [&](const Particle& particle) { return particle.age >= _lifetime; });
    _time += seconds;
    if (!IsEmitting())
        return;
    // The fraction carries over: at rate 40 and 0.0625 seconds a frame, 2.5 are due, so two appear
    // now and three in the next frame.
    for (_due += _rate * seconds; _due >= 1; --_due)
        EmitOne();
}

void ParticleSystem::Draw(const Matrix& worldToTarget) {
    if (!_sprite)
        return;
    const Matrix toTarget = worldToTarget * transform().LocalToWorld();
    const Rect bounds = _sprite->Bounds();
    for (const Particle& particle : _particles) {
        const float progress = particle.age / _lifetime, size = Lerp(_startSize, _endSize, progress);
        // Scaling the corner along with the size makes the sprite grow about its origin.
        const Vector2 corner = particle.place + bounds.Min() * size;
        Renderer::Draw({corner.x, corner.y, bounds.width * size, bounds.height * size}, _sprite->Uv(), toTarget,
                       _sprite->GetTexture(), GetMaterial().get(),
                       Color32::From(_color.WithAlpha(_color.a * (1 - progress)), _isAdditive ? 1.f : 0.f));
    }
}

} // namespace engine
