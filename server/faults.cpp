#include "server/faults.h"

#include <algorithm>
#include <utility>

namespace quillhaven
{

void Faults::play(Fault fault, std::string target, int times)
{
    std::lock_guard lock(mutex_);
    plays_.push_back({std::move(fault), std::move(target), times});
}

void Faults::end()
{
    std::lock_guard lock(mutex_);
    plays_.clear();
    ++ends_;
    silences_ -= std::exchange(silenced_, 0);
    ended_.notify_all();
}

std::vector<Faults::Play>::iterator Faults::find(std::string_view target)
{
    return std::ranges::find_if(
        plays_, [&](const Play& play) { return play.times != 0 && (play.target.empty() || play.target == target); });
}

bool Faults::loses(std::string_view target)
{
    std::lock_guard lock(mutex_);
    const auto play = find(target);
    return play != plays_.end() && play->fault.isRequestLost;
}

Fault Faults::take(std::string_view target)
{
    std::unique_lock lock(mutex_);
    const auto play = find(target);
    if (play == plays_.end())
        return {};
    if (play->times != always)
        --play->times;
    if (play->fault.body != Fault::Silence)
        return play->fault;
    ++silenced_;
    ++silences_;
    ended_.wait(lock, [this, ends = ends_] { return ends_ != ends; });
    return {};
}

} // namespace quillhaven
