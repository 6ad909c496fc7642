#pragma once
#include "engine/scene/AssetStore.h"
#include "engine/scene/TextTree.h"

namespace engine {

/// The text of a template that is a part of others. They take it over, so no objects are created for it alone.
class TemplateText final : public CompositeAsset {
  public:
    TemplateText(TextNode text, std::string fileName) : _text(std::move(text)), _fileName(std::move(fileName)) {}

    const TextNode& Root() const { return _text.children.front(); }
    const std::string& FileName() const { return _fileName; }

    std::vector<AssetRequest> Needs() const override { return FindNeeds(_text); }
    /// Keeps what it needs loaded, for the templates that it becomes a part of.
    void Assemble(AssetStore& store) override;

    /// Throws when there is no object in the file.
    static TextNode Parse(const AssetFile& file);
    /// The assets that a template's text refers to.
    static std::vector<AssetRequest> FindNeeds(const TextNode& text);

  private:
    TextNode _text;
    std::string _fileName;
    std::vector<std::shared_ptr<Asset>> _needed;
};

} // namespace engine
