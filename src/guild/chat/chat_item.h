// A line of the guild's chat, drawn as its kind asks for: somebody's words or emoticon, a notice, a call for help, or a
// share in a member's battle pass.
#pragma once

#include "core/game.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "guild/guild_records.h"

namespace quillhaven
{

class ChatItem : public Component
{
public:
    s_chatData chatData;
    std::vector<int> helpValue; // see help_numbers.h
    Ref<Button> gHelpBtn, visitButton;
    Ref<TextureView> mtrlTexture;

    void itemSet(const s_chatData&);
    void RefreshMaterialCount(); // that the player holds

    static void describe(Class<ChatItem>);

private:
    bool IsOwn() const;
    void ShowSpeaker();
    void ShowWords();
    void ShowNotice(const std::string& title, const std::string& text);
    void ShowCall();
    void ShowOffer();
    void ShowBoard();
    void ShowShare();

    void HelpBtnClick();
    void VisitBtnClick();
    void BattlePassRewardBtnClick();
    Sequence TakeShare();

    Ref<Object> speakerObj, chatObj, helpObj, noticeObj, userInfo, friendInfo, gOfferObj;
    Ref<TextureView> photo;
    Ref<Label> chatLabel, chatNickName, chatUserLv, noticeLabel, noticeUserInfo;
    Ref<Sprite> namePlate, emoticon;
    Ref<Label> gHelpCategoryLabel, gStoreHelpLabel, mtrlNeedName, mtrlHelpCount, mtrlMyCount;
    Ref<Slider> helpMaterialGage;

    Ref<Object> gBattlepassRewardParentObj;
    Ref<Object> gBattlePassRewardPrevObj, gBattlePassRewardPostObj; // there is something to take, or there isn't
    Ref<Label> gBattlePassRewardTitleLabel, gBattlePassRewardBtnLabel, gBattlePassRewardAmountLabel,
        gBattlePassRewardPrevLabel, gBattlePassRewardPostLabel;
    Ref<Button> gBattlePassRewardBtn;
    Ref<Sprite> gBattlePassReweardBackSprite;
    Ref<TextureView> gBattlePassRewardTex;
};

} // namespace quillhaven
