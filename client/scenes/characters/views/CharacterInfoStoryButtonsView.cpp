/*
 * Offers a character's stories through two buttons, one for the character's own episodes and one
 * for those of the cards. The view collects both lists and hands each to its button, which derives
 * its enabled state, new mark and read share from the list alone. A click opens the chapter
 * selection at the matching tab through the scene context that the view's SetData stored, so
 * SetData has to run before the first click.
 */
#include "client/scenes/characters/views/CharacterInfoStoryButtonsView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/characters/chapters/CharacterChapterSelectPresenter.h"
#include "client/ui/controls/Gauge.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ChapterEpisodeMasters.h"

COMPONENT(Zav::CharacterInfoStoryButton)
COMPONENT(Zav::CharacterInfoStoryButtonsView)

namespace Zav {

void CharacterInfoStoryButton::Awake() { AddSE(_button->OnClick()); }

void CharacterInfoStoryButton::SetData(const std::vector<RowOf<IChapterSelectableEpisodeMaster>>& episodeMasters) {
    SetInteractable(!episodeMasters.empty());
    _newIcon->SetActive(HasNewEpisode(episodeMasters, *Player::Data(), INT_MAX, DateTimeHelper::Now()));
    const auto read = std::ranges::count_if(episodeMasters, [](const auto& row) {
        const auto [category, id] = row->EpisodeKey();
        return Player::IsEpisodeRead(category, id);
    });
    // At least 1, so that an empty list gives 0% instead of a division by zero. With 3 of 8
    // episodes read the bar fills to 0.375 and the text shows 37%, because the integer division
    // rounds down; 100% therefore appears only when every episode is read.
    const auto all = std::max<int64_t>(std::ssize(episodeMasters), 1);
    _progressImage->SetFillAmount(float(read) / float(all));
    _progressText->SetText(Format("{0}%", read * 100 / all));
}

void CharacterInfoStoryButton::SetInteractable(bool isEnable) {
    _button->SetInteractable(isEnable);
    _progressImage->gameObject().SetActive(isEnable);
    _progressText->gameObject().SetActive(isEnable);
}

void CharacterInfoStoryButtonsView::Awake() {
    _characterEpisodeButton->OnClick().Subscribe(
        [this] { _sceneContext->LoadChapterSelect(int(CharacterChapterSelectTab::CharacterEpisode)); });
    _cardEpisodeButton->OnClick().Subscribe(
        [this] { _sceneContext->LoadChapterSelect(int(CharacterChapterSelectTab::CardEpisode)); });
}

void CharacterInfoStoryButtonsView::SetData(std::shared_ptr<CharacterSceneContext> sceneContext) {
    _sceneContext = std::move(sceneContext);
    // One time for both queries, so that the two buttons agree on which episodes are out.
    const DateTime now = DateTimeHelper::Now();
    const std::vector<int>& ids = _sceneContext->Character->IdHistories;
    const auto own = CharacterEpisodeMaster::GetList(ids, now);
    const auto ofCards = CardMaster::GetEpisodes(ids, now);
    _characterEpisodeButton->SetData({own.begin(), own.end()});
    _cardEpisodeButton->SetData({ofCards.begin(), ofCards.end()});
}

} // namespace Zav
