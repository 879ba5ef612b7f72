/*
 * Writes each noted line with its UTC time into a size-limited file and gives that file back as
 * text. Until openLog has made the logger, note drops its lines.
 */
#include "engine/log.h"

#define SPDLOG_COMPILED_LIB // the package brings it
#include <spdlog/logger.h>
#include <spdlog/pattern_formatter.h>
#include <spdlog/sinks/rotating_file_sink.h>

#include "engine/crash_trace.h"
#include "engine/report.h"

namespace engine
{

namespace
{
std::unique_ptr<spdlog::logger> logger;
std::filesystem::path logFile;
} // namespace

void openLog(Folder folder, std::string_view name)
try
{
    constexpr size_t mostBytes = 1'000'000, olderFiles = 1;

    const auto file = folder.path(name);
    if (!file || !(folder.exists(name) || folder.write(name, ""))) // which makes both for their owner only
        return;
    logFile = *file;
    // A line that would push the file past 1,000,000 bytes first moves it aside as the one older
    // file, replacing the former one. So about 2 MB stay on disk, and readLog returns only what
    // came since the last move.
    logger = std::make_unique<spdlog::logger>(
        "", std::make_shared<spdlog::sinks::rotating_file_sink_mt>(file->native(), mostBytes, olderFiles));
    logger->set_formatter(
        std::make_unique<spdlog::pattern_formatter>("%Y-%m-%d %H:%M:%SZ %v", spdlog::pattern_time_type::utc));
    logger->flush_on(spdlog::level::info); // the next line may be that of a crash
    traceCrashes(*file);
}
catch (const spdlog::spdlog_ex& error)
{
    report(error.what());
}

void note(std::string_view line)
{
    if (logger)
        logger->info(line);
}

std::string readLog()
{
    return Folder(logFile.parent_path()).read(logFile.filename().native()).value_or("");
}

} // namespace engine
