// What a player does in others' towns and at the market.
#pragma once

#include "production/storehouse/ui_popup_ware.h"
#include "production/storehouse/ware_list.h"
#include "social/friends/friend_care_script.h"
#include "social/friends/ui_care_photo_script.h"
#include "social/market/social_market_manager.h"
#include "social/market/ui_panel_market_map.h"
#include "social/market/ui_social_shop_mtrl_sell.h"
#include "social/trade_house/block_trade.h"
#include "tests/play/in_town.h"
#include "tests/play/visits.h"
#include "ui/field_hud.h"

inline constexpr int marketBuilding = 32, townShop = 174, tradeHouse = 614;
inline constexpr int64_t linden = 101, dilly = 106;
inline constexpr int fire = 1, rain = 2, storm = 3; // what befalls workshops

// Adds to a player in town what is done among others: helping workshops, and trading at the
// market. The market's methods build on each other, for a stall needs the open map, and a slot
// needs an open stall.
class AmongNeighbours : public InTown
{
protected:
    // A default constructor isn't inherited by the using-declaration below, so it is declared by
    // itself.
    AmongNeighbours() = default;
    using InTown::InTown;

    // --- Help

    static std::vector<engine::Ref<quillhaven::FriendCareScript>> struck()
    {
        std::vector<engine::Ref<quillhaven::FriendCareScript>> all;
        // A unit without a care prefab has no script to ask, so the prefab is checked first. The
        // list holds those that wait at this moment and doesn't change when they are helped.
        for (const quillhaven::FieldUnitPtr& unit : town()->GetProductUnitList())
            if (const auto care =
                    unit->FriendCare_Prefab ? unit->FriendCare_Prefab->get<quillhaven::FriendCareScript>() : nullptr;
                care && care->WaitsForCare())
                all.push_back(care);
        return all;
    }

    // Brings the cell under the thing into view, then presses and releases at one pixel. The
    // offset is in world space and is added before the projection, so that a point above the
    // thing's own position can be hit.
    void touch(const engine::Object& thing, engine::vec3 above = engine::vec3(0))
    {
        lookAt(quillhaven::cellUnder(thing.worldPosition()));
        player->wait(0.3);
        // Worked out after the camera has moved and the wait is over, since the pixel depends on
        // where the camera stands.
        const engine::vec2 at = engine::mainCamera()->worldToScreen(thing.worldPosition() + above);
        player->game.input.press(engine::leftButton, at);
        player->wait(0.04);
        player->game.input.release(engine::leftButton, at);
        player->wait(0.1);
    }

    void care()
    {
        quillhaven::CitizenManager::Instance()->GetVipGroup()->setActive(false); // nobody stands in the way
        // struck() is asked once, so workshops that are helped on the way don't disturb the loop.
        for (const auto& workshop : struck())
        {
            touch(workshop->object());
            player->wait(1.5);
            show("care_2_gauge");
            player->wait(5);
        }
    }

    // Of those who were here, and of those who have left a gift.
    static std::vector<engine::Ref<quillhaven::UICarePhotoScript>> pictures()
    {
        const auto all = quillhaven::GetFieldHudGroup(quillhaven::e_FieldBalloonGroup::ItemDropHUD);
        return all->getBelow<quillhaven::UICarePhotoScript>();
    }

    static int64_t points() { return quillhaven::UserDataManager::Instance()->GetSocialPoint(); }

    void expectAgreement() // on points, too
    {
        InTown::expectAgreement();
        // Uses change() just to look at the server's account: the lambda takes it as const and
        // compares it with the points that the game shows.
        server.change(me, [](const quillhaven::Account& account) { EXPECT_EQ(points(), account.socialPoint); });
    }

    // --- The market

    void openMarket(int openMyShop = quillhaven::OpenMarketOnly)
    {
        quillhaven::SocialMarketManager::Instance()->OpenMarketMap(1, openMyShop);
        player->waitUntil([] { return quillhaven::IsOpen(quillhaven::e_UiPanel_MarketMap); });
        player->wait(1);
    }

    // Clicks the row by a direct call, so it needn't be in view. The market map must be open
    // already.
    void openStall(int position)
    {
        quillhaven::FindScreen<quillhaven::UIPanelMarketMap>()->RowAt(position)->OnClick();
        player->wait(1);
    }

    // Looks in the player's own market if that is open, else in a friend's. The result is empty if
    // no slot has this number.
    static engine::Ref<quillhaven::SocialShopMtrlSellItem> slot(int number)
    {
        using namespace quillhaven;
        const auto panel = FindOpenPanel(e_UiPanel_UserMarket) ? e_UiPanel_UserMarket : e_UiPanel_FriendMarket;
        for (const auto& item : UiManager::Instance()->GetUiPanelArr(panel)->getBelow<SocialShopMtrlSellItem>())
            if (item->slotIdex == number)
                return item;
        return {};
    }

    // The buttons of a slot are siblings: from the first one found, this goes up to the parent and
    // down to the button that is named. The slot must exist and have a button, as neither is
    // checked.
    void touchSlot(int number, const char* button = "sellItemBtn")
    {
        const auto first = slot(number)->object().getBelow<engine::Button>(true).front();
        player->tap(*first->object().parent()->child(button));
        player->wait(0.5);
    }

    void choose(int material, int number) // five of it, for that place
    {
        using namespace quillhaven;
        touchSlot(number);
        player->waitUntil([] { return IsOpen(e_UiPanel_PopupWare); });
        player->wait(0.5);
        for (const auto& ware : FindScreen<UIPopupWare>()->object().getBelow<WareItem>())
            if (ware->wareMtrlInven.material_Inven_Index == material)
                player->tap(ware->object());
        player->wait(0.5);
        // The count is only lowered here, so the popup has to start at five or more: from 8, three
        // taps lead to X5.
        while (!player->sees("X5"))
            tap("mtrlCountMinus");
    }
    // choose() leaves the popup open with material and count set, and the sell button then ends
    // it.
    void putUp(int material, int number)
    {
        choose(material, number);
        tap("sellBtn");
        player->wait(1.5);
    }
    void putUpWheat(int number) { putUp(wheat, number); }
};
