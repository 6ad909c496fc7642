/*
 * Builds one lens flare per rarity on a circle, then makes them grow in turn. Initialize must run
 * before PlayAsync: it tints the shared prototype for each card, copies it, and regroups the parts
 * of all copies under this object. PlayAsync pairs _flares with _rarities by index, which is why a
 * second Initialize, appending to one and replacing the other, would break the match.
 */
#include "client/scenes/gacha/performance/stagecraft/GachaCircularFlare.h"

#include "engine/core/Hue.h"
#include "framework/extensions/TransformExtensions.h"

COMPONENT(Zav::GachaCircularFlare)

namespace Zav {
namespace {

// The fallback covers ids outside the list: with four values, id 3 takes the last one and id 4
// takes `otherwise`.
template <class T> T Of(const std::vector<T>& values, int rarityId, T otherwise) {
    return rarityId >= 0 && size_t(rarityId) < values.size() ? values[size_t(rarityId)] : otherwise;
}

void GatherTree(Transform& node, std::vector<Transform*>& tree) {
    tree.push_back(&node);
    for (Transform* child : node.Children())
        GatherTree(*child, tree);
}

} // namespace

void GachaCircularFlare::Initialize(std::vector<int> rarities) {
    _rarities = std::move(rarities);
    std::vector<Transform*> parts;
    for (size_t i = 0; i < _rarities.size(); ++i) {
        const Color color = Of(_colors, _rarities[i], Color::White);
        for (const auto& image : {_flareGlow, _flareStreak, _flareShimmer})
            if (image)
                Zarodor::Extensions::SetRGB(*image, color);
        if (_flareAnimationDirector)
            _flareAnimationDirector->SetActive(_rarities[i] > 3);

        LensFlareController& flare = Copy(*_controllerBase, &transform());
        flare.Initialize();
        flare.SetColorHue(HueOf(color));
        flare.SetScale(0);
        flare.SetIntensity(float(Of(_intensities, _rarities[i], 1)));

        // Moves the parts of all flares to one parent and sorts them by kind, so that each kind is drawn in one layer.
        std::vector<Transform*> tree;
        // The tree is gathered before any part is moved, because changing parents takes the
        // children away from the nodes being walked.
        GatherTree(flare.transform(), tree);
        // Starts at the top and goes clockwise. With four cards and a radius of 300, they sit at
        // (0, 300), (300, 0), (0, -300) and (-300, 0).
        const float angle = Pi / 2 - 2 * Pi * float(i) / float(_rarities.size());
        for (Transform* part : tree)
            part->SetParent(&transform());
        for (std::string_view name : {PositionObjectName, CenterObjectName})
            if (auto part = std::ranges::find(tree, name, &Transform::Name); part != tree.end())
                (*part)->SetLocalPosition({_radius * std::cos(angle), _radius * std::sin(angle)});
        parts.insert(parts.end(), tree.begin(), tree.end());

        flare.gameObject().SetActive(true);
        _flares.push_back(flare);
    }
    // Each part in turn moves to the front, so the final order is the reverse of the sorted one:
    // A1 A2 B1 B2 ends as B2 B1 A2 A1.
    std::ranges::stable_sort(parts, {}, &Transform::Name);
    for (Transform* part : parts)
        part->SetAsFirstSibling();
}

Task<> GachaCircularFlare::PlayAsync(CancellationToken token) {
    for (size_t i = 0; i < _flares.size(); ++i) {
        const Ptr<LensFlareController> flare = _flares[i];
        // The tween outlives this loop step, so it holds its own copy of the pointer and checks it
        // before each use. Without curve keys the growth is linear.
        Tween::Between<float>(0, Of(_scales, _rarities[i], 1.f), _duration, [flare](float scale) {
            if (flare)
                flare->SetScale(scale);
        }).SetEase([curve = _scaleAnimationCurve](float t) {
              return curve.Keys().empty() ? t : curve.At(t);
          }).TieTo(*this);
        const double end = Time::Now() + _interval;
        // Cancelling ends the waits but not the loop, so the remaining flares still start. With
        // ten flares and the default times, the method completes after about 1 second, while the
        // last flare grows until about 1.3.
        co_await Until([&] { return token.IsCanceled() || Time::Now() >= end; });
    }
}

} // namespace Zav
