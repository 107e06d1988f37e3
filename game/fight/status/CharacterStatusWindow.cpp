/*
 * Runs the bar over a fighting character from set-up to release. InitWindow binds the window and
 * fills it at once; from then on ChangeStatue_Num takes the number events, waits until a hit lands
 * and hands over to ApplyNumber, which changes the shown values and decides about death. nowHp and
 * nowArmor hold what is on show, and nowHpRatio, set by ShowLife, is the target that the trail
 * approaches in EachFrame. fightCharacterBase doubles as the open flag: clearing it in
 * ReleaseWindow also ends the frame updates and the delayed steps.
 */
#include "game/fight/status/CharacterStatusWindow.h"

#include <algorithm>

#include "base/GameTime.h"
#include "framework/ui/Window.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/stage/CharacterViewBase.h"
#include "game/fight/stage/FightScene.h"
#include "game/fight/status/IconChangeItem.h"
#include "game/fight/status/StatusChangeItem.h"
#include "game/model/SafeAdd.h"
#include "game/model/rows/FightRows.h"
#include "game/run/bar/GamePlayerStateWindow.h"

namespace {

constexpr Vector3 c_playerUIPos{0, 4.3f, 0};
constexpr float c_highestPlace = 4.2f;
constexpr Vector3 c_relicsOnPlayer{7, -272, 0};
constexpr Vector3 c_relicsOnEnemy{7, -239, 0};
constexpr float c_shieldOverhang = 50;  // beyond the end of the bar, in UI units

constexpr Color c_lifeLight{1, 1, 1, 0.5f};
// Both speeds are per second: a flash that starts at alpha 0.5 is gone after 0.25 seconds.
constexpr float c_trailSpeed = 2;
constexpr float c_flashFadeSpeed = 2;

// Shares of the maximum life.
constexpr float c_warningLine = 0.25f;
constexpr float c_heavyLoss = 0.15f;
constexpr float c_warningTime = 0.5f;

// An empty bar doesn't outlast the fall, but the last number can still be read.
constexpr float c_deathFadeDelay = 0.4f;
constexpr float c_deathFadeTime = 0.5f;

constexpr float c_lastKillTimeScale = 0.3f;
constexpr float c_lastKillTime = 0.5f;

constexpr Vector3 c_shieldPlace{25, 0, 0};
constexpr Vector3 c_shieldAway{25, 37, 0};
constexpr float c_shieldMoveTime = 0.5f;
constexpr float c_shieldFadeTime = 0.3f;

// The cast keeps the fraction: 30 of 120 gives 0.25. A whole of 0 gives 0 instead of a division by
// zero, and a negative part stays negative, which SetWarning relies on.
float Share(int part, int whole) {
    return whole > 0 ? float(part) / float(whole) : 0;
}

std::string WithSign(int change) {
    return Concat(change > 0 ? "+" : "", change);
}

}  // namespace

// --- Set-up

void CharacterStatusWindow::OnOpen() {
    animSlider = GetImage("Filled_Anim");
    armorSlider = GetImage("Filled_armor");
    animLight = GetImage("Filled_normal_Light");
    activeIcon = GetImage("activeIcon");
    go_ShieldBg = GetGameObject("ShieldBg");
    go_coverBG = GetGameObject("Image_coverBG");
    go_FilledArmor = GetGameObject("Filled_armor");
    animDelayTime = flashAlpha = 0;
}

// The order matters. IsPlayer reads fightCharacterBase, so that is set first; ShowLife fills the
// image named by sliderName, so the name precedes SetAllInfo; UpdatePoison reads that image's
// fill, so it comes after.
void CharacterStatusWindow::InitWindow(const Ref<GameObject>& parent, const Ptr<FightCharacterBase>& shown,
                                       int /*maxNum*/, const Ptr<FightCharacterBase>& earlier) {
    character = parent;
    effectPoint = parent->FindChild("effect");
    fightCharacterBase = shown;
    shown->characterStatusWindow = this;
    if (IsPlayer()) playerWindow = this;
    Place();
    sliderName = "Filled_normal";
    GetRectTransform("ImageBG")->SetSize(0, shown->GetLifeSilder());
    SetAllInfo(earlier ? earlier : shown);
    InitTrap();
    InitBuffInfo();
    InitIntention();
    UpdatePoison();
}

