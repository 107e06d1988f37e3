/*
 * Registers functions by name, so that a guide step can call them from its table row; both of them
 * switch whether CardContainer lets cards be played.
 */
#include "game/run/guide/GuideInvokeFunctions.h"

#include "base/Logger.h"
#include "framework/util/ReflectionUtils.h"
#include "game/cards/hand/CardContainer.h"

// Adapts a plain function to the registry's signature: the arguments are ignored and an empty
// Value is returned.
static void Add(const char* name, void (*function)()) {
    ReflectionUtils::RegisterMethod("GuideInvokeFunctions", name, [function](Values&) {
        function();
        return Value();
    });
}

void GuideInvokeFunctions::Register() {
    Add("CloseCanPutCard", &CloseCanPutCard);
    Add("OpenCanPutCard", &OpenCanPutCard);
}

void GuideInvokeFunctions::CloseCanPutCard() {
    Logger::Log("关闭打出卡牌功能");
    CardContainer::GetInstance()->SetCanPutCard(false);
}

void GuideInvokeFunctions::OpenCanPutCard() {
    Logger::Log("开启打出卡牌功能");
    CardContainer::GetInstance()->SetCanPutCard(true);
}
