#include "engine/crash_trace.h"

#include <algorithm>
#include <csignal>
#include <cstdlib>
#include <cstring>
#include <exception>

#include <fcntl.h>
#include <fmt/format.h>
#include <unistd.h>

#include "engine/report.h"
#include "engine/time_values.h"

// From the library that comes with g++, which shows its header to no other compiler.
extern "C"
{
    struct backtrace_state;
    using BacktraceFailed = void (*)(void*, const char* reason, int);
    using BacktraceCall = int (*)(void*, uintptr_t address, const char* file, int line, const char* function);
    backtrace_state* backtrace_create_state(const char* program, int isThreaded, BacktraceFailed, void*);
    int backtrace_full(backtrace_state*, int skipped, BacktraceCall, BacktraceFailed, void*);
}

namespace engine
{

namespace
{

std::string logFile;
backtrace_state* program = nullptr;
int outputs[] = {STDERR_FILENO, -1};

void ignore(void*, const char*, int)
{}

// Here and below, nothing may allocate or lock: the crash may have come from within.
template <class... Parts>
void print(fmt::format_string<const Parts&...> form, const Parts&... parts)
{
    char line[1000];
    const size_t size = fmt::format_to_n(line, sizeof line, form, parts...).size;
    for (const int output : outputs)
        write(output, line, std::min(size, sizeof line));
}

int printCall(void* left, uintptr_t, const char* file, int line, const char* function)
{
    if (function)
        print("    {} {}:{}\n", function, file ? file : "", line);
    return --*static_cast<int*>(left) == 0;
}

void trace(int signal)
{
    constexpr int own = 1;
    int most = 100; // what calls itself without end shows by then

    outputs[1] = open(logFile.c_str(), O_WRONLY | O_APPEND | O_CLOEXEC);
    const DateTime now = toDateTime(utcNow());
    print("{:04}-{:02}-{:02} {:02}:{:02}:{:02}Z Crashed by signal {} in\n", now.year, now.month, now.day, now.hour,
          now.minute, now.second, signal);
    backtrace_full(program, own, printCall, ignore, &most);
    raise(signal); // which ends the program as it would have ended without this
}

[[noreturn]] void tellException()
{
    guarded("Nobody caught", [] {
        if (const auto error = std::current_exception())
            std::rethrow_exception(error);
    });
    std::abort();
}

} // namespace

void traceCrashes(const std::filesystem::path& log)
{
    static char spareStack[1 << 16]; // the usual one may be what has run out

    logFile = log;
    if (program)
        return;
    program = backtrace_create_state(nullptr, true, ignore, nullptr);
    std::set_terminate(tellException);
    for (const int signal : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT})
    {
        struct sigaction before, action{};
        sigaction(signal, nullptr, &before);
        if (before.sa_handler != SIG_DFL)
            continue; // a sanitizer's, which tells more
        if (signal == SIGSEGV)
        {
            const stack_t spare{.ss_sp = spareStack, .ss_size = sizeof spareStack};
            sigaltstack(&spare, nullptr);
        }
        action.sa_handler = trace;
        action.sa_flags = SA_ONSTACK | SA_RESETHAND;
        sigaction(signal, &action, nullptr);
    }
}

} // namespace engine
