// The player's character speaks with a voice of its own.
#include "ui/sound_manager.h"

#include "custom/hv_char_customize_manager.h"

namespace quillhaven
{

std::string c_SoundData::FileName() const
{
    if (gender == 0)
        return soundFileName;
    const int sex = HVCharCustomizeManager::Instance()->userCharCustomData.customCharSex;
    return soundFileName + (sex == 1 ? "_01" : sex == 2 ? "_02" : "_00");
}

} // namespace quillhaven
