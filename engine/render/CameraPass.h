#pragma once

// Draws the scene: every camera in its order, to the screen or to its texture. Model views are drawn straight
// into the raw image that shows them when they are flat and shown once; what nobody sees is not drawn.
class CameraPass {
public:
    // Takes its place in the frame, and lets everything follow a lost context.
    static void Install();
    // Makes what the first picture would have to wait for: the programs and the shared pages.
    static void Prepare();
    // The step of the frame; also for a picture between two frames.
    static void Draw();

    // Of the last picture.
    static int GetDrawCallCount();
    static int GetQuadCount();
    // How many times its shaded pixels would fill the screen.
    static float GetOverdraw();
    // How long it took, in seconds, without the time inside the graphics driver.
    static double GetOwnTime();
};
