import Capacitor
import WebKit

/// Only the app itself reaches the plugins: messages of framed pages end here.
private final class MainFrameMessages: NSObject, WKScriptMessageHandler {
    weak var plugins: WKScriptMessageHandler?

    func userContentController(_ controller: WKUserContentController, didReceive message: WKScriptMessage) {
        if message.frameInfo.isMainFrame {
            plugins?.userContentController(controller, didReceive: message)
        }
    }
}

class AppViewController: CAPBridgeViewController {
    private static let channel = "bridge"
    private static let webPages = %origin%
    private static let link = %link%
    private let messages = MainFrameMessages()

    override func webView(with frame: CGRect, configuration: WKWebViewConfiguration) -> WKWebView {
        configuration.userContentController.removeScriptMessageHandler(forName: Self.channel)
        configuration.userContentController.add(messages, name: Self.channel)
        // It reaches the pages of every host, so it looks itself where it is.
        configuration.userContentController.addUserScript(WKUserScript(
            source: "if (location.origin === '\(Self.webPages)') {\n\(Self.link)\n}",
            injectionTime: .atDocumentStart,
            forMainFrameOnly: false
        ))
        return super.webView(with: frame, configuration: configuration)
    }

    /// The first page is loaded later.
    override func capacitorDidLoad() {
        messages.plugins = webView?.uiDelegate as? WKScriptMessageHandler
        // The page stack follows the web view's history.
        webView?.allowsBackForwardNavigationGestures = true
    }
}
