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

using Texts = std::map<std::string, std::string>;

std::string write(const Json& value)
{
    return value.dump(-1, ' ', false, Json::error_handler_t::replace);
}

// A town of thousands is written out only when something in it is another.
Texts textsOf(Account& now, const Account& stored, const Texts& old)
{
    Texts texts;
    Account::forEachField([&](const char* name, auto field) {
        const auto text = old.find(name);
        const bool isSame = text != old.end() && now.*field == stored.*field;
        texts[name] = isSame ? text->second : write(now.*field);
    });
    for (auto& [name, part] : now.parts)
    {
        if (part.value.has_value())
            part.text = write(part.write(std::exchange(part.value, {})));
        if (!texts.emplace(name, part.text).second)
            report("Server: accounts have a \"", name, "\" already, a part needs another name");
    }
    return texts;
}

std::string joined(const Texts& texts)
{
    std::string file;
    for (const auto& [name, text] : texts)
        file += (file.empty() ? "{\n\"" : ",\n\"") + name + "\": " + text;
    return file + "\n}\n";
}

} // namespace

Accounts::Accounts(const std::filesystem::path& folder) : folder_(folder), isStored_(!folder.empty())
{
    constexpr auto trial = "trial";
    if (isStored_)
        areSafe_ = folder_.write(trial, "") && folder_.remove(trial);
    std::error_code none;
    for (const auto& entry : std::filesystem::directory_iterator(folder, none))
        if (const auto guid = parseNumber<int64_t>(entry.path().stem().native());
            guid && entry.path().extension() == ".json")
        {
            guarded("Server: account " + std::to_string(*guid), [&] { read(*guid); });
            areSafe_ = areSafe_ && accounts_.contains(*guid);
        }
}

// A damaged file stays as it is, and its number stays taken.
void Accounts::read(int64_t guid)
{
    nextGuid_ = std::max(nextGuid_, guid + 1);
    const auto file = parseJson(folder_.read(fileOf(guid)).value_or(""), folder_.path(fileOf(guid))->native());
    if (!file)
        return;
    Kept kept;
    for (const auto& [name, value] : file->items())
        kept.now.parts[name].text = kept.texts[name] = write(value);
    Account::forEachField([&](const char* name, auto field) {
        if (kept.now.parts.erase(name))
            file->at(name).get_to(kept.now.*field);
        else
            kept.texts[name] = write(kept.now.*field); // newer than the file
    });
    kept.stored = kept.now;
    accounts_[guid] = std::move(kept);
}

Account& Accounts::handOut(int64_t guid, Kept& kept)
{
    handedOut_.insert(guid);
    return kept.now;
}

Account& Accounts::add(std::string socialId)
{
    const int64_t guid = nextGuid_++;
    Account& account = handOut(guid, accounts_[guid]);
    account.guid = guid;
    account.socialId = std::move(socialId);
    account.tutorial = firstTutorial;
    return account;
}

void Accounts::settle(int64_t guid, const std::function<void(Account&)>& describe)
{
    Kept& kept = accounts_[guid];
    kept.now.guid = guid;
    describe(kept.now);
    kept.texts = textsOf(kept.now, {}, {});
    kept.stored = kept.now;
}

Account* Accounts::byGuid(int64_t guid)
{
    const auto found = accounts_.find(guid);
    return found != accounts_.end() ? &handOut(guid, found->second) : nullptr;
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

void Accounts::forEach(const std::function<void(Account&)>& visit)
{
    for (auto& [guid, kept] : accounts_)
        visit(handOut(guid, kept));
}

Account* Accounts::findText(std::string_view text, const std::function<std::string_view(const Account&)>& field)
{
    if (!text.empty())
        for (auto& [guid, kept] : accounts_)
            if (field(kept.now) == text)
                return &handOut(guid, kept);
    return nullptr;
}

bool Accounts::save()
{
    bool isSaved = true;
    for (const int64_t guid : std::exchange(handedOut_, {}))
        isSaved &= save(guid, accounts_.at(guid));
    return isSaved;
}

bool Accounts::save(int64_t guid, Kept& kept)
{
    Texts texts = textsOf(kept.now, kept.stored, kept.texts);
    if (texts == kept.texts)
        return true;
    if (isStored_ && !folder_.write(fileOf(guid), joined(texts)))
    {
        restore(guid);
        return false;
    }
    kept.texts = std::move(texts);
    kept.stored = kept.now;
    return true;
}

void Accounts::undo()
{
    for (const int64_t guid : std::exchange(handedOut_, {}))
        restore(guid);
}

void Accounts::restore(int64_t guid)
{
    Kept& kept = accounts_.at(guid);
    if (kept.texts.empty())
        accounts_.erase(guid); // as if it had never been made
    else
        kept.now = kept.stored;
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
