/*
 * Shows one shared notice while a text field is selected. `Set` only subscribes to the field.
 * Selecting the field creates the notice if needed, records the field in `shownFor` and fills in
 * its text, and the end of the editing hides the notice.
 */
#include "client/ui/controls/InputFieldAttention.h"

#include "engine/scene/Template.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::InputFieldAttention)

namespace Zav {
namespace {

Ptr<InputFieldAttention> instance;
Ptr<InputField> shownFor;

// Hides the notice only for the field that showed it last, or if that field is gone. If field B is
// selected before the deselection of A arrives, A does not hide the notice of B. The pointer is
// only compared, because the field may be in the middle of its destruction.
void Hide(const InputField* input) {
    if (instance && (!shownFor || shownFor.Get() == input))
        instance->gameObject().SetActive(false);
}

} // namespace

void InputFieldAttention::Set(InputField& input, const std::string& targetName, int limit, int min) {
    Set(input, min >= 1 ? Format(DefinedGameTextType::TextCharacterLimitMinAndMax, targetName, min, limit)
                        : Format(DefinedGameTextType::TextCharacterLimitMax, targetName, limit));
}

void InputFieldAttention::Set(InputField& input, std::string attention) {
    input.OnSelect().Subscribe([&input, attention = std::move(attention)] {
        if (!instance)
            instance = AssetStore::BuiltIn()
                           ->Load<Template>("ui/controls/InputFieldAttention")
                           ->Instantiate<InputFieldAttention>();
        shownFor = input;
        instance->_attentionText->SetText(attention);
        instance->gameObject().SetActive(true);
    });
    // The stream ends when the field is destroyed, which may happen while it is edited.
    input.OnDeselect().Subscribe(
        Observer<std::string>{[&input](const std::string&) { Hide(&input); }, [&input] { Hide(&input); }});
}

} // namespace Zav
