#pragma once
#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/ui/Label.h"
#include "framework/adv/ADVAssetLoader.h"
#include "framework/adv/ADVInstanceManager.h"
#include "framework/adv/backlog/ADVBacklogManager.h"
#include "framework/adv/choices/ADVViewSelectButton.h"
#include "framework/adv/messages/ADVMessageManager.h"
#include "framework/adv/objects/ADVViewObjectManager.h"
#include "framework/adv/script/ADVScenePlayer.h"
#include "framework/adv/settings/ADVPlayParams.h"
#include "framework/adv/settings/ADVTable.h"
#include "tests/engine/ui/InterfaceTest.h"

#include <gmock/gmock.h>

namespace Zarodor::ADV {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

/// Story files in memory. A picture exists unless its path contains "missing", and is named by its path.
class StoryFiles final : public AssetManagement::IAssetLoader {
  public:
    std::map<std::string, std::string> texts;
    /// Frames that the load of a path takes.
    std::map<std::string, int> delays;
    std::vector<std::string> requested;

    Task<std::shared_ptr<Asset>> LoadAssetAsync(AssetRequest request) override {
        requested.push_back(request.path);
        for (int frames = delays[request.path]; frames > 0; --frames)
            co_await NextFrame();
        if (texts.contains(request.path))
            co_return std::make_shared<TextAsset>(texts[request.path]);
        if (request.type->id != typeid(std::shared_ptr<Sprite>) || engine::Contains(request.path, "missing"))
            co_return nullptr;
        co_return std::make_shared<Sprite>(std::make_shared<Texture>(Bitmap(4, 4), request.path));
    }
};

/// Plays scripts on the real story template, as a reader with one finger. A logged error fails the test unless
/// `TakeErrors` has claimed it.
class StoryTest : public InterfaceTest {
  protected:
    using Texts = std::vector<std::string>;
    static constexpr const char* Window = "{ Initialize\n［ウインドウ作成：box］\n［再生ウインドウ：box］\n}\n";

    StoryTest() {
        // The game's own story template names classes of the client.
        AssetStore::SetBuiltIn(std::make_shared<AssetStore>(std::make_shared<AssetFolder>("tests/framework/adv/assets"),
                                                            AssetStore::BuiltIn()));
        ADVAssetLoader::SetLoader(files);
        ADVTable::ClearInitializedFlag();
        ADVDebugLog::SkipEditorLogType = {ADVDebugLog::LogType::Default, ADVDebugLog::LogType::Warning,
                                          ADVDebugLog::LogType::Error};
        ADVDebugLog::ShowLog = [this](const std::string& text, ADVDebugLog::LogType type) {
            if (type == ADVDebugLog::LogType::Error)
                _errors.push_back(text);
        };
        ADVPlayParams::Instance().UserConfig = std::make_shared<ADVUserConfig>(ADVUserConfig{.TextSpeed = 0.03f});
    }

    ~StoryTest() override {
        if (const auto story = ADVInstanceManager::Current())
            story->DestroyAsync().Forget();
        Frames(2);
        EXPECT_THAT(_errors, IsEmpty());
        EXPECT_EQ(Log::ErrorCount(), _engineErrors);
        ADVDebugLog::ShowLog = nullptr;
        ADVDebugLog::SkipEditorLogType.clear();
        ADVAssetLoader::SetLoader(nullptr);
        ADVPlayParams::Instance().CopyFrom(ADVPlayParams());
        ADVPlayParams::SelectionsToSave.clear();
        ADVPlayParams::PreviousSelections.clear();
    }

    void SetScript(const std::string& name, std::string text) {
        files->texts["adv/ondemand/scenario/" + name + ".txt"] = std::move(text);
    }
    void SetTable(const std::string& name, std::string text) {
        files->texts["adv/settings/" + name + ".txt"] = std::move(text);
    }

    /// Starts a story whose main scene has these lines and a visible window, and runs it to its first wait.
    /// The window is shown by a move, because 表示 would log that it is registered already.
    void Play(const std::string& lines, const std::string& otherScenes = "") {
        SetScript("test", Window + ("{ Main\n［移動：box］\n" + lines) + "\n}\n" + otherScenes);
        Start("test");
    }

    void Start(const std::string& name, const std::string& goToAfter = "") {
        hasEnded = false;
        Hold([=, this](Held) -> Task<> {
            try {
                co_await ADVInstanceManager::PlayAdvAsync(
                    name, nullptr, [this] { return OnFinishAsync(); }, {}, false, {}, goToAfter);
            } catch (const Error& error) {
                failure = error.what();
            }
            hasEnded = true;
        }).Forget();
        while (!hasEnded && !ADVInstanceManager::Current())
            Frames(1);
        Frames(1);
    }

    /// Runs frames until a task is done, and returns its result.
    template <class T> T Await(Task<T> task) {
        while (!task.IsDone())
            Frames(1);
        return task.operator co_await().await_resume();
    }

    void Seconds(double seconds) { Frames(int(std::lround(seconds * 60))); }
    void TapScreen() { Tap({960, 150}); }
    void TapOn(const Component& target) {
        Tap(Canvas::ToScreen(target.transform(), target.gameObject().rect().Rect().Center()));
        Frames(2);
    }
    void TurnPage() {
        if (Get<ADVMessageManager>()->TargetWindow()->IsRunningMessage())
            TapScreen();
        TapScreen();
    }

    template <class T> static ADVFunctionProvider::Handle<T> Get() {
        return ADVInstanceManager::Current()->FunctionProvider()->Get<T>();
    }
    /// An object of the story by its path in the template.
    static GameObject& Part(std::string_view path) {
        Transform* found = ADVInstanceManager::Current()->transform().Find(path);
        if (!found)
            throw Error("the story has no " + std::string(path));
        return found->gameObject();
    }
    static Ptr<ADVViewObjectBase> Named(const std::string& name) { return Get<ADVViewObjectManager>()->Get(name); }
    static Label& MessageLabel() {
        return *Get<ADVMessageManager>()->TargetWindow()->transform().Find("Body/MessageText")->GetComponent<Label>();
    }
    static std::string Message() { return MessageLabel().Text(); }
    static auto Options() { return Part("Choices").GetComponentsInChildren<ADVViewSelectButton>(); }
    static Texts VisibleTexts(const GameObject& root) {
        Texts texts;
        for (const auto& label : root.GetComponentsInChildren<Label>())
            texts.push_back(label->Text());
        return texts;
    }

    /// The errors that the story engine has logged since the last call, one a line.
    std::string TakeErrors() { return Join(std::exchange(_errors, {}), "\n"); }

    std::shared_ptr<StoryFiles> files = std::make_shared<StoryFiles>();
    bool hasEnded = false, endedAlternatively = false;
    int finishCalls = 0;
    std::string failure;

  private:
    Task<> OnFinishAsync() {
        return Hold([this](Held) -> Task<> {
            co_await NextFrame(); // as a call to the server would
            ++finishCalls;
            endedAlternatively = ADVPlayParams::Instance().IsAlternativeEndSelected;
        });
    }

    Texts _errors;
    int _engineErrors = Log::ErrorCount();
};

} // namespace Zarodor::ADV
