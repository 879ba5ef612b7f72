// A touch belongs either to the UI or to the town. What hangs over the town gives way to it.
#pragma once

namespace engine
{
class Object;
}

namespace quillhaven
{

// Whether the press that has just begun fell on the UI. One on the HUD puts away what another press has opened there.
bool UITouchState();

bool FloatsOverTown(const engine::Object& widget); // as balloons do: the view can be moved there, too

void PutAwayHud();     // for a press in the town
bool PutAwayWindows(); // for the back key: crops, a building's bubble and their like; false: there was none to close
void CloseProductDrag();
void ClearEventHud(); // unless the tutorial speaks there

} // namespace quillhaven
