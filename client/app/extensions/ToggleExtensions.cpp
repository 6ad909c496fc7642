/*
 * Treats a list of toggles as one selection. OnSelectChanged merges their separate events into a
 * stream of indexes, and SetTabContent uses that stream to activate one content and deactivate the
 * others. Both reset functions share a helper and differ only in whether the toggles notify.
 */
#include "client/app/extensions/ToggleExtensions.h"

#include "client/app/sound/SoundPlayer.h"
#include "framework/extensions/CollectionExtensions.h"

namespace Zav {
namespace {

void Reset(const Toggles& toggles, int index, bool notify) {
    for (auto& toggle : toggles)
        SetValue(*toggle, false, notify);
    SetValue(*toggles.at(size_t(index)), true, notify);
}

} // namespace

int GetOnIndex(const Toggles& toggles) {
    // Empty pointers count as off.
    return Zarodor::Extensions::FirstIndexOf(toggles, [](auto& toggle) { return toggle && toggle->IsOn(); });
}

Stream<int> OnSelectChanged(Toggles toggles, bool addSe) {
    return Stream<int>([toggles, addSe](Observer<int> observer) {
        // Shared by all copies of `select` within one subscription, so the first index makes no
        // sound, whichever toggle reports it.
        auto isFirst = std::make_shared<bool>(true);
        auto select = [=](int index) {
            if (!std::exchange(*isFirst, false) && addSe && toggles.front()->gameObject().IsActiveInScene())
                SoundPlayer::SE().Play(OutgameSE::Select);
            observer.next(index);
        };
        std::vector<Disposable> subscriptions;
        for (int i = 0; i < int(toggles.size()); ++i) {
            const Toggle& toggle = *toggles[size_t(i)];
            if (toggle.IsOn())
                select(i);
            subscriptions.push_back(toggle.OnChanged().Subscribe([select, i](bool isOn) {
                // Changing tabs switches one toggle off and another on; ignoring the first event
                // leaves a single index per change.
                if (isOn)
                    select(i);
            }));
        }
        return Disposable([subscriptions] {
            // The observer holds one subscription, but there is one behind it for each toggle, and
            // all must end with it.
            for (auto& subscription : subscriptions)
                subscription.Dispose();
        });
    });
}

Disposable SetTabContent(Toggles toggles, bool addSe, std::vector<Ptr<GameObject>> contents) {
    return OnSelectChanged(std::move(toggles), addSe).Subscribe([contents](int index) {
        // An index beyond the contents hides all of them.
        for (int i = 0; i < int(contents.size()); ++i)
            contents[size_t(i)]->SetActive(i == index);
    });
}

void ResetToggles(const Toggles& toggles, int index) { Reset(toggles, index, true); }
void ResetTogglesWithoutNotify(const Toggles& toggles, int index) { Reset(toggles, index, false); }

} // namespace Zav
