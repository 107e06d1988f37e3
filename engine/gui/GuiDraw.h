#pragma once

struct ImDrawData;

// Hands what Dear ImGui wants drawn to our own batch.
void DrawGui(const ImDrawData& data);
