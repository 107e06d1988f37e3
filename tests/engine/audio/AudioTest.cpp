/*
 * Builds a small WAV file in memory, plays it through sources and streams on an audio device that
 * renders to memory, and checks the outcome. Frames of a tenth of a second drive the sources,
 * while Render moves the device on and returns its samples. The two clocks are separate: tests of
 * playing time step frames, tests of what is heard render samples, and some need both.
 */
#include <AL/al.h>

#include <algorithm>

#include "engine/audio/AudioDevice.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/AudioStream.h"
#include "tests/engine/scene/SceneFixture.h"

namespace {

// Writes the lowest byte first, as WAV files want it: 0x1234 in two bytes gives 0x34, 0x12. The
// size may be four at most, since a longer shift of a 32-bit number is undefined.
void Append(std::string& bytes, uint32_t number, int size) {
    for (int i = 0; i < size; ++i)
        bytes += char(number >> (8 * i) & 0xff);
}

// A deep hum, as a sound file.
Ptr<AudioClip> MakeClip(float seconds = 0.5f) {
    constexpr uint32_t rate = 8000;
    const auto count = uint32_t(rate * seconds);
    std::string file = "RIFF";
    // The RIFF size leaves out its own first eight bytes: 36 bytes of header and two per sample.
    // Half a second has 4000 samples, so 8036.
    Append(file, 36 + count * 2, 4);
    file += "WAVEfmt ";
    // A format block of 16 bytes: PCM, one channel and the rate, then bytes per second, bytes per
    // frame and bits per sample. These must agree with each other and with the samples below.
    Append(file, 16, 4), Append(file, 1, 2), Append(file, 1, 2), Append(file, rate, 4);
    Append(file, rate * 2, 4), Append(file, 2, 2), Append(file, 16, 2);
    file += "data";
    Append(file, count * 2, 4);
    // A square wave of 80 samples, which is 100 Hz at this rate. 0x10000 - 3000 is -3000 as a
    // 16-bit two's complement number.
    for (uint32_t i = 0; i < count; ++i)
        Append(file, i % 80 < 40 ? 3000 : 0x10000 - 3000, 2);
    auto clip = MakePtr<AudioClip>();
    clip->SetName("hum");
    // Set by hand to match the header, as the tests reckon with the length that the clip itself
    // states.
    clip->sampleRate = rate;
    clip->frameCount = int(count);
    clip->SetData(PackedData(file));
    return clip;
}

struct AudioTest : SceneFixture {
    // Runs after the members below are made, since their initialisers come before the constructor
    // body. The source needs the object, so their order matters as well.
    AudioTest() { AudioDevice::UseMemory(); }
    Ref<GameObject> object = GameObject::Create("[AudioManager]");
    Ref<AudioSource> source = object->AddComponent<AudioSource>();
    void Run(int frames) {
        while (frames-- > 0)
            FrameLoop::Step(0.1f);
    }
    // The highest sample of the next moment.
    static float Listen() {
        // 0.2 seconds hold twenty periods of the hum, so the peak is met wherever the sound
        // stands.
        const std::vector<float> samples = AudioDevice::Render(0.2f);
        return *std::ranges::max_element(samples);
    }
};

TEST_F(AudioTest, ASourceCountsAsPlayingFromItsDelayToItsEnd) {
    source->Play();
    EXPECT_FALSE(source->IsPlaying()) << "without a clip there is nothing to play";
    source->SetClip(MakeClip());
    // Playing time has to go on although game time stands still.
    GameTime::SetTimeScale(0);
    source->Play(0.3f);
    // 0.2 of the 0.3 seconds of delay are over: it counts as playing, but the clip hasn't moved.
    // Three more frames make 0.5 seconds, which is 0.2 into the clip.
    Run(2);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_EQ(source->GetTime(), 0);
    Run(3);
    EXPECT_NEAR(source->GetTime(), 0.2f, 0.001f);
    source->Pause();
    Run(9);
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_NEAR(source->GetTime(), 0.2f, 0.001f);
    // Goes on from 0.2 without a new delay. Two frames reach 0.4 of the 0.5 seconds, and two more
    // pass the end, which sets the time back to 0.
    source->Play();
    Run(2);
    EXPECT_TRUE(source->IsPlaying());
    Run(2);
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_EQ(source->GetTime(), 0);
}

TEST_F(AudioTest, PitchShortensAndLoopsGoOn) {
    source->SetClip(MakeClip());
    source->SetPitch(2);
    source->SetVolume(3);
    source->Play();
    // At double pitch the half second lasts 0.25, so three frames are enough.
    Run(3);
    EXPECT_FALSE(source->IsPlaying());
    source->SetLoop(true);
    source->Play();
    // Nine frames at double pitch are 1.8 seconds of clip: three whole loops of 0.5 and 0.3 into
    // the next.
    Run(9);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_NEAR(source->GetTime(), 0.3f, 0.001f);
    object->SetActive(false);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(AudioTest, ADamagedSoundIsLoggedAndTheGameGoesOn) {
    Ptr<AudioClip> clip = MakeClip();
    // Just the data is spoilt. The clip keeps its name, which the error must mention, and its
    // stated half second, which the six frames below outlast.
    clip->SetData(PackedData("no sound at all"));
    source->SetClip(clip);
    source->Play();
    ASSERT_EQ(errorTexts.size(), 1u);
    EXPECT_NE(errorTexts[0].find("hum"), std::string::npos) << errorTexts[0];
    Run(6);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(AudioTest, AStreamPlaysEachPieceOnceOrLoopsAlsoWhenItRunsDry) {
    ASSERT_TRUE(AudioMixer::HasDevice());
    ALuint voice = 0;
    alGenSources(1, &voice);
    // Saves rendering time: at this pitch a piece of a tenth of a second lasts five milliseconds.
    alSourcef(voice, AL_PITCH, 20);
    const auto ask = [&](ALenum property) {
        ALint value = 0;
        alGetSourcei(voice, property, &value);
        return value;
    };
    // In tenths of a second, up to 60.
    const auto countPieces = [&](float from, bool isLooped) {
        AudioStream stream(*MakeClip(3), voice);
        stream.SetLooped(isLooped);
        int pieces = 0;
        for (stream.PlayFrom(from); pieces < 60 && ask(AL_BUFFERS_QUEUED) > 0; stream.Feed()) {
            // Counts what is queued, then renders until the voice has run dry, so the next Feed
            // has to refill and restart a stopped voice. A looped stream would go on for ever
            // without the limit of 60, and the last round may overshoot it, hence the minimum on
            // return.
            pieces += ask(AL_BUFFERS_QUEUED);
            while (ask(AL_SOURCE_STATE) == AL_PLAYING)
                AudioDevice::Render(0.01f);
        }
        return std::min(pieces, 60);
    };
    // Reading the error also clears it, so the check below tells of the stream's calls alone.
    alGetError();
    EXPECT_EQ(countPieces(0, false), 30);
    EXPECT_EQ(countPieces(2, false), 10);
    EXPECT_EQ(countPieces(2, true), 60);
    // A start behind the end of the three seconds queues nothing.
    EXPECT_EQ(countPieces(9, false), 0);
    EXPECT_EQ(alGetError(), AL_NO_ERROR);
    // The streams lived inside countPieces, so none of them still uses the voice here.
    alDeleteSources(1, &voice);
}

TEST_F(AudioTest, EqualSoundsOfAFrameAreAsLoudAsOne) {
    const Ptr<AudioClip> clip = MakeClip();
    const auto loudness = [&](int count) {
        while (count-- > 0)
            source->PlayOneShot(clip);
        const float highest = Listen();
        // Lets the half second of sound run out and starts a new frame, so that the next
        // measurement isn't mixed with this one.
        AudioDevice::Render(1);
        Run(1);
        return highest;
    };
    const float one = loudness(1);
    // Without this, silence compared with silence would pass.
    EXPECT_GT(one, 0.01f);
    EXPECT_NEAR(loudness(5), one, 0.001f);
}

TEST_F(AudioTest, ASoundThatIsStartedTwiceInAFrameIsHeard) {
    source->SetClip(MakeClip());
    source->Play();
    source->Play();
    EXPECT_GT(Listen(), 0.01f);
}

TEST_F(AudioTest, ManySoundsAtOnceRunOutOfVoicesWithoutHarm) {
    Ptr<AudioClip> clip = MakeClip();
    for (int i = 0; i < 200; ++i) {
        source->PlayOneShot(clip);
        AudioSource::PlayAtPoint(clip, {1, 0, 0});
        // Ten sounds fall into each frame after the first, and the 200 rounds span just 40 frames.
        if (i % 5 == 0) Run(1);
    }
    source->SetClip(clip);
    source->Play();
    // A source has to count as playing even after this crowd, and no error may have been logged.
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_TRUE(errorTexts.empty());
}

}  // namespace