// Takes a point above the figure from the world to the screen with the main camera, then into the
// parent's rectangle with the UI camera. The height is capped while still in world units.
void CharacterStatusWindow::Place() {
    GetGameObject("RelicsInfo")->SetLocalPosition(IsPlayer() ? c_relicsOnPlayer : c_relicsOnEnemy);
    const Vector3 offset =
        IsPlayer() ? c_playerUIPos
                   : DataGenerateManager<MonsterDataGenerate>::GetData(fightCharacterBase->key)->m_LiftOffset;
    Vector3 point = character->GetLocalPosition() + offset;
    point.y = std::min(point.y, c_highestPlace);
    const Ref<RectTransform> rect = GetRectTransform();
    const Vector2 onScreen = Camera::GetMain()->WorldToScreenPoint(point);
    const RectTransform* screen = rect->GetParentRect();
    Vector2 place = screen->FromScreenPoint(onScreen, UIManager::GetCamera("DefaultCamera").Get());
    // On a narrow screen the outer figures stand so near the edge that their bars would be cut off.
    const float room = (screen->GetWidth() - fightCharacterBase->GetLifeSilder()) / 2 - c_shieldOverhang;
    // With a parent 1000 wide and a bar of 200, room is (1000 - 200) / 2 - 50 = 350, so x stays
    // between -350 and 350.
    place.x = std::max(-room, std::min(place.x, room));
    rect->SetAnchoredPosition(place);
}

// Life, armor and buffs come from the argument, which may be the earlier copy, but ShowLife takes
// the maximum life from fightCharacterBase.
void CharacterStatusWindow::SetAllInfo(const Ptr<FightCharacterBase>& shown) {
    nowHp = shown->currentHp;
    nowArmor = shown->armor;
    // Whoever starts without life counts as dead already, so ApplyNumber doesn't report that
    // death.
    hasDied = nowHp <= 0;
    ShowLife();
    // Set directly, or the trail would creep here from its former place. ShowLife has just
    // computed the ratio.
    animSlider->SetFillAmount(nowHpRatio);
    HideShield();
    SetTrapSum();
    for (const Ptr<FightBuffInfo>& buff : shown->buffInfos)
        ChangeStatue_Buff(shown, buff->key, buff->count, 0, buff, BuffChangeType::Add);
    SetWarning();
}

// It leaves with its figure, so without a fade.
Routine CharacterStatusWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AnimSystem::StopAnim(GetGameObject());
    return UIWindowBase::ExitAnim(animComplete, callBack, objs);
}

void CharacterStatusWindow::ReleaseWindow() {
    Logger::Warning("CharacterStatusWindow :ReleaseWindow =========>>>>");
    CleanUp();
    Thaw();
    allBuffItem.clear();
    allTrapItems.clear();
    relicItems.clear();
    hitGroup.clear();
    trapNumSum = 0;
    for (const Ref<GameObject>& part :
         {GetGameObject("ImageBG"), GetGameObject("active"), go_ShieldBg, go_coverBG, go_FilledArmor})
        AnimSystem::StopAnim(part);
    // Another window may have taken over the character meanwhile, and its link must stay.
    if (fightCharacterBase && fightCharacterBase->characterStatusWindow.Get() == this)
        fightCharacterBase->characterStatusWindow = nullptr;
    fightCharacterBase = nullptr;
    character = effectPoint = nullptr;
}

// A view counts only while it is active and still carries this window's character.
Ref<CharacterViewBase> CharacterStatusWindow::GetView() const {
    const Ref<CharacterViewBase> view = character ? character->GetComponent<CharacterViewBase>() : nullptr;
    return view && view->characterData == fightCharacterBase && character->IsActive() ? view : nullptr;
}

void CharacterStatusWindow::After(float delay, const CallBack<>& step) {
    // Checked when the time is up, since the window may be released in between. Steps may
    // therefore use fightCharacterBase and character, which are cleared together.
    Timer::DelayCallBack(this, delay, [this, step] {
        if (fightCharacterBase) step();
    });
}

void CharacterStatusWindow::EachFrame() {
    if (!fightCharacterBase) return;
    const float time = GameTime::GetDeltaTime();
    animDelayTime = std::max(0.f, animDelayTime - time);
    // In a frame of 0.02 seconds the trail covers 0.04 of the remaining gap, so it slows down as
    // it arrives. The cap of 1 keeps a frame of over half a second from carrying it past the life.
    animSlider->SetFillAmount(
        glm::mix(animSlider->GetFillAmount(), nowHpRatio, std::min(1.f, c_trailSpeed * time)));
    animLight->SetFillAmount(animSlider->GetFillAmount());
    flashAlpha = std::max(0.f, flashAlpha - c_flashFadeSpeed * time);
    animLight->SetAlpha(flashAlpha);
}

