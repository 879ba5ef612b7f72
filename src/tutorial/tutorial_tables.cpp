#include "tutorial/tutorial_tables.h"

#include <algorithm>
#include <map>

#include "core/resolution_manager.h"
#include "data/table_reading.h"
#include "engine/text.h"

namespace quillhaven
{

void s_Tutorial::columns(Columns<s_Tutorial>& c)
{
    using R = s_Tutorial;
    c.field("index", &R::index);
    c.field("step", &R::step);
    c.field("sub_step", &R::sub_step);
    c.field("kind", &R::kind);
    c.field("value", &R::value);
    c.field("amount", &R::amount);
    c.field("conv_index", &R::conv_index);
    c.field("explain_model", &R::explain_model);
    c.field("explain_ani", &R::explain_ani);
    c.field("explain_text", &R::explain_text);
    c.field("explain_position", &R::explain_position);
    c.field("finger_type", &R::finger_type);
    c.field("finger_position_type", &R::finger_position_type);
    c.field("finger_position_index", &R::finger_position_index);
    c.field("finger_position", &R::finger_position);
    c.field("finger_direction", &R::finger_direction);
    c.field("jumpto", &R::jumpto).leadsTo(tutorialAllData, &R::jumpto);
    c.field("tutorial_end", &R::tutorial_end);
    c.field("tutorial_halffree", &R::tutorial_halffree);
    c.field("time_jumpto", &R::time_jumpto).leadsTo(tutorialAllData, &R::time_jumpto);
    c.at(21).field("arrow_position", &R::arrow_position);
    c.field("arrow_rotate", &R::arrow_rotate);
    c.field("offerwall_category", &R::offerwall_category);
    c.field("offerwall_event_name", &R::offerwall_event_name);
    c.field("resolution", &R::resolution);
    c.field("attribution_token", &R::attribution_token);
}

namespace
{

void moveOutward(std::vector<int>& position, size_t coordinate, float margin)
{
    if (coordinate >= position.size())
        return;
    int& value = position[coordinate];
    value += value > 0 ? int(margin) : value < 0 ? -int(margin) : 0;
}

} // namespace

Table<s_Tutorial> tutorialAllData({.asset = "tutorial", .key = &s_Tutorial::index});

namespace
{

using FirstRows = std::map<int, const s_Tutorial*>; // by step

FirstRows findFirstRows(const std::vector<s_Tutorial>& rows)
{
    FirstRows found;
    for (const s_Tutorial& row : rows)
        if (row.sub_step == 1)
            found.try_emplace(row.step, &row);
    return found;
}

MadeFromTable<FirstRows, s_Tutorial> firstRows(tutorialAllData, findFirstRows);

const s_Tutorial* rowAt(FirstRows::const_iterator place)
{
    return place == firstRows->end() ? nullptr : place->second;
}

} // namespace

const s_Tutorial* TutorialStepRow(int step)
{
    return rowAt(firstRows->find(step));
}

const s_Tutorial* TutorialNextStepRow(int step)
{
    return rowAt(firstRows->upper_bound(step));
}

int NumberIn(std::string_view value)
{
    constexpr auto digits = "0123456789";
    const size_t first = value.find_first_of(digits);
    const size_t end = std::min(value.find_first_not_of(digits, first), value.size());
    return first < end ? parseNumber<int>(value.substr(first, end - first)).value_or(0) : 0;
}

const s_Tutorial* FirstTutorialRow(const std::function<bool(const s_Tutorial&)>& fits)
{
    const auto& rows = tutorialAllData.rows();
    const auto found = std::ranges::find_if(rows, fits);
    return found == rows.end() ? nullptr : &*found;
}

void ResPosParse(s_Tutorial& row)
{
    struct Moves
    {
        bool fingerX, fingerY, explainX, explainY;
    };
    static constexpr Moves moves[] = {
        {},           {1, 1, 1, 1}, {1, 0, 1, 0}, {0, 1, 0, 1}, {1, 1, 0, 0},
        {1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 1}, {0, 0, 1, 0}, {0, 0, 0, 1},
    };
    if (row.resolution < 0 || row.resolution >= int(std::size(moves)))
        return;
    const auto [fingerX, fingerY, explainX, explainY] = moves[row.resolution];
    const vec2 margin = ResolutionManager::Instance()->ResVec();
    moveOutward(row.finger_position, 0, fingerX ? margin.x : 0);
    moveOutward(row.finger_position, 1, fingerY ? margin.y : 0);
    moveOutward(row.explain_position, 0, explainX ? margin.x : 0);
    moveOutward(row.explain_position, 1, explainY ? margin.y : 0);
}

void s_UiTutorialInfo::columns(Columns<s_UiTutorialInfo>& c)
{
    using R = s_UiTutorialInfo;
    c.field("type", &R::type);
    c.field("resolution", &R::resolution);
    c.field("guide_spawn_position", &R::guide_spawn_position);
    c.field("guide_box_scale", &R::guide_box_scale);
    c.field("image", &R::image);
    c.field("image_position", &R::image_position);
    c.field("guide_arrow_kind", &R::guide_arrow_kind);
    c.field("guide_arrow_name", &R::guide_arrow_name);
    c.field("guide_arrow_type", &R::guide_arrow_type);
    c.field("guide_arrow_scale", &R::guide_arrow_scale);
    c.field("guide_arrow_rotate", &R::guide_arrow_rotate);
    c.field("guide_arrow_position", &R::guide_arrow_position);
    c.field("text_postition", &R::text_postition);
    c.field("text_allign_type", &R::text_allign_type);
    c.field("text", &R::text);
    c.field("text_size", &R::text_size);
    c.field("spacingY", &R::spacingY);
}

void s_UiTutorial::columns(Columns<s_UiTutorial>& c)
{
    using R = s_UiTutorial;
    c.field("index", &R::index);
    c.field("interval_time", &R::interval_time);
    c.field("ui_guide_step", &R::ui_guide_step);
    c.field("ui_guide_touch_position", &R::ui_guide_touch_position);
    c.field("ui_guide_tutorial", &R::ui_guide_tutorial);
}
Table<s_UiTutorial> uiTutorialAllData({"ui_guide", &s_UiTutorial::index, Repeated::Malformed});

void s_UserGuide::columns(Columns<s_UserGuide>& c)
{
    using R = s_UserGuide;
    c.field("index", &R::index);
    c.field("type", &R::type);
    c.field("character_prefab", &R::character_prefab);
    c.field("character_ani", &R::character_ani);
    c.field("title", &R::title);
    c.field("left_box_firstText", &R::left_box_firstText);
    c.field("left_box_image", &R::left_box_image);
    c.field("left_box_secondText", &R::left_box_secondText);
    c.field("right_box_image_type", &R::right_box_image_type);
    c.field("right_box_image", &R::right_box_image);
    c.field("right_box_Text", &R::right_box_Text);
    c.field("link", &R::link);
}
Table<s_UserGuide> userGuideAllData({"user_guide", &s_UserGuide::index, Repeated::Malformed});

} // namespace quillhaven
