/*
 * The JSON files of a folder are parsed one after the other and merged into one object. While a
 * file is parsed, each name at the wanted depth is checked against those given before, and a
 * duplicate is left out. Then join() moves what remains into whole_, relying on that check, so a
 * file has to be parsed with the callback before it is joined.
 */
#include "engine/joined_files.h"

#include <fstream>
#include <map>
#include <set>
#include <sstream>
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
        std::ostringstream bytes;
        bytes << std::ifstream(file).rdbuf();
        const std::string text = std::move(bytes).str();
        using Event = OrderedJson::parse_event_t;
        // The parser counts the root as depth 0 and its keys as depth 1. A refused key is dropped
        // together with its value.
        const auto isWanted = [&](int depth, Event event, const OrderedJson& value) {
            if (depth >= deepest && (event == Event::object_start || event == Event::array_start))
                throw TooDeep();
            return event != Event::key || isNew(depth, value.get_ref<const std::string&>(), file);
        };
        try
        {
            join(whole_, OrderedJson::parse(text, isWanted), 1);
        }
        catch (const std::exception&)
        {
            // Nothing of this file was joined, so the names it claimed before the fault are given
            // up for later files.
            std::erase_if(files_, [&](const auto& given) { return given.second == file; });
            // A list at the root parses well but can't be joined: then the exception goes on to
            // the caller.
            if (parseOrderedJson(text, file)) // else this reports the fault
                throw;
        }
    }

    OrderedJson take() { return std::move(whole_); }

private:
    struct TooDeep : std::exception
    {
    };

    // What stands for one thing is new: nobody has to look for it among the others.
    void join(OrderedJson& below, OrderedJson&& above, int depth) const
    {
        auto& members = below.get_ref<OrderedJson::object_t&>();
        for (auto& [name, value] : above.get_ref<OrderedJson::object_t&>())
        {
            // At the full depth duplicates are gone already, so no search is needed. With depth 2,
            // "a" is looked up but "x" within it is not.
            const auto same = depth < int(names_.size()) ? members.find(name) : members.end();
            if (same == members.end())
                members.append(name, std::move(value));
            else if (same->second.is_object() && value.is_object())
                join(same->second, std::move(value), depth + 1);
            else
                same->second = std::move(value);
        }
    }

    bool isNew(int depth, const std::string& name, const std::string& file)
    {
        if (depth > int(names_.size()))
            return true;
        // Keys come in the order of the text, so the names above this one are in place: "a", "x",
        // "y" leaves a/y.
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
    // A directory lists its files in no fixed order; the set sorts them, so that the same file is
    // first each time.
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
