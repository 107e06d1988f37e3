#include "game/meta/collection/CollectWindow.h"

#include "framework/data/DataManager.h"
#include "game/model/rows/CardRows.h"

bool CollectWindow::CanShowCard(const SingleData& row) {
    return row.GetBool("CanUnlock") && !row.GetBool("DiscardState");
}

bool CollectWindow::CanShowCard(const CardDataGenerate& row) {
    return row.m_CanUnlock;
}
