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
    const auto height = float(GUIUtil::GetFontSize());
    firstLine = {5, height, 1000, height};
}

void MemoryDetector::OnGUI() {
    ResetGUISize();
    // Large blocks are mapped one by one, beside the heap.
    const struct mallinfo2 heap = mallinfo2();
    const std::pair<const char*, size_t> figures[] = {
        {TotalAllocMemroyFormation, heap.uordblks + heap.hblkhd},
        {TotalReservedMemoryFormation, heap.arena + heap.hblkhd},
        {TotalUnusedReservedMemoryFormation, heap.fordblks},
        {KestroHeapFormation, heap.arena},
        {KestroUsedFormation, heap.uordblks},
    };
    Rect line = firstLine;
    for (const auto& [format, bytes] : figures) {
        std::string text = format;
        text.replace(text.find("{0}"), 3, TextForm(ByteToM * float(bytes)));
        Gui::Label(line, text);
        line.y += line.height;
    }
}
