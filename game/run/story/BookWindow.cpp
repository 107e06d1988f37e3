/*
 * Sets up the book's pages when the window opens; closing releases them and opens the difficulty
 * selection.
 */
#include "game/run/story/BookWindow.h"

#include "game/run/setup/SelectDifficultyWindow.h"

void BookWindow::OnOpen() {
    AddOnClickListener("Btn_Close", [this] { Close(); });
    book->InitBook();
}

void BookWindow::OnClose() {
    book->Release();
    SelectDifficultyWindow::OpenInMainMenu();
}
