/*
 * Builds the picture for sharing from one of two templates, and draws it with the view's own
 * camera into a texture. RenderAsync fills in the texts, loads the jackets and returns the view
 * only when they are in place. The texture size is fixed for a set list, but follows the screen
 * for a club.
 */
#include "client/scenes/club/share/ShareView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/ApplicationManager.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"

COMPONENT(Zav::ShareView)

namespace Zav {

Task<Ptr<ShareView>> ShareView::RenderAsync(DJBoothMedley dJBoothMedley, bool isClubShare) {
    const auto source = co_await Template::LoadAsync<ShareView>(isClubShare ? "scenes/club/share/ClubShareView"
                                                                            : "scenes/club/share/SetlistShareView");
    const Ptr<ShareView> view = source->Instantiate<ShareView>();
    view->_title->SetText(dJBoothMedley.Title);
    if (isClubShare) {
        view->_clubLayoutTitle->SetText(Player::Data()->ClubDecks.at(Player::Data()->ClubVisualDeckId).Name);
        view->SetSize();
    } else {
        constexpr int Width = 1280, Height = 720;
        // A fixed size gives the same image on every device.
        view->_camera->SetTarget(std::make_shared<RenderTexture>(Width, Height, "set list share"));
    }
    // The text is set now, but the object stays hidden until the image is saved.
    view->CopyrightObject->GetComponent<Label>()->SetText(
        ApplicationManager::Notice() ? ApplicationManager::Notice()->Text() : ToText(DefinedGameTextType::Copyright));
    view->CopyrightObject->SetActive(false);

    std::vector<Task<>> songs;
    const auto musics = dJBoothMedley.GetMusics();
    // The template has a fixed number of slots. Extra songs are left out, and with fewer songs the
    // remaining slots keep what the template contains.
    for (size_t i = 0; i < std::min(musics.size(), view->_musicNames.size()); ++i)
        songs.push_back(view->ShowSongAsync(i, musics[i]));
    // Waits for all jackets, then one more frame so that they can be drawn.
    co_await WhenAll(std::move(songs));
    co_await NextFrame();
    co_return view;
}

Task<> ShareView::ShowSongAsync(size_t index, std::shared_ptr<const MusicMaster> music) {
    // Numbers start at one, so index 0 gives "1. " and the name. Without a song the label is
    // emptied and the jacket is left alone.
    _musicNames[index]->SetText(music ? Format("{0}. {1}", index + 1, music->Name) : "");
    if (music)
        co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(music->GetTexturePath(DateTimeHelper::Now())),
                           *_jackets[index]);
}

void ShareView::SetSize() {
    // The height stays fixed and the width follows the screen: 1920 by 1080 pixels give a layout
    // of 1344 by 756 units.
    const float aspect = float(Screen::Width()) / float(Screen::Height());
    GetComponentInChildren<Canvas>()->SetReferenceSize({aspect * FixedHeight, FixedHeight});
    _camera->SetTarget(std::make_shared<RenderTexture>(Screen::Width(), Screen::Height(), "club share"));
}

} // namespace Zav
