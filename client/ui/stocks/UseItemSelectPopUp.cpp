/*
 * Lets the player pick how many items of one stock category to use for raising a value. A model
 * built from the player's stocks goes to the list view, whose rows write the chosen numbers into
 * it. The model's recalculated totals come back to update the preview and the button. A second
 * popup must confirm before the selection is returned.
 */
#include "client/ui/stocks/UseItemSelectPopUp.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "framework/helpers/EnumHelper.h"

COMPONENT(Zav::UseItemSelectPopUp)

namespace Zav {
namespace {

// Stocks without a master entry are skipped, as their category can't be known.
OrderedMap<int, int> GetStocksOf(StockCategory category) {
    OrderedMap<int, int> stocks;
    for (const auto& [id, count] : Player::Data()->Stocks())
        if (const auto stock = StockMaster::GetOrDefault(id); stock && stock->Category == category)
            stocks[id] = count;
    return stocks;
}

} // namespace

Task<std::optional<OrderedMap<int, int>>> UseItemSelectPopUp::ShowAsync(UseItemSelectParam param, int initialValue,
                                                                        int maxAllowCount) {
    SetTitle(DefinedGameTextType::ItemUseNumberSelect);
    SetActiveFromParent(*_valuesIcon, !param.CountText.empty() && param.CountTexture);
    BindSprite(param.CountTexture ? std::make_shared<Sprite>(param.CountTexture) : nullptr, *_valuesIcon);
    _valueNameText->SetText(param.CountText);
    _attentionText->gameObject().SetActive(!param.AttentionText.empty());
    _attentionText->SetText(param.AttentionText);
    SetInt(*_initialValueText, initialValue);

    const auto model =
        std::make_shared<StandardUseItemSelectModel>(initialValue, maxAllowCount, GetStocksOf(param.Category));
    _selectView->Show(model);
    // The view has already made its message visible for an empty list; this supplies a text that
    // names the category.
    if (model->ItemModels().empty())
        _selectView->SetNotFoundMessage(
            Format(DefinedGameTextType::NotHaveStock, Zarodor::Helpers::EnumHelper::GetName(param.Category)));

    co_await AddCancelButtonAsync();
    co_await CreateExchangeButtonAsync();
    const auto decide = co_await AddBottomButtonAsync(true);
    decide->SetText(ToText(DefinedGameTextType::Recover));
    AddSE(decide->Button().OnClick()).Subscribe([this, name = param.CountText] { ConfirmAsync(name).Forget(); });
    model->OnRecalculated()
        .Subscribe([this, decide, initialValue](int total) {
            // A total equal to the start means that the selection has no effect: from 20, an item
            // worth 30 gives 50 and enables the button, and removing it gives 20 again and
            // disables it.
            decide->Button().SetInteractable(total != initialValue);
            SetInt(*_recoveryValueText, total);
        })
        .AddTo(*this);
    co_await AskAsync({});
    // The model still holds numbers after a cancel, so the flag and not the selection decides what
    // is returned.
    co_return _isUse ? std::optional(model->GetUsedStocks()) : std::nullopt;
}

Task<> UseItemSelectPopUp::ConfirmAsync(std::string countText) {
    const std::string question = Format(DefinedGameTextType::UseSelectedItemsToRecoverStaminaConfirm, countText);
    // The flag must be set before hiding, because ShowAsync reads it once the popup has closed.
    // Declining leaves the popup open with its numbers.
    _isUse = co_await Zav::Popup().ShowOkCancelPopupAsync(question);
    if (_isUse && IsAlive())
        co_await HideAsync();
}

} // namespace Zav
