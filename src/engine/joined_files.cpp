#include "engine/joined_files.h"

#include <fstream>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/report.h"

namespace engine
{

namespace
{

class Joiner
{
public:
    explicit Joiner(int depth) : names_(size_t(depth)) {}

    void add(const std::string& file)
    {
        std::ifstream stream(file);
        const std::string text(std::istreambuf_iterator<char>(stream), {});
        const auto isWanted = [&](int depth, auto event, const OrderedJson& value) {
            return event != OrderedJson::parse_event_t::key || isNew(depth, value.get<std::string>(), file);
        };
        if (parseOrderedJson(text, file)) // else the fault is reported
            whole_.update(OrderedJson::parse(text, isWanted), true);
    }

    OrderedJson take() { return std::move(whole_); }

private:
    bool isNew(int depth, const std::string& name, const std::string& file)
    {
        if (depth > int(names_.size()))
            return true;
        names_[size_t(depth) - 1] = name;
        if (depth < int(names_.size()))
            return true;
        const auto [first, isNew] = files_.emplace(names_, file);
        if (!isNew)
            report(file, ": ", joined(), " is given already, in ", first->second);
        return isNew;
    }

    std::string joined() const
    {
        std::string text;
        for (const std::string& name : names_)
            text += (text.empty() ? "" : "/") + name;
        return text;
    }

    std::vector<std::string> names_; // that lead to the present one
    std::map<std::vector<std::string>, std::string> files_;
    OrderedJson whole_ = OrderedJson::object();
};

} // namespace

OrderedJson readJoinedFiles(const std::filesystem::path& folder, int depth)
{
    std::set<std::filesystem::path> paths;
    std::error_code none;
    for (const auto& entry : std::filesystem::directory_iterator(folder, none))
        if (entry.path().extension() == ".json")
            paths.insert(entry.path());
    Joiner joiner(depth);
    for (const auto& path : paths)
        guarded(path.native(), [&] { joiner.add(path.native()); });
    return joiner.take();
}

} // namespace engine
