/*
 * Static front for a 2D and a 3D player that do the actual playing. Init must run first: it builds
 * both players on a host object, whose component is there to get the frame call, and then loads
 * the stored volumes. Play, pause, stop and release calls are forwarded through Get2D or Get3D,
 * which throw while the players don't exist. The three volumes are kept here as separate factors,
 * and the players are handed only products of them. EachFrame keeps the fades of both players
 * moving.
 */
#include "framework/ui/audio/AudioPlayManager.h"

#include <algorithm>

#include "framework/data/records/RecordManager.h"

namespace {

constexpr const char* c_recordName = "GameSettingData";

}

void AudioPlayManager::Init() {
    Ref<AudioPlayManager> host = GameObject::Create("[AudioManager]")->AddComponent<AudioPlayManager>();
    a2DPlayer = std::make_unique<Audio2DPlayer>(host);
    a3DPlayer = std::make_unique<Audio3DPlayer>(host);
    // The players must exist by now: each setter pushes its result through Get2D and Get3D, which
    // throw otherwise.
    SetTotleVolume(RecordManager::GetFloatRecord(c_recordName, "TotleVolume", 1));
    SetMusicVolume(RecordManager::GetFloatRecord(c_recordName, "MusicVolume", 1));
    SetSFXVolume(RecordManager::GetFloatRecord(c_recordName, "SFXVolume", 1));
}

Audio2DPlayer& AudioPlayManager::Get2D() {
    if (!a2DPlayer) throw Error("AudioPlayManager is used before Init.");
    return *a2DPlayer;
}

Audio3DPlayer& AudioPlayManager::Get3D() {
    if (!a3DPlayer) throw Error("AudioPlayManager is used before Init.");
    return *a3DPlayer;
}

// Uses the pointers without the check in Get2D and Get3D. That works because the component that
// gets this call is created in Init, together with the players.
void AudioPlayManager::EachFrame() {
    a3DPlayer->ClearDestroyObjectData();
    a2DPlayer->ClearMoreAudioAsset();
    a2DPlayer->UpdateFade();
    a3DPlayer->UpdateFade();
}

// Both kinds depend on the total, so both products are sent again. With a total of 0.5 and a music
// volume of 0.4 the players get 0.2 for music. Input outside 0 to 1 is clamped first, which keeps
// the products in that range too.
void AudioPlayManager::SetTotleVolume(float volume) {
    totleVolume = std::clamp(volume, 0.0f, 1.0f);
    SetMusicVolume();
    SetSFXVolume();
}

void AudioPlayManager::SetMusicVolume(float volume) {
    musicVolume = std::clamp(volume, 0.0f, 1.0f);
    SetMusicVolume();
}

void AudioPlayManager::SetSFXVolume(float volume) {
    sfxVolume = std::clamp(volume, 0.0f, 1.0f);
    SetSFXVolume();
}

void AudioPlayManager::SetMusicVolume() {
    Get2D().SetMusicVolume(totleVolume * musicVolume);
    Get3D().SetMusicVolume(totleVolume * musicVolume);
}

void AudioPlayManager::SetSFXVolume() {
    Get2D().SetSFXVolume(totleVolume * sfxVolume);
    Get3D().SetSFXVolume(totleVolume * sfxVolume);
}

// Stores the three factors and not their products, since Init feeds them back through the setters,
// which multiply again. The setters don't save, so a change outlasts this run only after this
// call.
void AudioPlayManager::SaveVolume() {
    RecordManager::TrySaveRecord(c_recordName, "TotleVolume", totleVolume);
    RecordManager::TrySaveRecord(c_recordName, "MusicVolume", musicVolume);
    RecordManager::TrySaveRecord(c_recordName, "SFXVolume", sfxVolume);
}

Ptr<AudioAsset> AudioPlayManager::PlayMusic2D(const std::string& name, int channel, float volumeScale,
                                              bool isLoop, float fadeTime, float delay,
                                              const std::string& flag) {
    // The player takes its arguments in another order: channel first, and delay before fadeTime.
    // Both are floats, so a swap would compile and go unnoticed.
    return Get2D().PlayMusic(channel, name, isLoop, volumeScale, delay, fadeTime, flag);
}

void AudioPlayManager::PauseMusic2D(int channel, bool isPause, float fadeTime) {
    Get2D().PauseMusic(channel, isPause, fadeTime);
}

void AudioPlayManager::PauseMusicAll2D(bool isPause, float fadeTime) {
    Get2D().PauseMusicAll(isPause, fadeTime);
}

void AudioPlayManager::StopMusic2D(int channel, float fadeTime) {
    Get2D().StopMusic(channel, fadeTime);
}

void AudioPlayManager::StopMusicAll2D() {
    Get2D().StopMusicAll();
}

void AudioPlayManager::PlaySFX2D(const std::string& name, float volumeScale, float delay, float pitch,
                                 const std::string& flag) {
    Get2D().PlaySFX(name, volumeScale, delay, pitch, flag);
}

void AudioPlayManager::PauseSFXAll2D(bool isPause) {
    Get2D().PauseSFXAll(isPause);
}

Ptr<AudioAsset> AudioPlayManager::PlayMusic3D(const Ref<GameObject>& owner, const std::string& audioName,
                                              int channel, float volumeScale, bool isLoop, float fadeTime,
                                              float delay, const std::string& flag) {
    return Get3D().PlayMusic(owner, audioName, channel, isLoop, volumeScale, delay, fadeTime, flag);
}

void AudioPlayManager::PauseMusic3D(const Ref<GameObject>& owner, int channel, bool isPause, float fadeTime) {
    Get3D().PauseMusic(owner, channel, isPause, fadeTime);
}

void AudioPlayManager::PauseMusicAll3D(bool isPause, float fadeTime) {
    Get3D().PauseMusicAll(isPause, fadeTime);
}

void AudioPlayManager::StopMusic3D(const Ref<GameObject>& owner, int channel, float fadeTime) {
    Get3D().StopMusic(owner, channel, fadeTime);
}

void AudioPlayManager::StopMusicOneAll3D(const Ref<GameObject>& owner) {
    Get3D().StopMusicOneAll(owner);
}

void AudioPlayManager::StopMusicAll3D() {
    Get3D().StopMusicAll();
}

void AudioPlayManager::ReleaseMusic3D(const Ref<GameObject>& owner) {
    Get3D().ReleaseMusic(owner);
}

void AudioPlayManager::ReleaseMusicAll3D() {
    Get3D().ReleaseMusicAll();
}

void AudioPlayManager::PlaySFX3D(const Ref<GameObject>& owner, const std::string& name, float delay,
                                 float volumeScale) {
    // This method takes delay before volumeScale, the other way round from PlaySFX2D, while the
    // player wants volumeScale first. The compiler can't catch a mix-up between the two floats.
    Get3D().PlaySFX(owner, name, volumeScale, delay);
}

void AudioPlayManager::PlaySFX3D(const Vector3& position, const std::string& name, float delay,
                                 float volumeScale) {
    Get3D().PlaySFX(position, name, volumeScale, delay);
}

void AudioPlayManager::PauseSFXAll3D(bool isPause) {
    Get3D().PauseSFXAll(isPause);
}

void AudioPlayManager::ReleaseSFX3D(const Ref<GameObject>& owner) {
    Get3D().ReleaseSFX(owner);
}

void AudioPlayManager::ReleaseSFXAll3D() {
    Get3D().ReleaseSFXAll();
}
