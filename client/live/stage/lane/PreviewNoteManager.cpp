#include "client/live/stage/lane/PreviewNoteManager.h"

#include "client/live/notes/NotesContainer.h"
#include "client/live/play/LiveConfig.h"

COMPONENT(Zav::PreviewNoteManager)

namespace Zav {

Task<> PreviewNoteManager::InitializeAsync(std::shared_ptr<const Option> shown) {
    _option = std::move(shown);
    UpdateOption();
    const Option option = ShownOption();
    const auto skin = co_await NotesContainer::LoadAsync(
        option.NotesDesignTypeClamped(), option.SliderLineTypeClamped(), option.SliderArrowTypeClamped(), _notes);
    StopUpdate();
    _note = Copy(skin->Get(NoteType::Tap1), _notes.Get());
    _note->Lane = LiveConfig::Instance().Lanes()[Lane::CenterId];
    _note->gameObject().SetActive(true);
    _justTime = Time::Now() + option.DisplayTime();
    Update();
}

void PreviewNoteManager::StopUpdate() {
    if (_note)
        _note->gameObject().Destroy();
}

void PreviewNoteManager::Update() {
    if (!_note)
        return;
    const float displayTime = ShownOption().DisplayTime();
    if (_justTime - Time::Now() < -LiveConfig::Instance().MissTime())
        _justTime = Time::Now() + displayTime;
    const float rate = float(_justTime - Time::Now()) / displayTime;
    _note->transform().SetLocalPosition(_note->Lane->Position.LerpUnclamped(rate));
    _note->SetScale(rate);
}

} // namespace Zav
