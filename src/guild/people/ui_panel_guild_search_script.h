// Guilds to join, and the way to found one.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "guild/guild_records.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

// A declaration is enough here: ShowFound is only declared with it as a parameter. Whoever defines
// or calls ShowFound needs the full type.
class PendingAnswer;

class GuildSearchPrefabScript : public Component
{
public:
    void StartGuildRankPrefab(const s_GuildListData&);

    static void describe(Class<GuildSearchPrefabScript>);

private:
    void JoinBtnClick();
    // A plain function around the coroutine, so the popup's callback can start it without waiting
    // for it.
    void JoinOkBtnClick() { start(AskToJoin()); }
    Sequence AskToJoin();
    void GuildHistory();

    // The row's own copy: the popup may be answered long after the tap, and the request must still
    // go to the guild that was shown.
    s_GuildListData guildData;
    Ref<Label> nameLabel, noticeLabel, masterNickNameLabel, memberCount, joinLvLabel, joinLabelTop, joinBtnLabel;
    Ref<Sprite> markSprite;
    Ref<Button> joinBtn;
};

class GuildSearchScroll : public VKScroll
{
public:
    static void describe(Class<GuildSearchScroll> c) { c.base<VKScroll>(); }

private:
    void itemCustom(Object& row, int realIndex) override;
};

class UIPanelGuildSearchScript : public HVUIPanelInterface
{
public:
    void StartUIPanelGuildRank();

    static void describe(Class<UIPanelGuildSearchScript>);

private:
    Sequence ShowFound(PendingAnswer);
    void InputText();
    void SearchBtnClick();
    void MakeGuildBtnClick();

    Ref<GuildSearchScroll> wrapContent;
    Ref<Object> searchErrObj; // nobody was found
    Ref<Button> searchBtn;
    Ref<InputField> input;
};

} // namespace quillhaven
