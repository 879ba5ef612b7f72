// Which account this device plays. Its key lies enciphered in a file, and once more, with another password, in the
// preferences: where the two differ, somebody has meddled and there is no account.
#include "net/settings.h"
#include "user/user_data_manager.h"

#include "engine/cipher.h"
#include "engine/preferences.h"
#include "engine/text.h"

namespace quillhaven
{

namespace
{

constexpr auto file = "QH_LUD.dat";
constexpr auto copy = "VELKORSID";
constexpr auto noAccount = "0000";

// The file holds one text behind its length, which takes seven bits a byte, the lowest first. A set top bit says that
// more follow.
std::string WithLength(std::string_view text)
{
    std::string bytes;
    size_t length = text.size();
    for (; length > 127; length >>= 7)
        bytes += char(length | 128);
    return bytes.append(1, char(length)).append(text);
}

std::optional<std::string> WithoutLength(std::string_view bytes)
{
    size_t length = 0;
    for (size_t i = 0; i < std::min<size_t>(bytes.size(), 5); ++i)
    {
        length |= size_t(bytes[i] & 127) << 7 * i;
        if (!(bytes[i] & 128))
            return bytes.size() - i - 1 >= length ? std::optional(std::string(bytes.substr(i + 1, length)))
                                                  : std::nullopt;
    }
    return {};
}

CipherKey KeyOf(std::string_view password)
{
    return deriveKey(password, std::to_string(textLength(password)));
}

} // namespace

std::string UserDataManager::EncryptString(std::string_view text, std::string_view password)
{
    const std::u16string units = toUtf16(text);
    std::string bytes;
    for (const char16_t unit : units)
        bytes.append({char(unit & 255), char(unit >> 8)});
    return toBase64(encipher(bytes, KeyOf(password)));
}

std::optional<std::string> UserDataManager::DecryptString(std::string_view text, std::string_view password)
{
    const auto enciphered = fromBase64(text);
    const auto bytes = enciphered ? decipher(*enciphered, KeyOf(password)) : std::nullopt;
    if (!bytes || bytes->size() % 2 != 0)
        return {};
    std::u16string units;
    for (size_t i = 0; i < bytes->size(); i += 2)
        units += char16_t(uint8_t((*bytes)[i]) | uint8_t((*bytes)[i + 1]) << 8);
    return toUtf8(units);
}

// The old copy goes first and the new one comes last, so that whenever the game is stopped, what is left agrees.
bool UserDataManager::SaveLocalUserData()
{
    const std::string account = qh_LUD.social_id.empty() ? noAccount : qh_LUD.social_id;
    const Settings settings = readSettings(packageFiles());
    preferences().erase(copy);
    preferences().save();
    if (!playerFiles().write(file, WithLength(EncryptString(account, settings.localKey))))
        return false;
    preferences().set(copy, EncryptString(account, settings.prefabsKey));
    preferences().save();
    return true;
}

bool UserDataManager::LoadLocalUserData()
{
    const auto stored = playerFiles().read(file);
    const auto text = stored ? WithoutLength(*stored) : std::nullopt;
    if (!text)
        return false;
    const Settings settings = readSettings(packageFiles());
    const auto account = DecryptString(*text, settings.localKey);
    if (!account || account->empty() || *account == noAccount)
        return false;
    if (!preferences().has(copy))
        preferences().set(copy, EncryptString(*account, settings.prefabsKey));
    else if (DecryptString(preferences().text(copy), settings.prefabsKey) != account)
        return false;
    qh_LUD.social_id = *account;
    return true;
}

bool UserDataManager::DeleteLocalUserData()
{
    qh_LUD.social_id.clear();
    preferences().erase(copy);
    return playerFiles().remove(file);
}

} // namespace quillhaven
