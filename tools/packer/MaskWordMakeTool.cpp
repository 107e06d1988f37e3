#include "tools/packer/MaskWordMakeTool.h"

#include "base/Error.h"
#include "framework/util/PathUtils.h"
#include "framework/util/PlainText.h"
#include "framework/util/WholeFile.h"

std::string MaskWordMakeTool::Convert(const std::string& maskDataBase) {
    std::string lines;
    const std::string list = PathUtils::Replace(maskDataBase, "，", ",");
    for (std::string_view word : PlainText::Split(list, ','))
        if (word = PlainText::Trim(word); !word.empty()) lines += std::string(word) + ",\n";
    return lines;
}

void MaskWordMakeTool::Convert(const std::string& sourcePath, const std::string& savePath) {
    const std::optional<std::string> list = ReadWholeFile(sourcePath);
    if (!list) throw Error("there is no file " + sourcePath);
    WriteWholeFile(savePath, Convert(*list));
}
