#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"

namespace Zav {

struct LiveStartInfo;

/// Names the song and its people when a live opens. It is seen once.
class LiveMusicInfoAnimation : public Component {
  public:
    /// Ends when the animation is over, and then the object goes. `passiveData` tells what the passive skills do.
    Task<> PlayAsync(std::shared_ptr<const LiveStartInfo> info, std::string passiveData);

    FIELDS(_musicName, _unitName, _author, _passiveText, _musicJacket, many(4, _medleyMusicJackets), _songNameAnimation)

  private:
    Task<> LoadJacketsAsync(std::shared_ptr<const LiveStartInfo> info);

    Ptr<Label> _musicName, _unitName, _author, _passiveText;
    Ptr<RawImage> _musicJacket;
    std::vector<Ptr<RawImage>> _medleyMusicJackets; ///< by song
    Ptr<Animation> _songNameAnimation;
};

} // namespace Zav
