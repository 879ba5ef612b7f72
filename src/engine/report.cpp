#include "engine/report.h"

#include <cstdio>
#include <mutex>
#include <set>
#include <utility>

#include "engine/log.h"

namespace engine
{

namespace
{
// Workers report, too.
std::mutex mutex;
std::vector<std::string> untaken;
std::set<std::string> told;
constexpr size_t mostKept = 1000;
} // namespace

void reportText(std::string text)
{
    std::lock_guard lock(mutex);
    if (told.size() == mostKept)
        told.clear();
    if (told.insert(text).second)
    {
        std::fprintf(stderr, "%s\n", text.c_str());
        note(text);
    }
    if (untaken.size() < mostKept)
        untaken.push_back(std::move(text));
}

std::vector<std::string> takeReports()
{
    std::lock_guard lock(mutex);
    told.clear();
    return std::exchange(untaken, {});
}

} // namespace engine
