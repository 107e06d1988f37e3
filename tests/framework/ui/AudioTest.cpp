/*
 * Plays music and effects through the static player and reads back volume, piece name and stop
 * callbacks after a number of frames. The asset returned by a play call stands for its channel, so
 * its name changes when another piece takes over. Fades, pauses and stops are laid over each
 * other, and callbacks call back into the player. The last tests cover the groups, sequences and
 * random noises. Player and callbacks outlive a test, so what is added has to be removed again.
 */
#include "framework/data/records/RecordManager.h"
#include "framework/resources/ResourcesConfigManager.h"
#include "framework/ui/audio/AudioButtonClickComponent.h"
#include "framework/ui/audio/AudioGroupSystem.h"
#include "framework/ui/audio/AudioPlayManager.h"
#include "tests/framework/ui/UIFixture.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class AudioTest : public UIFixture {
protected:
    void SetUp() override {
        UIFixture::SetUp();
        // Init reads the saved volumes, so the folder has to be fresh and the cache empty before
        // it runs.
        Folders::SetPersistentDataPath(FreshFolder("audio"));
        RecordManager::CleanCache();
        AudioPlayManager::Init();
        AudioPlayManager::OnMusicStopCallBack += noteStop;
    }
    void TearDown() override {
        // The callback captures this fixture and the player outlives it, so it has to be taken off
        // here.
        AudioPlayManager::OnMusicStopCallBack -= noteStop;
        UIFixture::TearDown();
    }
    static Ptr<AudioAsset> Play(const std::string& name, float fadeTime = 0) {
        return AudioPlayManager::PlayMusic2D(name, 1, 1, true, fadeTime);
    }

    std::vector<std::string> stopped;
    CallBack<const std::string&, int, const std::string&> noteStop =
        [this](const std::string& name, int, const std::string&) { stopped.push_back(name); };
};

TEST_F(AudioTest, AStopOrAPauseAlsoHoldsForAPieceThatIsStillToCome) {
    const Ptr<AudioAsset> music = Play("BGM_Map", 1);
    AudioPlayManager::StopMusic2D(1, 1);
    // Twelve frames are three seconds, enough for both the change-over and the fade to have ended.
    Frames(12);
    EXPECT_FALSE(music->IsPlay());

    Play("BGM_Map", 1);
    AudioPlayManager::PauseMusic2D(1, true, 1);
    Frames(12);
    EXPECT_FALSE(music->IsPlay());
    AudioPlayManager::PauseMusic2D(1, false, 0);
    Frames(2);
    EXPECT_TRUE(music->IsPlay());

    Play("BGM_Shop", 1);
    AudioPlayManager::PauseMusic2D(1, true, 1);
    Frames(1);
    // The pause has faded for one frame of its second when it is taken back, and the piece itself
    // is still changing over. Both must settle at full volume.
    AudioPlayManager::PauseMusic2D(1, false, 0.5f);
    Frames(8);
    EXPECT_TRUE(music->IsPlay());
    EXPECT_EQ(music->GetVolume(), 1);
    AudioPlayManager::StopMusic2D(1, 0);
    Frames(2);
}

TEST_F(AudioTest, APieceStoppedDuringItsChangeOverCanBePlayedAgain) {
    const Ptr<AudioAsset> music = Play("BGM_Map");
    Frames(4);
    Play("BGM_Shop", 1);
    AudioPlayManager::StopMusic2D(1, 1);
    Frames(1);
    // The piece asked for is the one already on its way, but a stop has been laid on it. Playing
    // it again has to cancel that stop instead of being ignored as a repeat.
    Play("BGM_Shop", 0.5f);
    Frames(12);
    EXPECT_TRUE(music->IsPlay());
    EXPECT_EQ(music->GetAssetName(), "BGM_Shop");
    EXPECT_EQ(music->GetVolume(), 1);
}

