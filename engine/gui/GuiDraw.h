// Hands what Dear ImGui wants drawn to our own batch.
#pragma once

struct ImDrawData;

void DrawGui(const ImDrawData& data);
