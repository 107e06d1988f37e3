#pragma once

// Registers every class that templates, records, tables and settings may name: the lists of all libraries, in
// a fixed order. Called first thing by every program.
void RegisterAllTypes();
