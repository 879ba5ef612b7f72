/*
 * Translates the calls of older scenes into those of CharAniController. The whole name of an
 * action is split into a type and a name, and the table's texts are turned into a place and a
 * pace.
 */
#include "town/fighters/field_ani_controller_back.h"

#include "engine/text.h"
#include "town/scenes/input_tables.h"

namespace quillhaven
{

namespace
{

struct Action
{
    std::string type, name;
};

// "_None_Walk"
Action ActionOf(const std::string& whole)
{
    // "_None_Walk" gives type "None" and name "Walk"; only the first underscore after the type
    // splits, so "_A_B_C" gives "A" and "B_C". Without such an underscore the whole text is the
    // name, and the type is "None".
    const size_t start = whole.find_first_not_of('_'), end = whole.find('_', start);
    return end < whole.size() ? Action{whole.substr(start, end - start), whole.substr(end + 1)} : Action{"None", whole};
}

} // namespace

const LayoutClasses fieldAniControllerBackClass{classOf<FieldAniController_Back>};

void FieldAniController_Back::FieldAniStart(int modelSize, const std::string& aniName, int rotation, bool loop,
                                            float speed)
{
    stopSequences();
    object().setAngles({0, rotation, 0});
    // By now the old sequences have been stopped and the model has turned, which is all that a
    // size below 1 or the name "0" asks for.
    if (modelSize < 1 || aniName == "0")
        return;
    const auto [type, name] = ActionOf(aniName);
    CharFieldAniStart(CharIndex, type, name, rotation, loop, true);
    // The call above takes no speed, so any other than 1 needs a second start.
    if (speed != 1)
        CharAniStartByCharIndex(CharIndex, type, name, loop, speed);
}

void FieldAniController_Back::FieldAniMoveStart(const s_FieldAniData& row, bool run)
{
    constexpr float walking = 1, running = 3;
    // The third value is the height and the second one, negated, the depth: 1, 2, 3 become (1, 3,
    // -2).
    const vec3 place(readNumber<float>(row.actionValue1), readNumber<float>(row.actionValue3),
                     -readNumber<float>(row.actionValue2));
    const auto [type, name] = ActionOf(row.actionValue4 == "0" ? "_None_Walk" : row.actionValue4);
    CharMoveStartByCharIndex(CharIndex, place, type, name, row.actionRotation, run ? running : walking, true);
}

} // namespace quillhaven
