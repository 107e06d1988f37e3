#pragma once

// Puts the model's classes into the type registry, so that records can be made by the name that the server
// sends. Called at the start of every program that speaks the game's protocol; calling it again is harmless.
void RegisterModelTypes();

// The parts of the list, one a source file.
void RegisterAccountTypes();
void RegisterProgressTypes();
void RegisterShopTypes();
void RegisterRunTypes();
void RegisterRoomTypes();
void RegisterFightTypes();
