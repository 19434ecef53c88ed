package pt.kestrin.app;

import android.content.Intent;
import android.graphics.Color;
import android.os.Bundle;
import androidx.activity.EdgeToEdge;
import androidx.activity.SystemBarStyle;
import com.getcapacitor.BridgeActivity;

public class MainActivity extends BridgeActivity {

    @Override
    protected void onCreate(Bundle savedInstanceState) {
        // A restored activity gets the intent of its first start again: that link or notification was opened then.
        boolean isFromRecents = (getIntent().getFlags() & Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0;
        if (savedInstanceState != null || isFromRecents) {
            setIntent(new Intent(Intent.ACTION_MAIN));
        }

        registerPlugin(KestrinPlugin.class);
        super.onCreate(savedInstanceState);

        // Android 15 and later do this by themselves.
        EdgeToEdge.enable(this, SystemBarStyle.dark(Color.TRANSPARENT), SystemBarStyle.light(Color.TRANSPARENT, Color.BLACK));
    }
}
