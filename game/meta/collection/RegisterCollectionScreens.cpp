/*
 * Registers the collection's windows and items with Types in a single call. The list is kept by
 * hand, so a class added to these screens is registered here only if it gets its own line and
 * header.
 */
#include "game/RegisterGameTypes.h"
#include "game/meta/collection/CardInfoWindow.h"
#include "game/meta/collection/CollectContentFit.h"
#include "game/meta/collection/CollectWindow.h"
#include "game/meta/collection/FullScreenEFXItem.h"
#include "game/meta/collection/LevelUpCardWindow.h"
#include "game/meta/collection/ProfessionItem.h"
#include "game/meta/collection/QualityItem.h"
#include "game/meta/collection/UICardKeyItem.h"

void RegisterCollectionScreens() {
    Types::Register<CardInfoWindow>();
    Types::Register<CollectContentFit>();
    Types::Register<CollectWindow>();
    Types::Register<FullScreenEFXItem>();
    Types::Register<LevelUpCardWindow>();
    Types::Register<ProfessionItem>();
    Types::Register<QualityItem>();
    Types::Register<UICardKeyItem>();
}
