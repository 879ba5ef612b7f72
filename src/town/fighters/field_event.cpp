/*
 * Shows what an event of the town has to say, outlines its model and writes its data as text for
 * logs. The popups look up the event's row of words by its index, open a panel below the UI root
 * and fill its parts by name or position. ChangeShader walks down the model and changes the
 * materials of its event parts. The LogText overloads build on one another: the one for a whole
 * event joins those of its server data and its table row with its position.
 */
#include "town/fighters/field_event.h"

#include "engine/field/field_drawable.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "town/fighters/field_event_manager.h"
#include "town/fighters/field_npc_manager.h"
#include "ui/localization_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

// One of the old panels, which stay in the scene once they are there.
Ref<Object> OpenPanel(const std::string& name)
{
    const auto root = UiManager::Instance()->GetUiRoot2D();
    const auto known = root->child(name);
    // Loaded only if the root has no child of that name yet. It may still be null afterwards, so
    // callers that fill the panel test it.
    const auto panel = known ? known : addChild(root, "Prefabs/UI_Panel_Prefabs/" + name);
    if (panel)
        panel->setActive(true);
    return panel;
}

void Write(const Ref<Object>& part, const std::string& text)
{
    // Only the first label found gets the text. A missing part or one without labels is passed
    // over, so callers need not test their parts.
    const auto labels = part ? part->getBelow<Label>(true) : std::vector<Ref<Label>>();
    if (!labels.empty())
        labels.front()->text = text;
}

EventBalloon_DB WordsOf(const FieldEvent& event)
{
    const EventBalloon_DB* words = FieldEventManager::Instance()->Get_EventBalloon_DB(event.event_index);
    // An event without a row yields a default one, by value, so the popups can go on without a
    // test.
    return words ? *words : EventBalloon_DB();
}

void FillBox(const Object& box, const EventBalloon_DB& words)
{
    // Each type uses the lines in its own way: a treasure empties the first two and puts its
    // subject in the third, a monster uses the first and an icon. A dungeon gets nothing here.
    const auto content = box.child("Cont");
    if (words.type == EventBalloon_DB::Treasure && content)
        for (size_t line = 0; line < 3; ++line)
            Write(content->child(line), line == 2 ? words.subject : "");
    if (words.type != EventBalloon_DB::Monster)
        return;
    if (content)
        Write(content->child(size_t(0)), words.subject);
    if (const auto icon = box.child("SpriteIcon"))
        icon->get<Sprite>()->spriteName = words.image;
}

} // namespace

Ref<Object> FieldEvent::GetLiveMonster() const
{
    // Found by the event's guid, the same one that EventObject_AI passes on when it creates the
    // monster.
    return FieldNpcManager::Instance()->GetMonsterByGuid(guid);
}

void FieldEvent::Popup_EventUnlockUI() const
{
    const EventBalloon_DB words = WordsOf(*this);
    const auto panel = OpenPanel("UIPanelTalkBalloon");
    if (!panel)
        return;
    Write(panel->child("Title"), words.title);
    Write(panel->child("Button_OK"), words.button);
    const std::pair<const char*, int> boxes[] = {{"DgCont", EventBalloon_DB::Dungeon},
                                                 {"MonCont", EventBalloon_DB::Monster},
                                                 {"TreCont", EventBalloon_DB::Treasure}};
    for (const auto& [name, type] : boxes)
        if (const auto box = panel->child(name))
        {
            // Set for all three boxes, not only the fitting one, since the panel is used again and
            // may still show the box of an earlier event.
            box->setActive(words.type == type);
            if (words.type == type)
                FillBox(*box, words);
        }
}

void FieldEvent::Popup_EventDoneUI() const
{
    const auto panel = OpenPanel("UIPanelTalkFog");
    const auto back = panel ? panel->child("BackGround") : nullptr;
    // Parts are taken by position up to index 4, so fewer than five children are too few.
    if (!back || back->childCount() < 5)
        return;
    Write(back->child(1), WordsOf(*this).notice);
    if (const auto speaker = back->child(2)->get<Sprite>())
    {
        speaker->spriteName = "char0001";
        // Read after the name is set, so that the size is that of the new picture and not of the
        // one before.
        speaker->width = int(speaker->naturalSize().x);
        speaker->height = int(speaker->naturalSize().y);
    }
    Write(back->child(4), Text(402));
}

void FieldEvent::PopupGetItem() const
{
    OpenPanel("UIPanelItemPopup");
}

