#include "server/accounts.h"

#include <algorithm>
#include <optional>
#include <random>

#include "engine/json.h"
#include "engine/report.h"
#include "engine/text.h"
#include "net/check_value.h"
#include "server/quests/lessons.h"
#include "server/social/written.h"

namespace quillhaven
{

namespace
{

std::string storedForm(const Json& value)
{
    return value.dump(-1, ' ', false, Json::error_handler_t::replace);
}

// A town of thousands is written out only when something in it is another.
AccountTexts textsOf(Account& now, const Account& stored, const AccountTexts& old)
{
    AccountTexts texts;
    Account::forEachField([&](const char* name, auto field) {
        const auto text = old.find(name);
        const bool isSame = text != old.end() && now.*field == stored.*field;
        texts[name] = isSame ? text->second : storedForm(now.*field);
    });
    for (auto& [name, part] : now.parts)
    {
        if (part.value.has_value())
            part.text = storedForm(part.write(std::exchange(part.value, {})));
        if (!texts.emplace(name, part.text).second)
            report("Server: accounts have a \"", name, "\" already, a part needs another name");
    }
    return texts;
}

// Where a member is no more, an empty text.
AccountTexts changesOf(const AccountTexts& texts, const AccountTexts& stored)
{
    AccountTexts changes;
    for (const auto& [name, text] : stored)
        if (!texts.contains(name))
            changes[name];
    for (const auto& [name, text] : texts)
        if (const auto known = stored.find(name); known == stored.end() || known->second != text)
            changes[name] = text;
    return changes;
}

} // namespace

Json AccountPart::stored() const
{
    return Json::parse(text);
}

// What is damaged stays as it is, and its number stays taken.
Accounts::Accounts(const std::filesystem::path& folder) : store_(folder)
{
    AccountLines known = store_.read();
    const bool isFirstStart = known.empty();
    if (isFirstStart)
        known = store_.readFiles();
    for (const auto& [guid, texts] : known)
    {
        nextGuid_ = std::max(nextGuid_, guid + 1);
        guarded("Server: account " + std::to_string(guid), [&, guid = guid, &texts = texts] { read(guid, texts); });
    }
    areSafe_ = store_.isGood() && accounts_.size() == known.size() && (!isFirstStart || store_.write(known));
    if (areSafe_)
        store_.putFilesAside();
    if (accounts_.size() < known.size())
        report("Server: ", folder.native(),
               ": some towns are damaged, as told above. Put back copies of this folder and of ",
               "quillhaven beside it, or move this one away to begin a new town");
}

void Accounts::read(int64_t guid, const AccountTexts& texts)
{
    std::map<std::string, Json> members;
    for (const auto& [name, text] : texts)
        members[name] = Json::parse(text);
    Kept kept{.texts = texts, .isInStore = true};
    Account::forEachField([&](const char* name, auto field) {
        if (const auto member = members.extract(name))
            member.mapped().get_to(kept.now.*field);
        else
            kept.texts[name] = storedForm(kept.now.*field); // newer than what is stored
    });
    for (const auto& [name, part] : members)
        kept.now.parts[name].text = texts.at(name);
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
    account.part<Lessons>() = Lessons::of(firstTutorial[0] == 0);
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
    const std::string wanted = withoutCapitals(name);
    for (auto& [guid, kept] : accounts_)
        if (!wanted.empty() && withoutCapitals(kept.now.nickname) == wanted)
            return &handOut(guid, kept);
    return nullptr;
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
    AccountLines now, changed;
    for (const int64_t guid : handedOut_)
    {
        Kept& kept = accounts_.at(guid);
        AccountTexts texts = textsOf(kept.now, kept.stored, kept.texts);
        if (texts == kept.texts)
            continue;
        changed[guid] = changesOf(texts, kept.isInStore ? kept.texts : AccountTexts());
        now[guid] = std::move(texts);
    }
    if (!changed.empty() && !store_.write(changed))
    {
        undo();
        return false;
    }
    for (auto& [guid, texts] : now)
    {
        Kept& kept = accounts_.at(guid);
        kept.texts = std::move(texts);
        kept.stored = kept.now;
        kept.isInStore = true;
    }
    handedOut_.clear();
    return true;
}

void Accounts::undo()
{
    for (const int64_t guid : std::exchange(handedOut_, {}))
        restore(guid);
}

void Accounts::close()
{
    store_.close();
}

void Accounts::restore(int64_t guid)
{
    Kept& kept = accounts_.at(guid);
    if (kept.texts.empty())
        accounts_.erase(guid); // as if it had never been made
    else
        kept.now = kept.stored;
}

namespace
{

constexpr int mostLost = 100; // check numbers

// From the next number that is due.
std::optional<int> stepsTo(const Account& account, std::string_view value)
{
    int32_t number = account.checkNumber;
    for (int steps = 0; steps <= mostLost; ++steps, number = NextCheckNumber(number))
        if (value == std::string(checkText) + std::to_string(number))
            return steps;
    return {};
}

void goOn(Account& account, int steps)
{
    for (; steps > 0; --steps)
        account.checkNumber = NextCheckNumber(account.checkNumber);
}

} // namespace

bool takeCheckValue(Account& account, std::string_view value)
{
    const auto steps = stepsTo(account, value);
    goOn(account, steps ? *steps + 1 : 0);
    return steps.has_value();
}

void hearCheckValue(Account& account, std::string_view value)
{
    constexpr int mayStillCome = mostLost / 2;
    goOn(account, stepsTo(account, value).value_or(0) - mayStillCome);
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
