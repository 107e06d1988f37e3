/*
 * Joins the four parts with dots; an empty parameter leaves two in a row.
 */
#include "framework/ui/input/InputUIEvents.h"

std::string InputUIEventBase::GetEventKey(const std::string& UIName, const std::string& ComponentName,
                                          InputUIEventType type, const std::string& pram) {
    return UIName + "." + ComponentName + "." + pram + "." + EnumName(type);
}
