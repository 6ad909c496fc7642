/*
 * Shows each incoming stamp in a cell from a ring buffer, filled with the sender's card and name
 * and faded in. Awake creates the buffer, so it must have run before the first Add.
 */
#include "client/scenes/djsimulator/room/DJSimulatorHostStampListView.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/cards/CardIcon.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/TransformExtensions.h"

COMPONENT(Zav::DJSimulatorHostStampListCell)
COMPONENT(Zav::DJSimulatorHostStampListView)

namespace Zav {

void DJSimulatorHostStampListCell::SetData(const DJSimulatorUser& user, const StampMaster& stamp) {
    constexpr float FadeSeconds = 0.3f;
    // One token covers the icon, the stamp image and the fade, which go on after SetData has
    // returned.
    const CancellationToken token = _canceller.Token();
    _cardIcon->SetDataAsync(user.Card, CardIcon::Settings::NoDetail, token).Forget();
    _name->SetText(user.Name);
    // Needs the new text to be set already. A name 120 wide makes the cell 327 wide.
    Zarodor::Extensions::SetSizeDeltaX(*_rect, _name->PreferredWidth() + MarginX);
    BindAsync(TextureCache::Instance().GetOrLoadAsync(stamp.GetTexturePath()), *_stampImage, token).Forget();
    _canvasGroup->SetAlpha(0);
    FadeTo(*_canvasGroup, 1, FadeSeconds).Wait(token, WhenCanceled::StopQuietly).Forget();
}

void DJSimulatorHostStampListView::Awake() {
    constexpr int Length = 6;
    _buffer.emplace(_cellBase, Length, nullptr, /*isActiveProcess*/ false);
}

void DJSimulatorHostStampListView::Add(const DJSimulatorUser& user, const StampMaster& stamp) {
    DJSimulatorHostStampListCell& cell = _buffer->Get();
    cell.SetData(user, stamp);
    cell.gameObject().SetActive(true);
    // A reused cell keeps its old place among its siblings, so it is moved to the end to keep the
    // newest stamp last.
    cell.transform().SetAsLastSibling();
}

} // namespace Zav
