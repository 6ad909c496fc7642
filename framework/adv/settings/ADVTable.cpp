/*
 * Reads the name tables of the story from text files with one "key:value" or "key:x:y" entry per
 * line. LoadAllAsync starts a load or joins the running one, LoadTablesAsync reads the files
 * together, and LoadAsync parses one file with a converter for its value type. The tables are
 * static, so one load serves later callers until the flag is cleared.
 */
#include "framework/adv/settings/ADVTable.h"

#include "engine/core/Disposable.h"
#include "engine/core/Text.h"
#include "framework/adv/ADVAssetLoader.h"
#include "framework/adv/ADVDebugLog.h"
#include "framework/adv/script/ADVUtility.h"
#include "framework/adv/settings/ADVFolderPath.h"

namespace Zarodor::ADV {

namespace {

using Fields = std::vector<std::string>;
/// Returns the value in the fields after the key; none when it is malformed.
template <class T> using Converter = std::optional<T> (*)(const Fields&);

// Builds the table aside and moves it into the target at the end, so readers see the old entries
// while the file loads. Text that could not be loaded counts as empty and gives an empty table.
// The name is taken by value because the coroutine still needs it after a suspension.
template <class T>
Task<> LoadAsync(std::reference_wrapper<ADVTable::Table<T>> target, std::string fileName, Converter<T> converter,
                 size_t splitNum) {
    const auto text =
        co_await ADVAssetLoader::LoadAsync<std::string>(ADVFolderPath::TableFolderPath + "/" + fileName + ".txt");
    ADVTable::Table<T> table;
    for (const std::string& line : ADVUtility::SplitNewline(text.value_or(""))) {
        const Fields fields = Split(Replace(line, "：", ":"), ":");
        if (fields.empty() || fields[0].empty() || fields[0].starts_with(';'))
            continue;
        // The field count must match before the converter may index the fields: "a:1:2" is refused
        // in a table of two fields. A key that comes twice keeps its last value.
        if (const auto value = fields.size() == splitNum ? converter(fields) : std::nullopt)
            table[fields[0]] = *value;
        else
            ADVDebugLog::LogError(fileName + " を　正常に　解析できませんでした \n " + line);
    }
    target.get() = std::move(table);
}

Task<> LoadStringAsync(ADVTable::Table<std::string>& target, std::string fileName) {
    return LoadAsync<std::string>(
        target, std::move(fileName), [](const Fields& fields) { return std::optional(fields[1]); }, 2);
}

Task<> LoadIntAsync(ADVTable::Table<int>& target, std::string fileName) {
    return LoadAsync<int>(
        target, std::move(fileName), [](const Fields& fields) { return ADVUtility::ParseInt(fields[1]); }, 2);
}

std::optional<Vector2> ToVector2(const Fields& fields) {
    const auto x = ADVUtility::ParseFloat(fields[1]), y = ADVUtility::ParseFloat(fields[2]);
    return x && y ? std::optional(Vector2{*x, *y}) : std::nullopt;
}

Task<> LoadVector2Async(ADVTable::Table<Vector2>& target, std::string fileName) {
    return LoadAsync<Vector2>(target, std::move(fileName), ToVector2, 3);
}

} // namespace

Task<> ADVTable::LoadAllAsync() {
    if (_isInitialized)
        co_return;
    if (_runningLoad)
        co_return co_await *_runningLoad;

    Completion<> load = _runningLoad.emplace();
    // Runs on success and failure alike, so a call after an error starts a new load instead of
    // joining the failed one.
    const Disposing end = Disposable([] { _runningLoad.reset(); });
    try {
        co_await LoadTablesAsync();
    } catch (...) {
        // Callers that joined the load get the error through the completion, the first caller
        // through the rethrow.
        load.SetError(std::current_exception());
        throw;
    }
    // Set before the waiters are released, so the tables already count as loaded when they go on.
    _isInitialized = true;
    load.Set();
}

Task<> ADVTable::LoadTablesAsync() {
    // Each file replaces its table on its own, so after a failure some tables may be new and
    // others old.
    return WhenAll(LoadVector2Async(_characterFacePosition, "character_face_position"),
                   LoadIntAsync(_characterId, "character_id_table"), LoadIntAsync(_faceId, "face_id_table"),
                   LoadStringAsync(_bgm, "sound_bgm_table"), LoadStringAsync(_se, "sound_se_table"),
                   LoadVector2Async(_position, "position_table"), LoadStringAsync(_item, "item_table"),
                   LoadStringAsync(_background, "background_table"),
                   LoadIntAsync(_backgroundTransition, "background_transition_name_table"),
                   LoadStringAsync(_characterTint, "character_tint_table"),
                   LoadStringAsync(_backgroundTint, "background_tint_table"), LoadStringAsync(_effect, "effect_table"),
                   LoadStringAsync(_transparentLayer, "transparent_layer_table"),
                   LoadIntAsync(_transparentLayerType, "transparent_layer_type"),
                   LoadIntAsync(_transparentTextLayerType, "transparent_text_layer_type"),
                   LoadIntAsync(_transparentLayerTransition, "transparent_layer_transition_name_table"),
                   LoadStringAsync(_emoteIcon, "emote_icon_table"));
}

} // namespace Zarodor::ADV
