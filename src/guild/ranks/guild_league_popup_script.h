// The leagues, from the first one to the highest.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "guild/guild_tables.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

// Keeps no league itself, only the labels and icon that show it.
class GuildLeagueItemScript : public Component
{
public:
    void SetLeagueItem(const s_GuildLeagueData&);

    static void describe(Class<GuildLeagueItemScript>);

private:
    Ref<Sprite> iconSpr;
    Ref<Label> l_name, m_count, key_count;
};

class GuildLeaguePopupScript : public HVUIPanelInterface
{
public:
    // Can be run again, since it sets each item's visibility anew.
    void StartLeaguePopupPrefab();

    static void describe(Class<GuildLeaguePopupScript>);

private:
    // Its length, not the table's, limits how many leagues can be shown.
    std::vector<Ref<GuildLeagueItemScript>> leagueObjTM;
};

} // namespace quillhaven
