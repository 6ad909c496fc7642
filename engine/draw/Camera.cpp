/*
 * Draws the visible objects through each enabled camera. OnEnable and OnDisable keep the list of
 * cameras, and RenderAll goes through it by depth. Render collects and sorts what its camera sees,
 * draws it with one world-to-pixel matrix, then lets the effects on its object rework the target.
 * WorldToScreen and ScreenToWorld use the same matrices, so they agree with the picture.
 */
#include "engine/draw/Camera.h"

#include "engine/core/GameObject.h"
#include "engine/core/Scheduler.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/WorldRenderer.h"

COMPONENT(engine::Camera)

namespace engine {
namespace {

// In the order of enabling, which decides between cameras of equal depth.
std::vector<Camera*> all;

struct Seen {
    int order;
    float distance;
    size_t index; // in the order in which they were enabled
    Visible* object;

    bool operator<(const Seen& other) const {
        // Lower order first, then far before near, so that nearer objects cover farther ones. The
        // index settles ties, since the sort is not stable and equal objects could otherwise
        // flicker.
        return std::tuple(order, -distance, index) < std::tuple(other.order, -other.distance, other.index);
    }
};

} // namespace

void Camera::OnEnable() { all.push_back(this); }
void Camera::OnDisable() { std::erase(all, this); }

Ptr<Camera> Camera::Main() {
    auto found = std::ranges::find_if(all, [](Camera* camera) { return camera->gameObject().Tag() == "MainCamera"; });
    return found == all.end() ? nullptr : Ptr<Camera>(*found);
}

Vector2 Camera::TargetSize() const { return _target ? _target->Size() : Screen::Size(); }

Matrix Camera::WorldToCamera() const {
    // Scale is left out, so scaling the camera's object does not zoom.
    return Matrix::FromTransform(transform().Position(), transform().Rotation(), {1, 1, 1}).Inverse();
}

Matrix Camera::CameraToTarget() const {
    Vector2 half = TargetSize() / 2;
    if (_isOrthographic) {
        // Pixels per unit: a target 1080 high with size 5 gives 540 / 5 = 108. The last row yields
        // 1, so dividing by it changes nothing.
        float scale = half.y / _orthographicSize;
        return {{{scale, 0, 0, half.x}, {0, scale, 0, half.y}, {0, 0, 0, 1}}};
    }
    float scale = half.y / std::tan(_fieldOfView / 2 * ToRadians);
    // The last row yields the distance. The middle is multiplied by it too, because the later
    // division by distance applies to the whole sum.
    return {{{scale, 0, half.x, 0}, {0, scale, half.y, 0}, {0, 0, 1, 0}}};
}

Vector3 Camera::WorldToScreen(Vector3 place) const {
    Vector3 seen = WorldToCamera().Point(place), pixel = CameraToTarget().Point(seen);
    return Vector3(pixel.XY() / pixel.z, seen.z);
}

Vector3 Camera::ScreenToWorld(Vector3 place) const {
    Matrix toTarget = CameraToTarget();
    // The first matrix element is pixels per unit at distance 1. In perspective a pixel covers
    // more the farther away it is; in an orthographic view it covers the same everywhere.
    float depth = _isOrthographic ? 1 : place.z;
    Vector2 fromMiddle = (place.XY() - TargetSize() / 2) * (depth / toTarget.m[0][0]);
    return WorldToCamera().Inverse().Point(Vector3(fromMiddle, place.z));
}

void Camera::Render() {
    const Matrix toCamera = WorldToCamera(), toTarget = CameraToTarget() * toCamera;
    constexpr size_t UsuallySeen = 1024;
    // Shared by all cameras to reuse its memory, so no object's Draw may render another camera.
    static std::vector<Seen> seen;
    seen.clear();
    seen.reserve(UsuallySeen);
    const auto& objects = Visible::All();
    for (size_t i = 0; i < objects.size(); ++i) {
        Visible& object = *objects[i];
        if (!object.IsSeenBy(*this))
            continue;
        float distance = toCamera.Point(object.transform().Position()).z;
        if (distance >= _nearest && distance <= _farthest)
            seen.push_back({object.SortingOrder(), distance, i, &object});
    }
    std::ranges::sort(seen, std::less());

    // A weak reference, which does not keep a replaced texture alive. RenderNewTargets compares it
    // with the present target.
    _lastDrawnTarget = _target;
    Renderer::TargetScope into(_target);
    if (_background)
        Renderer::Clear(_target ? *_background : _background->WithAlpha(1)); // the screen is opaque
    for (const Seen& item : seen)
        item.object->Draw(toTarget);
    ApplyEffects();
}

void Camera::ApplyEffects() {
    for (Component* component : gameObject().Components())
        if (auto* effect = dynamic_cast<CameraEffect*>(component); effect && component->IsEnabled()) {
            // Needs the target scope that Render opened. Each effect reads a copy, since it writes
            // to the target itself, and so builds on the result of the one before.
            auto target = Renderer::Target();
            auto picture = RenderTexture::Temporary(target->Width(), target->Height());
            Renderer::Blit(target, picture);
            effect->Apply(picture, target);
        }
}

void Camera::RenderNewTargets() {
    for (size_t i = 0; i < all.size(); ++i)
        if (Camera* camera = all[i]; camera->_target && camera->_target != camera->_lastDrawnTarget.lock())
            Scheduler::Call([camera] { camera->Render(); });
}

void Camera::RenderAll() {
    static std::vector<std::tuple<float, size_t, Camera*>> cameras;
    cameras.clear();
    for (size_t i = 0; i < all.size(); ++i)
        cameras.emplace_back(all[i]->_depth, i, all[i]);
    // The unique index decides equal depths, so pointers are never compared.
    std::ranges::sort(cameras);
    for (auto& [depth, index, camera] : cameras)
        try {
            camera->Render();
        } catch (...) {
            // One camera's failure is reported and the others still render.
            Scheduler::ReportUnobserved(std::current_exception());
        }
}

} // namespace engine
