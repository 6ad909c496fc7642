#pragma once
#include "tools/pack/CueList.h"

namespace Packing {

/// A story script with a voice command before each spoken message, and the cues that those commands play.
struct VoicedScript {
    std::string script;
    std::vector<CueText> cues;
};

/// A message is spoken when its speaker is one of the singers. A voice command that the author wrote stays, and its
/// cue gets the message that follows it.
VoicedScript AddVoices(std::string_view script, const Singers& singers);

} // namespace Packing
