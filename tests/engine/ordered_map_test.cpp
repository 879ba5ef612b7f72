#include <gtest/gtest.h>

#include "engine/ordered_map.h"

namespace
{

using namespace engine;

std::string walk(const OrderedMap<std::string, int>& map)
{
    std::string text;
    for (const auto& [key, value] : map)
        text += key + std::to_string(value) + " ";
    return text;
}

TEST(OrderedMap, KeepsTheOrderOfItsKeysThroughChanges)
{
    OrderedMap<std::string, int> map{{"wheat", 1}, {"corn", 2}, {"apple", 3}};
    const int* apples = map.find("apple");
    map["wheat"] = 5;
    map.erase("corn");
    map["corn"] = 6;
    EXPECT_EQ(walk(map), "wheat5 apple3 corn6 ");
    EXPECT_EQ(map.find("apple"), apples);
    EXPECT_EQ(map.find(std::string_view("rice")), nullptr);
    EXPECT_FALSE(map.erase("rice"));
}

TEST(OrderedMap, CopiesStandOnTheirOwn)
{
    OrderedMap<std::string, int> map{{"b", 1}, {"a", 2}};
    OrderedMap copy = map;
    copy["b"] = 3;
    copy.erase("a");
    EXPECT_EQ(walk(map), "b1 a2 ");
    map = std::move(copy);
    map["c"] = 4;
    EXPECT_EQ(walk(map), "b3 c4 ");
    map.clear();
    EXPECT_TRUE(map.empty());
    EXPECT_FALSE(map.contains("b"));
}

} // namespace
