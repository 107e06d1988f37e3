#pragma once

// Registers every class of the engine that templates, copies and files name. May be called more than once.
void RegisterEngineTypes();

// The parts of it, a line a folder; each stands in its folder.
void RegisterSceneTypes();
void RegisterAssetTypes();
void RegisterRenderTypes();
void RegisterGraphicTypes();
void RegisterUiTypes();
void RegisterInputTypes();
void RegisterAnimationTypes();
void RegisterAudioTypes();
