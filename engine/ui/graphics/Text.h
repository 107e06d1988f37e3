#pragma once

#include "engine/render/text/TextLayout.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/layout/LayoutSource.h"

// A label. Subclasses may move the quads of its characters through one hook.
class Text : public Graphic, public TextSettings, public ILayoutSource {
public:
    LayoutSize GetLayoutSize(int axis) override;
    // As it is laid out now; the input field places its caret by it.
    const TextShape& GetShape();

protected:
    // What is laid out; a subclass may take markup of its own out of it.
    virtual std::string GetShownText() { return GetText(); }
    // Called after each layout with four corners for every character. The rectangle is that of the label.
    virtual void ChangeShape(TextShape& newShape, const Rect& area);

private:
    BOOST_DESCRIBE_CLASS(Text, (Graphic, TextSettings), (), (), ())

    void Build(std::vector<Vertex>& corners, const Camera& camera) override;
    bool HasChanged(const Camera& camera) override;
    void WhenSettingChanged() override;
    void LayOut();

    TextShape shape;
    Rect shapedRect;
    int shapedGlyphs = 0;
    float shapedPixels = 0;
    bool isShapeOld = true;
};
