#pragma once

// Hands what Dear ImGui wants drawn to our own batch.

struct ImDrawData;

void DrawGui(const ImDrawData& data);
