/*
 * Drives the panels around a map: the cells for gained experience, the picture that covers a
 * rebuild, and the shortcut buttons with their badges. A cell's Initialize stores the model and
 * colour that WaitStandbyAnimationAsync later plays, so it has to run first. MapLoadingView works
 * as a pair of calls, ShowAsync before the work to be hidden and HideAsync after it.
 * MapButtonsView works out its badges once, in Start, so they don't follow later changes.
 */
#include "client/scenes/map/MapPanels.h"

#include "client/app/extensions/ColorExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sharing/ScreenShotUtility.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/live/results/exp/LiveResultExpGaugeView.h"
#include "client/scenes/characters/CharacterSelectPresenter.h"
#include "client/scenes/characters/EpisodeCharacterSelectPresenter.h"
#include "client/scenes/story/select/EventStorySelectPresenter.h"
#include "client/scenes/story/select/MainStoryTopPresenter.h"
#include "client/ui/cards/CardMarks.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/TransformExtensions.h"
#include "framework/input/InputBlockController.h"
#include "shared/events/EventStories.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/UnitMaster.h"

COMPONENT(Zav::MapExpGaugeCell)
COMPONENT(Zav::MapExpGaugeView)
COMPONENT(Zav::MapLoadingView)
COMPONENT(Zav::MapButtonsView)

namespace Zav {

void MapExpGaugeCell::Initialize(const UnitExpDiff& data) {
    constexpr float ExpTextStartY = -73.3f;
    const auto unit = UnitMaster::Get(data.first);
    _model = data.second;
    // The master's code is stored without the leading "#"; one that can't be parsed gives white.
    _unitColor = ParseOrDefault("#" + unit->MainColorCode, Color::White);
    _unitLogo->Show(*unit);
    _unitName->SetText(unit->Name);

    _expText->gameObject().SetActive(_model->GetExp() > 0);
    _expText->SetText(Format("+{0}", _model->GetExp()));
    // Starts transparent and at its lowest point, because the animation fades the text in and
    // lifts it from here.
    _expText->SetColor(_unitColor.WithAlpha(0));
    Zarodor::Extensions::SetAnchoredPositionY(_expText->rect(), ExpTextStartY);
    _expGauge->SetColor(_unitColor);
    _expGauge->SetData(*_model, 0);
}

Task<> MapExpGaugeCell::WaitStandbyAnimationAsync(CancellationToken cancellationToken) {
    Sequence sequence;
    // The gauge fills for 1 second while the text rises. The text appears within 0.1 seconds and
    // fades out from 0.6 to 1.0, and the pause then brings the total to 1.2 seconds.
    sequence.Append(Tween::Progress(1, [this](float progress) { _expGauge->SetData(*_model, progress); }))
        .Join(AnchoredMoveToY(_expText->rect(), 20, 1))
        .Join(ColorTo(*_expText, _unitColor, 0.1f))
        .Insert(0.6f, ColorTo(*_expText, _unitColor.WithAlpha(0), 0.4f))
        .AppendInterval(0.2f)
        .TieTo(*this);
    // Cancelling completes the sequence, so the gauge ends at its final value and not halfway.
    return sequence.Wait(std::move(cancellationToken), WhenCanceled::Complete);
}

Task<> MapLoadingView::ShowAsync() {
    // Held until the coroutine ends, so input stays blocked while the capture is awaited.
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    auto picture = co_await ScreenShotUtility::CaptureAsTextureAsync();
    _image->SetTexture(std::move(picture));
    // HideAsync leaves the image at alpha 0, so each new cover has to be made opaque again.
    _image->SetColor(Color::White);
}

Task<> MapLoadingView::HideAsync() {
    co_await FadeTo(*_image, 0, 0.1f).Wait(DestroyToken());
    // Dropped only after the fade, since the picture is visible until then.
    _image->SetTexture(nullptr);
}

void MapButtonsView::Start() {
    // One moment serves all checks, so an episode can't count as released for one badge and not
    // for another.
    const DateTime now = DateTimeHelper::Now();
    const auto hasNew = [now](const auto& rows) { return HasNewEpisode(rows, *Player::Data(), INT_MAX, now); };
    bool hasMainStory = hasNew(UnitEpisodeMaster::GetList().ToList()), hasEventStory = false;
    // Stories of the first main generation count towards the unit story badge, normal events
    // towards the event badge, and other kinds towards neither.
    for (const auto& event : GetReleasedStories(*Player::Data(), now))
        if (event->IsEpisodeGenerationType(EventEpisodeGeneration::NormalEvent))
            hasEventStory |= hasNew(event->GetEpisodes());
        else if (event->IsEpisodeGenerationType(EventEpisodeGeneration::FirstGenerationMain))
            hasMainStory |= hasNew(event->GetEpisodes());
    _unitStoryNewBadge->SetActive(hasMainStory);
    _eventStoryNewBadge->SetActive(hasEventStory);
    _characterStoryNewBadge->SetActive(hasNew(CharacterEpisodeMaster::GetValidList(now)));

    SetLoadScene<MainStoryTopPresenter>(AddSE(_unitStoryButton->OnClick()));
    SetLoadScene<EventStorySelectPresenter>(AddSE(_eventStoryButton->OnClick()), [](EventStorySelectPresenter& screen) {
        return screen.InitializeAsync(EventEpisodeType::Normal);
    });
    AddSE(_characterStoryButton->OnClick()).Subscribe([] {
        UnitModelsSceneBase::LoadAsync<EpisodeCharacterSelectPresenter>().Forget();
    });
    AddSE(_characterSelectButton->OnClick()).Subscribe([] {
        UnitModelsSceneBase::LoadAsync<CharacterSelectPresenter>().Forget();
    });
}

} // namespace Zav
