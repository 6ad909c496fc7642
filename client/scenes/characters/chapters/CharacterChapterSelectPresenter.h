/*
 * Declares the story selection screen, whose two tabs share one chapter list but use an info view
 * each.
 */
#pragma once
#include "client/ui/characters/CharacterSceneBase.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

class ChapterInfoViewBase;
class ChapterSelectView;
class Tab;

// The values serve as indexes into _chapterInfoViews and are stored as the context's
// SelectedIndex, so a new or moved tab needs its info view at the same position.
ENUM(CharacterChapterSelectTab, CharacterEpisode NAMED("Character Story"), CardEpisode NAMED("Member Episode"))

/// Lists the stories of a character and of their cards.
class CharacterChapterSelectPresenter : public CharacterSceneBase {
  public:
    MORE_FIELDS(CharacterSceneBase, _characterSelectButton, _tab, _chapterSelectView, _chapterInfoViews)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Story); }
    Task<> InitializeInternalAsync() override;

  private:
    void ShowTab(CharacterChapterSelectTab tab);

    Ptr<Button> _characterSelectButton;
    Ptr<Tab> _tab;
    Ptr<ChapterSelectView> _chapterSelectView;
    std::vector<Ptr<ChapterInfoViewBase>> _chapterInfoViews; ///< by tab
};

} // namespace Zav
