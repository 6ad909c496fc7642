#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"

namespace Zav {

class TextLinkNotifier;

/// A popup with one long, scrolling text.
class LongTextPopup : public ZavPopupContentBase {
  public:
    /// Makes each click open a document, like `ShowFileAsync`.
    static void SetFileTrigger(const Event<>& trigger, GameText title, std::string contentPath);

    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open. Links in the text are inactive.
    Task<> ShowAsync(GameText title, std::string content);
    /// Opens at once, then loads "ondemand/documents/<contentPath>.txt", whose links are active. If the document cannot
    /// be loaded, the popup shows a message and the error is thrown.
    Task<> ShowFileAsync(GameText title, std::string contentPath);
    /// Completes when the popup is closed. Returns true for the primary button.
    Task<bool> ShowOkCancelAsync(GameText title, std::string content, GameText okText = DefinedGameTextType::Yes,
                                 GameText closeText = DefinedGameTextType::Close);

    MORE_FIELDS(ZavPopupContentBase, _text, _linkNotifier)

  private:
    void Fill(GameText title, std::string content);

    Ptr<Label> _text;
    Ptr<TextLinkNotifier> _linkNotifier;
};

/// Shows a downloaded document in a label. If it cannot be loaded, the label shows a message and the error is rethrown.
Task<> ShowDocumentAsync(Ptr<Label> label, std::string name);

} // namespace Zav
