#include "devtools/testscenes/www_helper.h"

namespace quillhaven
{

Sequence WWWHelper::Wait(int id, Http::Request request)
{
    co_await finished(request);
    for (const auto& [listener, tell] : std::map(OnHttpRequest)) // which may change meanwhile
        tell(id, *request);
}

} // namespace quillhaven
