/*
 * Checks hashing, Base64 and enciphering with a derived key against fixed values, so that results
 * must agree with other programs and not merely undo themselves.
 */
#include <gtest/gtest.h>

#include "engine/cipher.h"

namespace
{

using namespace engine;

std::string hex(const auto& bytes)
{
    std::string text;
    for (const uint8_t byte : bytes)
        for (const int digit : {byte >> 4, byte & 15})
            text += "0123456789abcdef"[digit];
    return text;
}

TEST(Cipher, HashesAsTheStandardSays)
{
    EXPECT_EQ(hex(sha256("abc")), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}

TEST(Cipher, Base64BothWays)
{
    // Lengths from 0 to 3 bring two, one and no padding signs. The zero bytes need their length
    // given, as a bare literal would end at the first.
    const std::pair<std::string, std::string> cases[] = {
        {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xfb\xff\xfe", "+//+"}, {{"\0\0", 2}, "AAA="},
    };
    for (const auto& [bytes, text] : cases)
    {
        EXPECT_EQ(toBase64(bytes), text);
        EXPECT_EQ(fromBase64(text), bytes);
    }
    for (const auto bad : {"Zg", "Zg=", "Z===", "====", "Zg==Zg==", "Z=g=", "Zm9*", "Zm 9"})
        EXPECT_FALSE(fromBase64(bad)) << bad;
}

// The expected values come from Python's hashlib and the openssl command.
TEST(Cipher, DerivedKeyOpensWhatAnotherProgramEnciphered)
{
    const CipherKey key = deriveKey("HARBOR", "6");
    EXPECT_EQ(hex(key.key), "6839a27f1a172bfdd7e40a3d6a166b266241a616add2b1256596733c0b5c133a");
    EXPECT_EQ(hex(key.iv), "d7e40a3d6a166b26372a982c1965ebdb");

    // The literal is split because a digit such as 4 right after \0 would be read as part of the
    // escape.
    const std::string plain("1\0"
                            "0\0"
                            "9\0"
                            "4\0"
                            "\xdc\0",
                            10);
    const std::string sealed = fromBase64("CogbmUFmF2Nt7+tfcgnDHw==").value();
    EXPECT_EQ(encipher(plain, key), sealed);
    EXPECT_EQ(decipher(sealed, key), plain);

    // Another key, 15 of the 16 bytes, and no bytes at all must each give nothing instead of a
    // wrong text.
    EXPECT_FALSE(decipher(sealed, deriveKey("HARBOUR", "7")));
    EXPECT_FALSE(decipher(sealed.substr(1), key));
    EXPECT_FALSE(decipher("", key));
}

} // namespace
