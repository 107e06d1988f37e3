#pragma once

#include <string>

// How the server keeps what players identify themselves with: never as it came, and never so that the state
// file would let anybody in.

// Random bytes as hexadecimal digits.
std::string RandomToken(int bytes);

// A salted, slow digest of a password, and whether a password belongs to one.
std::string SealPassword(const std::string& password);
bool IsPasswordOf(const std::string& sealed, const std::string& password);

// Tokens are random and long, so a plain digest hides them.
std::string SealToken(const std::string& token);
