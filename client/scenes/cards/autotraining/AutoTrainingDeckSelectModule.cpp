/*
 * Lets the player choose a deck for a training and reports the deck's id together with whether the
 * choice was confirmed. Initialize fills the selector, and each change of selection then updates
 * the chosen id, saves the index, sets the OK button's state and redraws the cards.
 * WaitSelectDeckAsync returns the id stored by the latest change, so Initialize has to come first.
 */
#include "client/scenes/cards/autotraining/AutoTrainingDeckSelectModule.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/AutoTraining.h"
#include "client/data/player/Player.h"
#include "client/scenes/cards/autotraining/WaitClick.h"
#include "client/scenes/cards/decks/DeckEditPresenter.h"

COMPONENT(Zav::AutoTrainingDeckSelector)
COMPONENT(Zav::AutoTrainingDeckSelectModule)

namespace Zav {

void AutoTrainingDeckSelectModule::Initialize() {
    _titleText->SetText(ToText(DefinedGameTextType::AutoTrainingDeckSelectTitle));
    _descriptionText->SetText(ToText(DefinedGameTextType::AutoTrainingDeckSelectDescription));
    AndroidBackKey::RegisterClickCallback(_cancelButton);

    std::vector<int> deckIds;
    for (auto& [id, deck] : Player::Data()->UserDecks)
        deckIds.push_back(id);
    // Taken before the ids are moved away, and needed below to limit the saved index. With 3
    // decks, a saved index of 5 selects index 2.
    const int count = int(deckIds.size());
    _deckSelector->Initialize(std::move(deckIds));
    // Subscribed before the first Select, so the handler is in place for it. The selector reports
    // positions, which Data() maps back to ids: with ids 3, 5 and 8, index 1 means deck 5.
    _deckSelector->OnSelectChanged().Subscribe([this](int index) {
        _selectedDeckId = _deckSelector->Data().at(size_t(index));
        AutoTrainingSaveData::Load().SaveLastSelectedDeckIndex(index);
        _okButton->SetInteractable(Player::Data()->UserDecks.at(_selectedDeckId)->IsFilledMainCards());
        SetData(_selectedDeckId);
    });
    // The saved index may belong to another account with more decks.
    _deckSelector->Select(std::min(AutoTrainingSaveData::Load().LastSelectedDeckIndex, count - 1));
}

void AutoTrainingDeckSelectModule::SetData(int deckId) {
    std::vector<std::optional<AutoTrainingCardViewModel>> models;
    for (int id : Player::Data()->UserDecks.at(deckId)->MainCardIds())
        models.push_back(AutoTrainingCardViewModelExtension::GetLocalAutoTrainingCardModel(id));
    _deckView->SetData(models);

    const auto context = std::make_shared<DeckEditPresenter::Context>();
    context->CurrentDeckId = deckId;
    // This runs for each selected deck, so the previous deck's handler has to go first. Otherwise
    // one tap would also open the decks selected earlier.
    _unitEditButton->OnClick().Clear();
    SetLoadScene<DeckEditPresenter>(AddSE(_unitEditButton->OnClick()),
                                    [context](DeckEditPresenter& screen) { return screen.InitializeAsync(context); });
}

Task<std::pair<bool, int>> AutoTrainingDeckSelectModule::WaitSelectDeckAsync() {
    AddSE(_okButton->OnClick());
    AddSE(_cancelButton->OnClick(), OutgameSE::Cancel);
    // The result is the position in the list, so 0 means OK. The id is returned after a cancel
    // too, so callers must check the flag first.
    const bool isSelected = co_await WaitClickAsync({_okButton, _cancelButton}) == 0;
    co_return std::pair(isSelected, _selectedDeckId);
}

} // namespace Zav
