#pragma once
#include "engine/core/Fields.h"
#include "engine/scene/TextTree.h"

namespace engine {

/// Puts values from a text tree into fields, whatever their types. Lengths, colours and the like may be given by their
/// names in the look. What is wrong raises an error that says what was expected.
class ValueReader {
  public:
    virtual ~ValueReader() = default;

    void Read(const TextValue& value, const Type& type, void* target);
    /// Finds the fields by their names; the underscore in front may be left out.
    void ReadFields(const std::vector<TextEntry>& entries, const Fields& fields);

    /// Null when there is none.
    static const Field* FindField(const FieldTable& table, std::string_view name);

  protected:
    /// What a path refers to. Where there are no objects and assets around, nothing can be referred to.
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
};

} // namespace engine
