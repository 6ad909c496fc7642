#pragma once
#include "engine/core/Math.h"

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// What a slot shows: a region of the atlas, as triangles that follow one or more bones.
struct Attachment {
    /// A vertex's weight for one bone, and its position relative to that bone.
    struct Influence {
        uint16_t bone = 0; ///< among `bones`
        float weight = 0;
        Vector2 place;
    };
    /// A vertex's list ends at the first entry without weight.
    static constexpr int MaxInfluences = 4;
    struct Corner {
        Vector2 uv;
        std::array<Influence, MaxInfluences> influences;
    };

    std::string name; ///< the name of its image
    /// By name, because another skeleton may use the attachment. An empty list means the slot's bone.
    std::vector<std::string> bones;
    std::vector<Corner> corners;
    std::vector<uint32_t> triangles;
};

/// The attachments available to a figure's slots. Motions refer to them by name, so changing the skin changes the
/// outfit.
class Skin {
  public:
    struct Entry {
        int slot;
        std::string name;
        std::shared_ptr<const Attachment> attachment;
    };

    explicit Skin(std::string name) : _name(std::move(name)) {}

    const std::string& Name() const { return _name; }
    const std::vector<Entry>& Entries() const { return _entries; }

    /// Null when there is none.
    std::shared_ptr<const Attachment> Find(int slot, std::string_view name) const;
    /// Replaces the entry with this slot and name, or appends it.
    void Set(int slot, std::string_view name, std::shared_ptr<const Attachment> attachment);
    /// Copies all entries of another skin.
    void Add(const Skin& other);

  private:
    std::string _name;
    std::vector<Entry> _entries;
};

} // namespace engine
