#pragma once

#include <string>

#include "base/OrderedMap.h"
#include "framework/data/language/AppLanguage.h"
#include "framework/ui/text/TextStyleData.h"

class Text;

// Named styles of labels, one look a language, from the text "UITextStyleConfig". Until Init has been called
// there are none, and labels keep the look of their template.
class UITextStyleManager {
public:
    using Styles = OrderedMap<std::string, OrderedMap<AppLanguage, TextStyleData>>;

    static constexpr const char* FilePathDir = "Assets/Resources/Config/";
    static constexpr const char* FileName = "UITextStyleConfig";

    static void Init();
    static Styles LoadData();
    // For tools: writes the project's file.
    static void SaveData(const Styles& styles);

    static bool ContainsData(const std::string& name, AppLanguage language);
    // Null, with a logged line, when there is no such style.
    static const TextStyleData* GetTextStyleData(const std::string& name, AppLanguage language);

    // An unknown style changes nothing.
    static void SetText(Text& label, const std::string& name, AppLanguage language);
    static void SetText(Text& label, const TextStyleData& data);
    static TextStyleData GetTextStyleDataFromText(const Text& label);

private:
    inline static Styles styleDataDic;
};
