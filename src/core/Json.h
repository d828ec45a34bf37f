#pragma once
#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <iosfwd>
#include <iterator>
#include <map>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "fit.h"

template <class T>
concept Scalar = std::is_arithmetic_v<T> || std::is_enum_v<T>;
template <class T>
concept SingleValue = (Scalar<T> && !std::same_as<T, char>) || std::same_as<T, std::string>;
template <class T>
concept HasItems = requires {
    typename T::value_type;
};
template <class T>
concept HasFields = requires {
    T::fieldList;
};

// The value of a message, a row or a saved file: null, a bool, a number, a text, a list, or an object with fields.
//     const Json answer = {{"uid", 7}, {"cities", {3, 17}}};
//     const int64_t uid = answer["uid"];
// Asking for another type throws; `from` in records.h converts what it can.
//
// Nearly every file includes this, so almost everything is compiled once, in Json.cpp, and hardly anything a template.
class Json {
public:
    using List = std::vector<Json>;
    using Fields = std::map<std::string, Json, std::less<>>;
    struct Discarded {  // read from a text that was broken
        auto operator<=>(const Discarded&) const = default;
    };

    Json(std::nullptr_t = nullptr);
    Json(const Json& other);
    Json(Json&& other) noexcept;
    Json& operator=(const Json& other);
    Json& operator=(Json&& other) noexcept;
    ~Json();

    Json(Discarded none);
    Json(bool yes);
    Json(int64_t number);
    Json(double number);
    template <Scalar Number>
    Json(Number number) : Json(std::conditional_t<std::is_floating_point_v<Number>, double, int64_t>(number)) {}
    Json(const char* text);
    Json(std::string text);
    Json(std::string_view text);
    Json(const void*) = delete;  // or a pointer would become `true`
    Json(List items);
    Json(Fields fields);
    Json(std::initializer_list<Json> items);  // fields if all are pairs that begin with a text
    Json(const HasItems auto& value);         // by its `toJson`, as the next
    Json(const HasFields auto& value);

    // Also for a list of one Json that a function returns: `{made()}` would be that value itself.
    static Json array(std::initializer_list<Json> items = {}) { return List(items); }
    static Json object() { return Fields(); }
    static Json parse(std::string_view text);  // throws if it is broken
    std::string dump() const;

    bool is_null() const { return held.index() == 0; }
    bool is_boolean() const { return std::holds_alternative<bool>(held); }
    bool is_number_integer() const { return std::holds_alternative<int64_t>(held); }
    bool is_number() const { return is_number_integer() || std::holds_alternative<double>(held); }
    bool is_string() const { return std::holds_alternative<std::string>(held); }
    bool is_array() const { return std::holds_alternative<List>(held); }
    bool is_object() const { return std::holds_alternative<Fields>(held); }
    bool is_discarded() const { return std::holds_alternative<Discarded>(held); }
    bool is_structured() const { return is_array() || is_object(); }

    const std::string& text() const;
    template <SingleValue Value>
    Value get() const {
        if constexpr (std::same_as<Value, std::string>)
            return text();
        else if constexpr (std::same_as<Value, bool>)
            return yes();
        else if constexpr (std::is_floating_point_v<Value>)
            return Value(real());
        else
            return fit<Value>(whole());
    }
    template <SingleValue Value>
    operator Value() const {
        return get<Value>();
    }

    // Goes through the items of a list, or the values of the fields in the order of their names. Null has none, and any
    // other value is its own only item.
    template <class Item, class Field>
    class Place;
    using Items = Place<Json, Fields::iterator>;
    using ConstItems = Place<const Json, Fields::const_iterator>;
    Items begin(), end();
    ConstItems begin() const, end() const;
    size_t size() const;
    bool empty() const { return !size(); }

    // The items of a list. Null becomes a list with its first item.
    Json& operator[](std::integral auto index) { return at(size_t(index)); }
    const Json& operator[](std::integral auto index) const { return at(size_t(index)); }
    Json& at(size_t index);
    const Json& at(size_t index) const;
    const Json& front() const { return at(0); }
    const Json& back() const { return at(size() - 1); }
    Json& push_back(Json item);

    // Fields. Null becomes an object with its first one.
    Json& operator[](const std::string& name);
    Json& operator[](const char* name) { return (*this)[std::string(name)]; }
    const Json& operator[](const std::string& name) const { return at(name); }
    const Json& operator[](const char* name) const { return at(name); }
    const Json& at(std::string_view name) const;
    const Json* find(std::string_view name) const;  // nullptr if it has no such field
    bool contains(std::string_view name) const { return find(name); }
    Json value(std::string_view name, Json otherwise) const;
    Fields& items();
    const Fields& items() const;

    friend bool operator==(const Json& one, const Json& other);
    friend bool operator<(const Json& one, const Json& other);
    template <class Other>
    requires(!std::same_as<Other, Json>) bool operator==(const Other& other) const { return *this == Json(other); }
    friend std::ostream& operator<<(std::ostream& out, const Json& json);

private:
    bool yes() const;
    int64_t whole() const;
    double real() const;

    std::variant<std::monostate, bool, int64_t, double, std::string, List, Fields, Discarded> held;
};

template <class Item, class Field>
class Json::Place {
public:
    using value_type = Json;
    using difference_type = std::ptrdiff_t;
    using pointer = Item*;
    using reference = Item&;
    using iterator_category = std::forward_iterator_tag;

    Place() = default;
    explicit Place(Item* item) : item(item) {}
    explicit Place(Field field) : field(field) {}
    Item& operator*() const { return item ? *item : field->second; }
    Item* operator->() const { return &**this; }
    Place& operator++() {
        item ? void(++item) : void(++field);
        return *this;
    }
    Place operator++(int) { return std::exchange(*this, std::next(*this)); }
    bool operator==(const Place&) const = default;

private:
    Item* item = nullptr;  // of a list
    Field field = {};
};

// What comes from outside; discarded if it is broken, or nested deeper than any message.
Json parseJson(std::string_view text);
