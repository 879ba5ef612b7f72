// What the game's small services keep for the whole run. The services themselves are functions, by subject:
// time_texts.h, number_texts.h, typed_text.h, widget_effects.h, texture_tools.h, town_camera.h, app_services.h,
// in_game_notice.h.
#pragma once

#include <array>
#include <map>

#include "core/local_push.h"
#include "core/singletons.h"
#include "ui/word_filter.h"

namespace engine
{
class Label;
}

namespace quillhaven
{

class InGameNotice;

class GameUtilManager : public HVSingleton<GameUtilManager>
{
public:
    bool gWhiteCheck = false; // this device may play while the others have to wait

    WordFilter chatWordFilter, nickNameWordFilter;
    bool IsLoadedChatFilter = false;

    Ref<InGameNotice> inGameNotice; // once there was something to tell
    Running Co_InGameNotice;        // asks the server for more

    // What the player can be called back for, by key.
    std::map<e_LocalPushType, std::map<std::string, s_LocalPushData>> curLocalPushData;
    std::map<int, int> PushMinSecTable; // the shortest delay by group, in seconds

    std::vector<std::pair<Ref<Label>, Running>> labelSteps; // labels that count to their new value

    void on_focus(bool) override;
    void on_pause(bool) override;
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::GameUtilManager>();
