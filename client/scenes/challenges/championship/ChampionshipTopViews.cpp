#include "client/scenes/challenges/championship/ChampionshipTopViews.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/ui/popups/RecordPopups.h"
#include "shared/masters/ConditionMaster.h"

COMPONENT(Zav::ChampionshipTopTermStatusViewBase)
COMPONENT(Zav::ChampionshipTopOutOfTermView)
COMPONENT(Zav::ChampionshipTopInTermView)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

Task<> LoadAsync(const Button& button, std::string path) {
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(std::move(path)), *button.GetComponent<RawImage>());
}

} // namespace

// ---- when

void ChampionshipTopTermStatusViewBase::Initialize(ChampionshipMaster::Row master) {
    _master = std::move(master);
    AddSE(_summaryButton->OnClick()).Subscribe([this] { ShowSummaryPopupAsync(*_master).Forget(); });
    AddSE(_scheduleButton->OnClick()).Subscribe([this] { ShowSchedulePopupAsync(*_master).Forget(); });
}

void ChampionshipTopTermStatusViewBase::SetActive(bool isActive) {
    gameObject().SetActive(isActive);
    if (isActive)
        _dateTimeText->SetText(GetHoldTimeText(_master->GetDisplayStartDate(), _master->EndDate));
}

std::string ChampionshipTopTermStatusViewBase::GetHoldTimeText(DateTime start, DateTime end) const {
    return Format(Text::CommonRange, DateTimeHelper::ToStringEN(start, _timeFormat),
                  DateTimeHelper::ToStringEN(end, _timeFormat));
}

std::string ChampionshipTopOutOfTermView::GetHoldTimeText(DateTime start, DateTime end) const {
    return Format(Text::ChampionshipTopTerm, ChampionshipTopTermStatusViewBase::GetHoldTimeText(start, end));
}

// ---- what the player can do

void ChampionshipTopInTermView::Awake() {
    for (const auto& button :
         {_selectLeagueButton, _goLiveButton, _entryButton, _rankingButton, _conditionDetailButton})
        AddSE(button->OnClick());
}

Task<> ChampionshipTopInTermView::UpdateViewAsync(ChampionshipMaster::Row master, int myLeagueId, int score) {
    const bool inTerm = IsValidTerm(*master);
    _entryButton->SetInteractable(inTerm);
    _goLiveButton->SetInteractable(inTerm);
    _entryAvailableText->SetActive(inTerm);
    for (const auto& text : _endTermTexts)
        text->SetActive(!inTerm);

    const bool canChoose = master->CanEntry && IsAvailable(*master, *Player::Data());
    const bool hasChosen = myLeagueId > 0;
    _selectLeagueButton->SetInteractable(inTerm && canChoose);
    _conditionDetailButton->gameObject().SetActive(inTerm && !canChoose);
    _selectLeagueButton->gameObject().SetActive(!hasChosen);
    _goLiveButton->gameObject().SetActive(hasChosen);

    const bool isCounting = master->IsCountingTerm(DateTimeHelper::Now());
    _rankingButton->gameObject().SetActive(master->CanEntry);
    _rankingButton->SetInteractable(!isCounting);
    _rankingButtonCover->SetActive(isCounting);
    _liveLabel->SetActive(!master->CanEntry);
    _score->SetText(std::to_string(score));

    SetActiveFromParent(*_selectedLeagueLogo, false);
    co_await WhenAll(LoadAsync(*_entryButton, master->GetEntryButtonImagePath()),
                     LoadAsync(*_selectLeagueButton, master->GetSelectLeagueButtonImagePath()));
    if (const auto league = ChampionshipLeagueMaster::GetOrDefault(myLeagueId))
        ShowLeagueLogoAsync(league->GetLeagueLogoPath()).Forget();
}

Task<> ChampionshipTopInTermView::ShowLeagueLogoAsync(std::string path) {
    const CancellationToken destroyed = DestroyToken();
    co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(std::move(path)), *_selectedLeagueLogo);
    destroyed.ThrowIfCanceled();
    _selectedLeagueLogo->SetNativeSize();
    SetActiveFromParent(*_selectedLeagueLogo, true);
}

} // namespace Zav