// --- Life and armor

void CharacterStatusWindow::ChangeStatue_Num(const Ptr<NumberChangeAnimEvent>& cae) {
    const bool isHp = cae->numberChangeType == NumberChangeType::Hp;
    // A loss without an injurer, such as lapsing armor, is no hit and gets no delay from an
    // effect.
    const bool isHit =
        cae->changeNumber < 0 && cae->injurer && (isHp || cae->numberChangeType == NumberChangeType::Armor);
    const float delay =
        isHit ? PlayHitEffect(cae->target, cae->effectID, isHp, 0, cae->changeNumber, false) : 0;
    // Judged before the number is applied: with 5 life on show, a change of -8 starts the slow
    // motion. The test for life above 0 keeps hits on a dead character from starting it again.
    if (isHp && nowHp > 0 && SafeAdd(nowHp, cae->changeNumber) <= 0 &&
        (IsPlayer() || ShowManager::fightScene->IsLastEnemy(fightCharacterBase->id)))
        SlowDownLastKill(delay);
    After(delay, [this, cae] { ApplyNumber(*cae); });
}

void CharacterStatusWindow::SlowDownLastKill(float delay) {
    if (!UIManager::GetUI<FightWindow>()) return;  // nobody would restore the speed
    GameTime::SetTimeScale(c_lastKillTimeScale);
    // Not tied to this window, which may close while time is slow; the speed has to come back all
    // the same.
    Timer::DelayCallBack(delay + c_lastKillTime, [] {
        const Ref<FightWindow> window = UIManager::GetUI<FightWindow>();
        if (window && GameTime::GetTimeScale() < 1) window->InitFightTimeScale();
    });
}

// UpdatePoison has to follow the change, because it places itself by the fill of the life bar.
void CharacterStatusWindow::ApplyNumber(const NumberChangeAnimEvent& cae) {
    if (cae.numberChangeType == NumberChangeType::Hp) ChangeHp(cae.changeNumber);
    if (cae.numberChangeType == NumberChangeType::Armor)
        ChangeArmor(cae.changeNumber, cae.changeNumber < 0 && !cae.injurer);
    if (cae.numberChangeType == NumberChangeType::MaxHp) ChangeMaxHp(cae.changeNumber);
    UpdatePoison();
    // Further hits on a dead character don't kill it again; a revived one can die anew.
    const bool wasDead = std::exchange(hasDied, nowHp <= 0);
    // With 5 life, a change of -8 sets hasDied and gets past this line; the next hit finds wasDead
    // true and stops here. Healing to 3 clears hasDied, so a later fall to 0 passes again.
    if (!hasDied || wasDead) return;
    ShowIntention(false);
    ShowManager::fightScene->CharacterDie(fightCharacterBase);
    // Only the bar: the numbers above it leave by themselves, and the next figure uses them again.
    if (!IsPlayer())
        AnimSystem::TguiAlpha(GetGameObject("ImageBG"), std::nullopt, 0,
                              {.time = c_deathFadeTime, .delayTime = c_deathFadeDelay});
}

void CharacterStatusWindow::ChangeHp(int change) {
    nowHp = SafeAdd(nowHp, change);
    if (nowHp < 0) {
        Logger::Error(Concat("错误血量 =", nowHp, "   changeNum=", change));
        nowHp = 0;
    }
    ShowLife();
    animLight->SetColor(c_lifeLight);
    // EachFrame overwrites the light's alpha with this value, so setting the color alone would
    // give no flash.
    flashAlpha = c_lifeLight.a;
    ShowNumber(WithSign(change), change > 0 ? StatusChangeItem::c_green : StatusChangeItem::c_red);
    SetWarning(change);
    if (IsPlayer() && GamePlayerStateWindow::Instance) GamePlayerStateWindow::Instance->ChangeHp(change);
}

// ShowLife reads the maximum from the character's data, so the change isn't added here, only
// passed on to the player's state bar.
void CharacterStatusWindow::ChangeMaxHp(int change) {
    ShowLife();
    if (IsPlayer() && GamePlayerStateWindow::Instance) GamePlayerStateWindow::Instance->ChangeMaxHp(change);
}

