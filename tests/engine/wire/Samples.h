/*
 * Holds the records that the tests of both wire formats share, and MakeEverything, which fills the
 * largest of them. The order in FIELDS is the order in a MessagePack array, while JSON uses the
 * names. Point and Circle have defaults other than zero, so that a test can tell a field left
 * alone from one read as zero.
 */
#pragma once
#include "engine/core/Fields.h"
#include "engine/core/OrderedMap.h"

namespace samples {

using namespace engine;

ENUM(Fruit, Apple, Pear = 4, Plum)

struct Point {
    int x = 1, y = 2;
    bool operator==(const Point&) const = default;
    FIELDS(x, y)
};

struct Circle {
    // Written in front of a Circle in a Shape; Point declares no number and is written with 0.
    static constexpr int UnionTag = 7;
    float radius = 1;
    bool operator==(const Circle&) const = default;
    FIELDS(radius)
};

using Shape = std::variant<std::monostate, Point, Circle>;

struct Tree {
    std::string name;
    std::vector<Tree> children;
    bool operator==(const Tree&) const = default;
    FIELDS(name, children)
};

/// A field of every kind.
struct Everything {
    bool flag = false;
    int8_t tiny = 0;
    uint64_t huge = 0;
    Fruit fruit = Fruit::Apple;
    float single = 0;
    double twice = 0;
    std::string text;
    std::vector<uint8_t> bytes;
    Vector2 place;
    DateTime date;
    TimeSpan span;
    std::vector<Point> points;
    std::array<int, 3> fixed{};
    std::set<std::string> names;
    std::deque<bool> flags;
    OrderedMap<std::tuple<int, Fruit>, std::string> byPair;
    std::map<std::string, Point> byName;
    std::optional<int> maybe;
    std::shared_ptr<Point> shared;
    Shape shape;
    std::pair<int, std::string> pair;
    Tree tree;

    // Messages written by hand count on these 22 positions, such as place at 8 and points at 11; a
    // field inserted before them would move them.
    FIELDS(flag, tiny, huge, fruit, single, twice, text, bytes, place, date, span, points, fixed, names, flags, byPair,
           byName, maybe, shared, shape, pair, tree)
};

inline Everything MakeEverything() {
    Everything all;
    all.flag = true;
    all.tiny = -100;
    all.huge = UINT64_MAX;
    all.fruit = Fruit::Plum;
    all.single = 0.1f;
    all.twice = -1e300;
    all.text = "é \"quoted\"\n\x01 日本 😀";
    all.bytes = {0, 255, 10};
    all.place = {1.5f, -2};
    all.date = DateTime(2026, 2, 1, 8, 5, 30, 123);
    all.span = TimeSpan(-5);
    all.points = {{3, 4}, {5, 6}};
    all.fixed = {1, 2, 70000};
    all.names = {"a", "b"};
    all.flags = {true, false, true};
    all.byPair[{9, Fruit::Pear}] = "nine";
    all.byPair[{1, Fruit::Apple}] = "one";
    all.byName = {{"here", {7, 8}}, {"", {}}};
    // Present but zero, which must stay distinct from an absent value.
    all.maybe = 0;
    all.shared = std::make_shared<Point>(Point{11, 12});
    all.shape = Circle{2};
    all.pair = {5, "five"};
    all.tree = {"root", {{"leaf", {}}, {"branch", {{"twig", {}}}}}};
    return all;
}

} // namespace samples
