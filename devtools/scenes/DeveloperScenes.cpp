/*
 * Makes the developer scenes available by class name. Windows and plain components are wrapped in
 * a SceneStatus, which opens or creates them on entering; the last three classes are registered
 * without that wrapper.
 */
#include "devtools/scenes/DeveloperScenes.h"

#include "devtools/scenes/CardTest.h"
#include "devtools/scenes/ClipboardTest.h"
#include "devtools/scenes/LoadTestStatus.h"
#include "devtools/scenes/MonsterTest.h"
#include "devtools/scenes/StandaloneInputModuleTest.h"
#include "devtools/scenes/TestHttpStatus.h"
#include "devtools/scenes/TestIP.h"
#include "devtools/scenes/TestNetworkClient.h"
#include "devtools/scenes/TestNetworkServer.h"
#include "engine/scene/GameObject.h"
#include "framework/core/IApplicationStatus.h"
#include "framework/ui/Window.h"

namespace {

// Holds one scene, a window or a plain component, for as long as it is the current status.
template <class Scene>
class SceneStatus : public IApplicationStatus {
public:
    void OnEnterStatus() override {
        // Decided when compiling, so only the branch that fits the class has to compile for it.
        if constexpr (std::is_base_of_v<UIWindowBase, Scene>) {
            OpenUI<Scene>();
        } else {
            root = GameObject::Create(ClassName<Scene>());
            root->AddComponent<Scene>();
        }
    }
    void OnExitStatus() override {
        // Stays null for a window, which is opened without a root object; then nothing is
        // destroyed here.
        if (root) root->Destroy();
    }

private:
    Ref<GameObject> root;

    BOOST_DESCRIBE_CLASS(SceneStatus, (IApplicationStatus), (), (), ())
};

// Registers each class and its wrapper, so CardTest also yields "CardTestStatus".
template <class... Scene>
void RegisterScenes() {
    (Types::Register<Scene>(), ...);
    (Types::Register<SceneStatus<Scene>>(ClassName<Scene>() + "Status"), ...);
}

}  // namespace

void RegisterDeveloperScenes() {
    RegisterScenes<CardTest, ClipboardTest, MonsterTest, TestIP, TestNetworkClient, TestNetworkServer>();
    Types::Register<LoadTestStatus>();
    Types::Register<TestHttpStatus>();
    Types::Register<StandaloneInputModuleTest>();
}
