#include "server/accounts.h"

#include <algorithm>
#include <random>

#include "engine/json.h"
#include "engine/report.h"
#include "engine/text.h"
#include "net/check_value.h"

namespace quillhaven
{

namespace
{

std::string fileOf(int64_t guid)
{
    return std::to_string(guid) + ".json";
}

std::string write(const Account& account)
{
    OrderedJson file;
    Account::forEachField(account, [&](const char* name, const auto& field) { file[name] = field; });
    return writeJson(file);
}

Account readAccount(const OrderedJson& file)
{
    Account account;
    Account::forEachField(account, [&](const char* name, auto& field) {
        if (file.contains(name))
            file.at(name).get_to(field);
    });
    return account;
}

} // namespace

Accounts::Accounts(const std::filesystem::path& folder) : folder_(folder), isStored_(!folder.empty())
{
    std::error_code none;
    for (const auto& entry : std::filesystem::directory_iterator(folder, none))
        if (const auto guid = parseNumber<int64_t>(entry.path().stem().native());
            guid && entry.path().extension() == ".json")
            guarded("Server: account " + std::to_string(*guid), [&] { read(*guid); });
}

// A damaged file stays as it is, and its number stays taken.
void Accounts::read(int64_t guid)
{
    nextGuid_ = std::max(nextGuid_, guid + 1);
    const std::string text = folder_.read(fileOf(guid)).value_or("");
    if (const auto file = parseOrderedJson(text, fileOf(guid)))
    {
        accounts_[guid] = readAccount(*file);
        stored_[guid] = text;
    }
}

Account& Accounts::add(std::string socialId)
{
    Account& account = accounts_[nextGuid_];
    account.guid = nextGuid_++;
    account.socialId = std::move(socialId);
    return account;
}

Account* Accounts::byGuid(int64_t guid)
{
    const auto found = accounts_.find(guid);
    return found != accounts_.end() ? &found->second : nullptr;
}

Account* Accounts::bySocialId(std::string_view id)
{
    return findText(id, &Account::socialId);
}

Account* Accounts::bySession(std::string_view key)
{
    return findText(key, &Account::sessionKey);
}

Account* Accounts::byPlatform(const std::string& platform, std::string_view id)
{
    return findText(id, [&](const Account& account) -> std::string_view {
        const auto found = account.platforms.find(platform);
        return found != account.platforms.end() ? std::string_view(found->second) : "";
    });
}

Account* Accounts::byNickname(std::string_view name)
{
    return findText(name, &Account::nickname);
}

Account* Accounts::findText(std::string_view text, const std::function<std::string_view(const Account&)>& field)
{
    if (!text.empty())
        for (auto& [guid, account] : accounts_)
            if (field(account) == text)
                return &account;
    return nullptr;
}

bool Accounts::save()
{
    if (!isStored_)
        return true;
    bool isSaved = true;
    for (const auto& [guid, account] : accounts_)
        if (std::string text = write(account); text != stored_[guid])
        {
            if (folder_.write(fileOf(guid), text))
                stored_[guid] = std::move(text);
            else
                isSaved = false;
        }
    return isSaved;
}

bool takeCheckValue(Account& account, std::string_view value)
{
    constexpr int mostLost = 100;
    int32_t number = account.checkNumber;
    for (int lost = 0; lost <= mostLost; ++lost, number = NextCheckNumber(number))
        if (value == std::string(checkText) + std::to_string(number))
        {
            account.checkNumber = NextCheckNumber(number);
            return true;
        }
    return false;
}

std::string newKey()
{
    std::random_device random;
    std::string key;
    for (int part = 0; part < 4; ++part)
        key += std::to_string(random());
    return key;
}

} // namespace quillhaven
