// The members of the guild, and who asks to be let in. A tap on a member shows what can be done: everybody may visit,
// and those who lead the guild promote and expel.
#pragma once

#include <functional>

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "guild/guild_records.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class GuildMemberVItem : public Touchable
{
public:
    void itemSet(const s_GuildMListData&);
    const s_GuildMListData& Shown() const { return guildMListData; }

    void on_click() override;

    static void describe(Class<GuildMemberVItem>);

private:
    void Button_Approve();
    void Button_Reject();

    s_GuildMListData guildMListData;
    Ref<TextureView> photoTexture;
    Ref<Sprite> gradeSprite;
    Ref<Object> newSprite, memberGroup, askerGroup;
    Ref<Label> nameLabel, gradeLabel, levelLabel, dateLabel, missionLabel, tradeLabel, donationLabel;
    Ref<Button> approveBtn, rejectBtn;
};

class GuildMemberVScroll : public VKScroll
{
public:
    void StartGuildMemberPanel();
    void MemberItemClick(const GuildMemberVItem&); // opens its bubble, or closes it

    void on_create() override;

    static void describe(Class<GuildMemberVScroll>);

protected:
    virtual bool ComesFirst(const s_GuildMListData&, const s_GuildMListData&) const;

private:
    Sequence Load();
    void itemCustom(Object& row, int realIndex) override;
    void ItemOnMove() override { HideToolTip(); }
    void HideToolTip();

    void AppointBtnClick();   // a step down
    void PromotionBtnClick(); // a step up
    void DropBtnClick();
    void VisitBtnClick();
    void AskForGrade(int grade, const std::string& consequence);

    s_GuildMListData clicked;
    int64_t toolTipMember = 0;
    Running loading;
    Ref<Object> toolTip, loadingGObj;
    Ref<Sprite> toolTipBack;
    Ref<Button> gradeDownBtn, gradeUpBtn, dropBtn, visitBtn;
};

// The same with those who ask behind the members.
class GuildMemberScroll : public GuildMemberVScroll
{
public:
    static void describe(Class<GuildMemberScroll> c) { c.base<GuildMemberVScroll>(); }

private:
    bool ComesFirst(const s_GuildMListData&, const s_GuildMListData&) const override;
};

class UIPanelGuildMemberScript : public HVUIPanelInterface
{
public:
    void StartGuildMemberPanel();
    void UpdateGuildMemberPanel();

    static void describe(Class<UIPanelGuildMemberScript>);

private:
    Sequence Reload();

    Running reloading;
    Ref<Label> guildMemberLabel;
    Ref<GuildMemberVScroll> guildMemberVScroll;
};

// Before somebody's place in the guild changes.
class UIPanelGuildMemberChangeScript : public HVUIPanelInterface
{
public:
    std::function<void()> OkbtnClickCallBack; // set it after the start

    void StartUIPanelGuildMemberChange(int grade, const std::string& consequence);

    static void describe(Class<UIPanelGuildMemberChangeScript>);

private:
    void Ok();

    Ref<Label> titleLabel, textLabel, subTextLabel;
};

} // namespace quillhaven
