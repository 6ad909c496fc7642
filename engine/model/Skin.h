#pragma once
#include "engine/core/Math.h"

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// What a slot shows: a picture of the atlas, as triangles that follow one bone or several.
struct Attachment {
    /// How far a corner follows a bone, and where it lies relative to that.
    struct Pull {
        uint16_t bone = 0; ///< among `bones`
        float weight = 0;
        Vector2 place;
    };
    /// Those of a corner end at the first without weight.
    static constexpr int MaxPulls = 4;
    struct Corner {
        Vector2 uv;
        std::array<Pull, MaxPulls> pulls;
    };

    std::string name; ///< that of its picture
    /// By name, for it may be lent to another skeleton. None stands for the bone of the slot.
    std::vector<std::string> bones;
    std::vector<Corner> corners;
    std::vector<uint32_t> triangles;
};

/// What the slots of a figure can show. Motions and slots ask for it by the names of the entries, so that a figure
/// changes its clothes by changing its skin.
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
    /// Takes the place of the entry with this slot and name, or comes last.
    void Set(int slot, std::string_view name, std::shared_ptr<const Attachment> attachment);
    /// Sets all entries of another one.
    void Add(const Skin& other);

  private:
    std::string _name;
    std::vector<Entry> _entries;
};

} // namespace engine
