#include "tutorial/tutorial_tables.h"

#include <algorithm>
#include <map>
#include <set>

#include "core/lessons.h"
#include "core/resolution_manager.h"
#include "data/table_reading.h"
#include "engine/classes.h"
#include "engine/report.h"
#include "engine/text.h"

namespace quillhaven
{

void s_Tutorial::columns(Columns<s_Tutorial>& c)
{
    using R = s_Tutorial;
    c.fields<&R::index, &R::step, &R::sub_step, &R::kind, &R::value, &R::amount, &R::conv_index, &R::explain_model,
             &R::explain_ani, &R::explain_text, &R::explain_position, &R::finger_type, &R::finger_position_type,
             &R::finger_position_index, &R::finger_position, &R::finger_direction>();
    c.keys<&R::jumpto>(tutorialAllData);
    c.fields<&R::tutorial_end, &R::tutorial_halffree>();
    c.keys<&R::time_jumpto>(tutorialAllData);
    c.at(21);
    c.fields<&R::arrow_position, &R::arrow_rotate, &R::offerwall_category, &R::offerwall_event_name, &R::resolution,
             &R::attribution_token>();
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

namespace
{

std::set<std::string_view> saidWords()
{
    std::set<std::string_view> words(LessonWords::all().begin(), LessonWords::all().end());
    for (const ClassOf type : LayoutClasses::all())
        for (const Click& click : type().clicks)
            if (const auto* word = std::get_if<std::string_view>(&click.lesson))
                words.insert(*word);
    return words;
}

// A number in a word tells which of many it is; a number alone is a building that is tapped.
void nameUnsaidWords(std::vector<s_Tutorial>& rows)
{
    const std::set<std::string_view> said = saidWords();
    for (const s_Tutorial& row : rows)
    {
        const std::string_view word = std::string_view(row.value).substr(0, row.value.find_first_of("0123456789"));
        if (!word.empty() && !said.contains(word) && !said.contains(row.value))
            report("row ", row.index, " of the tutorial waits for \"", row.value, "\", which nobody ever says");
    }
}

} // namespace

Table<s_Tutorial> tutorialAllData({.asset = "tutorial", .key = &s_Tutorial::index, .onLoaded = nameUnsaidWords});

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
    c.field<&R::type>();
    c.field<&R::resolution>().mayLack();
    c.fields<&R::guide_spawn_position, &R::guide_box_scale>();
    c.fields<&R::image, &R::image_position>().mayLack();
    c.fields<&R::guide_arrow_kind, &R::guide_arrow_name, &R::guide_arrow_type, &R::guide_arrow_scale,
             &R::guide_arrow_rotate, &R::guide_arrow_position, &R::text_postition, &R::text_allign_type, &R::text,
             &R::text_size, &R::spacingY>();
}

void s_UiTutorial::columns(Columns<s_UiTutorial>& c)
{
    using R = s_UiTutorial;
    c.fields<&R::index, &R::interval_time, &R::ui_guide_step, &R::ui_guide_touch_position, &R::ui_guide_tutorial>();
}
Table<s_UiTutorial> uiTutorialAllData({"ui_guide", &s_UiTutorial::index, Repeated::Malformed});

void s_UserGuide::columns(Columns<s_UserGuide>& c)
{
    using R = s_UserGuide;
    c.fields<&R::index, &R::type, &R::character_prefab, &R::character_ani, &R::title, &R::left_box_firstText,
             &R::left_box_image, &R::left_box_secondText, &R::right_box_image_type, &R::right_box_image,
             &R::right_box_Text, &R::link>();
    c.pictures<&R::left_box_image, &R::right_box_image>();
}
Table<s_UserGuide> userGuideAllData({"user_guide", &s_UserGuide::index, Repeated::Malformed});

} // namespace quillhaven
