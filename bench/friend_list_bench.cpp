// A frame of the list of friends while the player scrolls: how many they are must not matter.
#include <benchmark/benchmark.h>

#include "bench/limits.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/runtime.h"
#include "social/friends/social_manager.h"
#include "social/friends/ui_panel_friend_list.h"
#include "ui/open_screen.h"
#include "ui/popups/popup_motion.h"

namespace
{

using namespace quillhaven;

void scrollFriends(benchmark::State& state)
{
    Runtime game{{}};
    instantiate(Layout::parse(R"({"name": "UI Root", "layer": "UI", "UIRoot": {},
                                  "children": [{"name": "Camera", "Camera": {"orthographic": true}}]})"),
                "bench", {});
    const int friends = int(state.range(0));
    // Friends get distinct ids from 1001 on, and levels that go from 1 to 50 and start again.
    for (int i = 0; i < friends; ++i)
        SocialManager::Instance()->AddFriend(
            {.friendUserId = 1001 + i, .friendLevel = 1 + i % 50, .friendNickName = "Friend " + std::to_string(i)});
    const auto list = OpenScreen<UIPanelFriendList>();
    list->SelectToggle(UIPanelFriendList::AllFriends);
    list->object().get<PopupMotion>()->Open();
    // Drawing is switched on before the 50 frames, a second of game time, so the opening motion
    // and the first drawing both fall outside the timing.
    game.drawing = true;
    for (int i = 0; i < 50; ++i)
        game.frame(0.02); // it grows

    const auto window = list->object().child("body/view")->get<ScrollView>();
    float way = -30, gone = 0;
    for (auto _ : state)
    {
        // Turns round before leaving the stretch from 0 to -10,000. At -9,990 the next step would
        // reach -10,020, so the direction flips and the list goes to -9,960. Long and short lists
        // are thus moved by the same steps.
        if (gone + way > 0 || gone + way < -10'000)
            way = -way;
        gone += way;
        window->move({way, 0});
        game.frame(0.02);
    }
}

BENCHMARK(scrollFriends)->Arg(50)->Arg(10'000);
// 10,000 friends may take only a tenth longer than 50, so work for each friend in a frame would
// show.
const Limits friendListLimits{{"scrollFriends/50", 25ms}, {"scrollFriends/10000", 1.1, "scrollFriends/50"}};

} // namespace
