/*
 * Fades screen effects, a colour overlay and a stream of viewer comments in and out on the story
 * stage. The effect manager loads an effect's template at its first show, keeps the instance, puts
 * it under the requested layer and leaves the fading to the instance's controller. Loads and fades
 * suspend, so a newer request can arrive meanwhile; counters and cancellation tokens let the
 * resumed code see that and stop. The comment effect wraps the base fades and adds an endless
 * stream with a token source of its own.
 */
#include "client/scenes/story/player/Effects.h"

#include "client/app/RingBuffer.h"
#include "engine/core/Random.h"
#include "engine/scene/Template.h"
#include "engine/scene/TextAsset.h"
#include "engine/ui/GraphicTweens.h"
#include "engine/ui/Label.h"
#include "framework/adv/ADVAssetLoader.h"
#include "framework/extensions/StringExtensions.h"

namespace Zav {

Task<> ADVEffectController::ShowAsync(float fadeTime) {
    _requests.Token(); // cancels a running hide
    Show();
    return FadeAsync(FadeType::FadeIn, fadeTime);
}

Task<> ADVEffectController::HideAsync(float fadeTime) {
    const CancellationToken token = _requests.Token();
    co_await FadeAsync(FadeType::FadeOut, fadeTime);
    // A show that began during the fade-out has taken a newer token. Deactivating the object then
    // would make the effect vanish while it fades in.
    if (!token.IsCanceled())
        gameObject().SetActive(false);
}

Task<> ADVEffectManagerZav::ShowEffectAsync(std::string effectName, int layer, float fadeTime) {
    // References into a std::map stay valid when other effects are inserted, so this one can be
    // used again after the load.
    Effect& effect = _effectDic[effectName];
    // The number tells a resumed load whether it is still wanted. If a show takes 1 and a hide
    // raises the count to 2 during the load, the show finds 1 != 2 and leaves. Of two overlapping
    // first shows, just the later one creates the instance.
    const int request = ++effect.requests;
    if (!effect.controller) {
        const auto film = co_await ADVAssetLoader::LoadAsync<Template>(effectName);
        if (!IsAlive() || request != effect.requests)
            co_return;
        if (!film)
            throw Error("there is no screen effect " + effectName);
        effect.controller = film->Instantiate<ADVEffectController>(&transform());
    }
    // The parent is set at every show because the same effect may be asked for on another layer. A
    // layer outside the list makes at() throw.
    effect.controller->transform().SetParent(_layers.at(size_t(layer)).Get(), Keep::Local);
    co_await effect.controller->ShowAsync(fadeTime);
}

Task<> ADVEffectManagerZav::HideEffectAsync(std::string effectName, float fadeTime) {
    Effect& effect = _effectDic[effectName];
    // Raised even when there is no controller yet, since this is what stops a show that is still
    // loading.
    ++effect.requests;
    return effect.controller ? effect.controller->HideAsync(fadeTime) : Done();
}

Task<> ADVFadeManager::FadeAsync(FadeType fadeType, std::string transitionColor, float duration) {
    const float target = fadeType == FadeType::FadeIn ? 1 : 0;
    // Stopped before the alpha is set, or the old tween could overwrite the starting value below.
    _fade.Stop();
    if (transitionColor == "黒" || transitionColor == "白") {
        _sceneTransition->SetColor(transitionColor == "黒" ? Color::Black : Color::White);
        // A named colour starts from the opposite end: 0 for a fade-in, 1 for a fade-out.
        // Otherwise the fade continues from the present alpha.
        _sceneTransition->SetAlpha(1 - target);
    }
    _fade = FadeTo(*_sceneTransition, target, duration);
    return RunTweenAsync(_fade, duration);
}

Task<> ADVFadeManager::FadeOutAsync() {
    // The time shrinks with what is left to fade: an overlay at alpha 0.5 takes 0.5 * 0.2 = 0.1
    // seconds.
    return FadeAsync(FadeType::FadeOut, "", _sceneTransition->Color().a * FadeTime);
}

/// The text style of viewer comments.
struct ADVLiveDanmakuFontSetting : Asset {
    int Size = 50;
    engine::Color Color = engine::Color::Black;

