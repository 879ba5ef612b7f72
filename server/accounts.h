// All players of this server, each in a file of its own.
#pragma once

#include <functional>
#include <map>
#include <set>

#include "engine/files.h"
#include "server/account.h"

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
    Account& add(std::string socialId);

    // Somebody whom the server knows by itself, with a number below those of players. They are described at each start,
    // and have a file only once a player has changed something of them.
    void settle(int64_t guid, const std::function<void(Account&)>& describe);

    // Nobody when there is none; an empty id or key belongs to nobody.
    Account* byGuid(int64_t guid);
    Account* bySocialId(std::string_view);
    Account* bySession(std::string_view key);
    Account* byPlatform(const std::string& platform, std::string_view id);
    Account* byNickname(std::string_view);
    void forEach(const std::function<void(Account&)>& visit); // the withdrawn, too

    // Of those that were handed out since the last call, what has changed. An account is stored as a whole or, when the
    // disk refuses, is again what it was; then this is false.
    bool save();
    void undo(); // they are again what they were

private:
    struct Kept
    {
        Account now, stored;
        std::map<std::string, std::string> texts; // of its file, by name
    };

    void read(int64_t guid);
    bool save(int64_t guid, Kept&);
    void restore(int64_t guid);
    Account& handOut(int64_t guid, Kept&);
    Account* findText(std::string_view text, const std::function<std::string_view(const Account&)>& field);

    Folder folder_;
    const bool isStored_;
    bool areSafe_ = true;
    int64_t nextGuid_ = 1001;
    std::map<int64_t, Kept> accounts_;
    std::set<int64_t> handedOut_;
};

std::string newKey(); // that nobody can guess

} // namespace quillhaven
