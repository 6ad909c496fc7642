/*
 * Lists a character's own stories on one tab and the stories of their cards on the other. Choosing
 * a tab runs ShowTab, which records it in the context, swaps in the info view for that tab and
 * renders the matching episodes. CardChapterInfoView is an info view that shows the picture of the
 * card behind an episode.
 */
#include "client/scenes/characters/chapters/CharacterChapterSelectPresenter.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/story/select/ChapterSelectView.h"
#include "client/ui/controls/Tab.h"
#include "engine/ui/GraphicTweens.h"
#include "shared/masters/ChapterEpisodeMasters.h"

namespace Zav {

/// Shows the card that the selected story belongs to.
class CardChapterInfoView : public ChapterInfoViewBase {
  public:
    void SetData(const ChapterSelectableEpisode& episode, CancellationToken token) override {
        constexpr float FadeSeconds = 0.3f;
        FadeTo(*_background, 0, FadeSeconds);
        _lockedView->SetActive(episode.Status == EpisodeStatus::Locked);
        // Only the ID is set, so the image is loaded for an otherwise default card and not for the
        // player's own copy. The second part of the episode key must therefore be a card ID.
        Card card;
        card.Id = episode.Master->EpisodeKey().second;
        // SetData returns before the image has arrived. The caller's token goes along with the
        // load so that it can be cancelled.
        BindAsync(LoadCardImageAsync(card), *_cardImage, std::move(token)).Forget();
    }

    FIELDS(_background, _cardImage, _lockedView)

  private:
    Ptr<Graphic> _background;
    Ptr<RawImage> _cardImage;
    Ptr<GameObject> _lockedView;
};

Task<> CharacterChapterSelectPresenter::InitializeInternalAsync() {
    _titleHeaderModule->UpdateData(_context->Character->FullName, DefinedGameTextType::ChapterSelect);
    AddSE(_characterSelectButton->OnClick()).Subscribe([this] { _context->ShowCharacterSelectPopup(); });
    _chapterSelectView->Initialize();
    const Toggles tabs = _tab->Create<CharacterChapterSelectTab>();
    ResetToggles(tabs, _context->SelectedIndex);
    OnSelectChanged(tabs).Subscribe([this](int index) { ShowTab(CharacterChapterSelectTab(index)); }).AddTo(*this);
    return Done();
}

void CharacterChapterSelectPresenter::ShowTab(CharacterChapterSelectTab tab) {
    // Kept in the context so that ResetToggles can select the same tab next time.
    _context->SelectedIndex = int(tab);
    for (size_t i = 0; i < _chapterInfoViews.size(); ++i)
        _chapterInfoViews[i]->gameObject().SetActive(i == size_t(tab));
    // The lookup with at() throws if the tab has no info view.
    _chapterSelectView->ReplaceChapterInfoView(_chapterInfoViews.at(size_t(tab)));

    const DateTime now = DateTimeHelper::Now();
    // Both queries take the whole ID history of the character, not a single ID.
    const std::vector<int>& ids = _context->Character->IdHistories;
    if (tab == CharacterChapterSelectTab::CardEpisode)
        return _chapterSelectView->Render(CardMaster::GetEpisodes(ids, now));
    const auto episodes = CharacterEpisodeMaster::GetList(ids, now);
    _chapterSelectView->Render({episodes.begin(), episodes.end()}, INT_MAX, nullptr);
}

class CharacterChapterSelectDebugStarter : public CharacterDebugStarterBase<CharacterChapterSelectPresenter> {};

} // namespace Zav

COMPONENT(Zav::CardChapterInfoView)
COMPONENT(Zav::CharacterChapterSelectPresenter)
COMPONENT(Zav::CharacterChapterSelectDebugStarter)
