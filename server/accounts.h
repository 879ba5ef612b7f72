// All players of this server, each in a file of its own.
#pragma once

#include <functional>
#include <map>

#include "engine/files.h"
#include "server/account.h"

namespace quillhaven
{

class Accounts
{
public:
    explicit Accounts(const std::filesystem::path& folder); // without one, they are forgotten at the end
    bool areSafe() const { return areSafe_; } // all could be read, and the folder takes more

    Account& add(std::string socialId);

    // Nobody when there is none; an empty id or key belongs to nobody.
    Account* byGuid(int64_t guid);
    Account* bySocialId(std::string_view);
    Account* bySession(std::string_view key);
    Account* byPlatform(const std::string& platform, std::string_view id);
    Account* byNickname(std::string_view);

    bool save(); // those that have changed; false when the disk refuses

private:
    void read(int64_t guid);
    Account* findText(std::string_view text, const std::function<std::string_view(const Account&)>& field);

    Folder folder_;
    const bool isStored_;
    bool areSafe_ = true;
    int64_t nextGuid_ = 1001;
    std::map<int64_t, Account> accounts_;
    std::map<int64_t, std::string> stored_; // files as they are
};

std::string newKey(); // that nobody can guess

} // namespace quillhaven
