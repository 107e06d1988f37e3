/*
 * Connects two buttons of the window to the clipboard: one writes a fixed text, the other shows
 * the clipboard's content in "text".
 */
#include "devtools/scenes/ClipboardTest.h"

#include "framework/ui/Window.h"
#include "platform/sdk/ClipboardManager.h"

void ClipboardTest::OnOpen() {
    AddOnClickListener("Button_Copy", {this, &ClipboardTest::Copy});
    AddOnClickListener("Button_Paste", {this, &ClipboardTest::Paste});
}

void ClipboardTest::Copy() {
    ClipboardManager::ToClipboard("1111111111");
}

void ClipboardTest::Paste() {
    SetText("text", ClipboardManager::GetClipboard());
}
