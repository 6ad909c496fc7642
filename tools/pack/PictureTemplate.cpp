/*
 * Reads SVG templates and renders them to pictures. ReadTemplate strips comments and pulls in
 * included files before placeholders are filled; the caller then fills in the text and hands it to
 * RenderedPicture. That expands wheels to plain SVG at once and returns a recipe, whose function
 * looks up the cache with Render as the way to make the picture. Render turns labels into lines of
 * text, embeds the images and runs rsvg-convert. The include, wheel, label and image steps all
 * rest on ReplaceElements, a simple scanner that looks for one element name at a time.
 */
#include "tools/pack/PictureTemplate.h"

#include "engine/core/Format.h"
#include "engine/storage/Files.h"
#include "tools/pack/Cache.h"
#include "tools/pack/Pattern.h"
#include "tools/pack/Pictures.h"
#include "tools/pack/ReadNumber.h"
#include "tools/pack/RunFilter.h"

#include <openssl/evp.h>

namespace Packing {
namespace {

namespace fs = std::filesystem;

/// Part of the cache key. Increment it when the same template renders a different picture.
constexpr int RendererVersion = 1;

/// An element of a template.
struct Element {
    // Values stay as written in the template, with their escapes, so AttributeText can write them
    // back unchanged.
    std::map<std::string, std::string> attributes;
    std::string content;

