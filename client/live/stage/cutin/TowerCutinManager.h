#pragma once
#include "client/live/stage/cutin/LiveCutinManagerBase.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Image.h"

namespace Zav {

/// The cut-ins of modes with large decks: the tower, all-star raids and DJ simulators. Each skill brings the next card
/// of the deck, and one line of its character.
class TowerCutinManager : public LiveCutinManagerBase {
  public:
    /// Takes the cards in the order in which their skills are used.
    Task<> InitializeAsync(Cards cards, std::vector<int> live2dIds, std::vector<int> playMainCardIds) override;
    /// Replaces a cut-in that is still visible.
    void Play(int cardId, bool isEnemy) override;
    /// The next cut-in is that of the first card again.
    void Reset() override;

    void Update() override;

    /// The speaking position, from 0, of each character's line. Characters who speak several times in a row use all
    /// positions in turn, so that their lines differ; all others use the last.
    static std::vector<size_t> GetSpeakerOrders(std::span<const int> characterIds);

    bool IsPlayVoice = true;

    FIELDS(_renderer, _animation, _beginClip, _endClip)

  private:
    struct Data {
        std::shared_ptr<Card> Owner;
        std::shared_ptr<Sprite> Picture;
        std::shared_ptr<const CueSheet> Acb; ///< null for a character without a voice
        int CueId = 0;
        float Length = 0; ///< in seconds
    };

    void Hide();

    Ptr<Image> _renderer;
    Ptr<Animation> _animation;
    std::shared_ptr<Clip> _beginClip, _endClip;

    std::vector<Data> _dataList;
    size_t _index = 0;    ///< the next entry
    double _hideTime = 0; ///< 0 while no cut-in is visible
};

} // namespace Zav