TEST_F(AudioTest, ChangesOverFromOnePieceToTheNext) {
    const Ptr<AudioAsset> music = Play("BGM_Map");
    Frames(4);
    EXPECT_EQ(music->GetAssetName(), "BGM_Map");
    EXPECT_EQ(music->GetVolume(), 1);

    // The same again changes nothing, not even the volume.
    AudioPlayManager::PlayMusic2D("BGM_Map", 1, 0.5f);
    EXPECT_EQ(music->GetVolume(), 1);

    Play("BGM_Shop", 1);
    // The fade time holds for each half of a change-over. With 1, the old piece is at 0.5 after
    // two frames and gone after four, where the name changes at volume 0, and four more bring the
    // new piece to 1.
    Frames(2);
    EXPECT_EQ(music->GetAssetName(), "BGM_Map");
    EXPECT_NEAR(music->GetVolume(), 0.5f, 0.01f);
    Play("BGM_Shop", 1);  // already on its way
    Frames(2);
    EXPECT_EQ(music->GetAssetName(), "BGM_Shop");
    EXPECT_EQ(music->GetVolume(), 0) << "the new piece begins with a bang";
    Frames(4);
    EXPECT_EQ(music->GetVolume(), 1);
    EXPECT_TRUE(music->IsPlay());

    // Back to the piece that is just fading out: the last wish counts.
    Play("BGM_Map", 1);
    Play("BGM_Shop", 1);
    Frames(8);
    EXPECT_EQ(music->GetAssetName(), "BGM_Shop");
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(AudioTest, AScreenThatIsOnlyPassedMakesNoBang) {
    const Ptr<AudioAsset> music = Play("BGM_Map", 4);
    Frames(4);
    const float volume = music->GetVolume();
    EXPECT_LT(volume, 0.6f);
    AudioPlayManager::StopMusic2D(1, 1);
    // Read before a frame runs: the fade of the stop must begin at the volume reached so far, not
    // at the full one.
    EXPECT_LE(music->GetVolume(), volume);
    Frames(2);
    EXPECT_LT(music->GetVolume(), volume);
    Frames(4);
    EXPECT_FALSE(music->IsPlay());
}

TEST_F(AudioTest, MusicTurnedOffWhileItFadesIsSilentAndEnds) {
    const Ptr<AudioAsset> music = Play("BGM_Map");
    Frames(4);
    AudioPlayManager::StopMusic2D(1, 1);
    Frames(1);
    AudioPlayManager::SetMusicVolume(0);
    // The fade has run for half of its second, yet the piece must end now instead of playing on
    // unheard.
    Frames(1);
    EXPECT_EQ(music->GetVolume(), 0);
    EXPECT_FALSE(music->IsPlay());
    AudioPlayManager::SetMusicVolume(1);
}

TEST_F(AudioTest, PausesAndStopsInAnyHurry) {
    const Ptr<AudioAsset> music = Play("BGM_Map");
    Frames(4);
    AudioPlayManager::PauseMusic2D(1, true, 0.5f);
    Frames(1);
    AudioPlayManager::PauseMusic2D(1, false, 0.5f);  // while it still fades
    Frames(4);
    EXPECT_TRUE(music->IsPlay());
    EXPECT_EQ(music->GetVolume(), 1);

    AudioPlayManager::PauseMusic2D(1, true, 0.5f);
    Frames(4);
    EXPECT_FALSE(music->IsPlay());
    EXPECT_THAT(stopped, IsEmpty());
    AudioPlayManager::StopMusic2D(1, 0.5f);  // a paused piece ends once
    Frames(4);
    EXPECT_THAT(stopped, ElementsAre("BGM_Map"));

    Play("BGM_Map");
    Frames(4);
    AudioPlayManager::StopMusic2D(1, 5);
    Play("BGM_Shop");
    // No frame has run since: the new piece completes the five-second stop at once, with its
    // callback.
    EXPECT_THAT(stopped, ElementsAre("BGM_Map", "BGM_Map"));
    Frames(4);
    EXPECT_EQ(music->GetAssetName(), "BGM_Shop");
    EXPECT_TRUE(music->IsPlay());
}

TEST_F(AudioTest, PlaysEffectsBesideEachOther) {
    std::vector<std::string> ended;
    const CallBack<const std::string&, const std::string&> note = [&](const std::string& name,
                                                                      const std::string& flag) {
        ended.push_back(name + flag);
        // The callback starts an effect while the player is still reporting the end of another.
        // Only flag 1 does so, which keeps it from going on for ever.
        if (flag == "1") AudioPlayManager::PlaySFX2D("UI_Paper0", 1, 0, 1, "3");  // from inside
    };
    AudioPlayManager::OnSFXStopCallBack += note;
    AudioPlayManager::PlaySFX2D("UI_Paper0", 1, 0, 1, "1");
    AudioPlayManager::PlaySFX2D("UI_Paper0", 1, 2, 1, "2");
    AudioPlayManager::PlaySFX2D("NoSuchSound");
    EXPECT_THAT(errors, ElementsAre("不存在音频：NoSuchSound"));
    Frames(20);
    AudioPlayManager::OnSFXStopCallBack -= note;
    // The last character is the flag. The nested effect 3 ends before 2, which was given 2 as its
    // third argument, and the unknown sound reports no end.
    EXPECT_THAT(ended, ElementsAre("UI_Paper01", "UI_Paper03", "UI_Paper02"));
}

TEST_F(AudioTest, KeepsVolumesWithinBoundsAndForTheNextStart) {
    RecordManager::SaveRecord("GameSettingData", "MusicVolume", 1.7f);
    AudioPlayManager::Init();
    EXPECT_EQ(AudioPlayManager::GetMusicVolume(), 1);
    const Ptr<AudioAsset> music = AudioPlayManager::PlayMusic2D("BGM_Map", 1, 0.5f, true, 0);
    Frames(4);
    AudioPlayManager::SetTotleVolume(0.5f);
    AudioPlayManager::SetMusicVolume(0.5f);
    // Total, music and piece volume are multiplied: 0.5 * 0.5 * 0.5 = 0.125.
    EXPECT_EQ(music->GetVolume(), 0.125f);
    AudioPlayManager::SaveVolume();
    // Changed after saving, so that the 0.5 below can only come from the record.
    AudioPlayManager::SetTotleVolume(1);
    AudioPlayManager::Init();
    EXPECT_EQ(AudioPlayManager::GetTotleVolume(), 0.5f);
    AudioPlayManager::SetTotleVolume(1);
    AudioPlayManager::SetMusicVolume(1);
}

TEST_F(AudioTest, SoundsOfAnObjectEndWithIt) {
    const Ref<GameObject> owner = GameObject::Create("Owner");
    const Ptr<AudioAsset> music = AudioPlayManager::PlayMusic3D(owner, "BGM_Map", 0, 1, true, 0);
    AudioPlayManager::PlaySFX3D(owner, "UI_Paper0");
    AudioPlayManager::PlaySFX3D(Vector3(1, 0, 0), "UI_Paper0", 0.5f);
    Frames(4);
    EXPECT_TRUE(music->IsPlay());
    owner->Destroy();
    Frames(2);
    EXPECT_FALSE(music->IsPlay());
    EXPECT_THAT(errors, IsEmpty());
    AudioPlayManager::PlaySFX3D(owner, "UI_Paper0");
    EXPECT_THAT(errors, ElementsAre("can not play 3d player, owner is null"));
}

TEST_F(AudioTest, TheEndOfAnEffectMayStartTheNextOnItsObject) {
    const Ref<GameObject> owner = GameObject::Create("Owner");
    int ended = 0;
    const CallBack<const std::string&, const std::string&> playNext = [&] {
        // Ends 1 and 2 start another effect and end 3 does not, so one call gives three ends.
        if (++ended < 3) AudioPlayManager::PlaySFX3D(owner, "UI_Paper0");
    };
    AudioPlayManager::OnSFXStopCallBack += playNext;
    AudioPlayManager::PlaySFX3D(owner, "UI_Paper0");
    Frames(20);
    EXPECT_EQ(ended, 3);
    AudioPlayManager::PlaySFX3D(owner, "UI_Paper0");
    AudioPlayManager::PlaySFX3D(owner, "UI_Paper0");
    Frames(20);
    // Three so far and two more make 5. The second call must take a source of its own, or the end
    // of the first effect would be lost.
    EXPECT_EQ(ended, 5) << "two effects share one source";
    AudioPlayManager::OnSFXStopCallBack -= playNext;
}

// The player must not touch the entry that the callback has erased.
TEST_F(AudioTest, TheEndOfASoundMayReleaseItsObject) {
    const Ref<GameObject> owner = GameObject::Create("Owner");
    int ended = 0;
    const CallBack<const std::string&, const std::string&> releaseEffects = [&] {
        ended++;
        AudioPlayManager::ReleaseSFX3D(owner);
    };
    const CallBack<const std::string&, int, const std::string&> releaseMusic = [&] {
        AudioPlayManager::ReleaseMusic3D(owner);
    };
    AudioPlayManager::OnSFXStopCallBack += releaseEffects;
    AudioPlayManager::OnMusicStopCallBack += releaseMusic;
    // The music is an effect sound without a loop, so that it ends by itself and its callback
    // releases the owner's music while the player is still at work on it.
    for (int channel : {0, 1}) {
        AudioPlayManager::PlaySFX3D(owner, "UI_Paper0");
        AudioPlayManager::PlayMusic3D(owner, "UI_Paper0", channel, 1, false, 0);
    }
    Frames(20);
    EXPECT_EQ(ended, 1) << "the other effect was released with it";
    EXPECT_THAT(owner->GetComponents<AudioSource>(), IsEmpty());

    // Here the next effect notices the end, before the frame does.
    AudioPlayManager::PlaySFX3D(owner, "UI_Paper0");
    // Stopping the source directly leaves the player unaware. The next call finds the old effect
    // ended and reports it from inside itself, so the callback releases the effects in the middle
    // of that call.
    owner->GetComponent<AudioSource>()->Stop();
    AudioPlayManager::PlaySFX3D(owner, "UI_Paper0");
    EXPECT_EQ(ended, 2);
    EXPECT_THAT(owner->GetComponents<AudioSource>(), IsEmpty());

    // A stop that still fades out is completed by the next one, with its callback.
    const std::function<void()> stops[] = {[] { AudioPlayManager::StopMusicAll3D(); },
                                           [&] { AudioPlayManager::ReleaseMusic3D(owner); },
                                           [] { AudioPlayManager::ReleaseMusicAll3D(); }};
    for (const auto& stop : stops) {
        for (int channel : {0, 1})
            AudioPlayManager::PlayMusic3D(owner, "BGM_Map", channel, 1, true, 0);
        Frames(4);
        // Channel 0 is left fading for five seconds while channel 1 plays. Each of the three calls
        // has to complete that fade, and the callback then releases both channels in the middle of
        // the call.
        AudioPlayManager::StopMusic3D(owner, 0, 5);
        stop();
        Frames(4);
    }

    // A pause completes a change-over, but ends no piece: nothing can be released during it.
    for (int channel : {0, 1})
        AudioPlayManager::PlayMusic3D(owner, "BGM_Map", channel, 1, true, 0);
    Frames(4);
    AudioPlayManager::PlayMusic3D(owner, "BGM_Shop", 0, 1, true, 5);
    AudioPlayManager::StopMusic3D(owner, 1, 5);
    stopped.clear();
    for (const bool isPause : {true, false})
        AudioPlayManager::PauseMusicAll3D(isPause, 0);
    EXPECT_THAT(stopped, IsEmpty());
    EXPECT_EQ(owner->GetComponents<AudioSource>().size(), 2u);
    // Both callbacks hold references to locals of this test, so they must be gone before it
    // returns.
    AudioPlayManager::OnSFXStopCallBack -= releaseEffects;
    AudioPlayManager::OnMusicStopCallBack -= releaseMusic;
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(AudioTest, GroupsSwitchAndAnUnknownOneIsSilent) {
    AudioGroupSystem::Play("Map", 0);
    Frames(6);
    const int channel = AudioGroupSystem::GetCurrentAudioGroupData()->fixedMusicDatas[0].channel;
    // The group that already plays is left alone: a restart would report a stop.
    AudioGroupSystem::Play("Map", 0);
    Frames(2);
    EXPECT_THAT(stopped, IsEmpty());

    AudioGroupSystem::Play("", 0);  // fights against some monsters name none
    Frames(2);
    EXPECT_THAT(stopped, ElementsAre("BGM_Map"));
    EXPECT_THAT(errors, ElementsAre(HasSubstr("there is no audio group")));
    EXPECT_FALSE(AudioGroupSystem::GetCurrentAudioGroupData());

    AudioGroupSystem::Play("Map", 0);
    Frames(6);
    // Asking for the piece that already plays changes nothing, which makes this a way to get its
    // asset.
    const Ptr<AudioAsset> music = AudioPlayManager::PlayMusic2D("BGM_Map", channel);
    EXPECT_TRUE(music->IsPlay());
    AudioGroupSystem::Pause(true, 0);
    Frames(2);
    EXPECT_FALSE(music->IsPlay());
    AudioGroupSystem::Pause(false, 0);
    Frames(2);
    EXPECT_TRUE(music->IsPlay());
}

TEST_F(AudioTest, EveryGroupOfTheGameHasItsSounds) {
    AudioGroupSystem::Init();
    const auto& groups = AudioGroupSystem::GetAudioGroupDataDic();
    for (const char* key : {"Loading", "MainMenu", "DifficultySelect", "Map", "Map_Event", "Map_Shop",
                            "Bonfire", "MiniGame_ClickGame", "WinGame", "LoseGame", "Fight0", "Fight1",
                            "Fight2", "FightBoss0", "FightBoss1", "FightBoss2"})
        EXPECT_TRUE(groups.contains(key)) << key;
    const auto exists = [](const std::string& name) {
        EXPECT_TRUE(ResourcesConfigManager::GetIsExitRes(name)) << name;
    };
    for (const auto& [key, group] : groups) {
        for (const auto& music : group->fixedMusicDatas)
            exists(music.name);
        for (const auto& loop : group->sFXRandomLoopDatas)
            for (const auto& effect : loop.SFXDatas)
                exists(effect.name);
    }
}

TEST_F(AudioTest, ASequencePlaysItsPiecesInTurn) {
    MusicRandomLoopData data;
    for (const char* name : {"BGM_Map", "BGM_Shop", "BGM_Lose"})
        data.musicDatas.push_back({.name = name, .isLoop = false});
    data.loopTimes = 2;
    // Plays the part of the player: it takes a piece, reports its end and takes the next. An end
    // under another flag must not move the sequence on, only one under its own. The letter after
    // BGM_ stands for the piece, and count is the limit for a sequence that does not finish.
    const auto order = [](const Ptr<RandomLoopMusicData>& sequence, int count) {
        std::string names;
        for (int i = 0; i < count && !sequence->IsRunFinished(); i++) {
            const MusicPlayData* piece = sequence->Excute();
            EXPECT_EQ(sequence->Excute(), nullptr) << "while one plays";
            AudioPlayManager::OnMusicStopCallBack(piece->name, 0, "another");
            EXPECT_EQ(sequence->Excute(), nullptr);
            AudioPlayManager::OnMusicStopCallBack(piece->name, 0, sequence->flag);
            names += piece->name[4];
        }
        sequence->Close();
        return names;
    };
    // Seven, not six: with loopTimes 2 the sequence counts as finished only after the first piece
    // of a third round.
    EXPECT_EQ(order(RandomLoopMusicData::Create(data), 20), "MSLMSLM");

    data.isRandom = true;
    const std::string names = order(RandomLoopMusicData::Create(data), 60);
    // In random order loopTimes does not end the sequence, so it fills all 60 places.
    EXPECT_EQ(names.size(), 60u);
    for (char piece : {'M', 'S', 'L'})
        EXPECT_EQ(names.find(std::string(2, piece)), std::string::npos) << names;
}

TEST_F(AudioTest, NoisesComeNowAndThen) {
    RandomLoopSFXData loop({.loopTimes = 2, .delayRange = {1, 2}, .SFXDatas = {{.name = "UI_Paper0"}}});
    for (int heard = 1; heard <= 2; heard++) {
        int frames = 0;
        while (!loop.Excute()) {
            Frames(1);
            frames++;
        }
        // A wait of 1 to 2 seconds is 4 to 8 frames, and one frame more is allowed.
        EXPECT_GE(frames, 4);
        EXPECT_LE(frames, 9);
    }
    EXPECT_TRUE(loop.IsRunFinished());
}
