#include "engine/model/SkeletonReader.h"

#include "engine/core/Format.h"
#include "engine/core/OrderedMap.h"
#include "engine/model/Affine.h"
#include "engine/wire/Json.h"

#include <algorithm>

namespace engine {

/// A skeleton as a JSON file. Lengths are in pixels of the artwork, y goes up, and angles are in degrees
/// counterclockwise. Colours and scales default to 1.
struct SkeletonFile {
    /// `x` and `y` are relative to the parent, which must precede the bone in the list.
    struct Bone {
        std::string name, parent;
        float x = 0, y = 0, angle = 0, scaleX = 1, scaleY = 1;
        FIELDS(name, parent, x, y, angle, scaleX, scaleY)
    };

    /// In drawing order, from back to front. `attachment` is the entry of the skin that the slot shows at rest.
    struct Slot {
        std::string name, bone, attachment;
        Color color = Color::White;
        bool additive = false;
        FIELDS(name, bone, attachment, color, additive)
    };

    /// An image centred at a position relative to the slot's bone or, with `points`, a triangle mesh.
    struct Attachment {
        std::string name; ///< of the region in the atlas; by default that of the entry
        float x = 0, y = 0, angle = 0;
        float width = 0, height = 0; ///< of the whole image; by default its size in the atlas

        std::vector<std::array<float, 4>> points; ///< x, y, and the position in the image, from 0 to 1, right and up
        std::vector<std::array<uint32_t, 3>> triangles;
        std::vector<std::string> bones;          ///< that the points follow; without any, that of the slot
        std::vector<std::vector<float>> weights; ///< for each point, one for each of `bones`
        FIELDS(name, x, y, angle, width, height, points, triangles, bones, weights)
    };

    struct Skin {
        std::string name;
        OrderedMap<std::string, OrderedMap<std::string, Attachment>> slots; ///< entries by the name of their slot
        FIELDS(name, slots)
    };

    /// A key is `[time, value]`, or `[time, value, "Linear"]` with a shape of `CurveShape`, and two slopes if that is
    /// "Free".
    using Keys = std::vector<std::tuple<float, float, CurveShape, float, float>>;

    /// Positions and angles are added to the rest pose; scales multiply it.
    struct BoneTrack {
        Keys x, y, angle, scaleX, scaleY;
        FIELDS(x, y, angle, scaleX, scaleY)
    };

    struct SlotTrack {
        Keys red, green, blue, alpha;
        std::vector<std::pair<float, std::string>> attachment; ///< `[time, entry of the skin]`
        FIELDS(red, green, blue, alpha, attachment)
    };

    struct Animation {
        float length = 0; ///< in seconds; up to the last key if it is left out
        OrderedMap<std::string, BoneTrack> bones;
        OrderedMap<std::string, SlotTrack> slots;
        std::vector<std::pair<float, std::string>> events; ///< `[time, name]`
        FIELDS(length, bones, slots, events)
    };

    std::vector<Bone> bones;
    std::vector<Slot> slots;
    std::vector<Skin> skins;
    OrderedMap<std::string, Animation> animations;
    FIELDS(bones, slots, skins, animations)
};

namespace {

Curve ToCurve(const SkeletonFile::Keys& keys, float& length) {
    std::vector<CurveKey> made;
    for (auto [time, value, shape, slopeIn, slopeOut] : keys) {
        made.push_back({time, value, shape, slopeIn, slopeOut});
        length = std::max(length, time);
    }
    return Curve(std::move(made));
}

void SortByTime(auto& keys, float& length) {
    std::stable_sort(keys.begin(), keys.end(), [](auto& a, auto& b) { return a.first < b.first; });
    if (!keys.empty())
        length = std::max(length, keys.back().first);
}

std::shared_ptr<const Motion> ToMotion(SkeletonFile::Animation file, std::string name) {
    auto motion = std::make_shared<Motion>();
    motion->name = std::move(name);
    float length = 1 / 60.f;
    for (auto& [bone, keys] : file.bones)
        motion->bones.push_back({bone, ToCurve(keys.x, length), ToCurve(keys.y, length), ToCurve(keys.angle, length),
                                 ToCurve(keys.scaleX, length), ToCurve(keys.scaleY, length)});
    for (auto& [slot, keys] : file.slots) {
        SortByTime(keys.attachment, length);
        motion->slots.push_back({slot, ToCurve(keys.red, length), ToCurve(keys.green, length),
                                 ToCurve(keys.blue, length), ToCurve(keys.alpha, length), std::move(keys.attachment)});
    }
    SortByTime(file.events, length);
    for (auto& [time, event] : file.events)
        motion->events.push_back({time, std::move(event)});
    motion->length = file.length > 0 ? std::max(file.length, 1 / 60.f) : length;
    return motion;
}

/// Builds the skeleton from the file's records, and keeps track of the current element for errors.
class Builder {
  public:
    explicit Builder(const Atlas& atlas) : _atlas(atlas) {}

