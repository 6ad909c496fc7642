#include "engine/scene/TemplateText.h"

#include "engine/core/Component.h"
#include "engine/scene/ValueReader.h"

namespace engine {
namespace {

std::shared_ptr<Asset> Read(const AssetFile& file) {
    return std::make_shared<TemplateText>(TemplateText::Parse(file), file.name);
}

/// The fields of a class. Only an instance can provide them, so one is created for the first call.
const FieldTable& TableOf(const ComponentClass& type) {
    static std::map<const ComponentClass*, const FieldTable*> tables;
    auto& table = tables[&type];
    if (!table) {
        Component* component = type.create();
        table = &type.fields(*component).table;
        component->Destroy();
    }
    return *table;
}

void AddNeed(const std::string& path, const AssetType& type, std::vector<AssetRequest>& needs) {
    for (const char* folder : {"", "look/"}) // the folders that the builder will search
        needs.push_back({&type, folder + path});
}

void CollectAssets(const TextValue& value, const Type& type, std::vector<AssetRequest>& needs) {
    if (type.kind == Kind::List)
        for (const TextEntry& item : value.items)
            CollectAssets(item.value, Cast<ListType>(type).element(), needs);
    else if (type.kind == Kind::Asset && !value.text.empty() && !value.IsNone())
        AddNeed(value.text, Cast<AssetType>(type), needs);
}

/// Collects the assets that values refer to, without loading them.
class AssetFinder : public ValueReader {
  public:
    explicit AssetFinder(std::vector<AssetRequest>& needs) : _needs(needs) {}

  protected:
    Object* FindObject(const std::string&, const ReferenceType&) override { return nullptr; }
    std::shared_ptr<Asset> FindAsset(const std::string& path, const AssetType& type) override {
        AddNeed(path, type, _needs);
        return nullptr;
    }

  private:
    std::vector<AssetRequest>& _needs;
};

bool IsListOfRecords(const Type& type) {
    return type.kind == Kind::List && Cast<ListType>(type).element().kind == Kind::Record;
}

/// Creates and fills a temporary instance, because only an instance can provide the fields of its records.
void CollectFromRecords(const TextEntry& entry, const ComponentClass& owner, std::vector<AssetRequest>& needs) {
    Component* component = owner.create();
    try {
        AssetFinder(needs).ReadFields({entry}, owner.fields(*component));
    } catch (const Error&) {
        // The builder encounters the same mistake, and reports its position.
    }
    component->Destroy();
}

void CollectNeeds(const TextNode& node, std::vector<AssetRequest>& needs) {
    if (node.isComponent) {
        const ComponentClass* type = ComponentClass::Find(node.name);
        for (const TextEntry& entry : node.entries) {
            const Field* field = type && type->create ? ValueReader::FindField(TableOf(*type), entry.name) : nullptr;
            if (field && IsListOfRecords(*field->type))
                CollectFromRecords(entry, *type, needs);
            else if (field)
                CollectAssets(entry.value, *field->type, needs);
        }
    } else if (node.value.form == TextValue::Form::Word)
        needs.push_back({&Cast<AssetType>(TypeOf<std::shared_ptr<TemplateText>>()), node.value.text});
    for (const TextNode& child : node.children)
        CollectNeeds(child, needs);
}

} // namespace

ASSET(TemplateText, {{"scene"}, Read, true})

TextNode TemplateText::Parse(const AssetFile& file) {
    TextNode text = ParseTextTree(file.content, file.name);
    if (text.children.empty())
        throw Error(file.name + ": there is no object in it");
    return text;
}

void TemplateText::Assemble(AssetStore& store) {
    for (const AssetRequest& need : Needs())
        try {
            if (auto asset = store.Load(need))
                _needed.push_back(std::move(asset));
        } catch (const Error&) {
            // The templates that use this one encounter the same mistake, and report its position.
        }
}

std::vector<AssetRequest> TemplateText::FindNeeds(const TextNode& text) {
    std::vector<AssetRequest> needs;
    CollectNeeds(text, needs);
    return needs;
}

} // namespace engine