    FIELDS(Size, Color)
};

/// A viewer comment. Its animation plays whenever it is activated.
class ADVLiveDanmakuCommentView final : public Component {
  public:
    void Render(std::shared_ptr<Sprite> icon, std::string comment, const ADVLiveDanmakuFontSetting& fontSetting) {
        _icon->SetSprite(std::move(icon));
        InitializeCommentText(fontSetting);
        _commentText->SetText(std::move(comment));
    }
    void InitializeCommentText(const ADVLiveDanmakuFontSetting& fontSetting) {
        _commentText->SetSize(float(fontSetting.Size));
        _commentText->SetColor(fontSetting.Color);
    }

    FIELDS(_icon, _commentText)

  private:
    Ptr<Image> _icon;
    Ptr<Label> _commentText;
};

/// A screen effect that streams viewer comments while it is shown.
class ADVLiveDanmakuEffectController final : public ADVEffectController {
  public:
    /// Returns the items in random order. Each item is returned once before any is repeated.
    template <class T> class Picker {
      public:
        // Starting at the end makes the first Get shuffle. With three items, calls 1 to 3 return
        // each once and call 4 shuffles again, so the last item of one round may also open the
        // next.
        explicit Picker(std::vector<T> items) : _items(std::move(items)), _next(_items.size()) {}
        // The list must not be empty, because at() would throw. The reference points into the
        // list, whose contents change places at the next shuffle, so use it before calling Get
        // again.
        const T& Get() {
            if (_next == _items.size()) {
                Random::Shared().Shuffle(_items);
                _next = 0;
            }
            return _items.at(_next++);
        }

      private:
        std::vector<T> _items;
        size_t _next;
    };

    Task<> ShowAsync(float fadeTime) override {
        // Taken before the fade so that a hide during the fade cancels it. A token taken
        // afterwards would be fresh, and comments would stream on a hidden effect.
        const CancellationToken token = _stream.Token();
        co_await ADVEffectController::ShowAsync(fadeTime);
        // Not awaited, because the stream has no end of its own and the show would never complete.
        StreamCommentsAsync(token).Forget();
    }
    Task<> HideAsync(float fadeTime) override {
        _stream.Token(); // ends the stream
        return ADVEffectController::HideAsync(fadeTime);
    }

    MORE_FIELDS(ADVEffectController, copied(_commentViewBase), _commentContainer, _commentText, _commentTextFontSetting,
                _icons, _minCommentTime, _maxCommentTime)

  private:
    static constexpr int ViewCount = 15;

    Task<> StreamCommentsAsync(CancellationToken token) {
        token.ThrowIfCanceled();
        // Built by the first stream and reused by later shows, so repeated shows don't add more
        // views.
        if (!_commentViewBuffer)
            _commentViewBuffer.emplace(_commentViewBase, ViewCount, _commentContainer, true);
        auto lines = Zarodor::Extensions::SplitByNewline(_commentText->Text());
        std::erase(lines, "");
        // Comments and icons are shuffled separately, so their pairing varies and the lists may
        // differ in length.
        Picker comments(std::move(lines));
        Picker icons(_icons);
        while (true) {
            co_await Delay(Random::Shared().Float(_minCommentTime, _maxCommentTime), token);
            auto& view = _commentViewBuffer->Get();
            // Filled in while the steps before activation run, because activation starts the
            // animation and the new content has to be there by then.
            view.Render(icons.Get(), comments.Get(), *_commentTextFontSetting);
            view.transform().SetAsLastSibling();
            view.gameObject().SetActive(true);
        }
    }

    Ptr<ADVLiveDanmakuCommentView> _commentViewBase;
    Ptr<Transform> _commentContainer;
    std::shared_ptr<TextAsset> _commentText;
    std::shared_ptr<ADVLiveDanmakuFontSetting> _commentTextFontSetting;
    std::vector<std::shared_ptr<Sprite>> _icons;
    float _minCommentTime = 0.5f, _maxCommentTime = 1;
    std::optional<RingBuffer<ADVLiveDanmakuCommentView>> _commentViewBuffer;
    // Separate from the base class's source: that one guards the fade, this one the stream.
    Zarodor::AutoCancellationTokenSource _stream{*this};
};

} // namespace Zav

COMPONENT(Zav::ADVEffectController)
COMPONENT(Zav::ADVEffectManagerZav)
COMPONENT(Zav::ADVFadeManager)
COMPONENT(Zav::ADVLiveDanmakuCommentView)
COMPONENT(Zav::ADVLiveDanmakuEffectController)
