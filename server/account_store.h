// Where accounts are kept: a database in one file, with a line for each member of each account. What is written
// together is there as a whole or not at all, whenever the server ends and however full the disk is.
#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <string>

#include <dirent.h>

#include "core/game.h"
#include "engine/files.h"

struct sqlite3;

namespace quillhaven
{

using AccountTexts = std::map<std::string, std::string>; // JSON, by the member's name
using AccountLines = std::map<int64_t, AccountTexts>;    // by the account's number

class AccountStore
{
public:
    explicit AccountStore(const std::filesystem::path& folder); // without one, nothing is kept

    // All could be read, and the disk takes more. Until then, nothing is written.
    bool isGood() const { return isGood_; }

    AccountLines read();
    bool write(const AccountLines&); // what has changed; an empty text removes the member
    void close();                    // for good: all is in the one file then

    // Before there was a database, each account had a file of its own. They are kept as a copy.
    AccountLines readFiles();
    void putFilesAside();

private:
    struct Close
    {
        void operator()(sqlite3*) const;
    };
    using Row = std::function<void(int64_t guid, std::string name, std::string text)>;

    void giveUp(int error); // and tell the player what they can do
    bool hold() const;
    bool open();
    bool run(const char* sql, std::initializer_list<std::string_view> values = {}, const Row& = {});
    bool writeAll(const AccountLines&);

    const std::filesystem::path path_;
    Folder folder_;
    const std::unique_ptr<DIR, int (*)(DIR*)> held_; // the folder itself, by one server at a time
    std::unique_ptr<sqlite3, Close> database_;
    bool isGood_ = true;
};

} // namespace quillhaven
