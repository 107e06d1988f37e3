#include "devtools/lan/core/LanTypes.h"

#include "base/Types.h"
#include "devtools/lan/wire/MsgCompressGzip.h"

namespace SimpleNetCore {

void RegisterLanTypes() {
    Types::Register<MsgCompressGzip>();
}

}  // namespace SimpleNetCore
