#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/render/Camera.h"
#include "engine/scene/GameObject.h"

class UIWindowBase;

// Puts windows in their place: each camera of the interface has a root with one parent for every layer of
// windows. All of it is set up in the template "UIManager"; the order of the parents there is that of
// drawing.
class UILayerManager : public Component {
public:
    struct UICameraData {
        std::string m_key;       // what windows call it
        Ref<GameObject> m_root;  // its scale turns UI units into the world's
        Ref<Camera> m_camera;
        Ref<GameObject> m_GameUILayerParent;
        Ref<GameObject> m_FixedLayerParent;
        Ref<GameObject> m_NormalLayerParent;
        Ref<GameObject> m_TopbarLayerParent;
        Ref<GameObject> m_UpperParent;
        Ref<GameObject> m_PopUpLayerParent;
        BOOST_DESCRIBE_CLASS(UICameraData, (),
                             (m_key, m_root, m_camera, m_GameUILayerParent, m_FixedLayerParent,
                              m_NormalLayerParent, m_TopbarLayerParent, m_UpperParent, m_PopUpLayerParent),
                             (), ())
    };
    std::vector<UICameraData> UICameraList;

    // An empty key means the first. An unknown one is an error.
    const UICameraData& GetUICameraDataByKey(const std::string& key) const;

    // On top of its layer, except for windows of the game's own layer, which keep their place there. Without
    // a key the window chooses the camera.
    void SetLayer(UIWindowBase& ui, const std::optional<std::string>& cameraKey = std::nullopt) const;

private:
    void WhenCreated() override;
};
BOOST_DESCRIBE_STRUCT(UILayerManager, (Component), (UICameraList))
