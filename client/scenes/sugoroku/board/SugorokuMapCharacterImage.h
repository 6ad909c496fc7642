#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/RawImage.h"
#include "shared/events/Sugoroku.h"
#include "shared/masters/SugorokuMasters.h"

namespace Zav {

/// Somebody who stands on a block: a character with a story, or a strong opponent.
class SugorokuMapCharacterImage : public Component {
  public:
    static constexpr const char* StrongEnemySDImagePath =
        "ondemand/sugoroku/sugoroku_enemy/sd_card_sugoroku_enemy_strong.png";

    int GridId = 0;

    Task<> SetCharacterImageAsync(SugorokuMapCharacter characterData, int gridId);
    Task<> SetStrongEnemyImageAsync(int gridId);

    /// Stands on its block, less an offset.
    void SetLocate(const SugorokuMapLayoutMaster& block, Vector2 offset, bool isAnimation);

    FIELDS(_characterImage, _animation, _talkBalloon, _strongEnemyBalloon)

  private:
    static constexpr float MoveDuration = 0.15f;

    /// The costume of the character's first card; 0 if there is none.
    static int GetDefaultClothId(int characterId);
    Task<> ShowAsync(Task<std::shared_ptr<Texture>> picture, int gridId, bool isEnemy);

    Ptr<RawImage> _characterImage;
    Ptr<Animation> _animation;
    Ptr<GameObject> _talkBalloon, _strongEnemyBalloon;
    Tween _move;
};

/// Creates those who stand on the map.
class SugorokuMapCharacterSetter : public Component {
  public:
    using Images = std::vector<Ptr<SugorokuMapCharacterImage>>;

    Task<Images> SetMapCharacterAsync(OrderedMap<int, SugorokuMapCharacter> mapCharactersData);
    /// An opponent on each of these blocks, except where it is beaten.
    Task<Images> SetMapStrongEnemyAsync(std::vector<int> gridIds, std::vector<int> clearGridIds);

    FIELDS(copied(_mapCharacterImagePrefab), _mapCharacterParent)

  private:
    SugorokuMapCharacterImage& Create();

    Ptr<SugorokuMapCharacterImage> _mapCharacterImagePrefab;
    Ptr<RectTransform> _mapCharacterParent;
};

} // namespace Zav
