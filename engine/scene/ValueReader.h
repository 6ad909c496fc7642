#pragma once
#include "engine/core/Fields.h"
#include "engine/scene/TextTree.h"

namespace engine {

/// Reads text-tree values into fields of any type. Lengths, colours and the like may be design-token names. A mismatch
/// throws an error that says what was expected.
class ValueReader {
  public:
    virtual ~ValueReader() = default;

    void Read(const TextValue& value, const Type& type, void* target);
    /// Finds the fields by their names; the underscore in front may be left out.
    void ReadFields(const std::vector<TextEntry>& entries, const Fields& fields);

    /// Null when there is none.
    static const Field* FindField(const FieldTable& table, std::string_view name);

  protected:
    /// Resolves a path. The base class has no objects or assets to refer to.
    virtual Object* FindObject(const std::string& path, const ReferenceType& type);
    virtual std::shared_ptr<Asset> FindAsset(const std::string& path, const AssetType& type);
    virtual std::string FillIn(const std::string& text) { return text; }
    virtual std::optional<DateTime> FindDate(const std::string& text) { return DateTime::Parse(text); }

  private:
    void ReadNumbers(const TextValue& value, const NumbersType& type, float* numbers);
    void ReadList(const TextValue& value, const ListType& type, void* target);
    void ReadMap(const TextValue& value, const MapType& type, void* target);
    void ReadRecord(const TextValue& value, const RecordType& type, void* target);
    void ReadUnion(const TextValue& value, const UnionType& type, void* target);
    void ReadReference(const TextValue& value, const ReferenceType& type, void* target);
    void ReadAsset(const TextValue& value, const AssetType& type, void* target);
};

} // namespace engine
