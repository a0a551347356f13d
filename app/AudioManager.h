#pragma once
// The one sound service: four layers, each with its own rule of playing.
#include "SceneSingleton.h"
#include "engine/sound.h"
#include <map>

namespace game {

enum eAudioLayer { AudioBackground, AudioRun, AudioEffect, AudioUI };

class IAudioLayer {
public:
    virtual ~IAudioLayer() = default;
    virtual void Play(const std::string& audio_name) = 0;
    virtual void Stop() = 0;
    virtual void SetVolume(float volume) = 0;
    virtual void Destroy() = 0;
};

class AudioServer {  // makes and drives the sound sources
public:
    void Create(std::string audio_file_root_path);
    Ref<Sound> LoadAudio(const std::string& audio_name) const;
    Ref<SoundSource> CreateAudioPlayer();
    void Play(Ref<SoundSource> source, const std::string& audio_name, bool is_loop);
    void Pause(Ref<SoundSource> source) { source->Pause(); }
    void Stop(Ref<SoundSource> source) { source->Stop(); }
    void DestroyAudioPlayer(Ref<SoundSource> source);

private:
    Ref<SceneObject> mPlayer;
    std::string mAudioFileRootPath;
};

class AudioManager : public Singleton<AudioManager> {  // nothing sounds before Create
public:
    static void Create();
    static void Destroy();
    static void TakeSettings();  // the volumes as the player has stored them
    static void Play(eAudioLayer layer, const std::string& sound_name);
    static void Stop(eAudioLayer layer);

    static void PlayMusic(const std::string& name) { Play(AudioBackground, name); }
    static void PlayEffect(const std::string& name) { Play(AudioEffect, name); }
    static void PlayUI(const std::string& name) { Play(AudioUI, name); }  // "uiclick"

private:
    AudioServer mAudioServer;
    std::map<eAudioLayer, std::unique_ptr<IAudioLayer>> mAudioLayers;
};

}
