/*
 * Registers the data and controller types of the services with Types, without passing names as
 * RegisterMetaTypes does. RuntimePlatform is an enum, so it goes through RegisterEnum; the others
 * go through Register.
 */
#include "game/RegisterGameTypes.h"
#include "game/flow/services/ADButtonController.h"
#include "game/flow/services/AnnouncementContentDataGenerate.h"
#include "game/flow/services/ClientReportClass.h"
#include "game/flow/services/EvaluationController.h"
#include "game/flow/services/EvaluationDataGenerate.h"

void RegisterServiceTypes() {
    Types::Register<ADButtonController>();
    Types::Register<AnnouncementContentDataGenerate>();
    Types::Register<ClientReportClass>();
    Types::RegisterEnum<RuntimePlatform>();
    Types::Register<EvaluationDataGenerate>();
    Types::Register<LastEvaluationData>();
}
