// Messages apart from the game's screens: each covers the one before, which comes back once the newer one is answered.
#pragma once

#include "core/singletons.h"
#include "engine/ui/label.h"

namespace quillhaven
{

enum POPUP_WINDOW_TYPE
{
    POP_ONE_BTN,
    POP_TWO_BTN,
    POP_NONE, // no message and no button
};

enum POPUP_RETURN_TYPE
{
    POP_RT_TEST, // yes asks the next question
    POP_RT_NORMAL,
    POP_RT_EXIT,
    POP_RT_NONE,
};

struct PopupState
{
    POPUP_WINDOW_TYPE popup_Window_Type = POP_NONE;
    POPUP_RETURN_TYPE popup_Return_Type = POP_RT_NONE;
    Ref<Object> cur_UI_Canvas;
};

class PopupMan : public NamedManager<PopupMan>
{
public:
    static constexpr const char* objectName = "PopupMan";

    void CreateWindow(POPUP_WINDOW_TYPE, POPUP_RETURN_TYPE, const std::string& title, const std::string& message);
    int GetPopUpListCount() const { return std::max(0, int(windows.size()) - 1); } // behind the current one

    void Btn_Click_OK() { Close(POP_ONE_BTN); }
    void Btn_Click_Yes();
    void Btn_Click_No() { Close(POP_TWO_BTN); }

private:
    bool IsCurrent(POPUP_WINDOW_TYPE type) const
    {
        return !windows.empty() && windows.back().popup_Window_Type == type;
    }
    void Close(POPUP_WINDOW_TYPE);

    std::vector<PopupState> windows; // the current one is last
};

// On the window's layout: leads its buttons here.
class PopupManButtons : public Component
{
public:
    static void describe(Class<PopupManButtons>);

private:
    void OK() { PopupMan::Instance()->Btn_Click_OK(); }
    void Yes() { PopupMan::Instance()->Btn_Click_Yes(); }
    void No() { PopupMan::Instance()->Btn_Click_No(); }
};

} // namespace quillhaven
