import Capacitor
import WebKit

/// Only the app's own page may call plugins; messages from embedded pages are ignored.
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
        // iOS adds this script to the pages of all hosts, so it must check by itself where it runs.
        configuration.userContentController.addUserScript(WKUserScript(
            source: "if (location.origin === '\(Self.webPages)') {\n\(Self.link)\n}",
            injectionTime: .atDocumentStart,
            forMainFrameOnly: false
        ))
        return super.webView(with: frame, configuration: configuration)
    }

    /// Called before the first page is loaded.
    override func capacitorDidLoad() {
        messages.plugins = webView?.uiDelegate as? WKScriptMessageHandler
        // The page stack follows the web view's history, so the swipe works for pages, too.
        webView?.allowsBackForwardNavigationGestures = true
    }
}
