#include "framework/adv/script/ADVCommandParser.h"

#include "engine/core/Format.h"
#include "framework/adv/flow/GroupCommands.h"
#include "framework/adv/messages/ADVCommandMessage.h"
#include "framework/adv/script/ADVUtility.h"

namespace Zarodor::ADV {

namespace {

/// Creates the command of one bracketed line and fills its parameters.
class Resolver {
  public:
    explicit Resolver(const ADVCommandAttribute& attribute)
        : _keyword(attribute.CommandName), _command(attribute.Create()) {
        _command->Source.Keyword = attribute.CommandName;
        _command->Source.TypeName = attribute.TypeName;
        for (ADVCommandParamAttribute& param : _command->Params()) {
            if (param.Name.empty())
                param.Name = _keyword;
            if (ParamField* earlier = FindField(param.Name))
                earlier->param = param;
            else
                _paramFields.push_back({param});
        }
    }

    std::shared_ptr<ADVCommandBase> CreateInstance(std::string_view body) {
        if (_paramFields.size() == 1) // so a lone text may contain the separator
            Fill(body);
        else
            for (const std::string_view parameter :
                 ADVUtility::SplitViews(body, ADVCommandParser::CommandParamsSeparator))
                Fill(parameter);

        bool isComplete = true;
        for (const auto& [param, isGiven] : _paramFields)
            if (param.IsRequired && !isGiven) {
                ADVDebugLog::LogError(Format("「{0}」にて必須パラメータ「{1}」が存在しません", _keyword, param.Name));
                isComplete = false;
            }
        if (!isComplete)
            throw Error("必須パラメータ不足");
        return _command;
    }

  private:
    struct ParamField {
        ADVCommandParamAttribute param;
        bool isGiven = false;
    };

    ParamField* FindField(std::string_view name) {
        for (ParamField& field : _paramFields)
            if (field.param.Name == name)
                return &field;
        return nullptr;
    }

    void Fill(std::string_view parameter) {
        const size_t separator = parameter.find(ADVCommandParser::ParamValueSeparator);
        const std::string_view name = ADVUtility::Trim(parameter.substr(0, separator));
        ParamField* field = FindField(name);
        if (!field) {
            if (name != _keyword)
                ADVDebugLog::LogError(Format("「{0}」にて不明なパラメータがあります：{1}", _keyword, name));
            return;
        }
        if (separator == parameter.npos)
            throw Error(Format("the parameter {0} has no value", name));

        const std::string_view value =
            ADVUtility::Trim(parameter.substr(separator + ADVCommandParser::ParamValueSeparator.size()));
        if (value.empty())
            return;
        if (!std::visit([&](auto* target) { return Convert(value, *target); }, field->param.Field))
            throw Error(Format("\"{0}\" is not a valid value for {1}", value, name));
        field->isGiven = true;
    }

    template <class T> static bool Store(std::optional<T> value, T& target) {
        target = value.value_or(target);
        return value.has_value();
    }
    static bool Convert(std::string_view text, int& target) { return Store(ADVUtility::ParseInt(text), target); }
    static bool Convert(std::string_view text, float& target) { return Store(ADVUtility::ParseFloat(text), target); }
    static bool Convert(std::string_view text, bool& target) { return Store(ADVUtility::ParseBool(text), target); }
    static bool Convert(std::string_view text, std::string& target) {
        target = text;
        return true;
    }

