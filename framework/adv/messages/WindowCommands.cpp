/*
 * Script commands that hand the speaker, titles and windows over to the message manager. One
 * command creates a window under a name in the object manager; another finds it by that name and
 * makes it the target, which messages need before they can be shown. The speaker goes to the
 * message manager, which passes it to the window's plate and keeps it for the backlog.
 */
#include "framework/adv/messages/WindowCommands.h"

#include "framework/adv/characters/ADVCharacterManager.h"
#include "framework/adv/messages/ADVMessageManager.h"
#include "framework/adv/objects/ADVViewObjectManager.h"
#include "framework/adv/settings/ADVFolderPath.h"
#include "framework/adv/settings/ADVTable.h"

namespace Zarodor::ADV {

Task<> ADVCommandSpeaker::DoCommandAsync() {
    ADVDebugLog::Log("話　コマンドを実行");
    UpdateSpeaker();
    const auto characters = Find<ADVCharacterManager>();
    if (const auto objects = Find<ADVViewObjectManager>(); characters && objects)
        characters->SetSpeakerBrightness(objects->GetAll<ADVViewCharacter>(), _speakerName);
    return Done();
}

Task<> ADVCommandSpeaker::DoSkipCommandAsync() {
    // The speaker is updated in skipping too, so that backlog entries written by skipped messages
    // carry the right name.
    UpdateSpeaker();
    return Done();
}

void ADVCommandSpeaker::UpdateSpeaker() {
    if (const auto messages = Find<ADVMessageManager>(); messages && Find<ADVCharacterManager>())
        messages->UpdateSpeaker(_speakerName, ADVCharacterManager::GetCharacterId(_speakerName));
}

std::vector<std::string> ADVCommandSpeaker::GetResourcePaths() {
    if (const auto id = ADVTable::Find(ADVTable::CharacterId(), _speakerName))
        return {ADVFolderPath::GetCharacterIconPath(*id)};
    // An empty name is narration and needs no icon, so just an unknown name is reported. The list
    // is empty in both cases.
    if (!_speakerName.empty())
        ADVDebugLog::LogError("話者名が見つかりませんでした => " + _speakerName);
    return {};
}

Task<> ADVCommandTitle::DoCommandAsync() {
    ADVDebugLog::Log("タイトル　コマンドを実行");
    const auto messages = Find<ADVMessageManager>();
    if (!messages)
        return Done();
    // Comes before the banner, so the default window is hidden even when ShowTitleAsync leaves the
    // banner out.
    messages->Hide();
    return messages->ShowTitleAsync(_title, isMain());
}

Task<> ADVCommandCreateWindow::DoCommandAsync() {
    ADVDebugLog::Log("ウインドウ作成　コマンドを実行");
    ADVDebugLog::Log("Create Window: " + _objectName);
    const auto window = co_await Require<ADVMessageManager>()->CreateWindowAsync(_prefabName);
    // The name given here is the one that ADVCommandSetTargetWindow looks up later.
    Require<ADVViewObjectManager>()->Add(_objectName, window);
}

Task<> ADVCommandSetTargetWindow::DoCommandAsync() {
    ADVDebugLog::Log("再生ウインドウ　コマンドを実行");
    ADVDebugLog::Log("Set Message Window " + _targetName);
    const auto window = Require<ADVViewObjectManager>()->Get<ADVViewMessageWindow>(_targetName);
    if (!window)
        throw Error("there is no message window named " + _targetName);
    const auto messages = Require<ADVMessageManager>();
    // Registering includes the window in the common fades; targeting then clears it and sets its
    // alpha to match whether windows are shown.
    messages->AddMessageWindow(_targetName, window);
    messages->SetTargetWindow(window);
    return Done();
}

Task<> ADVCommandChangeMessageWindowFontSize::DoCommandAsync() {
    Require<ADVMessageManager>()->RequireTargetWindow().SetFontSize(_size);
    return Done();
}

} // namespace Zarodor::ADV

ADV_COMMAND("話", Zarodor::ADV::ADVCommandSpeaker)
ADV_COMMAND("タイトル", Zarodor::ADV::ADVCommandTitle)
ADV_COMMAND("サブタイトル", Zarodor::ADV::ADVCommandSubTitle)
ADV_COMMAND("ウインドウ作成", Zarodor::ADV::ADVCommandCreateWindow)
ADV_COMMAND("再生ウインドウ", Zarodor::ADV::ADVCommandSetTargetWindow)
ADV_COMMAND("ウインドウフォントサイズ", Zarodor::ADV::ADVCommandChangeMessageWindowFontSize)
