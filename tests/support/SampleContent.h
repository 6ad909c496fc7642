#pragma once
#include "framework/assetmanagement/ResourceList.h"

#include <filesystem>
#include <string>
#include <string_view>

namespace Zav {

/// The packed sample content as one test sees it. The build packs it once; tests share it and never write to it.
struct SampleContent {
    static std::filesystem::path Folder();
    static const Zarodor::AssetManagement::ResourceList& ServerFiles();

    /// Puts the first download into the test's home as hard links, as if an earlier start had fetched it.
    static void InstallDownloads();
    /// Makes the client and the server read the sample tables, whether they are downloaded or not.
    static void UseTables();
    /// Merges JSON rows into a table by their keys; with `replaceAll` its other rows are dropped.
    static void WriteRows(std::string_view table, std::string_view jsonRows, bool replaceAll);
};

} // namespace Zav
