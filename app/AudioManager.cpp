/*
 * Plays the game's sounds through layers, each with its own rule for what happens when a sound is
 * asked for while another is heard. AudioManager finds the layer and passes the name on; the layer
 * picks one of its sources and lets AudioServer load and start the clip. All sources sit on one
 * scene object that AudioServer owns, and the layers keep a reference to that server. Create must
 * therefore run before anything is heard, and the layers have to be destroyed before that object
 * is replaced.
 */
#include "AudioManager.h"
#include "engine/describe.h"
#include "engine/device.h"
#include <vector>

namespace game {

// The old object goes first, and with it whatever still sat on it, so that a second call leaves no
// second player in the scene.
void AudioServer::Create(std::string audio_file_root_path) {
    mAudioFileRootPath = std::move(audio_file_root_path);
    mPlayer->Destroy();
    mPlayer = SceneObject::Create("AudioPlayer");
}
// The name is the path below the root without any ending: "ui_coin" becomes "audio/ui_coin".
Ref<Sound> AudioServer::LoadAudio(const std::string& audio_name) const {
    return Resources::Load<Sound>(mAudioFileRootPath + "/" + audio_name);
}
Ref<SoundSource> AudioServer::CreateAudioPlayer() { return mPlayer->Add<SoundSource>(); }
void AudioServer::Play(Ref<SoundSource> source, const std::string& audio_name, bool is_loop) {
    source->SetLoop(is_loop);
    source->Play(LoadAudio(audio_name));
}
void AudioServer::DestroyAudioPlayer(Ref<SoundSource> source) {
    source->Stop();
    source->Destroy();
}

class audioCfg : public Component {  // sounds that a template names; clips and tables say which are heard
public:
    // The strings are the names under which the fields are known outside the code; they have to
    // stay when a member is renamed.
    static void Describe(Class& c) {
        c.Field("_audioName", &audioCfg::_audioName).Field("_attackAudioName", &audioCfg::_attackAudioName);
        c.Field("_fAttackDelayTime", &audioCfg::_fAttackDelayTime);
    }

private:
    std::string _audioName, _attackAudioName;
    float _fAttackDelayTime = 0;
};
static Registered<audioCfg> registered;

namespace {

class AudioLayerBackground : public IAudioLayer {  // one looping track, which goes on when it is asked for again
public:
    explicit AudioLayerBackground(AudioServer& server) : mAudioServer(server), mAudioPlayer(server.CreateAudioPlayer()) {}
    void Play(const std::string& audio_name) override {
        // The same track runs on without a break if it wasn't stopped. After Stop it starts anew,
        // though the source still holds its clip, which is why _bStop is kept.
        if (!_bStop && mAudioPlayer->Clip() && mAudioPlayer->Clip()->Name() == audio_name) return;
        mAudioServer.Play(mAudioPlayer, audio_name, true);
        _bStop = false;
    }
    void Stop() override {
        mAudioServer.Stop(mAudioPlayer);
        _bStop = true;
    }
    void SetVolume(float volume) override { mAudioPlayer->SetVolume(volume); }
    void Destroy() override { mAudioServer.DestroyAudioPlayer(mAudioPlayer); }

private:
    AudioServer& mAudioServer;
    Ref<SoundSource> mAudioPlayer;
    bool _bStop = false;
};

class AudioLayerRun : public IAudioLayer {  // one looping sound, which rests between its uses
public:
    explicit AudioLayerRun(AudioServer& server) : mAudioServer(server), mAudioPlayer(server.CreateAudioPlayer()) {}
    void Play(const std::string& audio_name) override {
        _bPlaying = true;
        // Goes on where it paused only if the source still holds the same clip; another name is
        // loaded and starts from its beginning.
        if (_bPasue && mAudioPlayer->Clip() && mAudioPlayer->Clip()->Name() == audio_name) mAudioPlayer->Resume();
        else mAudioServer.Play(mAudioPlayer, audio_name, true);
        _bPasue = false;
    }
    void Stop() override {
        // Before the first Play there is nothing to pause, and _bPasue must not claim so.
        if (!_bPlaying) return;
        mAudioServer.Pause(mAudioPlayer);
        _bPasue = true;
    }
    void SetVolume(float volume) override { mAudioPlayer->SetVolume(volume); }
    void Destroy() override { mAudioServer.DestroyAudioPlayer(mAudioPlayer); }

private:
    AudioServer& mAudioServer;
    Ref<SoundSource> mAudioPlayer;
    bool _bPasue = false, _bPlaying = false;
};

// Several sources in turn: a new sound cuts the oldest one; a crowd that is hit at once is heard as one.
class AudioLayerTurns : public IAudioLayer {
public:
    // Needs at least one source, since Play counts its turns modulo their number.
    AudioLayerTurns(AudioServer& server, int sources) : mAudioServer(server) {
        while (sources-- > 0) mAudioPlayers.push_back(server.CreateAudioPlayer());
    }
    void Play(const std::string& audio_name) override {
        // A name not heard before starts at -9, so that it passes the test below even when the
        // clock stands at 0. For a known name try_emplace leaves the time as it is.
        double& begun = _begun.try_emplace(audio_name, -9).first->second;
        // Each name has its own gap, so different sounds don't hold each other up. A dropped sound
        // doesn't move the time: hits at 1.00, 1.05 and 1.10 are heard at 1.00 and 1.10.
        if (Clock::Time() - begun < .08) return;
        begun = Clock::Time();
        mAudioServer.Play(mAudioPlayers[_next], audio_name, false);
        // With 3 sources the turns go 0, 1, 2, 0; the fourth sound takes the source of the first.
        _next = (_next + 1) % mAudioPlayers.size();
    }
    void Stop() override {
        for (auto& source : mAudioPlayers) mAudioServer.Stop(source);
    }
    void SetVolume(float volume) override {
        for (auto& source : mAudioPlayers) source->SetVolume(volume);
    }
    void Destroy() override {
        for (auto& source : mAudioPlayers) mAudioServer.DestroyAudioPlayer(source);
    }

private:
    AudioServer& mAudioServer;
    std::vector<Ref<SoundSource>> mAudioPlayers;
    size_t _next = 0;
    std::map<std::string, double> _begun;  // when each sound began last
};

}

// The order matters: old layers let go of their sources, the server makes a new object, the layers
// put new sources on it, and only then are there layers whose volume can be set.
void AudioManager::Create() {
    AudioManager& self = Instance();
    Destroy();
    self.mAudioServer.Create("audio");
    self.mAudioLayers[AudioBackground] = std::make_unique<AudioLayerBackground>(self.mAudioServer);
    self.mAudioLayers[AudioRun] = std::make_unique<AudioLayerRun>(self.mAudioServer);
    self.mAudioLayers[AudioEffect] = std::make_unique<AudioLayerTurns>(self.mAudioServer, 5);
    self.mAudioLayers[AudioUI] = std::make_unique<AudioLayerTurns>(self.mAudioServer, 3);
    TakeSettings();
}

// Can be called again whenever the settings change, as it works on the layers that exist.
void AudioManager::TakeSettings() {
    float music = .6f, sound = .8f;
    const std::string setting = "QVGAME_ZELPH_SETTING_";
    // All four settings must be there, or the defaults of .6 and .8 hold for both. With MUSIC_ON 1
    // and MUSIC .3 the music plays at .3; with MUSIC_ON 0 it is silent, but .3 stays stored.
    if (Preferences::Has(setting + "MUSIC") && Preferences::Has(setting + "SOUND") && Preferences::Has(setting + "MUSIC_ON") &&
        Preferences::Has(setting + "SOUND_ON")) {
        music = Preferences::Int(setting + "MUSIC_ON") == 1 ? Preferences::Float(setting + "MUSIC") : 0;
        sound = Preferences::Int(setting + "SOUND_ON") == 1 ? Preferences::Float(setting + "SOUND") : 0;
    }
    // Music is the background layer alone; running, effects and UI share the other volume.
    for (const auto& [layer, player] : Instance().mAudioLayers) player->SetVolume(layer == AudioBackground ? music : sound);
}

// The sources are destroyed by hand before the layers go, because a layer holds only references to
// them. Without layers nothing happens.
void AudioManager::Destroy() {
    for (const auto& [layer, player] : Instance().mAudioLayers) player->Destroy();
    Instance().mAudioLayers.clear();
}

// Searches without adding, so that an unknown layer gives null and leaves no empty entry for the
// loops above to trip over.
static IAudioLayer* Find(const std::map<eAudioLayer, std::unique_ptr<IAudioLayer>>& layers, eAudioLayer layer) {
    const auto found = layers.find(layer);
    return found == layers.end() ? nullptr : found->second.get();
}
// Without such a layer, as before Create or after Destroy, the call is silently dropped; so is an
// empty name, which lets callers pass on one that was never set.
void AudioManager::Play(eAudioLayer layer, const std::string& sound_name) {
    if (IAudioLayer* player = Find(Instance().mAudioLayers, layer); player && !sound_name.empty()) player->Play(sound_name);
}
void AudioManager::Stop(eAudioLayer layer) {
    if (IAudioLayer* player = Find(Instance().mAudioLayers, layer)) player->Stop();
}

}
