/*
 * Plays one piece of music on a source of its own and effects on whichever sources are idle, 3D
 * ones on the object given. A source gets the volume of its kind times the global one when it is
 * prepared, and the setters push later changes to the music and to the effects listed in sounds.
 * EachFrame watches for the end of the music and tells it once.
 */
#include "framework/ui/audio/AudioManager.h"

#include <algorithm>

#include "base/Logger.h"
#include "framework/resources/ResourceManager.h"

// Made ahead by Init; FindIdle adds another when all are busy.
static constexpr int c_idleSources = 10;

Ref<AudioManager> AudioManager::GetInstance() {
    if (!s_instance) s_instance = GameObject::Create("AudioManager")->AddComponent<AudioManager>();
    return s_instance;
}

void AudioManager::Init() {
    Ref<GameObject> object = GetInstance()->GetGameObject();
    for (int i = 0; i < c_idleSources; ++i)
        object->AddComponent<AudioSource>();
}

void AudioManager::WhenCreated() {
    music = GetGameObject()->AddComponent<AudioSource>();
}

Ptr<AudioClip> AudioManager::GetAudioClip(const std::string& soundName) {
    Ptr<AudioClip> clip = ResourceManager::Load<AudioClip>(soundName);
    if (!clip) Logger::Error("AudioManager GetAudioClip error: " + soundName + "is not AudioClip ! ");
    return clip;
}

void AudioManager::Tell(const AudioCallBack& callBack, SoundType type) {
    Guard("AudioManager callback Exception: ", [&] { callBack(type); });
}

// --- Volumes

void AudioManager::SetGlobalVolume(float volume) {
    s_globalVolume = std::clamp(volume, 0.0f, 1.0f);
    // Both are set again to their own unchanged values, because each multiplies in the global one:
    // music at 0.8 under a global 0.5 sounds at 0.4. Listeners of both are told as well.
    SetMusicVolume(s_musicVolume);
    SetSoundVolume(s_soundVolume);
}

void AudioManager::SetMusicVolume(float volume) {
    s_musicVolume = std::clamp(volume, 0.0f, 1.0f);
    GetInstance()->music->SetVolume(s_musicVolume * s_globalVolume);
    Tell(s_OnMusicVolumeChange, SoundType::Music);
}

void AudioManager::SetSoundVolume(float volume) {
    s_soundVolume = std::clamp(volume, 0.0f, 1.0f);
    std::vector<Ref<AudioSource>>& sounds = GetInstance()->sounds;
    // Sources that are gone or have ended leave the list here, so no volume is set through an
    // empty reference.
    std::erase_if(sounds, [](const Ref<AudioSource>& source) { return !source || !source->IsPlaying(); });
    for (const Ref<AudioSource>& source : sounds)
        source->SetVolume(s_soundVolume * s_globalVolume);
    Tell(s_OnSoundVolumeChange, SoundType::Sound);
}

// --- Music

void AudioManager::PlayMusic2D(const std::string& musicName, bool isLoop) {
    Ref<AudioManager> manager = GetInstance();
    manager->music->SetClip(GetAudioClip(musicName));
    manager->music->SetLoop(isLoop);
    manager->music->SetVolume(s_musicVolume * s_globalVolume);
    manager->music->SetTime(0);
    manager->music->Play();
    manager->isMusicPlaying = true;
}

void AudioManager::StopMusic2D() {
    Ref<AudioManager> manager = GetInstance();
    manager->music->SetVolume(s_musicVolume * s_globalVolume);
    manager->music->Stop();
    manager->isMusicPlaying = true;  // so that the next frame tells its end
}

void AudioManager::EachFrame() {
    if (!isMusicPlaying || music->IsPlaying()) return;
    // Cleared before telling, so a listener that starts the next piece sets it again for that
    // piece.
    isMusicPlaying = false;
    Tell(s_OnMusicComplete, SoundType::Music);
}

// --- Effects

Ref<AudioSource> AudioManager::FindIdle(const Ref<GameObject>& owner, const Ref<AudioSource>& except) {
    // The music source sits on the manager's object and is idle between pieces, so PlaySound2D
    // passes it as except to keep effects off it.
    for (const Ref<AudioSource>& source : owner->GetComponents<AudioSource>())
        if (source != except && !source->IsPlaying()) return source;
    return owner->AddComponent<AudioSource>();
}

void AudioManager::PlaySound2D(const std::string& soundName, float pitch, bool isLoop) {
    Ref<AudioManager> manager = GetInstance();
    Ref<AudioSource> source = FindIdle(manager->GetGameObject(), manager->music);
    source->SetClip(GetAudioClip(soundName));
    source->SetLoop(isLoop);
    source->SetVolume(s_soundVolume * s_globalVolume);
    source->SetTime(0);
    source->Play();
    source->SetPitch(pitch);
    // A reused source may still be listed from its last sound, and must be there only once.
    std::erase(manager->sounds, source);
    manager->sounds.push_back(source);
}

void AudioManager::PlaySound2D(const std::string& soundName, float delay) {
    if (delay > 0)
        GetInstance()->StartRoutine(PlayLater(soundName, delay));
    else
        PlaySound2D(soundName);
}

// The name is a copy, as the caller's string may be gone after the wait; volume and source are
// chosen only then.
Routine AudioManager::PlayLater(std::string soundName, float delay) {
    co_await WaitSeconds(delay);
    PlaySound2D(soundName);
}

Ref<AudioSource> AudioManager::PlaySound3D(const std::string& soundName, const Ref<GameObject>& owner) {
    // The caller must start it before asking again for this owner, or the same idle source can be
    // handed out twice.
    Ref<AudioSource> source = FindIdle(owner);
    source->SetClip(GetAudioClip(soundName));
    source->SetLoop(false);
    source->SetVolume(s_soundVolume * s_globalVolume);
    source->SetSpatialBlend(1);
    std::erase(GetInstance()->sounds, source);
    GetInstance()->sounds.push_back(source);
    return source;
}
