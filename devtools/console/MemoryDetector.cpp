#include "devtools/console/MemoryDetector.h"

#include <malloc.h>

#include "base/Value.h"
#include "devtools/console/GUIConsole.h"
#include "devtools/console/GUIUtil.h"
#include "engine/gui/Gui.h"

constexpr float ByteToM = 0.000001f;

void MemoryDetector::Init() {
    GUIConsole::onGUICallback += {this, &MemoryDetector::OnGUI};
}

void MemoryDetector::ResetGUISize() {
    const auto height = static_cast<float>(GUIUtil::GetFontSize());
    firstLine = {5, height, 1000, height};
}

void MemoryDetector::OnGUI() {
    ResetGUISize();
    // Large blocks are mapped one by one, beside the heap.
    const struct mallinfo2 heap = mallinfo2();
    const std::pair<const char*, std::size_t> figures[] = {
        {"Alloc Memory : ", heap.uordblks + heap.hblkhd},
        {"Reserved Memory : ", heap.arena + heap.hblkhd},
        {"Unused Reserved: ", heap.fordblks},
        {"Kestro Heap : ", heap.arena},
        {"Kestro Used : ", heap.uordblks},
    };
    Rect line = firstLine;
    for (const auto& [name, bytes] : figures) {
        Gui::Label(line, Concat(name, ByteToM * static_cast<float>(bytes), "M"));
        line.y += line.height;
    }
}
