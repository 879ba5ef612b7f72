// Loads documents by number, and tells everybody who listens of each.
#pragma once

#include <map>

#include "core/singletons.h"
#include "engine/http.h"

namespace quillhaven
{

class WWWHelper : public NamedManager<WWWHelper>
{
public:
    static constexpr const char* objectName = "WWWHelper";
    static constexpr bool livesWithScene = true;

    using HttpRequestDelegate = std::function<void(int id, const WebRequest&)>;
    std::map<const void*, HttpRequestDelegate> OnHttpRequest; // by who listens

    void get(int id, const std::string& address) { start(Wait(id, http().get(address))); }
    void post(int id, const std::string& address, const Http::Form& form)
    {
        start(Wait(id, http().post(address, form)));
    }

private:
    Sequence Wait(int id, Http::Request);
};

} // namespace quillhaven
