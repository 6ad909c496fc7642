/*
 * Poses a layered character once a frame and turns the pose into triangles on demand. `LateUpdate`
 * lets the motion drivers write to the stored pose, copies it, and lets the later stages work on
 * the copy, so their changes do not pile up from frame to frame. `Draw` and `TouchAreaAt` both
 * deform the parts from that copy.
 */
#include "engine/model/puppet/Puppet.h"

#include "engine/core/GameObject.h"
#include "engine/core/Time.h"
#include "engine/draw/Renderer.h"

COMPONENT(engine::Puppet)

namespace engine {
namespace {

// Each `side` is positive when the point lies to the left of an edge. Mixed signs mean outside,
// whichever way the triangle winds: with corners (0,0), (1,0), (0,1), the point (1,1) gives 1, -1
// and 1.
bool Contains(const Mesh& mesh, Vector2 point) {
    for (size_t first = 0; first < mesh.triangles.size(); first += 3) {
        const auto side = [&](size_t from, size_t to) {
            const Vector3 start = mesh.vertices[mesh.triangles[first + from]].position;
            return Cross(mesh.vertices[mesh.triangles[first + to]].position - start, Vector3(point) - start).z;
        };
        const auto [least, most] = std::minmax({side(0, 1), side(1, 2), side(2, 0)});
        if (least != most && (least >= 0 || most <= 0))
            return true;
    }
    return false;
}

} // namespace

// Both poses start anew, so parameter values stored for the earlier data are lost.
void Puppet::SetData(std::shared_ptr<PuppetData> data) {
    _data = std::move(data);
    _pose = _stored = PuppetPose(_data);
}

void Puppet::Awake() { SetData(_data); }

void Puppet::LateUpdate() {
    using enum PuppetDriver::Stage;
    _drivers.clear();
    for (Component* component : gameObject().Components())
        if (auto* driver = dynamic_cast<PuppetDriver*>(component))
            _drivers.emplace_back(driver);

    RunDrivers(Motion, _stored);
    _pose = _stored;
    for (const auto stage : {Expression, Overlay, Physics})
        RunDrivers(stage, _pose);
    _pose.Clamp();
}

void Puppet::RunDrivers(PuppetDriver::Stage stage, PuppetPose& pose) {
    // Tested at each driver's turn, so one that an earlier driver has just disabled is skipped.
    for (const Ptr<PuppetDriver>& driver : _drivers)
        if (driver && driver->IsEnabled() && driver->GetStage() == stage)
            driver->Drive(pose, Time::Delta());
}

bool Puppet::IsSeenBy(const Camera& camera) const {
    return (!_camera || _camera.Get() == &camera) && WorldRenderer::IsSeenBy(camera);
}

void Puppet::Draw(const Matrix& worldToTarget) {
    if (!_data)
        return;
    _mesh.Clear();
    for (const PuppetData::Part& part : _data->parts)
        if (const float opacity = part.OpacityAt(_pose.Values()); opacity > 0)
            part.AddTo(_mesh, _pose.Values(), opacity);
    Renderer::Draw(_mesh, worldToTarget * transform().LocalToWorld(), _data->texture, GetMaterial().get());
}

std::string_view Puppet::TouchAreaAt(Vector3 worldPosition) const {
    // `Response::At` indexes the values unchecked, so no part may be evaluated while there are
    // none.
    if (_pose.Values().empty())
        return {};
    const Vector2 point = transform().WorldToLocal().Point(worldPosition).XY();
    Mesh mesh;
    // From front to back. Parts without a touch area are passed over and do not shield those
    // behind them.
    for (auto part = _data->parts.rbegin(); part != _data->parts.rend(); ++part) {
        if (part->touchArea.empty() || part->OpacityAt(_pose.Values()) <= 0)
            continue;
        mesh.Clear();
        part->AddTo(mesh, _pose.Values(), 1);
        if (Contains(mesh, point))
            return part->touchArea;
    }
    return {};
}

} // namespace engine
