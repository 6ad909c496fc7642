#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

struct LiveStartInfo;

/// Shows the song's title and credits when a live opens. It is used once.
class LiveMusicInfoAnimation : public Component {
  public:
    /// Completes when the animation has ended; the object is then destroyed. `passiveData` describes the passive
    /// skills.
    Task<> PlayAsync(std::shared_ptr<const LiveStartInfo> info, std::string passiveData);

    /// The name of the unit that performs the song; empty if there is none.
    static std::string GetUnitName(const MusicMaster& master);

    FIELDS(many(2, _musicNames), _unitName, _author, _passiveText, _musicJacket, many(4, _medleyMusicJackets),
           _songNameAnimation)

  private:
    void ShowTitle(std::string_view title);
    Task<> LoadJacketsAsync(std::shared_ptr<const LiveStartInfo> info);

    std::vector<Ptr<Label>> _musicNames; ///< for titles with characters beyond Latin-1, and for other titles
    Ptr<Label> _unitName, _author, _passiveText;
    Ptr<RawImage> _musicJacket;
    std::vector<Ptr<RawImage>> _medleyMusicJackets; ///< by song
    Ptr<Animation> _songNameAnimation;
};

} // namespace Zav
