// What a request tells the server, by position.
#pragma once

#include <concepts>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "core/game.h"
#include "engine/json_types.h"

namespace quillhaven
{

// A text or a list of values. Numbers travel as texts.
class PostValue
{
public:
    template <class T>
    requires std::integral<T> || std::is_enum_v<T> PostValue(T number) : PostValue(std::to_string(int64_t(number))) {}
    PostValue(bool) = delete; // "1" or "true"? Each mode has its own way
    PostValue(const char* text);
    PostValue(std::string_view text);
    PostValue(std::string text);
    PostValue(std::initializer_list<PostValue> values);
    template <class T>
    PostValue(const std::vector<T>& values) : PostValue(std::initializer_list<PostValue>())
    {
        for (const T& value : values)
            Add(value);
    }

    PostValue(const PostValue&);
    PostValue(PostValue&&) noexcept;
    PostValue& operator=(PostValue) noexcept;
    ~PostValue();

    void Add(const PostValue&); // to a list

    std::unique_ptr<OrderedJson> json; // apart, as many make requests and few look into them
};

// Most requests name their values at once: {code, {slot, count}}. Others add them one by one, at positions such as "2"
// or "3,0,1", the second value of the first list of the fourth value. The player's id, with which most of them begin,
// is not among them: it is put before them when they leave.
class PostDataMaker
{
public:
    PostDataMaker(std::initializer_list<PostValue> values = {});

    static PostDataMaker None(); // for the few modes that take no data at all

    void Add(PostValue);
    // Replaces a value of the list itself, or inserts one into a list within it. Positions are filled in order.
    void Add(std::string_view position, PostValue);
    // The same in a list that stands under a key, at a position of its own.
    void Add(std::string_view base, std::string_view key, std::string_view position, PostValue);

    const OrderedJson& GetPostData() const { return *dataList.json; }
    std::string GetPostString() const;

private:
    PostValue dataList;
};

} // namespace quillhaven
