/*
 * Packs several images into one by trying page sizes at a shrinking scale until everything fits.
 * `PackTextures` computes the scaled sizes, `Fit` picks the page and `Arrange` places the images
 * on it; an empty list of places means failure throughout. Only then are the sources read, scaled
 * by `Smaller` where needed, and copied. The target is replaced last, so it stays unchanged if the
 * packing throws.
 */
#include "engine/draw/TexturePacker.h"

#include <algorithm>
#include <numeric>

namespace engine {
namespace {

struct Size {
    int width, height;
};
struct Place {
    int x, y;
};

/// Arranges the textures in rows from the bottom, the highest first. Returns an empty list if they do not fit.
std::vector<Place> Arrange(const std::vector<Size>& pictures, Size page, int padding) {
    // Sorts indices instead of the pictures, so that `places` keeps the order of the input.
    std::vector<size_t> order(pictures.size());
    std::iota(order.begin(), order.end(), size_t(0));
    std::ranges::stable_sort(order, std::ranges::greater(), [&](size_t i) { return pictures[i].height; });
    std::vector<Place> places(pictures.size());
    int x = 0, y = 0, rowHeight = 0;
    for (size_t i : order) {
        // Starts a new row above the tallest picture of this one. With a page 8 wide and a padding
        // of 1, widths 4 and 3 end exactly at 8, and a following 2 wraps.
        if (x + pictures[i].width > page.width)
            x = 0, y += rowHeight + padding, rowHeight = 0;
        // Still too wide at the start of a row means that no row can hold it.
        if (x + pictures[i].width > page.width || y + pictures[i].height > page.height)
            return {};
        places[i] = {x, y};
        x += pictures[i].width + padding;
        rowHeight = std::max(rowHeight, pictures[i].height);
    }
    return places;
}

/// The smallest page whose sides are powers of two, with the positions on it.
std::pair<Size, std::vector<Place>> Fit(const std::vector<Size>& pictures, int padding, int largest) {
    std::pair<Size, std::vector<Place>> best;
    for (int width = 1; width <= largest; width *= 2)
        for (int height = 1; height <= largest; height *= 2)
            if (best.second.empty() || width * height < best.first.width * best.first.height)
                if (auto places = Arrange(pictures, {width, height}, padding); !places.empty())
                    best = {{width, height}, std::move(places)};
    return best;
}

/// Scales an image down. Each new pixel is the mean of those that it covers.
Bitmap Smaller(const Bitmap& picture, Size size) {
    Bitmap smaller(size.width, size.height);
    for (int y = 0; y < size.height; ++y)
        for (int x = 0; x < size.width; ++x) {
            // Neighbours share their bounds, so each old pixel counts once: reducing 5 columns to
            // 2 gives the spans 0 to 2 and 2 to 5, ends excluded.
            const int left = x * picture.Width() / size.width, right = (x + 1) * picture.Width() / size.width;
            const int bottom = y * picture.Height() / size.height, top = (y + 1) * picture.Height() / size.height;
            int r = 0, g = 0, b = 0, a = 0;
            for (int v = bottom; v < top; ++v)
                for (int u = left; u < right; ++u) {
                    const Color32 pixel = picture.At(u, v);
                    r += pixel.r, g += pixel.g, b += pixel.b, a += pixel.a;
                }
            const int count = (right - left) * (top - bottom);
            smaller.At(x, y) = {uint8_t(r / count), uint8_t(g / count), uint8_t(b / count), uint8_t(a / count)};
        }
    return smaller;
}

} // namespace

std::vector<Rect> PackTextures(const std::vector<std::shared_ptr<Texture>>& sources, Texture& target, int padding,
                               int largest) {
    // Without this, the empty list of places would look like a failure to fit, and the loop below
    // would end in the error.
    if (sources.empty())
        return {};
    std::vector<Size> sizes;
    std::pair<Size, std::vector<Place>> fitting;
    // Each try starts from the original sizes, so rounding does not add up: a side of 100 becomes
    // 95, then 90. When the loop ends, `sizes` still holds the sizes that fitted.
    for (float scale = 1; fitting.second.empty(); scale *= 0.95f) {
        sizes.clear();
        for (const auto& source : sources)
            sizes.push_back(
                {std::max(1, int(float(source->Width()) * scale)), std::max(1, int(float(source->Height()) * scale))});
        fitting = Fit(sizes, padding, largest);
        if (fitting.second.empty() && scale < 1e-3f)
            throw Error("the textures do not fit into " + std::to_string(largest) + " pixels");
    }

    const auto& [page, places] = fitting;
    Bitmap packed(page.width, page.height);
    std::vector<Rect> rects;
    for (size_t i = 0; i < sources.size(); ++i) {
        const auto [width, height] = sizes[i];
        Bitmap picture = sources[i]->Read();
        if (width != picture.Width() || height != picture.Height())
            picture = Smaller(picture, sizes[i]);
        // Copies whole rows, which relies on the pixels of a row being adjacent in memory.
        for (int row = 0; row < height; ++row)
            std::copy_n(&picture.At(0, row), width, &packed.At(places[i].x, places[i].y + row));
        const auto pageWidth = float(page.width), pageHeight = float(page.height);
        rects.push_back({float(places[i].x) / pageWidth, float(places[i].y) / pageHeight, float(width) / pageWidth,
                         float(height) / pageHeight});
    }
    target.Replace(std::move(packed));
    return rects;
}

} // namespace engine