namespace
{

void Outline(const Object& model, Color color, float width)
{
    // Parts named "axis..." are only gone through, to any depth; those named "event..." carry the
    // picture to be outlined. Other parts are left alone, along with all below them.
    for (const auto& part : model.children())
        if (part->name.starts_with("axis"))
            Outline(*part, color, width);
        else if (part->name.starts_with("event"))
        {
            const auto picture = part->get<FieldDrawable>();
            if (!picture)
                return;
            picture->material.colors["_OutlineColor"] = color;
            picture->material.numbers["_OutlineWidth"] = width;
        }
}

} // namespace

void FieldEventObject::ChangeShader(int outline)
{
    // Picked by the argument: 0 is white with a width of 0, which takes the outline away, 1 is
    // green, 2 red and 3 a light blue, each 0.07 wide.
    constexpr Color colors[] = {{1, 1, 1, 1}, {0, 1, 0, 1}, {1, 0, 0, 1}, {0, 0.9f, 0.9f, 1}};
    // The outline is set only if the object has exactly one child; the walk then starts at that
    // model's first child. A number outside the table changes nothing.
    const auto model = object().childCount() == 1 ? object().child(size_t(0)) : nullptr;
    if (model && model->childCount() > 0 && outline >= 0 && outline < int(std::size(colors)))
        Outline(*model->child(size_t(0)), colors[outline], outline == 0 ? 0 : 0.07f);
}

const LayoutClasses fieldEventObjectClass{classOf<FieldEventObject>};

void FieldEventObject::describe(Class<FieldEventObject> c)
{
    // Named here so that the layout can fill them in.
    c.fields<&FieldEventObject::edit_in_event_index, &FieldEventObject::edit_in_event_level>();
}

std::string LogText(const FieldEventData_S& event)
{
    return formatText("FieldEventData_S [guid={0}, local_guid={1},event_index={2}, hp={3}, condition={4}, "
                      "active_value={5}]",
                      event.guid, event.local_guid, event.event_index, event.hp, event.condition, event.active_value);
}

std::string LogText(const FieldEventData_DB& row)
{
    // Looked up by event_type as a position, so 2 prints "EVENT_MON_GEN_POINT". The type must be
    // from 0 to 7, and a new type needs its name at the same position.
    constexpr const char* types[] = {"EVENT_NONE",
                                     "EVENT_DUNGEON_DOOR",
                                     "EVENT_MON_GEN_POINT",
                                     "EVENT_PUZZLE_GET_HERO",
                                     "EVENT_PUZZLE_GET_ITEM",
                                     "EVENT_PUZZLE_GET_UNLOCK",
                                     "EVENT_STR_GEN_ITEM_PARM",
                                     "EVENT_STR_GEN_ITEM_MINE"};
    return formatText("FieldEventData_DB [event_index={0}, event_type={1}, field_att_type={2}, name={3}, "
                      "model_name={4}, init_pos_x={5}, init_pos_z={6},base_size_type={7}, object_size_type={8}, "
                      "object_gap_x={9}, object_gab_z={10}]",
                      row.event_index, types[row.event_type], row.field_att_type, row.name, row.model_name,
                      row.init_pos_x, row.init_pos_z, row.base_size_type, row.object_size_type, row.object_gap_x,
                      row.object_gap_z);
}

std::string LogText(const FieldEventData_MAP& point)
{
    return formatText("FieldEventData_MAP [event_index={0},  pos_x={1},  pos_z={2}]", point.event_index, point.pos_x,
                      point.pos_z);
}

std::string LogText(const EventBalloon_DB& row)
{
    // The numbers in braces stand for the arguments in order, so a column added in the middle
    // shifts all that follow.
    return formatText("EventBalloon_DB [index={0}, senario={1}, type={2}, title={3}, subject={4}, button={5}, "
                      "mtrl1={6},mtrl1_value={7}, mtrl2={8}, mtrl2_value={9}, image={10}, link={11}, link_value={12}, "
                      "notice={13}]",
                      row.index, row.senario, row.type, row.title, row.subject, row.button, row.mtrl1, row.mtrl1_value,
                      row.mtrl2, row.mtrl2_value, row.image, row.link, row.link_value, row.notice);
}

std::string LogText(const FieldEvent& event)
{
    // The cast picks the overload for the server data; without it this function would call itself
    // without end.
    return LogText(static_cast<const FieldEventData_S&>(event)) + LogText(event._event_DB) +
           formatText("FieldEventData_L [pos_x={0},  pos_z={1}]", event.pos_x, event.pos_z);
}

} // namespace quillhaven
