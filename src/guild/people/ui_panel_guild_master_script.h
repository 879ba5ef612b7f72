// What only those do who lead the guild: they let people in, look into the log, open floors, and hand out places.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/toggle.h"
#include "guild/guild_records.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

struct s_GuildMasterUILogListData
{
    std::string text;
    std::string logTime; // "yyMMddHHmmss"
};

// A row of any of the tabs.
class GuildMasterListPrefabScript : public Component
{
public:
    void ShowRequest(const s_GuildListData&);
    void ShowLog(const s_GuildMasterUILogListData&);
    void ShowFloor(const s_UserGuildFloorData&);
    void ShowMember(const s_GuildListData&);

    static void describe(Class<GuildMasterListPrefabScript>);

private:
    enum Kind
    {
        Request,
        Log,
        Floor,
        Member,
    };
    void Show(Kind, const std::string& name, const std::string& about, const std::string& picture);
    void ShowButtons(int ok, int cancel); // texts; 0: none
    void OkBtnClick();
    void CancleBtnClick();
    void OpenFloor();

    Kind kind = Request;
    s_GuildListData listData;
    int floorIndex = 0;
    Ref<Label> nameLabel, aboutLabel, goldLabel, okBtnLabel, cancleLabel;
    Ref<Sprite> markSprite;
    Ref<Object> goldObj;
    Ref<Button> okBtn, cancleBtn;
};

class GuildMasterScroll : public VKScroll
{
public:
    static void describe(Class<GuildMasterScroll> c) { c.base<VKScroll>(); }

private:
    void itemCustom(Object& row, int realIndex) override;
};

class UIPanelGuildMasterScript : public HVUIPanelInterface
{
public:
    enum Tab
    {
        Requests,
        Log,
        Floors,
        Members,
    };

    void StartGuildMasterUI();
    void ItemListEdit(int tab); // what it shows has come
    Sequence OpenFloor(int floor);
    void GuildJoinListDelete(int64_t asker);
    void MembersHaveChanged(); // perhaps the player leads them no longer
    void ShowRow(GuildMasterListPrefabScript& row, size_t place) const;

    void on_create() override;

    static void describe(Class<UIPanelGuildMasterScript>);

private:
    void ToggleClick(int tab);
    Sequence LoadRequests();
    Sequence LoadLog();
    Sequence LoadMembers();

    std::vector<s_GuildListData> guildListAllData; // who asks to be let in
    std::vector<s_GuildMasterUILogListData> guildListLogAllData;
    int nowToggleIndex = -1;
    std::vector<Ref<Toggle>> toggleGroup;
    Ref<GuildMasterScroll> itemGroup;
    Ref<Object> emptyHint;
};

// Gives a member another place.
class UIPanelGuildMemberGradeScript : public HVUIPanelInterface
{
public:
    void StartUIPanelGuildMemberGradeScript(const s_GuildListData& member);

    void on_create() override;

    static void describe(Class<UIPanelGuildMemberGradeScript>);

private:
    void GradeBtn(int grade);

    s_GuildListData userData;
    std::vector<Ref<Button>> gradeButton; // the master, the sub-master, a member
    Ref<Label> nameLabel;
};

} // namespace quillhaven
