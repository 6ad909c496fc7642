/*
 * Draws the parts of the download screen: a gauge, two carousels and a tip. The gauge keeps no
 * progress of its own; its caller passes the counters and the last returned segment index each
 * time. The carousels start at a random unit, and the tip loads its picture after its text is set.
 */
#include "client/ui/download/DownloadViews.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/GameText.h"
#include "engine/core/Random.h"
#include "shared/masters/CommonValueMaster.h"

#include <numeric>

COMPONENT(Zav::DownloadCircleGaugeModule)
COMPONENT(Zav::DownloadUnitCarousel)
COMPONENT(Zav::DownloadCharacterCarousel)
COMPONENT(Zav::DownloadUnitCarouselCell)
COMPONENT(Zav::DownloadCharacterCarouselCell)
COMPONENT(Zav::DownloadUnitImageView)
COMPONENT(Zav::DownloadCharacterImageView)
COMPONENT(Zav::DownloadTipsView)

namespace Zav {

void DownloadCircleGaugeModule::Awake() {
    for (int i = 0; i < _bitCount; ++i) {
        Image& bit = Copy(*_bitBase, _bitBase->transform().Parent());
        // Segments turn clockwise from the base: with 12 segments of 30 degrees, the fourth is at
        // -90.
        bit.transform().SetLocalEulerAngles({0, 0, -_degreesPerBit * float(i)});
        bit.gameObject().SetActive(true);
        _gaugeBits.emplace_back(bit);
    }
}

int DownloadCircleGaugeModule::ShowCircleGauge(int bitIndex, int64_t currentSize, int64_t totalSize,
                                               const std::vector<float>& downloadingSizes, int fontSize) {
    // Finished files plus the partial ones: 100 of 200 bytes done and workers at 30 and 20 give
    // 0.75, so the text says 75 and 9 of 12 segments are filled.
    const double received = std::accumulate(downloadingSizes.begin(), downloadingSizes.end(), double(currentSize));
    // An empty total counts as complete, which avoids a division by zero.
    const double share = totalSize > 0 ? std::min(received / double(totalSize), 1.0) : 1;
    _text->SetText(Format("{0:0}<size={1}>%", share * 100, fontSize));
    // Only new segments are touched. If the share falls, filled ones stay filled and the index is
    // returned unchanged.
    for (const int filled = int(share * double(_gaugeBits.size())); bitIndex < filled; ++bitIndex) {
        _gaugeBits[size_t(bitIndex)]->SetSprite(_gaugeSprite);
        _gaugeBits[size_t(bitIndex)]->SetColor(_gaugeColor);
    }
    return bitIndex;
}

int DownloadIImageBaseView::GetAvailableLatestNormalUnitId() {
    const auto row = CommonValueMaster::GetOrDefault(CommonValueType::AvailableLatestNormalUnitId);
    return row ? row->Value : 10;
}

int DownloadIImageBaseView::GetRandomUnitId() { return Random::Shared().Int(0, GetAvailableLatestNormalUnitId()); }

Task<> DownloadUnitImageView::ShowAsync() {
    _carousel->SetData(_unitSprites, GetRandomUnitId());
    return Done();
}

Task<> DownloadCharacterImageView::ShowAsync() {
    constexpr int MembersPerUnit = 4;
    std::vector<std::string> paths;
    // Units and members count from 1 in the file names: unit 3, member 1 becomes 031.
    for (int unit = 1; unit <= GetAvailableLatestNormalUnitId(); ++unit)
        for (int member = 1; member <= MembersPerUnit; ++member)
            paths.push_back(Format(CharacterImageFilePath, Format("{0:00}{1}", unit, member)));
    // Indexes count from 0, so a drawn 2 starts at 8, the first member of the third unit. SetData
    // ignores an index beyond the list.
    _carousel->SetData(std::move(paths), MembersPerUnit * GetRandomUnitId());
    return Done();
}

void DownloadTipsView::SetData(const LoadingTipsMaster& master) {
    // The code may come with or without its '#', so both forms give the same colour.
    const std::string color = master.LineColorCode.starts_with('#') ? master.LineColorCode : '#' + master.LineColorCode;
    _word->SetText(Format(DefinedGameTextType::LoadingOneWordTitle, color, master.Description));
    _wordWindowParent->gameObject().SetActive(!master.Description.empty());
    _image->gameObject().SetActive(!master.FileName.empty());
    if (!master.FileName.empty())
        ShowTextureAsync(TipsFilePath + master.FileName).Forget();
}

Task<> DownloadTipsView::ShowTextureAsync(std::string path) {
    const CancellationToken token = _canceller.Token();
    co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_image, token, true);
    // The preferred size depends on the loaded texture, so it is applied after the wait, and not
    // if the token was cancelled meanwhile.
    if (!token.IsCanceled())
        _image->rect().SetSize(_image->PreferredSize());
}

} // namespace Zav
