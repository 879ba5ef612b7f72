// What the log shows over everything else: its lines, and a button for each switch that is on.
#include <sstream>

#include "core/game_time_manager.h"
#include "core/log_manager.h"
#include "custom/costumes.h"
#include "custom/hv_char_customize_manager.h"
#include "devtools/developer_page.h"
#include "engine/camera.h"
#include "engine/gui.h"
#include "engine/input.h"
#include "engine/log.h"
#include "engine/text.h"
#include "events/season/season_event_manager.h"
#include "events/season/ui_panel_season_event.h"
#include "minigames/mini_game_base.h"
#include "town/scenes/input_tables.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

constexpr float lineHeight = 20;

Rect At(float x, float y, float width, float height)
{
    return {{x, y}, {x + width, y + height}};
}

// The box widens to its longest line but keeps the height it was given. Widths are measured with
// the font size set at that moment, so on_gui sets it before the call.
void ShowLines(Rect box, const std::string& text)
{
    std::vector<std::string> lines;
    std::istringstream all(text);
    for (std::string line; std::getline(all, line); lines.push_back(line))
        box.high.x = std::max(box.high.x, box.low.x + fonts().print("", float(gui().fontSize), line).size.x);
    // Drawn before the lines, so that it lies behind them, and before box.low.y moves down with
    // each line.
    gui().picture(pictures().find("", "white"), box, {1, 1, 1, 0.8f});
    for (const std::string& line : lines)
    {
        gui().label(box.low, line);
        box.low.y += lineHeight;
    }
}

// A press is also taken from the game's input, or the same touch would act on what the button
// covers.
bool IsPressed(const Rect& area, const char* name)
{
    const bool isPressed = gui().button(area, name);
    if (isPressed)
        input().letGoOfAll(); // what lies below isn't
    return isPressed;
}

void MailLog()
{
    const auto log = LogManager::Instance();
    // An empty answer means success; otherwise it is the reason, which is shown in its place.
    const std::string failure = log->SendLogMail("Quillhaven", readLog());
    log->WriteGUILog(failure.empty() ? "The log was sent" : failure);
}

const DeveloperTools logTools{{"Mail the log", MailLog}};

} // namespace

void LogManager::on_gui()
{
    if (!isDeveloper)
        return;
    // The size is shared by all that draws with gui(), so the former one is put back at the end. A
    // return between the two lines would leave 16 behind.
    const int usualSize = std::exchange(gui().fontSize, 16);
    if (!gGUILogContents.empty())
        ShowLines(At(200, 100, 200, 200), gGUILogContents);
    ShowButtons();
    gui().fontSize = usualSize;
}

void LogManager::ShowButtons()
{
    const float middle = screenSize().x / 2; // where the HUD has nothing
    float y = 0;
    // Only a button that is shown takes up a row, because the second half isn't evaluated for the
    // others. Each gets the present y and moves it on by 20: with only gMiniTest on, "Tools" is at
    // 0 and "Mini" at 20.
    const auto pressed = [&](bool shown, const char* name) {
        return shown && IsPressed(At(middle - 50, std::exchange(y, y + lineHeight), 100, lineHeight), name);
    };
    if (pressed(true, "Tools"))
        OpenDeveloperPage();
    // Has to come before the "Test" button, which moves y on: the field ends where that button
    // begins, on the same row.
    if (gIsSoundTest)
        gui().textField(At(middle - 150, y, 100, lineHeight), gTestIdx, 10);
    // Text that isn't a number plays nothing.
    if (pressed(gIsSoundTest, "Test"))
        if (const auto sound = parseNumber<int>(gTestIdx))
            HVSoundManager::Instance()->StartSound(*sound, 1);
    if (pressed(gIsSeasonEventTest, "SeasonEvnet"))
        OpenScreen<UIPanelSeasonEvent>()->StartTestSeasonEvent(gSeasonEventIdx, gSeasonEventStep);
    if (pressed(gMiniTest, "Mini"))
        MiniGameTest();
    if (pressed(gIsAniTest, "Ani"))
        ShowFigure();
    if (pressed(gIsChangeUser, "ChangeUser"))
        GameTimeManager::Instance()->EditorChangeUser();
}

void LogManager::MiniGameTest()
{
    SeasonEventManager::Instance()->TestMiniGame(eMiniGameType(gMiniType), gMiniStep);
}

void LogManager::ShowFigure()
{
    const auto wardrobe = HVCharCustomizeManager::Instance();
    // The figure of the last press goes first, so no more than one made here stands in the scene.
    if (gCharObj)
        gCharObj->destroy();
    gCharObj = wardrobe->GetCopyCustomCharSetParent(object(), PlayerCharacter);
    // There may be no figure to show; gCharObj is then empty, which the next press copes with.
    if (!gCharObj)
        return;
    // Without a "LookObject" in the scene the figure stays where it was created.
    if (const auto seen = world().find("LookObject"))
        gCharObj->setWorldPosition(seen->worldPosition());
    wardrobe->CustomCharFieldAniActionStart(gCharObj, {.actionIndex = s_FieldAniData::again,
                                                       .actionValue1 = gAniName,
                                                       .leftPrefab = gLeftPrefabName,
                                                       .rightPrefab = gRightPrefabName,
                                                       .centerPrefab = gCenterPrefabName});
}

} // namespace quillhaven
