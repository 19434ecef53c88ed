import Capacitor
import Foundation
import WebKit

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

        if let webView, let handler = webView.navigationDelegate as? WKScriptMessageHandler {
            let controller = webView.configuration.userContentController
            controller.removeScriptMessageHandler(forName: "bridge")
            controller.add(MainFrameOnly(handler), name: "bridge")
        }
    }
}

/// Capacitor takes plugin calls from any frame, and information pages embed outside videos.
private class MainFrameOnly: NSObject, WKScriptMessageHandler {
    private let handler: WKScriptMessageHandler

    init(_ handler: WKScriptMessageHandler) {
        self.handler = handler
    }

    func userContentController(_ controller: WKUserContentController, didReceive message: WKScriptMessage) {
        if message.frameInfo.isMainFrame { handler.userContentController(controller, didReceive: message) }
    }
}