    std::string_view _keyword;
    std::shared_ptr<ADVCommandBase> _command;
    std::vector<ParamField> _paramFields;
};

/// The text between the opening bracket and the last character, which is taken to be the closing one.
std::string_view BodyOf(std::string_view line) {
    line.remove_prefix(ADVTrimmedLine::CommandStart.size());
    while (!line.empty() && (line.back() & 0xC0) == 0x80) // UTF-8 continuation bytes
        line.remove_suffix(1);
    return line.substr(0, line.size() - 1);
}

/// Drops the first command of a class and what precedes it, except for the set-up that the rest relies on.
ADVCommandList CutAfter(const ADVCommandList& commands, std::string_view typeName) {
    ADVCommandList kept;
    bool isFound = false;
    for (const auto& command : commands) {
        if (isFound) {
            kept.push_back(command);
        } else if (auto* parallel = dynamic_cast<ADVCommandParallel*>(command.get())) {
            parallel->SetNestedCommands(CutAfter(parallel->NestedCommandList(), typeName));
            kept.push_back(command);
        } else if (command->Source.TypeName == typeName) {
            isFound = true;
        } else if (command->SurvivesCut()) {
            kept.push_back(command);
        }
    }
    return kept;
}

} // namespace

ADVCommandParser::ADVCommandParser(Ptr<ADVFunctionProvider> provider, std::string resourceLabel, int firstLine)
    : _functionProvider(provider), _resourceLabel(std::make_shared<std::string>(std::move(resourceLabel))),
      _firstLine(firstLine) {}

ADVCommandList ADVCommandParser::CreateCommandList(Lines& resource, bool isSubCommandFilter,
                                                   std::string_view goToAfterCommandType) {
    ADVCommandList commands;
    while (auto command = NextCommand(resource)) {
        command->FunctionProvider = _functionProvider;
        command->Source.Label = _resourceLabel;
        command->Initialize();

        if (auto* nest = dynamic_cast<IADVCommandNest*>(command.get())) {
            if (++_depth > MaxNesting)
                Fail("blocks are nested too deeply");
            nest->SetNestedCommands(CreateCommandList(resource));
            --_depth;
        }
        if (!isSubCommandFilter || dynamic_cast<IADVSubCommand*>(command.get()))
            commands.push_back(std::move(command));
    }
    return goToAfterCommandType.empty() ? commands : CutAfter(commands, goToAfterCommandType);
}

bool ADVCommandParser::ReadLine(Lines& resource) {
    if (resource.empty())
        return false;
    _resourceReadLast = ADVTrimmedLine(resource.front());
    resource = resource.subspan(1);
    ++_resourceReadCounter;
    return true;
}

std::shared_ptr<ADVCommandBase> ADVCommandParser::NextCommand(Lines& resource) {
    if (!_stockedCommands.empty()) {
        auto command = std::move(_stockedCommands.front());
        _stockedCommands.erase(_stockedCommands.begin());
        return command;
    }
    while (ReadLine(resource) && _resourceReadLast.Text() != EndCommand) {
        const int line = LineInFile();
        if (auto command = CreateCommand(resource)) {
            command->Source.Line = line;
            return command;
        }
    }
    return nullptr;
}

std::shared_ptr<ADVCommandBase> ADVCommandParser::CreateCommand(Lines& resource) {
    std::shared_ptr<ADVCommandBase> command;
    if (_resourceReadLast.Text().empty() || _resourceReadLast.InvokeComment(command))
        return command;
    return _resourceReadLast.IsCommandLine() ? CreateKeywordCommand() : CreateMessage(resource);
}

std::shared_ptr<ADVCommandBase> ADVCommandParser::CreateKeywordCommand() {
    const std::string_view body = BodyOf(_resourceReadLast.Text());
    const size_t separator = body.find(ParamValueSeparator);
    if (separator == body.npos)
        Fail("a command needs a ： after its keyword");

    const std::string_view keyword = ADVUtility::Trim(body.substr(0, separator));
    const ADVCommandAttribute* attribute = ADVCommandAttribute::Find(keyword);
    if (!attribute)
        Fail(Format("不正なコマンドが検出されました: {0}", keyword));
    try {
        return Resolver(*attribute).CreateInstance(body);
    } catch (const Error& error) {
        Fail(error.what());
    }
}

std::shared_ptr<ADVCommandBase> ADVCommandParser::CreateMessage(Lines& resource) {
    std::string text(_resourceReadLast.Text());
    while (ReadLine(resource) && !_resourceReadLast.Text().empty()) {
        if (std::shared_ptr<ADVCommandBase> command; _resourceReadLast.InvokeComment(command)) {
            if (command)
                _stockedCommands.push_back(std::move(command));
            continue;
        }
        if (_resourceReadLast.IsCommandLine())
            PrintError("会話直後にコマンドが設置されています");
        text.append("\n").append(_resourceReadLast.Text());
    }
    return std::make_shared<ADVCommandMessage>(std::move(text));
}

void ADVCommandParser::PrintError(std::string_view message) const {
    ADVDebugLog::LogError(
        Format("[{0}][{1}]{2}\n{3}", *_resourceLabel, _resourceReadCounter, _resourceReadLast.Text(), message));
}

void ADVCommandParser::Fail(const std::string& message) const {
    ADVDebugLog::LogWarning(message);
    ADVDebugLog::LogError(Format("コマンド：{0}", _resourceReadLast.Text()));
    PrintError(message);
    throw ADVParseError(Format("{0}, line {1}: {2}", *_resourceLabel, LineInFile(), message));
}

} // namespace Zarodor::ADV
