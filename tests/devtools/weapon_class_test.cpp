/*
 * Checks that the words within two item names settle the weapon class, and that unknown names give
 * an empty text.
 */
#include <gtest/gtest.h>

#include "devtools/viewers/cs_ani_tool.h"

namespace
{

TEST(WeaponClass, FollowsFromWhatBothHandsHold)
{
    // A shield or a second weapon beside the mace changes its class; beside the lance a shield
    // does not.
    const struct
    {
        const char *first, *second, *expected;
    } cases[] = {
        {"", "", ""},
        {"basket", "", ""},
        {"mace_01", "", "Onehand"},
        {"mace_01", "wood_shield", "Shield"},
        {"mace_01", "sword_02", "Twohand"},
        {"sword_bow", "", "Bow"}, // the later word counts
        {"", "long_bow", "Bow"},
        {"lance", "wood_shield", "Lance"},
    };
    for (const auto& [first, second, expected] : cases)
        EXPECT_EQ(quillhaven::WeaponClassOf(first, second), expected) << first << " and " << second;
}

} // namespace
