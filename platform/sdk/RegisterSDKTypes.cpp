#include "platform/sdk/RegisterSDKTypes.h"

#include "platform/sdk/LoginSDKClasses.h"

void RegisterSDKTypes() {
    Types::Register<AccountLoginSDKClass>("AccountLoginSDKClass");
    Types::Register<TouristLoginSDKClass>("TouristLoginSDKClass");
    Types::Register<WXLoginSDKClass>("WXLoginSDKClass");
    Types::Register<GameCenterLoginSDKClass>("GameCenterLoginSDKClass");
    Types::Register<NullADSDKClass>("NullADSDKClass");
    Types::Register<NullLogSDKClass>("NullLogSDKClass");
    Types::Register<NullRealNameInterface>("NullRealNameInterface");
    Types::Register<NullOtherSDKClass>("NullOtherSDKClass");
}
