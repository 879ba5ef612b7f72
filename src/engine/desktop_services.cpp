/*
 * Gives the game four services made of what a desktop has: saved pictures go into a folder, a
 * shared one opens in whatever program the system has for it, due messages go out through
 * `notify-send`, and events are passed to note(). useDesktop() puts the four objects into
 * Services, and callers reach them through the interfaces alone. Messages depend on regular calls
 * of poll(): schedule() only queues one, and poll() starts a process for each that is due and
 * keeps its id until a later call finds it ended.
 */
#include "engine/desktop_services.h"

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <filesystem>

#include <SDL.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/files.h"
#include "engine/json.h"
#include "engine/log.h"
#include "engine/report.h"
#include "engine/time_values.h"

namespace engine
{

namespace
{

namespace fs = std::filesystem;

// A relative XDG_PICTURES_DIR is passed over, as it would depend on the directory the game was
// started from. Without HOME, the result is "./Pictures".
fs::path picturesFolder()
{
    const char* pictures = std::getenv("XDG_PICTURES_DIR");
    if (pictures && fs::path(pictures).is_absolute())
        return pictures;
    const char* home = std::getenv("HOME");
    return fs::path(home ? home : ".") / "Pictures";
}

struct PicturesFolder : Gallery
{
    // Calls `done` before it returns, once, whether or not the picture was kept. The copy keeps
    // its file name, so a picture of the same name in the album is written over.
    void save(const std::string& file, std::string_view album, std::function<void(bool)> done) override
    {
        const fs::path from = file, name = from.filename(), folder = picturesFolder() / album;
        const auto picture = Folder(from.parent_path()).read(name.native());
        // When this fails, `isSaved` below is false before anything is written.
        if (!picture)
            report(file, ": there is no picture to keep");
        std::error_code none; // writing tells of it
        fs::create_directories(folder, none);
        const bool isSaved = picture && Folder(folder).write(name.native(), *picture);
        if (isSaved) // whoever may look at the player's pictures sees this one, too
            fs::permissions(folder / name, fs::status(from, none).permissions(), none);
        done(isSaved);
    }

    // Newest first, from the album's folder and the one above it, without going into other
    // subfolders. A folder that can't be opened adds nothing, so the answer is then an empty list,
    // not nullopt.
    std::optional<std::vector<std::string>> pictures(std::string_view album) const override
    {
        std::vector<std::pair<fs::file_time_type, std::string>> found;
        std::error_code none;
        for (const fs::path& folder : {picturesFolder() / album, picturesFolder()})
            for (const auto& entry : fs::directory_iterator(folder, none))
                if (entry.is_regular_file(none) && isPicture(entry.path()))
                    found.emplace_back(entry.last_write_time(none), entry.path());
        // The time comes first in each pair and so decides; the path only orders files of the same
        // time.
        std::ranges::sort(found, std::greater());
        std::vector<std::string> files;
        for (auto& [time, file] : found)
            files.push_back(std::move(file));
        return files;
    }

private:
    static bool isPicture(const fs::path& file)
    {
        // The comparison heeds case: "a.png" is listed, "a.PNG" is not.
        const std::string kind = file.extension();
        return kind == ".png" || kind == ".jpg" || kind == ".jpeg";
    }
};

// From which the player can send it on.
struct PictureViewer : Share
{
    void picture(const std::string& file, std::string_view, std::string_view) override
    {
        if (SDL_OpenURL(("file://" + file).c_str()) != 0)
            report(file, ": can't be shown: ", SDL_GetError());
    }
};

// The desktop shows a message at once or not at all: until then, the waiting is done here.
class DesktopNotifications : public Notifications
{
public:
    ~DesktopNotifications() override { dropEnded(); }

    // A message with the id of a waiting one replaces it, and its delay counts anew from now.
    void schedule(const Notification& call) override
    {
        std::erase_if(waiting_, [&](const Waiting& other) { return other.call.id == call.id; });
        waiting_.push_back({utcNow() + std::chrono::seconds(call.delay), call});
    }
    void cancelAll() override { waiting_.clear(); }

    void poll() override
    {
        dropEnded();
        // The predicate runs once for each message, so each due one is shown once and leaves the
        // list in the same step, even if its program couldn't be started.
        std::erase_if(waiting_, [this](const Waiting& each) {
            const bool isDue = each.due <= utcNow();
            if (isDue)
                show(each.call);
            return isDue;
        });
    }

private:
    struct Waiting
    {
        Instant due;
        Notification call;
    };

    // Without a shell, which would read the text.
    void show(const Notification& call)
    {
        // After "--", a title or message that begins with a dash is no longer read as an option.
        std::string words[] = {"notify-send", "--app-name=" + call.group, "--", call.title, call.message};
        // One slot more than there are words: it stays null, which ends the list for
        // posix_spawnp().
        char* arguments[std::size(words) + 1] = {};
        std::ranges::transform(words, arguments, [](std::string& word) { return word.data(); });
        pid_t program = 0;
        if (const int error = posix_spawnp(&program, arguments[0], nullptr, nullptr, arguments, environ))
            report("notify-send can't tell that \"", call.message, "\": ", std::strerror(error));
        else
            shown_.push_back(program);
    }

    void dropEnded()
    {
        // With WNOHANG, waitpid() gives 0 while the program runs. Its id once it has ended, or -1
        // for an error, takes it off the list; asking also lets the system forget the ended
        // process.
        std::erase_if(shown_, [](pid_t program) { return waitpid(program, nullptr, WNOHANG) != 0; });
    }

    std::vector<Waiting> waiting_;
    std::vector<pid_t> shown_; // programs that may still run
};

// Stays with the player, for whoever wants to know what happened.
struct NotedEvents : Analytics
{
    // The number is left out of the note; the name and the values make one line.
    void send(std::string_view event, double, const OrderedJson& values) override
    {
        note(std::string(event) + ' ' + writeJson(values));
    }
};

} // namespace

void useDesktop(Services& services)
{
    services.gallery = std::make_unique<PicturesFolder>();
    services.share = std::make_unique<PictureViewer>();
    services.notifications = std::make_unique<DesktopNotifications>();
    services.analytics = std::make_unique<NotedEvents>();
}

} // namespace engine
