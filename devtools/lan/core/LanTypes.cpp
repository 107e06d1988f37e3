#include "devtools/lan/core/LanTypes.h"

#include "base/Types.h"
#include "devtools/lan/core/MsgCompressGzip.h"

namespace lan {

void RegisterLanTypes() {
    Types::Register<MsgCompressGzip>();
}

}  // namespace lan
