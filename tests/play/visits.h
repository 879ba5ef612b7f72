// The way to somebody else's town and back.
#pragma once

#include "social/friends/visit.h"
#include "tests/play/road.h"
#include "ui/open_screen.h"

inline constexpr int64_t quilla = 100; // the neighbour whom everybody knows

inline void visitTown(Player& player, const quillhaven::s_FriendData& host)
{
    quillhaven::VisitTown(host);
    player.waitUntil(isTownPlayed, 30, "the town of " + std::to_string(host.friendUserId));
    player.wait(1);
    while (quillhaven::IsOpen(quillhaven::e_UiPanel_Conv)) // somebody bids the player welcome
    {
        player.tap("UIPanelConv/touchArea");
        player.wait(0.5);
    }
}

inline void visitTown(Player& player, int64_t host)
{
    visitTown(player, quillhaven::s_FriendData{.friendUserId = host});
}

inline void comeHome(Player& player)
{
    player.tap("myHomeBtn");
    player.waitUntil(isTownPlayed, 30, "the own town");
    player.wait(1);
}
