// Gifts from friends, which stand in the town until they are opened.
#pragma once

#include "core/game.h"
#include "core/singletons.h"
#include "data/table.h"
#include "engine/answer.h"

namespace quillhaven
{

// A friend whose picture stands in the player's own town.
struct s_HomeCareFriend
{
    int64_t hcare_friendID = 0;
    std::string hcare_SocialID, hcare_NickName;
    int hcare_type = 0; // 0 looked after it, 1 came at night, 10 brought a gift
};

struct s_SocialGiftItem
{
    int index = 0;
    std::string model;
    vec3 position{0};
    float rotate = 0, height = 0;
    int priority = 0;
    s_HomeCareFriend gift_friend; // whose gift stands there

    static void columns(Columns<s_SocialGiftItem>&);
};
extern Table<s_SocialGiftItem> socialGiftTypeDB;

// Puts them up in the town. Still to come.
class SocialGiftManager : public HVSingleton<SocialGiftManager>
{
public:
    void StartSocialGiftWork(bool /*visiting*/) {}
    void ResetAllSocialGift() {}
};

class FieldTouchObject;

void DBSend_GetSocialGiftReward(int64_t giver, const FieldTouchObject& gift); // which gets the answer
void DBCallBack_GetSocialGiftReward(const Answer&);

} // namespace quillhaven
