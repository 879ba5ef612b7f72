#include "server/account_store.h"

#include <cerrno>

#include <sqlite3.h>
#include <sys/file.h>

#include "engine/json.h"
#include "engine/report.h"
#include "engine/text.h"

namespace quillhaven
{

namespace
{

constexpr auto file = "accounts.db";

std::string textOf(sqlite3_stmt* row, int column)
{
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(row, column));
    return {text ? text : "", size_t(sqlite3_column_bytes(row, column))};
}

std::vector<int64_t> numberedFiles(const std::filesystem::path& folder)
{
    std::vector<int64_t> numbers;
    std::error_code none;
    for (const auto& entry : std::filesystem::directory_iterator(folder, none))
        if (const auto number = parseNumber<int64_t>(entry.path().stem().native());
            number && entry.path().extension() == ".json")
            numbers.push_back(*number);
    return numbers;
}

std::string fileOf(int64_t guid)
{
    return std::to_string(guid) + ".json";
}

// What the player can do, once the cause has been told.
std::string_view adviceFor(int error)
{
    switch (error)
    {
    case SQLITE_BUSY:
        return "Quillhaven runs already, with your towns. Play on there, or end it before you start it again";
    case SQLITE_FULL:
        return "the disk is full. Your towns are as you left them: make some room, and start again";
    case SQLITE_NOTADB:
        return "accounts.db is no file of this game. If another program has put it there, give it another name; if "
               "your towns were in it, put back copies of this folder and of quillhaven beside it";
    case SQLITE_CORRUPT:
        return "accounts.db is damaged. Put back copies of this folder and of quillhaven beside it, or move this one "
               "away to begin a new town";
    default:
        return "nothing can be written here. Your towns are as you left them: see that you may write in this folder "
               "and in quillhaven beside it, and start again";
    }
}

} // namespace

void AccountStore::Close::operator()(sqlite3* database) const
{
    sqlite3_close(database);
}

AccountStore::AccountStore(const std::filesystem::path& folder)
    : path_(folder), folder_(folder), held_(opendir(folder.c_str()), closedir)
{
    if (folder.empty())
        return;
    if (!hold())
        giveUp(SQLITE_BUSY);
    else if (!open())
        giveUp(database_ ? sqlite3_errcode(database_.get()) : SQLITE_PERM);
}

void AccountStore::giveUp(int error)
{
    isGood_ = false;
    report("Server: ", path_.native(), ": ", adviceFor(error));
}

// Two servers that open a new database at the same moment would both be refused.
bool AccountStore::hold() const
{
    return !held_ || flock(dirfd(held_.get()), LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

// Nobody else may write there meanwhile. What has been answered is on the disk, also when the power fails, and between
// two bookings it is all in this one file. A power cut amid one leaves a journal beside it, which mends this file at
// the next start, and would spoil an older one put in its place: so players are told to put back the whole folder. The
// version is written at each start, to see that the disk takes more.
bool AccountStore::open()
{
    if (!folder_.exists(file) && !folder_.write(file, "")) // for the owner only, as its journal will be
        return false;
    sqlite3* database = nullptr;
    const int opened =
        sqlite3_open_v2(folder_.path(file)->c_str(), &database, SQLITE_OPEN_READWRITE | SQLITE_OPEN_NOMUTEX, nullptr);
    database_.reset(database);
    return opened == SQLITE_OK && run("PRAGMA locking_mode = EXCLUSIVE") && run("PRAGMA journal_mode = TRUNCATE") &&
           run("PRAGMA synchronous = FULL") && run("BEGIN IMMEDIATE") &&
           run("CREATE TABLE IF NOT EXISTS account (guid INTEGER, name TEXT, text TEXT NOT NULL, "
               "PRIMARY KEY (guid, name)) WITHOUT ROWID") &&
           run("PRAGMA user_version = 1") && run("COMMIT");
}

bool AccountStore::run(const char* sql, std::initializer_list<std::string_view> values, const Row& take)
{
    sqlite3_stmt* prepared = nullptr;
    int result = sqlite3_prepare_v2(database_.get(), sql, -1, &prepared, nullptr);
    const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> statement(prepared, sqlite3_finalize);
    int place = 0;
    for (const std::string_view value : values)
        if (result == SQLITE_OK)
            result = sqlite3_bind_text64(prepared, ++place, value.data(), value.size(), SQLITE_STATIC, SQLITE_UTF8);
    if (result == SQLITE_OK)
        while ((result = sqlite3_step(prepared)) == SQLITE_ROW)
            if (take)
                take(sqlite3_column_int64(prepared, 0), textOf(prepared, 1), textOf(prepared, 2));
    if (result != SQLITE_DONE && result != SQLITE_BUSY) // which only a second start meets
        report("Server: ", folder_.path(file)->native(), ": ", sqlite3_errmsg(database_.get()));
    return result == SQLITE_DONE;
}

AccountLines AccountStore::read()
{
    AccountLines lines;
    const auto take = [&](int64_t guid, std::string name, std::string text) {
        lines[guid][std::move(name)] = std::move(text);
    };
    if (database_ && isGood_ && !run("SELECT guid, name, text FROM account", {}, take))
        giveUp(sqlite3_errcode(database_.get()));
    return lines;
}

bool AccountStore::write(const AccountLines& changed)
{
    if (!database_ || !isGood_)
        return isGood_;
    if (run("BEGIN IMMEDIATE") && writeAll(changed) && run("COMMIT"))
        return true;
    if (!sqlite3_get_autocommit(database_.get()))
        run("ROLLBACK");
    return false;
}

void AccountStore::close()
{
    isGood_ = false;
    database_.reset();
}

bool AccountStore::writeAll(const AccountLines& changed)
{
    for (const auto& [guid, texts] : changed)
        for (const auto& [name, text] : texts)
            if (!(text.empty() ? run("DELETE FROM account WHERE guid = ? AND name = ?", {std::to_string(guid), name})
                               : run("REPLACE INTO account VALUES (?, ?, ?)", {std::to_string(guid), name, text})))
                return false;
    return true;
}

AccountLines AccountStore::readFiles()
{
    AccountLines lines;
    for (const int64_t guid : numberedFiles(path_))
    {
        const auto account = parseJson(folder_.read(fileOf(guid)).value_or(""), (path_ / fileOf(guid)).native());
        if (!account)
            lines[guid]["damaged"];
        else
            for (const auto& [name, value] : account->items())
                lines[guid][name] = value.dump();
    }
    return lines;
}

void AccountStore::putFilesAside()
{
    const auto copies = path_ / "before_the_database";
    for (const int64_t guid : numberedFiles(path_))
    {
        std::error_code error;
        std::filesystem::create_directory(copies, error);
        std::filesystem::rename(path_ / fileOf(guid), copies / fileOf(guid), error);
        if (error)
            report("Server: cannot put ", fileOf(guid), " aside: ", error.message());
    }
}

} // namespace quillhaven
