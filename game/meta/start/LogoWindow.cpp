/*
 * Keeps one title window in a static reference and picks its picture by language and channel
 * properties. Opening it again returns the same window; closing clears the reference, so the next
 * opening builds a new one.
 */
#include "game/meta/start/LogoWindow.h"

#include "framework/ui/Window.h"
#include "platform/sdk/SDKManager.h"

static bool IsTrue(const std::string& property) {
    // Any value other than the exact text "true" counts as false.
    return SDKManager::GetProperties(property, "false") == "true";
}

Ref<LogoWindow> LogoWindow::OpenWindow() {
    if (s_logoWindow) return s_logoWindow;
    s_logoWindow = UIManager::OpenUIWindow<LogoWindow>();
    if (s_logoWindow) s_logoWindow->logoAnim = s_logoWindow->GetPart<Animator>("LogoItem");
    return s_logoWindow;
}

void LogoWindow::CloseWindow() {
    // The reference is cleared before the window closes, and a call without an open window does
    // nothing.
    if (const Ref<LogoWindow> window = std::exchange(s_logoWindow, nullptr)) UIManager::CloseUIWindow(window);
}

void LogoWindow::PlayLogoAnim() {
    if (logoAnim) logoAnim->Play("LogoStart");
}

void LogoWindow::OnOpen() {
    InitLogo();
}

void LogoWindow::InitLogo() {
    SetImageSprite("Name", Localize("UI/LogoWindow/LogoName"));
    const bool isEnglish = LanguageManager::GetCurrentLanguage() == AppLanguage::English;
    GetRectTransform("Name")->SetSizeDelta(isEnglish ? Vector2(528.4f, 260.8f) : Vector2(600, 295));
    // A partner's own title, or ours with the partner's mark.
    const bool isPartnerTitle = IsTrue("PelmorLogo");
    GetImage("Name")->SetEnabled(!isPartnerTitle);
    SetActive("img_PelmorLogo", isPartnerTitle);
    // The partner's own title wins: if both properties are true, the mark stays hidden.
    SetActive("img_Pelmor", !isPartnerTitle && IsTrue("IsPelmor"));
}
