// What stands in the first town can be touched, whatever the calendar brings there.
#include "engine/field/hit_box.h"
#include "tests/play/event_days.h"
#include "town/views/unit_parts.h"

namespace
{

using namespace quillhaven;

class FirstTown : public EventDays
{
protected:
    FirstTown()
    {
        changeAccount([](Account& account) { // the gate is open, and the broken cart has been found
            account.level = 6;
            account.parts["places"].text = R"({"rows": [[1, [1, 1, 0, 21, 0, 38, 0, "", 2, 0, 2, 0, 0]],
                                                        [11, [11, 5, 0, 21, 0, 30, 0, "", 0, 0, 0, 0, 0]]]})";
        });
    }

    // People walk on, and flowers may well grow behind a house.
    static bool hasToAnswer(const HitBox& box)
    {
        const std::string_view name = box.object().name;
        const auto unit = box.object().getAbove<FieldUnitObject>();
        const FIELD_UNIT_TYPE type = unit ? unit->fieldUnit->unit_type : FIELD_NONE;
        return box.object().active() &&
               (name.starts_with("event") || name.starts_with("touch") ||
                (unit && !IsRoadOrWall(type) && type != FIELD_DECO && type != FIELD_EVENT_DECO));
    }

    // Of the spots that lie on it, the share at which a touch comes to it first.
    static float shareOf(const HitBox& box)
    {
        constexpr int steps = 8;
        std::vector<vec2> corners;
        for (int i = 0; i < 8; ++i)
            corners.push_back(mainCamera()->worldToScreen(
                box.object().toWorld(box.centre + box.size * (vec3(i & 1, i >> 1 & 1, i >> 2) - 0.5f))));
        const Rect area = boundsOf(corners);
        int all = 0, own = 0;
        for (int i = 0; i < steps * steps; ++i)
        {
            const vec2 share = (vec2(i % steps, i / steps) + 0.5f) / float(steps);
            const Ray ray = mainCamera()->screenRay(glm::mix(area.low, area.high, share));
            const auto hits = hitsAlong(ray);
            const auto first = std::ranges::find_if(hits, [&](const Hit& hit) {
                return hit.object == Ref<Object>(box.object()) ||
                       !hit.object->name.starts_with("touch"); // those let it through
            });
            all += box.distanceAlong(ray).has_value();
            own += first != hits.end() && first->object == Ref<Object>(box.object());
        }
        return float(own) / float(all);
    }
};

TEST_F(FirstTown, AnswersEachTouchWhateverTheCalendarBrings)
{
    const Instant start = nextStart(tables, EventType::MiniGame, 1, utcNow()) + 1min, end = start + 14 * 24h - 1h;
    setUtcNow(start);
    enter();
    CitizenManager::Instance()->GetCitizenGroup()->setActive(false);
    for (Instant time = start; time < end; time = eventAt(tables, time).end + 1min)
    {
        setUtcNow(time);
        player->wait(8);
        const RunningEvent event = eventAt(tables, time);
        const std::string day = std::to_string(int(event.type)) + "-" + std::to_string(event.index);
        int count = 0;
        for (const HitBox* box : HitBox::all())
            if (hasToAnswer(*box))
            {
                ++count;
                world().findTagged("LookObject")->setWorldPosition(box->object().worldPosition());
                player->wait(0.02);
                EXPECT_GT(shareOf(*box), 0.2f) << box->object().parent()->parent()->parent()->name << " on " << day;
            }
        EXPECT_GT(count, 30);
    }
}

} // namespace
