/*
 * Declares the one call that registers the framework's core types.
 */
#pragma once

void RegisterCoreTypes();
