#pragma once
#include "client/ui/characters/CharacterSceneBase.h"

namespace Zav {

class CharacterAlbumListView;
class CharacterBackgroundView;
class SortFilterButtonView;
class Tab;

/// The illustrations of a character's cards, and which of them the player has unlocked.
class CharacterAlbumPresenter : public CharacterSceneBase {
  public:
    Task<> CloseAsync() override;

    MORE_FIELDS(CharacterSceneBase, _backgroundView, _tab, _listView, _sortFilterButtonView)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Unit); }
    Task<> InitializeInternalAsync() override;

  private:
    Ptr<CharacterBackgroundView> _backgroundView;
    Ptr<Tab> _tab;
    Ptr<CharacterAlbumListView> _listView;
    Ptr<SortFilterButtonView> _sortFilterButtonView;
};

} // namespace Zav
