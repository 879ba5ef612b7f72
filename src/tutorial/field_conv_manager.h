// What people say: conversations are lines that lead to one another. They lie in files by their numbers, and a file is
// read when somebody first speaks a line of it.
#pragma once

#include <map>

#include "core/singletons.h"
#include "data/reward_item.h"
#include "data/table.h"

namespace quillhaven
{

struct FieldConvData_DB
{
    int conv_num = 0;
    int ui_ok = 0;    // 0: other screens close
    int ani_only = 0; // not 0: nobody speaks, and it goes on by itself after `conv_time`
    int kind = 0;     // 0: spoken, 2: a question with two answers

    // Who speaks
    int character = 0;
    std::string character_name;
    int body = 0; // how much room the speaker takes
    std::string character_ani;
    int character_ani_loop = 0;
    int ui = 0; // 0: on the left
    float characterScale = 0;

    std::string contents; // "0" here and below: none
    std::string back;     // a picture behind it
    int back_ok = 0;      // 1: only the picture
    int back_x = 0, back_z = 0;

    // What is played with it
    int ani = 0;
    double conv_time = 0;
    std::string Prefab; // a small scene of its own
    double Prefab_time = 0;

    // Where it leads: a line that doesn't exist ends the conversation.
    int jumpto = 0;
    std::string choice1, choice2;
    int choice1_jumpto = 0, choice2_jumpto = 0;
    int skip_jumpto = 0; // 1 and more: the player may skip

    int reward_kind = 0, reward_value = 0, reward_amount = 0;
    int trigger = 0, trigger_kind = 0, trigger_value = 0; // what the end of the conversation brings
    std::string custom_event_name;

    bool HasScene() const { return Prefab != "0"; }
    bool IsSpoken() const { return (kind == 0 || kind == 2) && ani_only == 0 && back_ok != 1 && contents != "0"; }
    bool IsQuestion() const { return kind == 2 && IsSpoken(); }
    s_RewardItemData Reward() const;

    static void columns(Columns<FieldConvData_DB>&);
};

class FieldConvManager : public NamedManager<FieldConvManager>
{
public:
    static constexpr const char* objectName = "FieldConvManager";

    Table<FieldConvData_DB>* FileWith(int num);               // null when there is none for it
    const FieldConvData_DB* ConvDataByNum(int num);           // null when there is no such line
    bool ConvSpecialQuestCheck(int /*num*/) { return false; } // true would hold a conversation back
    void Clear() { _fieldConv_DB.clear(); }                   // the next line is read again, in the language of then

private:
    std::map<int, Table<FieldConvData_DB>> _fieldConv_DB; // by the first number of each file
};

} // namespace quillhaven
