/*
 * Goes through a story script line by line and copies it, putting a voice command before each
 * message of a singer that has none. Commands update the state: the speaker, the models shown so
 * far and a cue name that the author wrote. Text lines use that state when a message begins and
 * then add to its cue. A blank line or a new speaker command ends the message, so the order of the
 * lines decides which cue gets which text.
 */
#include "tools/pack/VoicedScript.h"

#include "engine/core/Format.h"

namespace Packing {
namespace {

// The commands of the story engine that matter here.
constexpr std::string_view Open = "［", Close = "］", Speak = "［話：", PlainVoice = "［音Voice：",
                           ModelVoice = "［Live2Dキャラボイス：", ShowModel = "［Live2Dキャラ表示：",
                           CueArgument = "キュー名：", NextArgument = "、";

/// The argument that follows `mark` in a command.
std::string ArgumentAfter(std::string_view command, std::string_view mark) {
    const size_t at = command.find(mark);
    if (at == command.npos)
        return "";
    command.remove_prefix(at + mark.size());
    // Ends at the next argument or the closing bracket, whichever comes first. If both are
    // missing, the rest of the command is taken.
    return std::string(command.substr(0, std::min(command.find(NextArgument), command.find(Close))));
}

bool IsText(std::string_view line) {
    return !line.starts_with(Open) && !line.starts_with("(@") && line.find_first_of(";{}") != 0;
}

class Voicer {
  public:
    explicit Voicer(const Singers& singers) : _singers(singers) {}

    void AddLine(std::string_view line) {
        const size_t indent = std::min(line.find_first_not_of("\t \r\n"), line.size());
        const std::string_view content = line.substr(indent);
        if (content.empty())
            _message = Message::None;
        else if (IsText(content))
            AddText(line.substr(0, indent), content);
        else
            ReadCommand(content);
        // Must come last, because BeginMessage may first append a voice command that belongs above
        // this line.
        _result.script += line;
    }

    VoicedScript Take() { return std::move(_result); }

  private:
    enum class Message { None, Spoken, Silent };

    void ReadCommand(std::string_view command) {
        if (command.starts_with(Speak)) {
            _speaker = ArgumentAfter(command, Speak);
            // The speaker stays until the next such command, so messages separated by blank lines
            // share one.
            _message = Message::None;
        } else if (command.starts_with(ShowModel))
            _models.insert(ArgumentAfter(command, ShowModel));
        else if (command.starts_with(ModelVoice))
            _writtenCue = ArgumentAfter(command, CueArgument);
        else if (command.starts_with(PlainVoice))
            _writtenCue = ArgumentAfter(command, PlainVoice);
    }

    void AddText(std::string_view indent, std::string_view text) {
        if (_message == Message::None)
            BeginMessage(indent);
        // The last cue belongs to the current message, since only BeginMessage adds cues. The text
        // keeps its line breaks.
        if (_message == Message::Spoken)
            _result.cues.back().Text += text;
    }

    void BeginMessage(std::string_view indent) {
        // Taken before the speaker is checked, so that a cue written for a silent message can't
        // pass to a later spoken one.
        std::string name = std::exchange(_writtenCue, "");
        _message = _singers.Find(_speaker) ? Message::Spoken : Message::Silent;
        if (_message == Message::Silent)
            return;
        // Counts written cues too: if the first message has its own cue name, the second gets
        // number 1 in its id and its generated name.
        const int id = int(_result.cues.size());
        if (name.empty()) {
            name = Format("line_{0:000}", id);
            // A model's mouth moves with its voice, so its voice has another command.
            const std::string command = _models.contains(_speaker)
                                            ? Format("{0}{1}{2}{3}", ModelVoice, _speaker, NextArgument, CueArgument)
                                            : std::string(PlainVoice);
            _result.script += Format("{0}{1}{2}{3}\n", indent, command, name, Close);
        }
        _result.cues.push_back(
            {.Id = id, .Name = name, .Category = Shared::SoundVolumeCategory::AdventureVoice, .Speaker = _speaker});
    }

    const Singers& _singers;
    VoicedScript _result;
    std::string _speaker, _writtenCue;
    std::set<std::string> _models; // that have been shown
    Message _message = Message::None;
};

} // namespace

VoicedScript AddVoices(std::string_view script, const Singers& singers) {
    Voicer voicer(singers);
    while (!script.empty()) {
        // Includes the line break. For a last line without one, find gives npos and the minimum
        // makes the length the whole rest.
        const size_t length = std::min(script.find('\n'), script.size() - 1) + 1;
        voicer.AddLine(script.substr(0, length));
        script.remove_prefix(length);
    }
    return voicer.Take();
}

} // namespace Packing
