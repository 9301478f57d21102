package %package%;

import androidx.activity.EdgeToEdge;
import androidx.webkit.WebViewCompat;
import androidx.webkit.WebViewFeature;
import com.getcapacitor.BridgeActivity;
import java.util.Collections;

public class MainActivity extends BridgeActivity {
    private static final String WEB_PAGES = %origin%;
    private static final String LINK = %link%;

    /** The script is ready in time, as embedded pages are loaded later than the app's own. */
    @Override
    protected void load() {
        // Android 15 and newer do this by themselves.
        EdgeToEdge.enable(this);
        super.load();
        if (!WEB_PAGES.isEmpty() && WebViewFeature.isFeatureSupported(WebViewFeature.DOCUMENT_START_SCRIPT)) {
            WebViewCompat.addDocumentStartJavaScript(bridge.getWebView(), LINK, Collections.singleton(WEB_PAGES));
        }
    }
}
