#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "tools/packer/FieldWriter.h"
#include "tools/packer/TemplateTree.h"

// Packs the tree of a template into the form that engine/assets/Template.cpp reads, and checks every class,
// field and reference on the way.
class TemplateWriter {
public:
    // The writer must already know how to find assets and colours.
    explicit TemplateWriter(FieldWriter& out) : out(out) {}

    void Write(TemplateObject& root);

private:
    void List(TemplateObject& object, size_t parent, const std::string& layer, bool parentHasRect);
    void SetRect(TemplateObject& object);
    void WriteObject(const TemplateObject& object, size_t parent);
    void WriteFields(const TemplateObject& object);
    uint64_t FindObject(const TemplateObject& from, const std::string& name) const;

    FieldWriter& out;
    std::vector<TemplateObject*> objects;  // depth first
    std::vector<size_t> parents;           // numbers from 1; 0 for the root
};
