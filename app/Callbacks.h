#pragma once

// What a row needs from the rows below it, it asks through a callback. All of them are set here.
void SetCallbacks();

// The controllers that listen from the start on, in this order, once the first scene is there.
void StartControllers();
