#pragma once

#include <optional>
#include <string>
#include <string_view>

// Reading and writing files in one piece. A write never leaves half a file behind: it goes to a temporary
// file beside the target, which is flushed to the disk and renamed over it. Failures are errors that name the
// path; a missing file gives std::nullopt, so that nobody mistakes a failed read for an empty file.

std::optional<std::string> ReadWholeFile(const std::string& path);

// Creates missing folders. `secret` files can be read by their owner only.
void WriteWholeFile(const std::string& path, std::string_view bytes, bool secret = false);

// Moves a file that can't be read as what it should be out of the way, to "<path>.damaged", and gives the new
// path: the player's data is still there for whoever wants to mend it.
std::string SetDamagedFileAside(const std::string& path);

// Refuses, with an error, a name from outside that would leave the folder it is meant for: an absolute name,
// one with "..", '\', or control characters, or an empty one. Folders below ("a/b") are fine.
void CheckFileName(std::string_view name);

// Removes the temporary files below the folder whose writers were killed. Never throws.
void RemoveAbandonedTemporaryFiles(const std::string& folder);
