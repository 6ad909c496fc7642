#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"

namespace Zav {

class TextLinkNotifier;

/// A popup with one long, scrolling text.
class LongTextPopup : public ZavPopupContentBase {
  public:
    /// Makes each click open a document, as `ShowFileAsync` does.
    static void SetFileTrigger(const Event<>& trigger, GameText title, std::string contentPath);

    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open. Links in the text do nothing.
    Task<> ShowAsync(GameText title, std::string content);
    /// Opens at once and then shows "ondemand/documents/<contentPath>.txt", whose links work. Throws when the document
    /// cannot be loaded; the popup then stays open and says so.
    Task<> ShowFileAsync(GameText title, std::string contentPath);
    /// Completes when the popup is gone. True for the primary button.
    Task<bool> ShowOkCancelAsync(GameText title, std::string content, GameText okText = DefinedGameTextType::Yes,
                                 GameText closeText = DefinedGameTextType::Close);

    MORE_FIELDS(ZavPopupContentBase, _text, _linkNotifier)

  private:
    void Fill(GameText title, std::string content);

    Ptr<Label> _text;
    Ptr<TextLinkNotifier> _linkNotifier;
};

/// Loads a downloaded document into a label. When that fails, the label says so and the error is passed on.
Task<> ShowDocumentAsync(Ptr<Label> label, std::string name);

} // namespace Zav
