/*
 * Hashes bytes, writes and reads Base64, and enciphers through OpenSSL. Both directions of the
 * cipher run through one routine, which takes a CipherKey; deriveKey makes such a key from a
 * password and a salt by repeated SHA-1. No state outlives a call. Reading Base64 or enciphered
 * bytes gives none when they don't fit.
 */
#include "engine/cipher.h"

#include <algorithm>
#include <memory>

#include <openssl/evp.h>
#include <openssl/sha.h>

namespace engine
{

namespace
{

const uint8_t* data(std::string_view bytes)
{
    return reinterpret_cast<const uint8_t*>(bytes.data());
}

uint8_t* data(std::string& bytes)
{
    return reinterpret_cast<uint8_t*>(bytes.data());
}

std::string sha1(std::string_view bytes)
{
    std::string hash(SHA_DIGEST_LENGTH, '\0');
    SHA1(data(bytes), bytes.size(), data(hash));
    return hash;
}

std::optional<std::string> runCipher(std::string_view bytes, const CipherKey& key, bool encrypt)
{
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> run(EVP_CIPHER_CTX_new(),
                                                                              EVP_CIPHER_CTX_free);
    // PKCS7 adds 1 to 16 bytes, so the result can outgrow the input by up to one block, which is
    // as long as the IV: 16 bytes become 32.
    std::string result(bytes.size() + key.iv.size(), '\0');
    int length = 0;
    int last = 0;
    // Deciphering fails at the last of these steps when the padding doesn't come out right.
    if (!EVP_CipherInit_ex(run.get(), EVP_aes_256_cbc(), nullptr, key.key.data(), key.iv.data(), encrypt) ||
        !EVP_CipherUpdate(run.get(), data(result), &length, data(bytes), int(bytes.size())) ||
        !EVP_CipherFinal_ex(run.get(), data(result) + length, &last))
        return {};
    result.resize(length + last);
    return result;
}

} // namespace

std::array<uint8_t, 32> sha256(std::string_view bytes)
{
    std::array<uint8_t, 32> hash;
    SHA256(data(bytes), bytes.size(), hash.data());
    return hash;
}

std::string toBase64(std::string_view bytes)
{
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0'); // the encoder ends it with a zero
    text.resize(EVP_EncodeBlock(data(text), data(bytes), int(bytes.size())));
    return text;
}

std::optional<std::string> fromBase64(std::string_view text)
{
    const size_t padding = text.size() - (text.find_last_not_of('=') + 1);
    if (text.size() % 4 != 0 || padding > 2 || text.find('=') < text.size() - padding)
        return {};
    std::string bytes(text.size() / 4 * 3, '\0');
    if (EVP_DecodeBlock(data(bytes), data(text), int(text.size())) != int(bytes.size()))
        return {};
    // The decoder gives 3 bytes for 4 characters, with zeros for the padding: "QQ==" makes 3, and
    // cutting 2 leaves "A".
    bytes.resize(bytes.size() - padding);
    return bytes;
}

std::string encipher(std::string_view plain, const CipherKey& key)
{
    // Throws std::bad_optional_access if the cipher fails.
    return runCipher(plain, key, true).value();
}

std::optional<std::string> decipher(std::string_view bytes, const CipherKey& key)
{
    return runCipher(bytes, key, false);
}

CipherKey deriveKey(std::string_view password, std::string_view salt)
{
    std::string base = sha1(std::string(password).append(salt));
    // The first hash and these 98 make 99; the hundredth is taken with each block of the stream
    // below.
    for (int round = 2; round < 100; ++round)
        base = sha1(base);
    // Three blocks of 20 bytes give 60, enough for the last one read, byte 47.
    const std::string stream = sha1(base) + sha1("1" + base) + sha1("2" + base);

    // The key takes 32 of the first 40 bytes. For the 8 left over, the routine then reads bytes 8 to 15 once more, not
    // the last 8: a slip that its users' files have depended on ever since.
    CipherKey result;
    std::copy_n(stream.begin(), 32, result.key.begin());
    std::copy_n(stream.begin() + 8, 8, result.iv.begin());
    std::copy_n(stream.begin() + 40, 8, result.iv.begin() + 8);
    return result;
}

} // namespace engine