    std::shared_ptr<SkeletonData> Build(SkeletonFile file, float scale) {
        for (const SkeletonFile::Bone& bone : file.bones)
            AddBone(bone);
        for (const SkeletonFile::Slot& slot : file.slots) {
            _element = Format("the slot \"{0}\"", slot.name);
            _slots.push_back({slot.name, FindBone(slot.bone), slot.attachment, slot.color, slot.additive});
        }
        std::vector<std::shared_ptr<const Skin>> skins;
        for (const SkeletonFile::Skin& skin : file.skins)
            skins.push_back(ToSkin(skin));
        auto data = std::make_shared<SkeletonData>(std::move(_bones), std::move(_slots), std::move(skins), scale);
        for (auto& [name, animation] : file.animations) {
            data->AddMotion(ToMotion(std::move(animation), name));
            _element = Format("the animation \"{0}\"", name);
            const BoundMotion& bound = *data->Motions().back();
            if (std::ranges::count(bound.bones, -1) + std::ranges::count(bound.slots, -1) > 0)
                Fail("moves a bone or slot that is not there");
        }
        return data;
    }

  private:
    [[noreturn]] void Fail(const std::string& problem) const { throw WireError(_element + " " + problem); }

    int FindBone(const std::string& name) const {
        auto found = std::ranges::find(_bones, name, &Bone::name);
        if (found == _bones.end())
            Fail(Format("refers to the bone \"{0}\", which is not listed before it", name));
        return int(found - _bones.begin());
    }

    void AddBone(const SkeletonFile::Bone& bone) {
        _element = Format("the bone \"{0}\"", bone.name);
        const int parent = bone.parent.empty() ? -1 : FindBone(bone.parent);
        const Affine place = Affine::FromTransform({bone.x, bone.y}, bone.angle, {bone.scaleX, bone.scaleY});
        _restTransforms.push_back(parent < 0 ? place : _restTransforms[size_t(parent)] * place);
        _bones.push_back({bone.name, parent, {bone.x, bone.y, bone.angle, bone.scaleX, bone.scaleY}});
    }

    std::shared_ptr<const Skin> ToSkin(const SkeletonFile::Skin& file) {
        auto skin = std::make_shared<Skin>(file.name);
        for (const auto& [slot, entries] : file.slots) {
            _element = Format("the skin \"{0}\"", file.name);
            const auto found = std::ranges::find(_slots, slot, &Slot::name);
            if (found == _slots.end())
                Fail(Format("has images for the slot \"{0}\", which does not exist", slot));
            for (const auto& [name, attachment] : entries) {
                _element = Format("\"{0}\" in the skin \"{1}\"", name, file.name);
                skin->Set(int(found - _slots.begin()), name, ToAttachment(attachment, name, found->bone));
            }
        }
        return skin;
    }

    std::shared_ptr<const Attachment> ToAttachment(const SkeletonFile::Attachment& file, const std::string& entry,
                                                   int bone) const {
        auto attachment = std::make_shared<Attachment>();
        attachment->name = file.name.empty() ? entry : file.name;
        const AtlasRegion* region = _atlas.Find(attachment->name);
        if (!region)
            Fail(Format("shows the picture \"{0}\", which the atlas lacks", attachment->name));
        if (file.points.empty())
            FillImage(*attachment, file, *region);
        else
            FillMesh(*attachment, file, *region, bone);
        return attachment;
    }

