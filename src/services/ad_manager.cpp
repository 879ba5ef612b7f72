#include "services/ad_manager.h"

#include "engine/services.h"

namespace quillhaven
{

void AdManager::Init()
{
    services().rewardedVideos->start([] {});
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::AdManager>();
