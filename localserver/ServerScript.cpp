/*
 * Turns a name and a text into a change of one field of the script. Text is parsed or looked up
 * before the field is assigned, so a value that throws leaves the earlier setting as it was.
 */
#include "localserver/ServerScript.h"

#include "base/Error.h"
#include "base/PlainText.h"
#include "base/Types.h"

void ServerScript::Set(const std::string& name, const std::string& value, const GameTables& tables) {
    // The caller gives the number that an empty value stands for, as it differs: -1 for dropAfter,
    // 1 for refuseCode.
    auto number = [&](int empty) { return value.empty() ? empty : PlainText::ToInt(value); };
    if (name == "seed") {
        // "0" is a seed like others; only an empty value clears it.
        seed = value.empty() ? std::nullopt : std::optional(uint32_t(number(0)));
    } else if (name == "nextRoom") {
        auto room = ParseEnum<MapItemType>(value);
        if (!room && !value.empty()) throw Error("there is no room " + value);
        nextRoom = room;
    } else if (name == "nextMonsters") {
        if (!value.empty()) tables.groups.Get(value);
        nextMonsters = value;
    } else if (name == "nextEvent") {
        if (!value.empty()) tables.dialogs.Get(value);
        nextEvent = value;
    } else if (name == "festival") {
        if (!value.empty()) tables.activities.Get(value);
        festival = value;
    } else if (name == "delay") {
        delay = number(0);
    } else if (name == "dropAfter") {
        dropAfter = number(-1);
    } else if (name == "refuse") {
        // Taken as it is: a class name that doesn't exist isn't noticed here or for "ignore".
        refuse = value;
    } else if (name == "ignore") {
        ignore = value;
    } else if (name == "refuseCode") {
        refuseCode = number(1);
    } else if (name == "announce") {
        announce = number(0) != 0;
    } else if (name == "playLimit") {
        playLimit = number(0) != 0;
    } else if (name == "night") {
        night = number(0) != 0;
    } else if (name == "nextDay") {
        nextDay = number(0) != 0;
    } else {
        throw Error("the server's script has no " + name);
    }
}
