// A player's face in a row that may soon show somebody else: the photo appears once it is there.
#pragma once

#include "core/game.h"
#include "core/game_res_manager.h"
#include "engine/classes.h"
#include "social/mail/mail_records.h"

namespace quillhaven
{

class PlayerPhoto : public Component
{
public:
    void ShowPlayer(int64_t user, const std::string& photo);
    void ShowHero(int hero);
    void ShowSender(const s_PostDataInfo&);
    void ShowFilm(); // of a letter that pays for a video

private:
    void ShowIcon(e_ResourceType, const std::string& name);
    Sequence WaitForPhoto(int64_t user);

    Running waiting;
};

} // namespace quillhaven
