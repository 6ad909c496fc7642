#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

struct LiveStartInfo;

/// Names the song and its people when a live opens. It is seen once.
class LiveMusicInfoAnimation : public Component {
  public:
    /// Completes when the animation is over, and then the object goes. `passiveData` tells what the passive skills do.
    Task<> PlayAsync(std::shared_ptr<const LiveStartInfo> info, std::string passiveData);

    /// Who plays a song; empty for nobody.
    static std::string GetUnitName(const MusicMaster& master);

    FIELDS(many(2, _musicNames), _unitName, _author, _passiveText, _musicJacket, many(4, _medleyMusicJackets),
           _songNameAnimation)

  private:
    void ShowTitle(std::string_view title);
    Task<> LoadJacketsAsync(std::shared_ptr<const LiveStartInfo> info);

    std::vector<Ptr<Label>> _musicNames; ///< for titles with characters beyond Latin-1, and for the others
    Ptr<Label> _unitName, _author, _passiveText;
    Ptr<RawImage> _musicJacket;
    std::vector<Ptr<RawImage>> _medleyMusicJackets; ///< by song
    Ptr<Animation> _songNameAnimation;
};

} // namespace Zav
