// All players of this server.
#pragma once

#include <functional>
#include <map>
#include <set>

#include "server/account.h"
#include "server/account_store.h"

namespace quillhaven
{

class Accounts
{
public:
    explicit Accounts(const std::filesystem::path& folder); // without one, they are forgotten at the end
    bool areSafe() const { return areSafe_; }               // all could be read, and the folder takes more

    std::array<int, 4> firstTutorial{};             // of new players, as in Account
    bool areNewPlayersDressed = false;              // or they choose who they are
    std::function<void(Account&)> prepareNewPlayer; // the next one, before they first play
    bool arePlayersDevelopers = false;              // who may have whatever they ask for
    Account& add(std::string socialId);

    // Somebody whom the server knows by itself, with a number below those of players. They are described at each start,
    // and are stored only once a player has changed something of them.
    void settle(int64_t guid, const std::function<void(Account&)>& describe);

    // Nobody when there is none; an empty id or key belongs to nobody.
    Account* byGuid(int64_t guid);
    Account* bySocialId(std::string_view);
    Account* bySession(std::string_view key);
    Account* byPlatform(const std::string& platform, std::string_view id);
    Account* byNickname(std::string_view);
    void forEach(const std::function<void(Account&)>& visit); // the withdrawn, too

    // Of those that were handed out since the last call, what has changed. All of it is stored at once or, when the
    // disk refuses, all are again what they were; then this is false.
    bool save();
    void undo();  // they are again what they were
    void close(); // for good: whoever copies their file has all of them

private:
    struct Kept
    {
        Account now, stored;
        AccountTexts texts; // as stored
        bool isInStore = false;
    };

    void read(int64_t guid, const AccountTexts&);
    void restore(int64_t guid);
    Account& handOut(int64_t guid, Kept&);
    Account* findText(std::string_view text, const std::function<std::string_view(const Account&)>& field);

    AccountStore store_;
    bool areSafe_ = true;
    int64_t nextGuid_ = 1001;
    std::map<int64_t, Kept> accounts_;
    std::set<int64_t> handedOut_;
};

std::string newKey(); // that nobody can guess

} // namespace quillhaven