    static void FillImage(Attachment& image, const SkeletonFile::Attachment& file, const AtlasRegion& region) {
        const Vector2 original(float(region.originalWidth), float(region.originalHeight));
        const Vector2 size(file.width > 0 ? file.width : original.x, file.height > 0 ? file.height : original.y);
        const Affine place = Affine::FromTransform({file.x, file.y}, file.angle, size);
        const float left = region.offsetX / original.x, right = left + float(region.width) / original.x;
        const float bottom = region.offsetY / original.y, top = bottom + float(region.height) / original.y;
        for (Vector2 corner : {Vector2(left, bottom), Vector2(left, top), Vector2(right, top), Vector2(right, bottom)})
            image.corners.push_back({region.UvAt(corner), {{{0, 1, place.Point(corner - Vector2(0.5f, 0.5f))}}}});
        image.triangles = {0, 1, 2, 0, 2, 3};
    }

    void FillMesh(Attachment& mesh, const SkeletonFile::Attachment& file, const AtlasRegion& region, int bone) const {
        std::vector<int> bones;
        for (const std::string& name : file.bones)
            bones.push_back(FindBone(name));
        if (file.weights.size() != (bones.empty() ? 0 : file.points.size()))
            Fail("has not as many weights as points");
        mesh.bones = file.bones;
        for (size_t i = 0; i < file.points.size(); ++i) {
            const auto [x, y, u, v] = file.points[i];
            Attachment::Corner corner{region.UvAt({u, v}), {{{0, 1, {x, y}}}}};
            if (!bones.empty())
                corner.influences = ToInfluences(file.weights[i], bones, _restTransforms[size_t(bone)].Point({x, y}));
            mesh.corners.push_back(corner);
        }
        for (const auto& triangle : file.triangles)
            for (uint32_t corner : triangle) {
                if (corner >= mesh.corners.size())
                    Fail(Format("has a triangle with the point {0}, which is not there", corner));
                mesh.triangles.push_back(corner);
            }
    }

    decltype(Attachment::Corner::influences) ToInfluences(const std::vector<float>& weights,
                                                          const std::vector<int>& bones, Vector2 place) const {
        decltype(Attachment::Corner::influences) influences;
        float sum = 0;
        size_t count = 0;
        for (size_t i = 0; i < weights.size(); ++i) {
            if (weights[i] == 0)
                continue;
            if (i >= bones.size() || count == influences.size() || weights[i] < 0)
                Fail(Format("has a point that does not follow 1 to {0} of its bones", Attachment::MaxInfluences));
            influences[count++] = {uint16_t(i), weights[i], _restTransforms[size_t(bones[i])].InversePoint(place)};
            sum += weights[i];
        }
        if (count == 0)
            Fail("has a point that follows no bone");
        for (Attachment::Influence& influence : influences)
            influence.weight /= sum;
        return influences;
    }

    const Atlas& _atlas;
    std::string _element;
    std::vector<Bone> _bones;
    std::vector<Affine> _restTransforms; ///< of the bones at rest
    std::vector<Slot> _slots;
};

} // namespace

std::shared_ptr<SkeletonData> ReadSkeleton(const TextAsset& file, const Atlas& atlas, float scale) {
    try {
        return Builder(atlas).Build(FromJson<SkeletonFile>(file.Text()), scale);
    } catch (const WireError& error) {
        throw Error((file.Path().empty() ? "skeleton" : file.Path()) + ": " + error.what());
    }
}

std::shared_ptr<const Motion> ReadMotion(JsonReader& text, std::string name) {
    SkeletonFile::Animation file;
    ReadJson(text, TypeOf<SkeletonFile::Animation>(), &file);
    return ToMotion(std::move(file), std::move(name));
}

} // namespace engine
