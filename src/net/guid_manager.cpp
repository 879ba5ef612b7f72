#include "net/guid_manager.h"
#include "core/session.h"

namespace quillhaven
{

int NumberStock::Take()
{
    if (returned_.empty())
        return latest_ = ++last_;
    latest_ = returned_.back();
    returned_.pop_back();
    return latest_;
}

// Requests count on: by their numbers the server knows which it has answered in this session.
const TownEnds guidsEnd{{[] { GuidManager::Instance()->Init(); }}};

void GuidManager::Init()
{
    local_ = NumberStock(base_number);
    net_ = NumberStock();
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::GuidManager>();
