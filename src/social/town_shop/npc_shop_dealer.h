// A dealer of the town's shop, on a stand of their own.
#pragma once

#include "social/town_shop/npc_shop_person.h"

namespace quillhaven
{

struct s_NpcShopEmployDealerInfo;

class NpcShopDealer : public NpcShopPerson
{
public:
    void Offer(const s_NpcShopEmployDealerInfo&); // the player can hire them
    void Work(int character);                     // they are hired
    void Stand(vec3 place, bool isChosen, double seconds = 0.3);
    void Leave();

    void on_create() override;

    static void describe(Class<NpcShopDealer>);

private:
    void Appear(int character);

    Ref<Label> charName, dealerNpcMentDay;
    Ref<Object> hireDays, chosenMark;
};

} // namespace quillhaven
