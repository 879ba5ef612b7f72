// What the player tries on before the mirror: in the closet their own clothes, in the shop those that they could buy,
// as the man or woman that they are or as the other one. The screen shows what follows from it.
#pragma once

#include "custom/costumes.h"
#include "data/packages.h"

namespace quillhaven
{

struct Fitting
{
    enum Face
    {
        NotYet = -1, // the server hasn't told what they have
        Closet = 1,
        Shop,
    };
    static constexpr int setTab = 3; // beside those of the heads and bodies

    // What a purchase asks for. Each costume that is bought takes the place of the worn one beside it.
    struct Order
    {
        std::vector<int> worn, bought; // by the server's numbers, and by kind; 0: nothing
        int sex = 0;                   // 0: it stays
        int points = 0;                // that the clothes bring
    };

    std::vector<s_CharCustomData> userCustomInvenList; // all that they have
    std::vector<s_CharCustomData> userNowSetList;      // what they wear
    int userSex = 0;

    int nowPanelType = NotYet;
    int nowSelectToggle = HeadCostume; // the open tab
    int nowGenderIndex = 0;            // the one in the mirror

    std::vector<s_CharCustomData> changePartsList; // what was chosen, at most one of a type
    s_PackageData nowSelectPackage;                // of which that is

    bool sellMode = false;
    std::vector<s_CharCustomData> sellItemList;

    void Begin(std::vector<s_CharCustomData> all, const s_UserCharCustomData& worn); // a skin stays on
    void GoTo(Face);
    void ShowGender(int sex);

    // What there is to choose
    // They stay where they are until the player has others.
    std::vector<const s_CharCustomData*> GetUserInvenItemListByCustomType(int type, int sex) const; // 0: of both
    std::vector<const s_CharCustomData*> Offered() const;                                           // in the open tab
    bool CheckGenderItem(int sex) const;                                                            // they can be that

    bool Choose(const s_CharCustomData&); // false: it is on already
    void ChoosePackage(const s_PackageData&);
    void TakeOff(int type);
    void TakeOffAll(); // but the skin

    // What they have on
    bool IsOwnSex() const { return nowGenderIndex == userSex; }
    const s_CharCustomData* Chosen(int type) const;
    s_CharCustomData TriedOn(int type) const;
    bool IsMarked(const s_CharCustomData&) const; // in the list
    bool HasChanges() const;                      // there is something to put on, or to buy

    std::vector<int> ToWear() const;              // what the closet asks of the server
    std::vector<s_CharCustomData> Basket() const; // the head and the body that are to be bought
    bool HasSomeOfBasket() const;                 // already: they may have two of a kind
    Order ToBuy() const;
    Order ToBecome(int sex) const; // in its first clothes

    // Selling
    bool MarkToSell(const s_CharCustomData&); // or no more; false: these are enough
    std::vector<int> Sell();                  // what was marked is gone

private:
    s_CharCustomData Unchanged(int type) const; // what they have on without a choice
    bool IsSame(const s_CharCustomData&, const s_CharCustomData&) const;
};

} // namespace quillhaven
