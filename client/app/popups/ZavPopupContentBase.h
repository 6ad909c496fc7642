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
    static constexpr std::string_view TemplatePath = "Parts/PopupContent";

    /// Marker base for screens whose popups must not open other screens.
    struct ProhibitMoveSceneFromPopup {
        virtual ~ProhibitMoveSceneFromPopup() = default;
    };

    /// False on a screen derived from `ProhibitMoveSceneFromPopup`.
    static bool MayLeaveScreen();

    /// Format a named text with placeholders first: `SetTitle(Format(DefinedGameTextType::EndAt, date))`.
    void SetTitle(GameText title);

    // These add buttons at the bottom, from left to right. The primary one is highlighted.

    /// Adds a button without label, sound or action.
    Task<Ptr<ButtonElement>> AddBottomButtonAsync(bool isPrimary = false);
    /// Like `AddBottomButtonAsync`; replaces the primary button where that would delete something for good.
    Task<Ptr<ButtonElement>> AddDangerButtonAsync();
    /// Adds a button that closes the popup.
    Task<Ptr<ButtonElement>> AddCloseButtonAsync(GameText text = "Close", bool isPrimary = false);
    Task<Ptr<ButtonElement>> AddOKButtonAsync(bool isPrimary = false) { return AddCloseButtonAsync("OK", isPrimary); }
    Task<Ptr<ButtonElement>> AddCancelButtonAsync(bool isPrimary = false) {
        return AddCloseButtonAsync(DefinedGameTextType::Cancel, isPrimary);
    }
    /// Sets the label and sound of a button, and makes it close the popup.
    void MakeCloseButton(ButtonElement& element, GameText text, bool isPrimary);
    /// Sets the sound of a button within the content, and makes it close the popup.
    void MakeCloseButton(Button& button, bool isPrimary = true);
    Task<Ptr<TutorialButtonElement>> AddBottomTutorialButtonAsync(bool isPrimary = false);
    Task<Ptr<AnnotatedButtonElement>> AddAnnotatedButtonAsync();
    Task<Ptr<BuyButtonElement>> AddBuyButtonAsync();

    /// Adds a button that closes the popup and opens a shop, or the list of shops.
    Task<Ptr<ButtonElement>> CreateExchangeButtonAsync(std::shared_ptr<const ExchangeMaster> shop = nullptr);

    /// By default a tap outside presses the popup's only button, if there is exactly one. With true, it closes the
    /// popup.
    void SetClosesByTapOutside(bool value) { _closesByTapOutside = value; }

    /// Declares that this button sends, buys or spends something, or gives up what the player has. The back key and a
    /// tap outside never press such a button. A `BuyButtonElement` needs no declaration.
    void MarkAsCommitting(const ButtonElement& element) { _committing.emplace_back(element.Button()); }
    /// Presses the first bottom button that is shown and commits to nothing. Without one, it closes the popup.
    bool PressBackKey() override;

    void SetContentWidth(float value);
    /// Makes the popup's background and backdrop transparent, so that the screen stays visible.
    void MakeBackgroundTransparent();

    Task<> ShowAsync() override;
    /// Completes when the popup is hidden or destroyed.
    Task<> WaitHideAsync();
    /// Shows the popup and waits until it is gone. Returns the index of the pressed button, if any.
    Task<std::optional<int>> AskAsync(std::vector<Ptr<Button>> buttons);
    /// Shows or hides the popup without closing it.
    void SetActive(bool isActive);

    DECLARE_FIELDS

  protected:
    /// Set by a popup that has its own title label in place of the frame's.
    Ptr<Zarodor::UI::TextBase> _popupTitle;

  private:
    /// The background panel that holds all content.
    RectTransform& Sheet() const;
    void FitToPortrait();
    Task<> ListenToOutside();
    bool Commits(ButtonElement& element) const;
    void Cancel();

    float _contentWidth = 0; ///< set by a template that needs another width
    std::vector<Ptr<Button>> _committing;
    bool _closesByTapOutside = false;
};

} // namespace Zav
