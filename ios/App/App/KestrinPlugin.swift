import Capacitor
import Foundation

@objc(KestrinPlugin)
class KestrinPlugin: CAPPlugin, CAPBridgedPlugin {
    let identifier = "KestrinPlugin"
    let jsName = "Kestrin"
    let pluginMethods: [CAPPluginMethod] = [
        CAPPluginMethod(name: "isFirebaseConfigured", returnType: CAPPluginReturnPromise)
    ]

    @objc func isFirebaseConfigured(_ call: CAPPluginCall) {
        call.resolve(["value": Bundle.main.url(forResource: "GoogleService-Info", withExtension: "plist") != nil])
    }
}

class KestrinViewController: CAPBridgeViewController {
    override func capacitorDidLoad() {
        bridge?.registerPluginInstance(KestrinPlugin())
    }
}
