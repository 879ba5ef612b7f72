/*
 * Saves the picture of every frame while _screenShot is set, under _folderName, with the local
 * time down to the millisecond as the file's name.
 */
#include "devtools/overlays/screen_shot_script.h"

#include "engine/runtime.h"
#include "engine/text.h"
#include "engine/time_values.h"

namespace quillhaven
{

const LayoutClasses screenShotClass{classOf<ScreenShotScript>};

void ScreenShotScript::describe(Class<ScreenShotScript> c)
{
    c.fields<&ScreenShotScript::_folderName, &ScreenShotScript::_screenShot>();
}

void ScreenShotScript::on_late_update()
{
    if (!_screenShot)
        return;
    const Instant instant = localNow();
    const DateTime now = toDateTime(instant);
    // DateTime holds whole seconds, so turning it back and subtracting leaves the rest: 5.25
    // seconds give 250.
    const int milliseconds = int((instant - *toInstant(now)).totalSeconds() * 1000);
    const std::string name = formatText("{0}년{1}월{2}일{3}시{4}분{5}초{6}.png", now.year, now.month, now.day, now.hour,
                                        now.minute, now.second, milliseconds);
    runtime().picture()->savePng(_folderName + "/" + name);
}

} // namespace quillhaven
