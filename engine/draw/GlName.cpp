/*
 * Creates OpenGL names and postpones their deletion. A destructor may run on a thread without the
 * OpenGL context, so it only queues its name under a lock; FreeAbandoned, which needs the context,
 * deletes the queued names.
 */
#include "engine/draw/GlName.h"

#include <GLES3/gl3.h>
#include <mutex>
#include <vector>

namespace engine {
namespace {

struct Abandoned {
    std::mutex mutex;
    // One list for each Kind, used as the index.
    std::vector<uint32_t> ids[3];
};

// Never destroyed: textures may outlive every other global.
Abandoned& GetAbandoned() {
    static auto& abandoned = *new Abandoned;
    return abandoned;
}

} // namespace

GlName::GlName(Kind kind) : _kind(kind) {
    // The order must match Kind, as in FreeAbandoned.
    static constexpr decltype(&glGenTextures) Make[] = {glGenTextures, glGenFramebuffers, glGenRenderbuffers};
    Make[kind](1, &_id);
}

GlName::~GlName() {
    // Zero means default-constructed or moved from: nothing is owned.
    if (!_id)
        return;
    auto& abandoned = GetAbandoned();
    std::lock_guard lock(abandoned.mutex);
    abandoned.ids[_kind].push_back(_id);
}

void GlName::FreeAbandoned() {
    static constexpr decltype(&glDeleteTextures) Free[] = {glDeleteTextures, glDeleteFramebuffers,
                                                           glDeleteRenderbuffers};
    auto& abandoned = GetAbandoned();
    std::lock_guard lock(abandoned.mutex);
    for (int kind = 0; kind < 3; ++kind) {
        auto& ids = abandoned.ids[kind];
        if (!ids.empty())
            Free[kind](GLsizei(ids.size()), ids.data());
        ids.clear();
    }
}

} // namespace engine
