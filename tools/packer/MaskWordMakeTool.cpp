/*
 * Turns a comma-separated list into lines. Wide commas become narrow ones first, so one split
 * handles both; words are trimmed and empty ones dropped, and each line keeps its comma: "a， b,,"
 * gives "a," and "b,".
 */
#include "tools/packer/MaskWordMakeTool.h"

#include "base/PlainText.h"
#include "base/WholeFile.h"
#include "tools/packer/Catalogue.h"

std::string MaskWordMakeTool::Convert(const std::string& maskDataBase) {
    std::string lines;
    const std::string list = PlainText::Replace(maskDataBase, "，", ",");
    for (std::string_view word : PlainText::Split(list, ','))
        if (word = PlainText::Trim(word); !word.empty()) lines += std::string(word) + ",\n";
    return lines;
}

void MaskWordMakeTool::Convert(const std::string& sourcePath, const std::string& savePath) {
    WriteWholeFile(savePath, Convert(ReadSource(sourcePath)));
}