    /// Removes an attribute and returns its value.
    std::string Take(const std::string& name, const std::string& fallback = "") {
        auto attribute = attributes.extract(name);
        return attribute ? attribute.mapped() : fallback;
    }
    /// A number, or a percentage of `whole`.
    float TakeLength(const std::string& name, const std::string& fallback, int whole) {
        const std::string text = Take(name, fallback);
        // "50%" of a picture 400 wide gives 200, and "50" gives 50.
        return text.ends_with('%') ? ReadNumber<float>(text.substr(0, text.size() - 1)) * float(whole) / 100
                                   : ReadNumber<float>(text);
    }
    std::string AttributeText() const {
        std::string text;
        for (const auto& [name, value] : attributes)
            text += ' ' + name + "=\"" + value + '"';
        return text;
    }
};

/// Replaces every element with a name. Such elements do not nest, and their attributes are in double quotes.
std::string ReplaceElements(std::string_view svg, const std::string& name,
                            const std::function<std::string(Element&)>& replace) {
    auto takeUpTo = [&](std::string_view mark) {
        const size_t end = svg.find(mark);
        if (end == svg.npos)
            throw Error(Format("<{0}> lacks {1}", name, mark));
        const std::string taken(svg.substr(0, end));
        svg.remove_prefix(end + mark.size());
        return taken;
    };
    // The space keeps a longer name that begins alike from matching, and it means that an element
    // needs a space right after its name.
    const std::string opening = '<' + name + ' ';
    std::string result;
    while (svg.find(opening) != svg.npos) {
        result += takeUpTo(opening);
        Element element;
        for (;;) {
            svg.remove_prefix(std::min(svg.find_first_not_of(" \n"), svg.size()));
            if (svg.starts_with("/>") || svg.starts_with('>'))
                break;
            const std::string attribute = takeUpTo("=\"");
            element.attributes[attribute] = takeUpTo("\"");
        }
        // In "/>" a slash stands before the bracket, so only an element that has content leaves
        // nothing here.
        if (takeUpTo(">").empty())
            element.content = takeUpTo("</" + name + '>');
        result += replace(element);
    }
    return result += svg;
}

/// The reverse of `EscapeXml`.
std::string UnescapeXml(std::string text) {
    // Moving on by one passes the character just put in, so "&#38;#60;" becomes "&#60;" and is not
    // decoded a second time.
    for (size_t at = 0, end; (at = text.find("&#", at)) != text.npos && (end = text.find(';', at)) != text.npos; ++at)
        text.replace(at, end + 1 - at, 1, char(ReadNumber<int>(text.substr(at + 2, end - at - 2))));
    return text;
}

/// SVG cannot wrap or shrink text, so the engine's text layout breaks it into lines.
std::string LabelToText(Element& label, std::array<int, 2> picture) {
    const auto [pictureWidth, pictureHeight] = picture;
    const float x = label.TakeLength("x", "0", pictureWidth), y = label.TakeLength("y", "0", pictureHeight);
    const Vector2 box{label.TakeLength("width", "100%", pictureWidth),
                      label.TakeLength("height", "100%", pictureHeight)};
    const std::string anchor = label.Take("text-anchor", "start"), vertical = label.Take("valign");
    const TextStyle style{.weight = ReadNumber<int>(label.Take("font-weight", "700")),
                          .size = label.TakeLength("font-size", "36", pictureHeight),
                          .vertical = vertical == "top"      ? VerticalAlignment::Top
                                      : vertical == "bottom" ? VerticalAlignment::Bottom
                                                             : VerticalAlignment::Middle,
                          .hasTags = false,
                          .smallestSize = 8};
    // For x 10 and a box 200 wide, "middle" gives 110 and "end" gives 210.
    const float anchorX = x + (anchor == "middle" ? box.x / 2 : anchor == "end" ? box.x : 0);

    std::string svg;
    // Only the attributes not taken above are left for AttributeText, and each line repeats them.
    for (const TextLine& line : BreakIntoLines(UnescapeXml(label.content), style, box))
        svg += Format(R"(<text x="{0:F1}" y="{1:F1}" font-size="{2:F1}" font-weight="{3}" text-anchor="{4}"{5}>)",
                      anchorX, y + line.baseline, line.size, style.weight, anchor, label.AttributeText()) +
               EscapeXml(line.text) + "</text>";
    return svg;
}

/// Passes each image's file to `address`, which returns its new `href`. An image whose `href` names no file is dropped,
/// as "items/.png" for a row without an icon.
std::string ReplaceImages(std::string_view svg, const fs::path& folder,
                          const std::function<std::string(const fs::path&)>& address) {
    return ReplaceElements(svg, "image", [&](Element& image) -> std::string {
        const std::string href = UnescapeXml(image.Take("href"));
        if (href.empty() || fs::path(href).filename().string().starts_with('.'))
            return "";
        if (!is_regular_file(folder / href))
            throw Error("there is no picture " + href);
        return "<image href=\"" + address(folder / href) + '"' + image.AttributeText() + "/>";
    });
}

/// Splits a list at its bars. Empty entries at its end are dropped.
std::vector<std::string> SplitList(std::string_view text) {
    std::vector<std::string> entries;
    for (size_t end = 0; end != text.npos; text.remove_prefix(end == text.npos ? 0 : end + 1)) {
        // "a||b|" gives "a", an empty entry and "b". The empty one in the middle stays, so that
        // later entries keep their index.
        end = text.find('|');
        entries.emplace_back(text.substr(0, end));
    }
    while (!entries.empty() && entries.back().empty())
        entries.pop_back();
    return entries;
}

/// The sectors of a wheel of radius 46 about the origin, each as large as its rate. The middle of the first one is at
/// the top, and the others follow counterclockwise.
std::string WheelToSectors(Element& wheel) {
    constexpr float Radius = 46, Turn = 360, LargestPicture = 19, PictureDistance = 33, PictureOfArc = 0.62f;
    const auto rates = SplitList(wheel.Take("rates")), colors = SplitList(wheel.Take("colors"));
    auto pictures = SplitList(wheel.Take("pictures"));
    // Restores the empty entries that SplitList dropped at the end, so each rate has a picture
    // entry. ReplaceImages later drops an image with an empty href.
    pictures.resize(rates.size());
    float total = 0;
    for (const std::string& rate : rates)
        total += ReadNumber<float>(rate);
    // This also rejects an empty list of rates, which `rates[0]` below relies on.
    if (total <= 0 || colors.empty())
        throw Error("a wheel needs rates and colors");

    // Degrees count counterclockwise from the top: 0 gives (0, -46) and 90 gives (-46, 0), as y
    // points down in SVG.
    const auto edge = [](float degrees) {
        const float angle = degrees * Pi / 180;
        return Format("{0:F3} {1:F3}", -std::sin(angle) * Radius, -std::cos(angle) * Radius);
    };
    std::string svg;
    // With the rates 1, 1 and 2, the sectors take 90, 90 and 180 degrees, and the first runs from
    // -45 to 45.
    float begin = -ReadNumber<float>(rates[0]) / total * Turn / 2;
    for (size_t i = 0; i < rates.size(); ++i) {
        const float size = ReadNumber<float>(rates[i]) / total * Turn, middle = begin + size / 2;
        // SVG leaves out an arc whose ends coincide, so a single sector of 360 degrees stops at
        // 359.9. Beyond 180 degrees the large-arc flag is needed, or the shorter way round would
        // be drawn.
        svg += Format(R"(<path d="M0 0L{0}A{1} {1} 0 {2} 0 {3}Z" fill="{4}"/>)", edge(begin), Radius,
                      size > 180 ? 1 : 0, edge(begin + std::min(size, 359.9f)), colors[i % colors.size()]);
        // The picture takes 0.62 of the arc at its distance, up to 19: a sector of 30 degrees
        // gives about 10.7, and one of 90 degrees gives 19.
        const float picture = std::min(LargestPicture, size * Pi / 180 * PictureDistance * PictureOfArc);
        svg += Format(R"svg(<g transform="rotate({0:F3}) translate(0 {1:F3})">)svg", -middle, -PictureDistance) +
               Format(R"svg(<image href="{0}" x="{1:F3}" y="{1:F3}" width="{2:F3}" height="{2:F3}"/></g>)svg",
                      pictures[i], -picture / 2, picture);
        begin += size;
    }
    return svg;
}

/// The renderer gets its images inside the document, so it opens no files.
std::string ToDataUrl(const fs::path& file) {
    const std::string bytes = ReadFile(file);
    // Base64 makes 4 characters of each 3 bytes begun, so 4 bytes give 8. EVP_EncodeBlock also
    // writes a closing zero, which lands on the string's own terminator.
    std::string base64((bytes.size() + 2) / 3 * 4, '\0');
    EVP_EncodeBlock(reinterpret_cast<unsigned char*>(base64.data()),
                    reinterpret_cast<const unsigned char*>(bytes.data()), int(bytes.size()));
    const std::string type = file.extension() == ".png" ? "png" : file.extension() == ".svg" ? "svg+xml" : "jpeg";
    return "data:image/" + type + ";base64," + base64;
}

std::string Render(const std::string& elements, std::array<int, 2> size, PictureFormat format,
                   const fs::path& pictures) {
    const std::string texts =
        ReplaceElements(elements, "label", [&](Element& label) { return LabelToText(label, size); });
    const std::string svg =
        Format(R"(<svg xmlns="http://www.w3.org/2000/svg" width="{0}" height="{1}" font-family="'{2}'">{3}</svg>)",
               size[0], size[1], TextStyle().family, ReplaceImages(texts, pictures, ToDataUrl));
    // Embedded images can make the document larger than the parser's default limits, which
    // `--unlimited` lifts.
    const std::string png = RunFilter({"rsvg-convert", "--unlimited"}, svg);
    return format == PictureFormat::Jpeg ? ToJpeg(png) : png;
}

std::string ReadTemplate(const fs::path& file, const fs::path& folder, int depth) {
    // Depth 0 is the template itself, so eight levels of includes are allowed. A cycle ends here
    // instead of recursing forever.
    if (depth > 8)
        throw Error(file.string() + " includes itself");
    std::string text = ReadFile(file);
    // Comments describe placeholders, which must not be filled in.
    for (size_t at = 0; (at = text.find("<!--", at)) != text.npos;) {
        const size_t end = text.find("-->", at);
        if (end == text.npos)
            throw Error(file.string() + ": a comment does not end");
        text.erase(at, end + 3 - at);
    }
    return ReplaceElements(text, "include", [&](Element& include) {
        return ReadTemplate(folder / include.Take("href"), folder, depth + 1);
    });
}

} // namespace

std::string ReadTemplate(const fs::path& file, const fs::path& folder) { return ReadTemplate(file, folder, 0); }

Recipe RenderedPicture(std::string elements, std::array<int, 2> size, PictureFormat format, const fs::path& pictures) {
    // The wheels' images must exist as elements before ReplaceImages runs below, or their files
    // would not count in the source and the cache key.
    elements = ReplaceElements(elements, "wheel", WheelToSectors);
    const std::string head = Format("picture {0} {1} x {2} {3}\n", RendererVersion, size[0], size[1], int(format));
    // Images enter the source through Stamp and the cache key through DigestOfFile, which is
    // called only when the recipe runs.
    std::string source = Digest(head + ReplaceImages(elements, pictures, Stamp));
    return {std::move(source), [=, elements = std::move(elements)] {
                // Labels are still unexpanded in this key, so a change to LabelToText alone calls
                // for a new RendererVersion.
                return Cached(head + ReplaceImages(elements, pictures, DigestOfFile),
                              [&] { return Render(elements, size, format, pictures); });
            }};
}

} // namespace Packing
