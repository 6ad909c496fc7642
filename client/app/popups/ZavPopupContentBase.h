#pragma once
#include "client/app/popups/PopupRoot.h"
#include "client/data/GameText.h"
#include "framework/popup/PopupElements.h"

namespace Shared {
struct ExchangeMaster;
}

namespace Zav {

using Zarodor::Popup::ButtonElement;
using Zarodor::Popup::PopupCreator;

class AnnotatedButtonElement;
class BuyButtonElement;
class TutorialButtonElement;

/// Base of the game's popups. A popup is created, filled and shown, and destroyed when it is hidden:
///
///     auto popup = co_await PopupCreator::CreateAsync<NameInputPopup>();
///     popup->SetTitle(DefinedGameTextType::Profile);
///     co_await popup->AddCancelButtonAsync();
///     co_await popup->ShowAsync();     // until it is open
///     co_await popup->WaitHideAsync(); // until it is gone
class ZavPopupContentBase : public Zarodor::Popup::PopupContentBase, public IBackKeyTarget {
  public:
    static constexpr std::string_view MadeFrom = "Parts/PopupContent";

    /// Derive a screen from this marker to stop its popups from opening other screens.
    struct ProhibitMoveSceneFromPopup {
        virtual ~ProhibitMoveSceneFromPopup() = default;
    };

    /// False on a screen with that mark.
    static bool MayLeaveScreen();

    /// Format a named text with placeholders first: `SetTitle(Format(DefinedGameTextType::EndAt, date))`.
    void SetTitle(GameText title);

    // Buttons at the bottom, from left to right. The primary one stands out.

    /// Without label, sound or action.
    Task<Ptr<ButtonElement>> AddBottomButtonAsync(bool isPrimary = false);
    /// The same, in place of the primary button where that would delete something for good.
    Task<Ptr<ButtonElement>> AddDangerButtonAsync();
    /// Closes the popup.
    Task<Ptr<ButtonElement>> AddCloseButtonAsync(GameText text = "Close", bool isPrimary = false);
    Task<Ptr<ButtonElement>> AddOKButtonAsync(bool isPrimary = false) { return AddCloseButtonAsync("OK", isPrimary); }
    Task<Ptr<ButtonElement>> AddCancelButtonAsync(bool isPrimary = false) {
        return AddCloseButtonAsync(DefinedGameTextType::Cancel, isPrimary);
    }
    /// Gives one of the other buttons its label and its sound, and lets it close the popup.
    void MakeCloseButton(ButtonElement& element, GameText text, bool isPrimary);
    /// The same for a button among the content.
    void MakeCloseButton(Button& button, bool isPrimary = true);
    Task<Ptr<TutorialButtonElement>> AddBottomTutorialButtonAsync(bool isPrimary = false);
    Task<Ptr<AnnotatedButtonElement>> AddAnnotatedButtonAsync();
    Task<Ptr<BuyButtonElement>> AddBuyButtonAsync();

    /// Closes the popup and opens a shop, or the list of all of them.
    Task<Ptr<ButtonElement>> CreateExchangeButtonAsync(std::shared_ptr<const ExchangeMaster> shop = nullptr);

    /// Any tap around the popup closes it. Otherwise such a tap presses the only button, if there is just one.
    void SetClosesByTapOutside(bool value) { _closesByTapOutside = value; }

    /// Declares that this button sends, buys or spends something. The back key and a tap outside never press such a
    /// button: they close the popup instead. A `BuyButtonElement` needs no declaration.
    void MarkAsCommitting(const ButtonElement& element) { _committing.emplace_back(element.Button()); }
    /// Presses the first bottom button that is shown.
    bool PressBackKey() override;

    void SetContentWidth(float value);
    /// Lets the screen be seen around the popup and through it.
    void MakeBackgroundTransparent();

    Task<> ShowAsync() override;
    /// Also completes when the popup is destroyed.
    Task<> WaitHideAsync();
    /// Shows the popup and waits until it is gone. Returns the index of the pressed button, if any.
    Task<std::optional<int>> AskAsync(std::vector<Ptr<Button>> buttons);
    /// Without closing it.
    void SetActive(bool isActive);

    FIELDS(optional(_popupTitle), _contentWidth)

  protected:
    /// Set by a popup that has a title of its own in place of the frame's.
    Ptr<Zarodor::UI::TextBase> _popupTitle;

  private:
    /// The paper that everything stands on.
    RectTransform& Sheet() const;
    void FitToPortrait();
    Task<> ListenToOutside();
    bool PressOrCancel(ButtonElement& element);

    float _contentWidth = 0; ///< for a template that needs another width than the usual one
    std::vector<Ptr<Button>> _committing;
    bool _closesByTapOutside = false;
};

} // namespace Zav