// Updates what jumps to the new ratio at once; the trail is left to EachFrame.
void CharacterStatusWindow::ShowLife() {
    nowHpRatio = Share(nowHp, fightCharacterBase->maxHp);
    SetText("life", Concat(nowHp, "/", fightCharacterBase->maxHp));
    SetImageFillAmount(sliderName, nowHpRatio);
    armorSlider->SetFillAmount(nowHpRatio);
}

void CharacterStatusWindow::ChangeArmor(int change, bool hasLapsed) {
    nowArmor = SafeAdd(nowArmor, change);
    SetTrapSum();
    if (hasLapsed) return;  // it fades quietly, or it would look like a hit
    if (change > 0) {
        ShowIcon(IconChangeItem::c_shieldIcon);
        AudioPlayManager::PlaySFX2D("AddArmor");
    }
    ShowNumber(Localize("UI/FightWindow/ArmorChange", {WithSign(change)}),
               change > 0 ? StatusChangeItem::c_yellow : StatusChangeItem::c_black);
}

void CharacterStatusWindow::ShowNumber(const std::string& text, const Color& color) {
    const Ref<StatusChangeItem> item = CreateItem<StatusChangeItem>("StatusChangeItem", "root");
    item->InitWin(this);
    item->PlayAnim(character, text, color, 0);
}

void CharacterStatusWindow::ShowIcon(const std::string& icon) {
    CreateItem<IconChangeItem>("IconChangeItem", "root")
        ->PlayAnim(icon, 0, animDelayTime, character->GetLocalPosition(), this);
}

void CharacterStatusWindow::SetWarning() {
    ShowManager::GetInsatnece().PlayWaringAnim(false);
}

// Below a quarter of the life any loss warns; above it, only a loss of more than 0.15 of the
// maximum. With a maximum of 100, falling from 80 to 60 warns (0.2), falling from 70 to 60 doesn't
// (0.1).
void CharacterStatusWindow::SetWarning(int change) {
    if (!IsPlayer() || change >= 0) return;
    const bool isHeavy = -Share(change, fightCharacterBase->maxHp) > c_heavyLoss;
    const bool warns = nowHpRatio < c_warningLine || (nowHpRatio > c_warningLine && isHeavy);
    if (!warns) return;
    ShowManager::GetInsatnece().PlayWaringAnim(true);
    After(c_warningTime, [this] { SetWarning(); });
}

// The poisoned part of the bar is filled from the right, and shifted so that it ends where the life ends.
void CharacterStatusWindow::UpdatePoison() {
    const Ptr<FightBuffInfo> poison = fightCharacterBase->GetBuff("Poison");
    const int count = poison ? std::min(poison->count, fightCharacterBase->currentHp) : 0;
    SetImageFillAmount("Filled_poison", Share(count, fightCharacterBase->maxHp));
    const Ref<RectTransform> rect = GetRectTransform("Filled_poison");
    // With 60 of 100 life on a bar 200 wide, the fill is 0.6 and the part moves left by 0.4 * 200
    // = 80.
    rect->SetAnchoredPosition(
        {-(1 - GetImage(sliderName)->GetFillAmount()) * rect->GetWidth(), rect->GetAnchoredPosition().y});
}

// Enemies have to get through the bait of the traps and the armor, so the shield shows both as one number.
void CharacterStatusWindow::SetTrapSum() {
    const int shown = SafeAdd(nowArmor, trapNumSum);
    SetShield(shown > 0);
    SetText("armor", std::to_string(shown));
}

void CharacterStatusWindow::SetShield(bool on) {
    for (const Ref<GameObject>& part : {go_ShieldBg, go_coverBG, go_FilledArmor}) {
        // An earlier fade-out left running would end in HideShield and take away a shield that is
        // just coming back.
        AnimSystem::StopAnim(part);
        if (on) part->SetActive(true);
        AnimOptions fade{.time = c_shieldFadeTime};
        // One part carries the callback for all three, which stay active until the fade is over.
        if (!on && part == go_FilledArmor) fade.callBack = [this] { HideShield(); };
        AnimSystem::TguiAlpha(part, std::nullopt, on ? 1 : 0, fade);
    }
    // Started after the loop, where StopAnim would end it again.
    AnimSystem::TguiMove(
        go_ShieldBg, std::nullopt, on ? c_shieldPlace : c_shieldAway,
        {.time = c_shieldMoveTime, .interp = on ? InterpType::OutBack : InterpType::Default});
}

void CharacterStatusWindow::HideShield() {
    for (const Ref<GameObject>& part : {go_ShieldBg, go_coverBG, go_FilledArmor})
        part->SetActive(false);
}
