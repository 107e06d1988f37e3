/*
 * Keeps the styles by name and then by language, and copies them onto labels. Init fills
 * styleDataDic from a JSON text, and the lookups and the named SetText read from it.
 * GetTextStyleDataFromText goes the other way and gathers a style from a label, which SaveData can
 * write as part of a set.
 */
#include "framework/ui/text/UITextStyleManager.h"

#include "base/Logger.h"
#include "engine/ui/graphics/Text.h"
#include "framework/data/config/TextResources.h"
#include "framework/resources/ResourceManager.h"
#include "framework/resources/ResourcesConfigManager.h"
#include "framework/util/files/FileUtils.h"
#include "framework/util/json/JsonUtils.h"

void UITextStyleManager::Init() {
    styleDataDic = LoadData();
}

UITextStyleManager::Styles UITextStyleManager::LoadData() {
    std::string text = TextResources::Read(FileName);
    if (text.empty()) return {};
    // A text that cannot be parsed counts like a missing one: there are no styles then.
    return JsonUtils::FromJson<Styles>(text).value_or(Styles());
}

// Writes just what it is given; styleDataDic keeps its content until Init is called again.
void UITextStyleManager::SaveData(const Styles& styles) {
    FileUtils::CreateTextFile(std::string(FilePathDir) + FileName + ".txt", JsonUtils::ToJson(styles));
}

bool UITextStyleManager::ContainsData(const std::string& name, AppLanguage language) {
    const auto* style = styleDataDic.Find(name);
    return style && style->Contains(language);
}

// The pointer leads into styleDataDic, so do not keep it across an Init, which replaces the
// content.
const TextStyleData* UITextStyleManager::GetTextStyleData(const std::string& name, AppLanguage language) {
    const auto* style = styleDataDic.Find(name);
    if (!style) {
        Logger::Error("no TextStyleData name：" + name);
        return nullptr;
    }
    const TextStyleData* data = style->Find(language);
    if (!data) Logger::Error("no TextStyleData language：" + EnumName(language));
    return data;
}

void UITextStyleManager::SetText(Text& label, const std::string& name, AppLanguage language) {
    // Asked first because GetTextStyleData logs an error for a missing style, while here a missing
    // one is passed over silently.
    if (ContainsData(name, language)) SetText(label, *GetTextStyleData(name, language));
}

void UITextStyleManager::SetText(Text& label, const TextStyleData& data) {
    // A missing font is logged and the label keeps its own, but the other values are still
    // applied.
    if (ResourcesConfigManager::GetIsExitRes(data.fontName))
        label.SetFont(ResourceManager::Load<Font>(data.fontName));
    else
        Logger::Error("dont find font :" + data.fontName);
    label.SetFontSize(data.fontSize);
    label.SetFontStyle(data.fontStyle);
    label.SetBestFit(data.bestFit);
    label.SetMinSize(data.minSize);
    label.SetMaxSize(data.maxSize);
    label.SetAlignment(data.alignment);
    label.SetRichText(data.richText);
    label.SetHorizontalOverflow(data.horizontalOverflow);
    label.SetVerticalOverflow(data.verticalOverflow);
    label.SetLineSpacing(data.lineSpacing);
}

// What a label cannot tell keeps its default: alignByGeometry stays false, and fontName stays
// empty without a font.
TextStyleData UITextStyleManager::GetTextStyleDataFromText(const Text& label) {
    TextStyleData data;
    if (label.GetFont()) data.fontName = label.GetFont()->GetName();
    data.fontSize = label.GetFontSize();
    data.fontStyle = label.GetFontStyle();
    data.bestFit = label.GetBestFit();
    data.minSize = label.GetMinSize();
    data.maxSize = label.GetMaxSize();
    data.alignment = label.GetAlignment();
    data.richText = label.GetRichText();
    data.horizontalOverflow = label.GetHorizontalOverflow();
    data.verticalOverflow = label.GetVerticalOverflow();
    data.lineSpacing = label.GetLineSpacing();
    return data;
}
